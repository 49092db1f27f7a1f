/*
 * Turns a table cell into rewards: GetRewardedItem splits it at each '|', and CreateReward reads
 * the three numbers of a part.
 */
namespace Windage.Rewards;

/// <summary>A reward as a table's cell says it: "0:12:1|1:0:500" is weapon 12 and 500 of currency 0.</summary>
public sealed class RewardedItem
{
    public enum RewardedItemType { WeaponItem, CurrencyItem }

    public RewardedItemType type { get; private set; }
    public int subType { get; private set; }
    public int num { get; private set; }

    public void CreateReward(string? str)
    {
        // Unless there are exactly three numbers, the fields keep their defaults.
        if (Utils.Numbers(str) is [var kind, var sub, var count])
            (type, subType, num) = ((RewardedItemType)kind, sub, count);
    }

    public static List<RewardedItem> GetRewardedItem(string? str)
    {
        List<RewardedItem> all = [];
        // Null or "" gives an empty list, and the empty part after "0:12:1|" is dropped.
        foreach (string part in (str ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            RewardedItem one = new();
            one.CreateReward(part);
            all.Add(one);
        }
        return all;
    }
}
