/*
 * Asks once more before a weapon is paid for. ArsenalPanel.Buy sets the shared coin and then opens
 * this panel, OnEnter shows the current weapon's price in that currency, and the buy button pays
 * through the shop model. After a purchase the shelf is told to refresh before the shop goes on to
 * the GetWeapon page.
 */
namespace Windage.Ui.Shop;

/// <summary>Shows the price once more and buys the weapon.</summary>
[Panel(UITag.WeaponBuyPop)]
public sealed class WeaponBuyPop : UISubController
{
    private Label s_Text = null!, s_WeaponNameText = null!;
    private SceneObject s_GoldIcon = null!, s_DiamondIcon = null!;

    private static WeaponShopData weaponShopData => ArsenalPanel.weaponShopData;
    /// <summary>
    /// Whatever isn't Dim counts as gold here, Nil too, so the buy button has to rule out Nil
    /// itself.
    /// </summary>
    private static CostData.CurrencyType Currency => BattleDataSource.Instance.coin == Coin.Dim ? CostData.CurrencyType.Diamond : CostData.CurrencyType.Gold;

    public override UILayer layer => UILayer.Popup;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        (s_Text, s_WeaponNameText) = (root["Image/DimText"].Require<Label>(), root["Image/WeaponName"].Require<Label>());
        (s_GoldIcon, s_DiamondIcon) = (root["Image/Gol"], root["Image/Dim"]);
        root.Bind("Image/CloseBtn", () => GoBack());
        root.Bind("Image/DetermineBtn", OnClickBuyButton);
    }

    protected override void OnEnter()
    {
        WeaponData weapon = weaponShopData.GetCurrentWeaponData();
        s_WeaponNameText.Text = weapon.name;
        s_Text.Text = ArsenalPanel.Money(weapon.GetCoinValue(Currency));
        (s_GoldIcon.Active, s_DiamondIcon.Active) = (Currency == CostData.CurrencyType.Gold, Currency == CostData.CurrencyType.Diamond);
    }

    public override bool GoBack()
    {
        UIBaseController.Instance?.CloseController(UITag.WeaponBuyPop);
        return true;
    }

    private static void OnClickBuyButton()
    {
        bool isBought = BattleDataSource.Instance.coin != Coin.Nil && weaponShopData.BuyWeapon(Currency);
        UIBaseController.Instance?.CloseController(UITag.WeaponBuyPop);
        if (!isBought)
            return;
        // Currency is read again from the shared coin, which must therefore stay as it was during
        // the purchase.
        UIBaseController.Instance?.SendControllerMessage(Currency == CostData.CurrencyType.Diamond ? UIMessageContent.WeaponDimBuy : UIMessageContent.WeaponGolBuy);
        weaponShopData.EnterPanel(PanelState.GetWeapon);
    }
}
