using Windage.Rewards.Weapons;

namespace Windage.Rewards.Results;

/// <summary>Hands out what lay in a level's chest: weapons, a page for each, or gold and diamonds that are counted.</summary>
[Requires(typeof(WeaponUnlockInfo3D))]
public sealed class UnlockPanel3D : Component
{
    /// <param name="gifts">What lay in it.</param>
    /// <param name="taken">Called as soon as it is the player's.</param>
    /// <param name="bought">Called after each purchase of a weapon.</param>
    /// <param name="closed">Called when he has seen it all, and at once where there is nothing to show.</param>
    public static void Open(IReadOnlyList<RewardedItem> gifts, Action taken, Action bought, Action closed)
    {
        int[] weapons = [.. gifts.Where(static gift => gift.type == RewardedItem.RewardedItemType.WeaponItem && !UIManager.IsAdRewardWeapon(gift.subType)).Select(static gift => gift.subType)];
        if (gifts is [{ type: RewardedItem.RewardedItemType.CurrencyItem }, ..] && CountdownSettlement.Open(closed) is { } settle)
        {
            settle.Paid = taken;
            RewardCurrency(settle, Sum(CurrencyType.Dollar), Sum(CurrencyType.Diamond));
        }
        else if (weapons.Length > 0 && Resources.Load<Template>("UnPack/UnlockPages")?.Instantiate().Get<UnlockPanel3D>() is { } panel)
        {
            taken();
            panel.Require<WeaponUnlockInfo3D>().Closed = closed;
            panel.BatchActive(weapons, bought);
        }
        else
        {
            closed();
        }

        int Sum(CurrencyType type) => gifts.Where(gift => gift.subType == (int)type).Sum(static gift => gift.num);
    }

    private static void RewardCurrency(CountdownSettlement settle, int dollars, int diamonds)
    {
        settle.OnSettleRewardCurrency(dollars, diamonds);
        settle.PalyEnterAni();
    }

    public void BatchActive(IReadOnlyList<int> weapons, Action bought)
    {
        WeaponPurchase.SetWeaponState(weapons);
        Require<WeaponUnlockInfo3D>().Init(weapons, bought);
    }
}
