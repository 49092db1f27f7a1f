namespace Windage.Modes.Ranking;

/// <summary>The ranked trial: within three days, twenty levels against the clock, among sixty made-up rivals who get better while the days pass.</summary>
public sealed class RankingManager : Singleton<RankingManager>
{
    /// <summary>Seconds that a round lasts.</summary>
    public const int RANK_TIME = 259_200;
    public const int RankingResetCost = 300, RankingPeriodPerCount = 10, RankingPeriodCount = 6, RankingRealCount = 50, Stages = RankedBattle.Stages;
    public const int RefreshRankingStepSeconds = 60, RefreshRankingStepMul = 2;
    public const int Top1_AwardGold = 30_000, Top2_AwardGold = 20_000, Top3_10_AwardGold = 15_000, Top11_50_AwardGold = 10_000;
    public const string DefaultUserCountryCode = "COUNTRY_UN";

    /// <summary>A rival's time is never quite the same.</summary>
    private const int Jitter = 5;
    private const float SerialShown = 0.3f;
    private const int NoTimeText = 44001;

    private int mPreTime, mRefrehRankingStep;

    /// <summary>Stands where there is no time yet.</summary>
    public static string strTip => Texts.GetLanguage(NoTimeText, "Play time trial");

    public static bool IsRanking => BattleMode.Current is RankedBattle;

    /// <summary>The level drawn for the next stage, until it is won; 0 for none.</summary>
    public int curLv { get; set; }

    private static Player Player => Player.instance;
    private static Dice Dice => World.Current.Dice;
    private static TableData Tables => DataManager.Instance.csvData;

    public static bool IsFinished => Player.RankingLv >= Stages;

    /// <summary>Of the round.</summary>
    public static int SecondsLeft => Player.RankActRefreshTime + RANK_TIME - Utils.timestamp;

    /// <summary>Of the player's run: those that count once it is finished, else those so far. 0 before the first stage.</summary>
    public static int RunTime => !Player.IsStartCurRank ? 0 : IsFinished ? Player.MRankData?.ConsumeTime ?? 0 : Utils.timestamp - Player.StartRankTime;

    /// <summary>Where to find the flag of a country.</summary>
    public static Sprite? LoadNationalFlag(string country) => country.Length == 0 ? null : Resources.Load<Sprite>($"flag-{country}");

    /// <summary>Begins a round today, with new rivals.</summary>
    public static void BeginRound(int round)
    {
        Player.SetCurRankStartOrEnd(false);
        Player.SetRankActRefreshTime(Utils.mTimestamp(DateTime.SpecifyKind(Time.UtcNow.ToLocalTime().Date, DateTimeKind.Local)));
        Player.SetRankActRound(round);
        Player.SetRankingLv(0);
        RandomAllPlayerRobot();
    }

    /// <summary>Pays the player's place in the round that is over, and tells it; 0 for none.</summary>
    public static int PayRound()
    {
        int place = Player.RankingOrder;
        if (AwardOf(place) is > 0 and var gold)
            Player.SetDollars(Player.dollars + gold, "ranking gold");
        Player.SetRankOrder(0);
        return place;
    }

    /// <summary>Ten of each group, or as many as there are.</summary>
    public static void RandomAllPlayerRobot() => Keep([.. Tables.RankRobot.GroupBy(static row => row.periodNum)
        .SelectMany(static group => group.OrderBy(static _ => Dice.Value).Take(RankingPeriodPerCount)).Select(static row => new RankData
        {
            RobotID = row.id,
            RankingSerNum = Dice.Value <= SerialShown ? row.robotSerNum : row.robotName,
            Country = row.robotCountry,
            ConsumeTime = Around(row.baseTime),
        })]);

    /// <summary>The rivals get better when one looks, but less and less often. True when they have.</summary>
    public bool BuildRanking()
    {
        int now = Utils.timestamp;
        if (mPreTime != 0 && now - mPreTime < mRefrehRankingStep)
            return false;
        mRefrehRankingStep = mPreTime == 0 ? RefreshRankingStepSeconds : mRefrehRankingStep * RefreshRankingStepMul;
        mPreTime = now;
        RefreshPlayerRobotTime();
        return true;
    }

    public static void RefreshPlayerRobotTime()
    {
        List<RankData> all = [.. Player.RankDatas];
        foreach (RankData entry in all)
        {
            if (entry.RobotID <= 0 || Tables.RankRobot.Get(entry.RobotID) is not { robotstep: > 0, stepCount: > 0 } row || entry.RobotRefreshCount > row.stepCount)
                continue;
            entry.RobotRefreshCount++;
            entry.ConsumeTime = Around(row.baseTime - row.robotstep * entry.RobotRefreshCount);
            if (GetPeriodNumLimit(row.periodNum).Floor >= entry.ConsumeTime)
                entry.RobotRefreshCount = row.stepCount + 1;
        }
        Keep(all);
    }

    /// <summary>The best time for a group of rivals in this round.</summary>
    public static (float Floor, float Second) GetPeriodNumLimit(int periodNum)
    {
        if (Tables.RankRound.FirstOrDefault(static row => row.roundMin <= Player.RankActRound) is not { } round)
            return default;
        int[] limits = periodNum switch
        {
            1 => round.rankTimeLimit1, 2 => round.rankTimeLimit2, 3 => round.rankTimeLimit3,
            4 => round.rankTimeLimit4, 5 => round.rankTimeLimit5, 6 => round.rankTimeLimit6, _ => [],
        };
        return limits is [var floor, var second, ..] ? (floor, second) : default;
    }

    /// <summary>Keeps a finished run, and the better one of two.</summary>
    public static void AddPlayerRankToTop50(RankData own)
    {
        int best = Player.RankDatas.Where(static entry => entry.RobotID == 0).Select(static entry => entry.ConsumeTime).Append(own.ConsumeTime).Min();
        RankData kept = own.Clone();
        kept.ConsumeTime = best;
        Keep([.. Player.RankDatas.Where(static entry => entry.RobotID != 0), kept]);
        Player.SetRankOrder(Player.RankDatas.IndexOf(kept) + 1);
    }

    /// <summary>The list as it stands now: who needs longer than the round has lasted has no place yet.</summary>
    public static IEnumerable<(RankData? Entry, int Place)> Standings()
    {
        int elapsed = Utils.timestamp - Player.RankActRefreshTime, place = 0;
        return [.. Player.RankDatas.Take(RankingRealCount).Select(entry => entry.ConsumeTime < elapsed ? (entry, ++place) : ((RankData?)null, 0))];
    }

    public static int AwardOf(int order) => order switch
    {
        1 => Top1_AwardGold, 2 => Top2_AwardGold, >= 3 and <= 10 => Top3_10_AwardGold, >= 11 and <= 50 => Top11_50_AwardGold, _ => 0,
    };

    /// <summary>"1d 02h 03min 04s"; without seconds "2d 05h" or "5h 30min ".</summary>
    public static string ParseTimeSeconds(int t, bool withSeconds)
    {
        // What has begun counts as whole.
        if (!withSeconds)
            t = (t + 59) / 60 * 60 is >= 86_400 and var more ? (more + 3599) / 3600 * 3600 : (t + 59) / 60 * 60;
        (int days, int hours, int minutes, int seconds) = (t / 86_400, t % 86_400 / 3600, t % 3600 / 60, t % 60);
        if (!withSeconds)
            return days > 0 ? Texts.Say("{0}d {1}h", days, Utils.TimeSupply0(hours)) : Texts.Say("{0}h {1}min", hours, Utils.TimeSupply0(minutes)) + " ";
        return t < 1 ? strTip
            : days > 0 ? Texts.Say("{0}d {1}h {2}min {3}s", days, Utils.TimeSupply0(hours), Utils.TimeSupply0(minutes), Utils.TimeSupply0(seconds))
            : hours > 0 ? Texts.Say("{0}h {1}min {2}s", hours, Utils.TimeSupply0(minutes), Utils.TimeSupply0(seconds))
            : minutes > 0 ? Texts.Say("{0}min {1}s", minutes, Utils.TimeSupply0(seconds)) : Texts.Say("{0}s", seconds);
    }

    private static int Around(int time) => time + Dice.Range(-Jitter, Jitter);

    private static void Keep(List<RankData> all) => Player.RefreshRankDatas(GetSortRanking(all));

    /// <summary>The same list, the fastest first.</summary>
    public static List<RankData> GetSortRanking(List<RankData> all)
    {
        all.Sort(static (a, b) => a.ConsumeTime.CompareTo(b.ConsumeTime));
        return all;
    }
}
