using Windage.Engine.Ui;
using Windage.Ui.Hud;

namespace Windage.Ui.Shop;

/// <summary>The arsenal's first page: a weapon in the window, perhaps for less, and the way to the shelves.</summary>
[Panel(UITag.WeaponMainUIPanel)]
public sealed class WeaponMainUIPanel : ArsenalPanel
{
    private const int SoonText = 60000, LockedText = 60004;

    private PriceTags prices = null!;
    private SceneObject s_EquippedBtn = null!, s_UpgradeBtn = null!;
    private Label s_WeaponName = null!;
    private WeaponData? s_weaponData;
    private int s_page, s_weaponIndex;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        root.Bind("ShootingSniperBtn", static () => weaponShopData.EnterPanel(PanelState.RangeSniper));
        root.Bind("ShootingShotBtn", static () => weaponShopData.EnterPanel(PanelState.RangeShotGun));
        root.Bind("HuntSniperBtn", static () => weaponShopData.EnterPanel(PanelState.BossSniper));
        root.Bind("HuntShotBtn", static () => Tip(SoonText));
        root.Bind("UpgradeBtn", static () => weaponShopData.EnterPanel(PanelState.Upgrade));
        root.Bind("WeaponBtn", Jump);
        prices = new PriceTags(root.Bind("GreenBtn", BuyForGold).Object, root.Bind("BlueBtn", BuyForDiamonds).Object, root["Discount"]);
        (s_EquippedBtn, s_UpgradeBtn, s_WeaponName) = (root["EquippedBtn"], root["UpgradeBtn"], root["WeaponName"].Require<Label>());
        AddMessage(UIMessageContent.WeaponDimBuy, Refresh);
        AddMessage(UIMessageContent.WeaponGolBuy, Refresh);
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        ShowDiscountWeapon();
        BuyDataShow();
    }

    private void Refresh()
    {
        ShowBalances();
        BuyDataShow();
    }

    private void ShowDiscountWeapon()
    {
        s_weaponData = null;
        if (Battle.GetWeaponShopShowWeaponDefine() is not { } row)
            return;
        LoadWeaponMod(row.srcName);
        s_WeaponName.Text = row.name;
        if (!Battle.GetWeaponInWeaponShopPostion(row, out s_page, out s_weaponIndex, out IWeaponShopEntry? entry))
            return;
        s_weaponData = (WeaponData)entry!;
        (weaponShopData.weaponType, weaponShopData.currentWeaponIndex) = (s_page, s_weaponIndex);
    }

    private void BuyDataShow()
    {
        bool isInUse = s_weaponData?.weaponState == ShopWeaponState.Equipped;
        Items.Show(s_EquippedBtn, isInUse);
        Items.Show(s_UpgradeBtn, isInUse);
        if (s_weaponData is not null)
            prices.Show(s_weaponData);
    }

    private void BuyForGold()
    {
        if (s_weaponData is not { } weapon)
            return;
        if (GlobalDataSource.Instance.chapter < weapon.unlockBuyLevel)
            Tip(LockedText, weapon.unlockBuyLevel);
        else if (weapon.PriceIn(CostData.CurrencyType.Gold) <= Player.instance.dollars)
            AskToBuy(Coin.Gold);
        else
            Tip(TooLittleGoldText);
    }

    private void BuyForDiamonds()
    {
        if (s_weaponData?.PriceIn(CostData.CurrencyType.Diamond) <= Player.instance.diamonds)
            AskToBuy(Coin.Dim);
        else
            Tip(TooFewDiamondsText);
    }

    /// <summary>To the shelf of the weapon in the window, which opens there rather than at the one in use.</summary>
    private void Jump()
    {
        WeaponShopData shop = weaponShopData;
        shop.isAutoSetWeaponIndex = false;
        shop.currentWeaponIndex = s_weaponIndex;
        shop.EnterPanel(PanelState.RangeSniper + s_page);
        shop.isAutoSetWeaponIndex = true;
    }
}
