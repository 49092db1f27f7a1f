/*
 * Offers one weapon on the arsenal's Main page and leads on to the shelves and the upgrade page.
 * OnEnter has ShowDiscountWeapon take the weapon from the battle data and point the shared
 * WeaponShopData at it; BuyDataShow then sets the buttons and prices by its state. The two buy
 * messages run Refresh, which reads the same weapon object again without choosing another.
 */
namespace Windage.Ui.Shop;

/// <summary>The arsenal's first page: a weapon in the window, perhaps for less, and the way to the shelves.</summary>
[Panel(UITag.WeaponMainUIPanel)]
public sealed class WeaponMainUIPanel : ArsenalPanel
{
    private const int SoonText = 60000;
    private const string HuntShotguns = "HuntShotBtn";

    /// <summary>Their buttons, in the order of the shelves.</summary>
    private static readonly string[] Shelves = ["ShootingSniperBtn", "ShootingShotBtn", "HuntSniperBtn", HuntShotguns];

    private PriceTags prices = null!;
    private SceneObject s_EquippedBtn = null!, s_UpgradeBtn = null!;
    private Label s_WeaponName = null!, describe = null!;
    private WeaponData? s_weaponData;
    /// <summary>
    /// Shelf and place of the weapon in the window, kept for Jump because the shared shop data may
    /// have moved on to another weapon.
    /// </summary>
    private int s_page, s_weaponIndex;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        root.Bind("ShootingSniperBtn", static () => OnEnterWeaponPanel(PanelState.RangeSniper));
        root.Bind("ShootingShotBtn", static () => OnEnterWeaponPanel(PanelState.RangeShotGun));
        root.Bind("HuntSniperBtn", static () => OnEnterWeaponPanel(PanelState.BossSniper));
        root.Bind(HuntShotguns, static () =>
        {
            if (HasHuntShotguns)
                OnEnterWeaponPanel(PanelState.BossShotGun);
            else
                Tip(SoonText);
        });
        root.Bind("UpgradeBtn", static () => OnEnterWeaponPanel(PanelState.Upgrade));
        root.Bind("WeaponBtn", Jump, isSilent: true);
        prices = new PriceTags(root.Bind("GreenBtn", BuyForGold).Object, root.Bind("BlueBtn", BuyForDiamonds).Object, root["Discount"]);
        (s_EquippedBtn, s_UpgradeBtn, s_WeaponName) = (root["EquippedBtn"], root["UpgradeBtn"], root["WeaponName"].Require<Label>());
        describe = root["Describe"].Require<Label>();
        AddMessage(UIMessageContent.WeaponDimBuy, Refresh);
        AddMessage(UIMessageContent.WeaponGolBuy, Refresh);
    }

    protected override bool Shows(PanelState state) => state == PanelState.Main;

    protected override void OnEnter()
    {
        base.OnEnter();
        ShowDiscountWeapon();
        // CanEquipped means owned but not in use. The second result isn't tested, so the window is
        // refilled once at most.
        if (s_weaponData?.weaponState == ShopWeaponState.CanEquipped)
        {
            // The player has taken another one since.
            Battle.ClearWeaponShopShowWeaponDefine();
            ShowDiscountWeapon();
        }
        BuyDataShow();
        // The button's place in Shelves doubles as the shelf number: ShootingShotBtn, at 1, shows
        // the range shotguns. While hunting shotguns are locked, their button is left untouched.
        for (int i = 0; i < Shelves.Length; i++)
            if (Shelves[i] != HuntShotguns || HasHuntShotguns)
                ShowCarried(p_root[Shelves[i]], weaponShopData.GetShelf(i));
    }

    /// <summary>Shotguns for hunts lie open from the first hunt that takes one, or as soon as the player owns one.</summary>
    private static bool HasHuntShotguns => weaponShopData.GetShelf(PanelState.BossShotGun - PanelState.RangeSniper).Any(static weapon => weapon.IsOwned)
        || DataManager.Instance.csvData is var tables && tables.LevelLink.Any(link => link.ID <= PlayerProxy.Instance.maxlevel && tables.Level.Get(link.AnimalLevelID)?.fittedWeapon == (int)WeaponType.Shotgun);

    private static void OnEnterWeaponPanel(PanelState page) => weaponShopData.EnterPanel(page);

    /// <summary>Each shelf tells which of its weapons the player carries, or shows its first.</summary>
    private static void ShowCarried(SceneObject shelf, IReadOnlyList<WeaponData> weapons)
    {
        WeaponData? carried = weapons.FirstOrDefault(static weapon => weapon.weaponState == ShopWeaponState.Equipped);
        shelf["Name"].Require<Label>().Text = carried?.name ?? "";
        if ((carried ?? weapons.FirstOrDefault()) is { } shown)
            shelf["Carried"].Require<Image>().Sprite = GlobalDataSource.GetUnlockWeaponImg(shown.weaponID);
    }

    private void Refresh()
    {
        ShowBalances();
        BuyDataShow();
    }

    /// <summary>
    /// On success this also sets the shop data's shelf and index, so that GetCurrentWeaponData, and
    /// with it BuyWeapon and EquipWeapon, work on the weapon shown.
    /// </summary>
    private void ShowDiscountWeapon()
    {
        s_weaponData = null;
        if (Battle.GetWeaponShopShowWeaponDefine() is not { } row)
            return;
        LoadWeaponMod(row.srcName);
        s_WeaponName.Text = row.name;
        // A row found on no shelf still has its model and name shown, but s_weaponData stays null
        // and the shop data keeps its old position.
        if (!Battle.GetWeaponInWeaponShopPostion(row, out s_page, out s_weaponIndex, out IWeaponShopEntry? entry))
            return;
        s_weaponData = (WeaponData)entry!;
        describe.Text = s_weaponData.describe;
        (weaponShopData.weaponType, weaponShopData.currentWeaponIndex) = (s_page, s_weaponIndex);
        ShowUse();
    }

    private void BuyDataShow()
    {
        bool isInUse = s_weaponData?.weaponState == ShopWeaponState.Equipped;
        s_EquippedBtn.Active = isInUse;
        s_UpgradeBtn.Active = isInUse;
        if (s_weaponData is not null)
            prices.Show(s_weaponData);
    }

    private void BuyForGold() => Buy(s_weaponData, Coin.Gold, TooLittleGoldText);

    private void BuyForDiamonds() => Buy(s_weaponData, Coin.Dim, TooFewDiamondsText);

    /// <summary>To the shelf of the weapon in the window, which opens there rather than at the one in use.</summary>
    private void Jump()
    {
        // EnterPanel changes the page before it returns, and with the flag on that change would
        // overwrite currentWeaponIndex with the weapon in use. With s_page 0 and s_weaponIndex 4
        // it opens RangeSniper at index 4, even if index 1 is in use. The flag goes back on so
        // that later shelf visits start at the weapon in use.
        WeaponShopData shop = weaponShopData;
        shop.isAutoSetWeaponIndex = false;
        shop.currentWeaponIndex = s_weaponIndex;
        shop.EnterPanel(PanelState.RangeSniper + s_page);
        shop.isAutoSetWeaponIndex = true;
    }
}
