using Windage.Rewards.Weapons;

namespace Windage.Rewards.Results;

/// <summary>The same with a bar that fills level by level up to a chest. A level that has something to give opens it, once; then a weapon is suggested that the player can pay.</summary>
public sealed class WinOrLosePanel : LobbyResult
{
    private const float Advances = 1, ChestOpens = 1.3f, Suggests = 0.3f;

    private List<RewardedItem> gifts = [];

    [Child("WinState/Progress")] public UnlockProgressInfo slider { get; set; } = null!;
    [Child("WinState/Suggestion")] public SuggestToBuyInfo suggestToBuy { get; set; } = null!;

    protected override void ShowWin()
    {
        suggestToBuy.Bought = RefreshPurse;
        gifts = Player.instance.GetLevelRewardGainCount(CurrLevel) > 0 ? [] : RewardedItem.GetRewardedItem(DataManager.Instance.csvData.GetLevelByID(CurrLevel)?.rewardedItems);
        bool isNew = MaxLevel == CurrLevel;
        slider.SetButtonInfo(isNew ? CurrLevel : MaxLevel + 1);
        if (isNew)
            Tween.Delay(Advances, slider.Advance, Object);
        Tween.Delay(ChestOpens, gifts.Count == 0 ? GoOn : () => Tween.Delay(slider.Open(), HandOut, Object), Object);
    }

    private void HandOut()
    {
        List<int> weapons = [.. gifts.Where(static gift => gift.type == RewardedItem.RewardedItemType.WeaponItem && !UIManager.IsAdRewardWeapon(gift.subType)).Select(static gift => gift.subType)];
        if (gifts[0].type == RewardedItem.RewardedItemType.CurrencyItem && CountdownSettlement.Open(GoOn) is { } settle)
            RewardCurrency(settle);
        else if (weapons.Count > 0 && Resources.Load<Template>("UnPack/UnlockPages")?.Instantiate().Get<WeaponUnlockInfo3D>() is { } pages)
        {
            Taken();
            pages.Closed = GoOn;
            pages.BatchActive(weapons, RefreshPurse);
        }
        else
            GoOn();
    }

    private void RewardCurrency(CountdownSettlement settle)
    {
        settle.OnSettleRewardCurrency(Sum(CurrencyType.Dollar), Sum(CurrencyType.Diamond));
        settle.Paid = Taken;
        settle.PalyEnterAni();

        int Sum(CurrencyType type) => gifts.Where(gift => gift.subType == (int)type).Sum(static gift => gift.num);
    }

    private void Taken() => Player.instance.SetLevelRewardGainCount(CurrLevel, 1);

    private void GoOn()
    {
        if (!this)
            return;
        RefreshPurse();
        Buttons.Active = true;
        PlayParachuteAni();
        Tween.Delay(Suggests, suggestToBuy.ExhibitionPurchasable, Object);
    }
}
