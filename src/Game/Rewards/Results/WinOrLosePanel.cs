using Windage.Rewards.Weapons;

namespace Windage.Rewards.Results;

/// <summary>The same with a bar that fills level by level up to a chest. A level that has something to give opens it, once; then a weapon is suggested that the player can pay.</summary>
public sealed class WinOrLosePanel : LobbyResult
{
    private const float Advances = 1, ChestOpens = 1.3f, Suggests = 0.3f;
    private const int WelcomeLevel = 7;

    /// <summary>By the level before which each is given.</summary>
    private static readonly Dictionary<int, int> GiftWeapons = new() { [25] = 16, [38] = 2 };

    [Child("WinState/Progress")] public UnlockProgressInfo slider { get; set; } = null!;
    [Child("WinState/Suggestion")] public SuggestToBuyInfo suggestToBuy { get; set; } = null!;

    protected override void ShowWin()
    {
        suggestToBuy.Bought = RefreshPurse;
        List<RewardedItem> gifts = Player.instance.GetLevelRewardGainCount(CurrLevel) > 0 ? [] : RewardedItem.GetRewardedItem(DataManager.Instance.csvData.GetLevelByID(CurrLevel)?.rewardedItems);
        bool isNew = MaxLevel == CurrLevel;
        slider.SetButtonInfo(isNew ? CurrLevel : MaxLevel + 1);
        if (isNew)
            Tween.Delay(Advances, slider.Advance, Object);
        Tween.Delay(ChestOpens, gifts.Count == 0 ? GoOn : () => Tween.Delay(slider.Open(), HandOut, Object), Object);

        void HandOut() => UnlockPanel3D.Open(gifts, Taken, RefreshPurse, GoOn);
    }

    private void Taken() => Player.instance.SetLevelRewardGainCount(CurrLevel, 1);

    private void GoOn()
    {
        if (!this)
            return;
        Buttons.Active = true;
        PlayParachuteAni();
        ShowPurchaseTips();
    }

    private void ShowPurchaseTips() => Tween.Delay(Suggests, suggestToBuy.ExhibitionPurchasable, Object);

    /// <summary>Some levels have a present before them. Where the player is asked for a rating, that follows it.</summary>
    protected override void OnPhysicalVauleNone(int level)
    {
        bool asks = level == Global.assessmentLevel;
        if (asks && level == WelcomeLevel && MaxLevel == level - 1 && GivingWeaponsPanel.IsWelcomeDue && GivingWeaponsPanel.Open(level) is { } welcome)
            welcome.OnGiveCurrency();
        else if (GiftWeapons.TryGetValue(level, out int weapon) && !Player.instance.IsWeaponOwn(weapon) && GivingWeaponsPanel.Open(level) is { } gift)
            gift.OnGiveWeapon(weapon, isFree: !asks);
        else
            base.OnPhysicalVauleNone(level);
    }
}
