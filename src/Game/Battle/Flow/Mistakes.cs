using System.Globalization;

namespace Windage.Battle.Flow;

/// <summary>What went wrong in a battle, so that a lost one says what would have helped.</summary>
public sealed class Mistakes
{
    /// <summary>Also told with the first wind.</summary>
    public const int WindText = 50011;

    private const int Unsteady = 50010, Wounded = 50012, Rim = 50013, Late = 50014, ReasonText = 50020;

    private const int HiveText = 50037, DrumText = 50038;

    private const int High = 50051, Low = 50052, Left = 50053, Right = 50054, Behind = 50055, Ahead = 50056, Blown = 50057, Blocked = 50058,
        BodyOnly = 50059, OneMore = 50060, More = 50061, Spared = 50062, Fainted = 50063;

    /// <summary>Misses to one side: the texts stand in the order of High, Low, Left and Right.</summary>
    private const int MostlyHigh = 50015;

    /// <summary>Misses that one may have.</summary>
    private const int Few = 1;

    private const float UnitsAMetre = 5, Trot = 10, Wild = 25;

    private readonly int[] aside = new int[Right - High + 1];
    private int missed, missedInWind, wounded;
    private bool isLate;

    /// <summary>The shot has hit nobody.</summary>
    public void Miss(NearMiss? miss)
    {
        missed++;
        if (miss is { } past && WhyText(past) is >= High and <= Right and var side)
            aside[side - High]++;
        else if (WindManager.Instance.realWindWithBuff != default)
            missedInWind++;
    }

    /// <summary>The shot has left its animal alive.</summary>
    public void Wound() => wounded++;

    /// <summary>The hunt's time has run out.</summary>
    public void TimeIsUp() => isLate = true;

    /// <summary>Names the hive or drum without which the animals can't be felled; 0 where none stands.</summary>
    public static int HelpText => TargetManager.Instance is { mediator: { } battle } targets && targets.FindHelp(battle.CurPlayer.curRound) is { } help
        ? help.Kind == TargetController.ObstacleType.OilDrum ? DrumText : HiveText : 0;

    /// <summary>Against the reason for which the battle ended at once, or else against what has cost the most bullets.</summary>
    public string Advice(FailReason reason) => Texts.GetLanguage(
        // Bees leave alone whoever comes for the player.
        HelpText is > 0 and var help && (help == DrumText || reason != FailReason.Death) ? help
        : reason == FailReason.TargetEscaped && BattleDataSource.Instance.isForcedEscape ? missed > Few ? MissedText : Late
        : reason != FailReason.None ? ReasonText + (int)reason
        : isLate ? Late
        : wounded > missed ? Wounded
        : missed == 0 ? GlobalDataSource.Instance.gameType == GameType.Animal ? Late : Rim
        : missedInWind * 2 >= missed ? WindText
        : MissedText);

    /// <summary>Names the side to which nearly all misses went, if there is one.</summary>
    private int MissedText => missed > Few && Array.FindIndex(aside, count => count * 4 >= missed * 3) is >= 0 and var side ? MostlyHigh + side : Unsteady;

    /// <summary>What to do otherwise after a miss; nothing after one that was far from every target.</summary>
    public static string Why(NearMiss? miss) => miss is { } past && WhyText(past) is > 0 and var text
        ? string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), MathF.Max(past.Off.Length() / UnitsAMetre, 0.1f).ToString("0.0", CultureInfo.InvariantCulture)) : "";

    private static int WhyText(in NearMiss past)
    {
        if (past.Off.Length() > Wild)
            return 0;
        float right = past.Off.X, up = past.Off.Y;
        bool isAside = MathF.Abs(right) > MathF.Abs(up), runs = MathF.Abs(past.Running) > Trot;
        return past.IsBlocked ? Blocked
            : past.IsWind ? Blown
            : !isAside ? up < 0 ? High : Low
            : runs ? right * past.Running > 0 ? Behind : Ahead
            : right > 0 ? Left : Right;
    }

    /// <summary>What to do otherwise after a hit that the animal has survived.</summary>
    /// <param name="more">Hits like it that would be needed.</param>
    public static string WhyAlive(ShootResult hit, int more) => more > 1 && HelpText is > 0 and var help ? Texts.GetLanguage(help)
        : hit.hitRatio <= 1 ? Texts.GetLanguage(BodyOnly) : more <= 1 ? Texts.GetLanguage(OneMore)
        : string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(More), more);

    /// <summary>What to tell who has shot an animal that the hunt doesn't ask for, or one that it wants hit elsewhere.</summary>
    public static string WhyWrong(FailReason mistake, int price) => mistake switch
    {
        FailReason.WrongKillTarget when price > 0 => $"{Texts.GetLanguage(BattleDataSource.FailText + (int)mistake)}  −{price} [:coin]",
        FailReason.WrongKillTarget => Texts.GetLanguage(BattleDataSource.FailText + (int)mistake),
        FailReason.WrongPlace => Texts.GetLanguage(ReasonText + (int)mistake),
        _ => "",
    };

    /// <summary>What to tell who has hit somebody that is to be spared.</summary>
    public static string WhyHurt(bool hasFainted) => Texts.GetLanguage(hasFainted ? Fainted : Spared);
}
