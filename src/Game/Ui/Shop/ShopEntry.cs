namespace Windage.Ui.Shop;

/// <summary>Stands on the start-up object: opens the arsenal to the folders below it.</summary>
public sealed class ShopEntry : Component
{
    protected override void OnCreated()
    {
        BattleLinks.Instance.MakeWeaponShop = static () => new WeaponShopData();
        BattleLinks.Instance.GotoWeaponShop = GotoWeaponShop;
        BattleLinks.Instance.ChooseInShop = ChooseInShop;
    }

    /// <summary>From the panels before a level straight to what helps there.</summary>
    private static void GotoWeaponShop(WeaponDefine weapon)
    {
        BattleDataSource battle = BattleDataSource.Instance;
        battle.EnterShop(isFromLobby: false, () =>
        {
            UIBaseController.Instance?.CloseController(UITag.WeaponWarn);
            UIBaseController.Instance?.CloseController(UITag.WeaponChoose);
            return ChooseInShop(weapon, isForLevel: true);
        }, static () => UIBaseController.Instance is { } panels && (panels.IsOpen(UITag.WeaponWarn) || panels.IsOpen(UITag.WeaponChoose)));
    }

    /// <summary>The weapon's upgrades or, where no upgrade is enough for the level, a better weapon; on its shelf what the player hasn't got. One that isn't sold has no such page.</summary>
    private static PanelState ChooseInShop(WeaponDefine weapon, bool isForLevel)
    {
        BattleDataSource battle = BattleDataSource.Instance;
        if (!battle.GetWeaponInWeaponShopPostion(weapon, out int page, out int index, out _))
            return PanelState.Main;
        WeaponShopData shop = (WeaponShopData)battle.GetWeaponShopData()!;
        int better = !isForLevel || battle.CanBecomeFit(weapon) ? -1 : shop.GetShelf(page).ToList().FindIndex(other => battle.CanBecomeFit(DataManager.Instance.csvData.GetWeaponByid(other.weaponID)!));
        (shop.weaponType, shop.currentWeaponIndex, shop.isAutoSetWeaponIndex) = (page, better < 0 ? index : better, false);
        return better < 0 && Player.instance.IsWeaponOwn(weapon.id) ? PanelState.Upgrade : PanelState.RangeSniper + page;
    }
}
