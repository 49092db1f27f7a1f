using System.Globalization;

namespace Windage.Services.State;

/// <summary>What a draw at a level's entry brought: a weapon for that level only, or more gold.</summary>
public enum LotteryResults { RewardNone, RewardWeapon, RewardBuff }

/// <summary>
/// The draw that an advert buys before a level: its odds, how often the player has drawn, and what was won for each level. A prize below those that
/// bring more gold is a weapon's number.
/// </summary>
public static class RewardRandomInfo
{
    private const string reward = "REWARD", rewardStage = "REWARDSTAGE", lotteryNumber = "LotteryNumber";
    private const int maxCount = 5;

    /// <summary>The prizes that count the level's gold twice, and three times.</summary>
    public const int DoubleGold = 100, TripleGold = 200;

    /// <summary>In which order a draw looks for another class when one has nothing left to give.</summary>
    public static IReadOnlyList<RewardType> drawTheOrder => DrawOdds.Types;

    /// <summary>By draw, 1 to 5.</summary>
    public static IReadOnlyDictionary<int, RewardInfo> RandomInfoShotGun { get; } = DrawOdds.ForShotgunEntries();
    public static IReadOnlyDictionary<int, RewardInfo> RandomInfoRifle { get; } = DrawOdds.ForRifleEntries();

    /// <summary>Which draw comes next; from the fifth on the odds stay.</summary>
    public static int RandomCount
    {
        get => Math.Clamp(Preferences.GetInt(lotteryNumber, 1), 1, maxCount);
        set => Preferences.SetInt(lotteryNumber, value);
    }

    /// <summary>What was won for the level; 0 for nothing.</summary>
    public static int GetRewardItemID(int level) => Read($"{level}{reward}");
    public static int GetRewardItemID_stage(int stageID) => Read($"{stageID}{rewardStage}");

    public static LotteryResults GetRewardType(int id) => id switch
    {
        >= DoubleGold => LotteryResults.RewardBuff,
        > 0 => LotteryResults.RewardWeapon,
        _ => LotteryResults.RewardNone,
    };

    public static LotteryResults CheckReward(int level) => GetRewardType(GetRewardItemID(level));

    /// <summary>How often the level's gold counts: once where nothing of that kind was won.</summary>
    public static int GoldFactor(int level) => GetRewardItemID(level) switch { < DoubleGold => 1, DoubleGold => 2, _ => 3 };

    /// <summary>The weapon won for the level; 0 for none.</summary>
    public static int GetRewardWeapon(int level) => CheckReward(level) == LotteryResults.RewardWeapon ? GetRewardItemID(level) : 0;

    public static void SetRewardID(int level, int rewardId) => Write($"{level}{reward}", rewardId);
    public static void SetRewardID_stage(int stageID, int rewardId) => Write($"{stageID}{rewardStage}", rewardId);

    /// <summary>The prize has been used.</summary>
    public static void Reset(int level) => Preferences.Remove($"{level}{reward}");
    public static void Reset_stage(int stageID) => Preferences.Remove($"{stageID}{rewardStage}");

    /// <summary>The player doesn't own it: he may only try it.</summary>
    public static bool IsTrailWeapon(int weaponID) => !Player.instance.IsWeaponOwn(weaponID);

    private static int Read(string key) =>
        int.TryParse(Preferences.GetText(key, ""), NumberStyles.None, CultureInfo.InvariantCulture, out int id) ? id : 0;

    private static void Write(string key, int id) => Preferences.SetText(key, id.ToString(CultureInfo.InvariantCulture));
}
