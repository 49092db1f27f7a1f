namespace Windage.Ui.Shop;

/// <summary>Stands on the start-up object: opens the arsenal to the folders below it.</summary>
public sealed class ShopEntry : Component
{
    protected override void OnCreated()
    {
        BattleLinks.Instance.MakeWeaponShop = static () => new WeaponShopData();
        BattleLinks.Instance.GotoWeaponShop = GotoWeaponShop;
    }

    /// <summary>From the panels before a level straight to that weapon's upgrades.</summary>
    private static void GotoWeaponShop(WeaponDefine weapon) => GlobalDataSource.Instance.AdditiveLoadScene("Arsenal upgrade", () =>
    {
        BattleDataSource battle = BattleDataSource.Instance;
        if (!battle.GetWeaponInWeaponShopPostion(weapon, out int page, out int index, out _))
            return;
        battle.gotoWeaponShopState = PanelState.Upgrade;
        WeaponShopData shop = (WeaponShopData)battle.GetWeaponShopData()!;
        (shop.weaponType, shop.currentWeaponIndex, shop.isAutoSetWeaponIndex) = (page, index, false);
        UIBaseController.Instance?.CloseController(UITag.WeaponWarn);
        UIBaseController.Instance?.CloseController(UITag.WeaponChoose);
    });
}
