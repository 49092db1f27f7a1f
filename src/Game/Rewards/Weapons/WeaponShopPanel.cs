using System.Globalization;

namespace Windage.Rewards.Weapons;

/// <summary>Weapons for sale, with their prices: what is won or gathered in pieces isn't bought here. Some cost so many adverts, watched one by one.</summary>
public sealed class WeaponShopPanel : BackpackPanelMgr
{
    /// <summary>The weapon that it opens at; −1 for the one in use of the kind that the player's last level asked for.</summary>
    [Hidden] public int unlockWeaponID { get; set; } = -1;

    protected override Template Card => Resources.Load<Template>("UnPack/Weapon_Item")!;
    protected override bool HasDailyAdvert => false;

    protected override void OnCreated()
    {
        base.OnCreated();
        (btn_RnadomAd.Reason, btn_RnadomAd.Kind, btn_RnadomAd.IsPlain) = ("WEAPON", "STORE", false);
        UIManager.onCoolingToComplete.Value = OnAdCooling;
        EventBus.Broadcast("UI_OPEN", UIEnum.Store);
    }

    protected override void OnDestroyed()
    {
        UIManager.onCoolingToComplete.Value = null;
        EventBus.Broadcast("UI_CLOSE", UIEnum.Store);
    }

    protected override void OnInit()
    {
        TableData tables = DataManager.Instance.csvData;
        typeManager.First = unlockWeaponID;
        typeManager.WeaponShopInit((WeaponType)(tables.Weapon.Get(unlockWeaponID)?.weaponType ?? tables.Level.Get(PlayerProxy.Instance.maxlevel)?.fittedWeapon ?? 0));
    }

    protected override void SetCurrSkinState()
    {
        SetRewardWeapon();
        base.SetCurrSkinState();
        ShowNews();
        if (!WeaponPurchase.IsForAdverts(curItemUI.weaponItem))
            return;
        (btn_RnadomAd.Object.Active, btn_Purchase.Object.Active) = (btn_Purchase.Object.Active, false);
        OnAdCooling(UIManager.IsAdCountDown ? UIManager.CoolingTime : 0);
    }

    /// <summary>A new weapon is unlocked before the player's eyes.</summary>
    private void ShowNews()
    {
        if (!WeaponPurchase.IsNew(curItemUI.weaponItem) || !btn_Purchase.Object.Active)
            return;
        WeaponPurchase.LookAt(curItemUI.weaponItem);
        curItemUI.InitState();
        Require<ClipPlayer>().Play("Unlock_New");
        SoundManager.Instance.Play(GlobalConstans.UI_LEVELUP);
    }

    /// <summary>Whoever has watched enough of them has paid.</summary>
    private void SetRewardWeapon()
    {
        WeaponDefine weapon = curItemUI.weaponItem;
        if (curItemUI.State != WeaponState.InStock || !WeaponPurchase.IsPaidByAdverts(weapon))
            return;
        Player.instance.SetWeaponOwn(weapon.id);
        RewardLinks.Instance.Reports.LogWeaponPurchase(weapon.id);
        curItemUI.InitState();
        WeaponPurchase.OnPurchaseSuccess(weapon, WeaponUnlockType.Shop, () =>
        {
            if (this)
                RefreshAll();
        });
    }

    protected override void OnPlayAdComplete()
    {
        Player.instance.SetRewardAdViews(Player.instance.rewardAdViews + 1);
        UIManager.IsAdCountDown.Value = true;
        RefreshAll();
    }

    /// <summary>Between two adverts their button counts the seconds down; then it tells how many were watched.</summary>
    private void OnAdCooling(float seconds)
    {
        foreach (BackpackItemUI card in typeManager.Cards)
            ((WeaponItemUI)card).OnADCooling(seconds / UIManager.CoolingTimeAtRest);
        if (!btn_RnadomAd.Object.Active)
            return;
        btn_RnadomAd.Require<Button>().Interactable = seconds <= 0;
        btn_RnadomAd.Object.FindDeep("Text")!.Require<Label>().Text = seconds > 0
            ? string.Create(CultureInfo.InvariantCulture, $"{(int)seconds:D2}:{(int)(seconds * 100) % 100:D2}")
            : WeaponPurchase.Price(curItemUI.weaponItem);
    }
}
