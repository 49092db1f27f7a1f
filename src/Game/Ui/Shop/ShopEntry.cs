namespace Windage.Ui.Shop;

/// <summary>Stands on the start-up object: opens the arsenal to the folders below it.</summary>
public sealed class ShopEntry : Component
{
    protected override void OnCreated()
    {
        BattleLinks.Instance.MakeWeaponShop = static () => new WeaponShopData();
        BattleLinks.Instance.GotoWeaponShop = GotoWeaponShop;
    }

    /// <summary>From the panels before a level straight to that weapon's upgrades; one that isn't sold there has no such page.</summary>
    private static void GotoWeaponShop(WeaponDefine weapon)
    {
        BattleDataSource battle = BattleDataSource.Instance;
        battle.EnterShop(isFromLobby: false, () =>
        {
            UIBaseController.Instance?.CloseController(UITag.WeaponWarn);
            UIBaseController.Instance?.CloseController(UITag.WeaponChoose);
            if (!battle.GetWeaponInWeaponShopPostion(weapon, out int page, out int index, out _))
                return PanelState.Main;
            WeaponShopData shop = (WeaponShopData)battle.GetWeaponShopData()!;
            (shop.weaponType, shop.currentWeaponIndex, shop.isAutoSetWeaponIndex) = (page, index, false);
            return PanelState.Upgrade;
        }, static () => UIBaseController.Instance is { } panels && (panels.IsOpen(UITag.WeaponWarn) || panels.IsOpen(UITag.WeaponChoose)));
    }
}
