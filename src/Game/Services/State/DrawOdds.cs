namespace Windage.Services.State;

/// <summary>What a random draw can bring.</summary>
public enum RewardType { none, HighWeapon, MiddleWeapon, LowWeapon, HighCurrency, LowCurrency }

/// <summary>One outcome: what is drawn from, and its share of all draws, 0 to 1.</summary>
public sealed record RewardItem(int[] rewardList, float probability);

/// <summary>The outcomes of one draw.</summary>
public sealed class RewardInfo
{
    public Dictionary<RewardType, RewardItem> rewardInfoDic { get; } = [];
}

/// <summary>The odds by how often the player has drawn: the first draw always brings something great.</summary>
internal static class DrawOdds
{
    internal static readonly RewardType[] Types = [RewardType.HighWeapon, RewardType.MiddleWeapon, RewardType.LowWeapon, RewardType.HighCurrency, RewardType.LowCurrency];

    private static readonly float[][] Shares =
    [
        [1, 0, 0, 0, 0],
        [0.2f, 0.63f, 0, 0.02f, 0.15f],
        [0.43f, 0.4f, 0, 0.02f, 0.15f],
        [0.38f, 0.4f, 0, 0.02f, 0.2f],
        [0.37f, 0.36f, 0, 0.02f, 0.25f],
    ];

    private static readonly int[][] GreatRifles = [[30], [30, 31, 17], [30, 31, 17], [30, 31, 22], [30, 31, 21]], GoodRifles = [[22], [22], [21], [21], [16]];

    public static Dictionary<int, RewardInfo> ForShotguns() => Make(static _ => [2], static _ => [2]);

    /// <summary>At the entry of a level.</summary>
    public static Dictionary<int, RewardInfo> ForShotgunEntries() => Make(static _ => [26], static _ => [29, 38]);
    public static Dictionary<int, RewardInfo> ForRifleEntries() => Make(static draw => draw == 0 ? [30] : [30, 34], static _ => [33]);

    public static Dictionary<int, RewardInfo> ForRifles() => Make(static draw => GreatRifles[draw], static draw => GoodRifles[draw]);

    private static Dictionary<int, RewardInfo> Make(Func<int, int[]> great, Func<int, int[]> good)
    {
        Dictionary<int, RewardInfo> odds = [];
        for (int draw = 0; draw < Shares.Length; draw++)
        {
            RewardInfo info = odds[draw + 1] = new RewardInfo();
            int[][] lists = [great(draw), good(draw), [], [200], [100]];
            for (int i = 0; i < Types.Length; i++)
                info.rewardInfoDic.Add(Types[i], new RewardItem(lists[i], Shares[draw][i]));
        }
        return odds;
    }
}
