/*
 * Shows one shelf of the arsenal and lets the player choose, equip, buy or go on to upgrades.
 * Entering builds a row for each weapon and switches the current one on; that toggle's event runs
 * Choose, which sets the weapon that everything else on the page reads. Purchases are confirmed in
 * WeaponBuyPop, whose messages come back to Refresh. Equipping happens here and redraws the page
 * directly.
 */
using Windage.Ui.Hud;

namespace Windage.Ui.Shop;

/// <summary>A shelf of the arsenal: its weapons in a row, the chosen one's figures, and what can be done with it.</summary>
[Panel(UITag.WeaponChooseUIPanel)]
public sealed class WeaponChooseUIPanel : ArsenalPanel
{
    private const int WeaponTooDearText = 60002;

    /// <summary>
    /// Row i stands for weapon i of the shop's list: the same number is the row's id, its child
    /// index and currentWeaponIndex, so the order must not differ between them.
    /// </summary>
    private readonly List<Tog_WeaponID> tog_WeaponID = [];
    private SceneObject s_Content = null!, s_equipped = null!, s_equippedBtn = null!, s_Upgrade = null!;
    private Label s_WeaponNameText = null!, describe = null!;
    private ToggleGroup group = null!;
    private AttributeBars bars = null!;
    private PriceTags prices = null!;
    private WeaponData s_weaponData = null!;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        s_Content = root["WeaponList/Viewport/Content"];
        group = s_Content.Require<ToggleGroup>();
        (s_WeaponNameText, describe) = (root["WeaponAttribute_BG/WeaponNameText"].Require<Label>(), root["Describe"].Require<Label>());
        bars = new AttributeBars(root["WeaponAttribute_BG/ItemPos"]);
        s_equippedBtn = root.Bind("GreenBtn/Equip", OnClickEquippedBtn).Object;
        s_equipped = root["GreenBtn/equipped"];
        s_Upgrade = root.Bind("YellowBtn", OnEnterWeaponUpgradePanel).Object;
        prices = new PriceTags(root.Bind("GoldBuyBtn", OnClickGoldBuyInformain).Object, root.Bind("DiamondBuyBtn", OnClickDiamondBuyInformain).Object, root["DiscountTag"]);
        AddMessage(UIMessageContent.WeaponDimBuy, Refresh);
        AddMessage(UIMessageContent.WeaponGolBuy, Refresh);
        AddMessage(UIMessageContent.WeaponRefresh, Refresh);
    }

    /// <summary>
    /// One panel serves all shelves, which ShopEntry reaches as RangeSniper + page. In a state
    /// outside this range the base's Tick locks the controls.
    /// </summary>
    protected override bool Shows(PanelState state) => state is >= PanelState.RangeSniper and <= PanelState.BossShotGun;

    protected override void OnEnter()
    {
        base.OnEnter();
        InitWeaponNameToggle();
        if (tog_WeaponID.Count == 0)
            return;
        // The row that opens chosen makes no click.
        GlobalDataSource.Instance.isIgnroeCallback = true;
        // Rows start switched off, so this is a change and raises the event that leads to Choose.
        // Without it the page would keep the figures of the weapon shown before.
        tog_WeaponID[weaponShopData.currentWeaponIndex].SetIsOn(true);
        // The flag is shared by all rows; left on, it would silence the player's own taps too.
        GlobalDataSource.Instance.isIgnroeCallback = false;
        JumpPos(weaponShopData.currentWeaponIndex);
    }

    private void JumpPos(int index) => s_Content.GetInParents<ScrollView>()!.Show(s_Content.Child(index));

    private void InitWeaponNameToggle()
    {
        PutRowsAway();
        IReadOnlyList<WeaponData> all = weaponShopData.GetWeaponDataList();
        for (int i = 0; i < all.Count; i++)
        {
            // Filling stops at the first row that can't be had, so the rows made so far still
            // match the list by index.
            if (Items.Take(UITag.WeaponNameToggle, s_Content) is not { } made)
                return;
            Tog_WeaponID row = new(made, group, Choose);
            row.InitWeaponUIData(all[i].name, i, all[i].IsOwned, all[i].wall);
            row.ShowPicture($"Weapon/WeaponDiagram/{all[i].weaponID}");
            tog_WeaponID.Add(row);
        }
    }

    private void Choose(int index)
    {
        // The index is set before the weapon is fetched, and the weapon before anything is drawn
        // from it.
        weaponShopData.currentWeaponIndex = index;
        s_weaponData = weaponShopData.GetCurrentWeaponData();
        LoadWeaponMod(s_weaponData.assetName);
        ShowUse();
        ShowWeaponData();
    }

    private void Refresh()
    {
        ShowBalances();
        ShowWeaponData();
    }

    private void ShowWeaponData()
    {
        (s_WeaponNameText.Text, describe.Text) = (s_weaponData.name, s_weaponData.describe);
        bars.ShowAttribute(s_weaponData);
        prices.Show(s_weaponData);
        WeaponEquippedBtnController();
        // All rows are redone, not just the chosen one, because equipping one weapon takes the
        // mark of use from another.
        for (int i = 0; i < tog_WeaponID.Count; i++)
        {
            WeaponData each = weaponShopData.GetWeaponDataList()[i];
            tog_WeaponID[i].SetIsOwned(each.IsOwned);
            tog_WeaponID[i].SetIsOwendColour(each.weaponState == ShopWeaponState.Equipped);
            // An owned weapon passes 0, which hides the bar. Otherwise 3 pieces of 10 fill it to
            // 0.3 and read 3/10.
            tog_WeaponID[i].ShowPieces(each.IsOwned ? 0 : each.pieces, each.mostPieces);
        }
    }

    /// <summary>What is in use can be improved; what is only owned can be taken.</summary>
    private void WeaponEquippedBtnController()
    {
        bool isInUse = s_weaponData.weaponState == ShopWeaponState.Equipped;
        // The parent holds both the equip button and the equipped sign, so a weapon not owned
        // shows neither.
        s_equippedBtn.Parent!.Active = s_weaponData.IsOwned;
        s_equippedBtn.Active = !isInUse;
        s_equipped.Active = isInUse;
        s_Upgrade.Active = isInUse;
    }

    private static void OnEnterWeaponUpgradePanel() => weaponShopData.EnterPanel(PanelState.Upgrade);

    private void OnClickEquippedBtn()
    {
        weaponShopData.EquipWeapon();
        ShowWeaponData();
    }

    private void OnClickGoldBuyInformain() => Buy(s_weaponData, Coin.Gold, WeaponTooDearText);

    private void OnClickDiamondBuyInformain() => Buy(s_weaponData, Coin.Dim, TooFewDiamondsText);

    protected override void Destroy()
    {
        base.Destroy();
        PutRowsAway();
    }

    /// <summary>
    /// Each row must drop its handler and group before it is given back, or a reused one would
    /// still call Choose for its old place.
    /// </summary>
    private void PutRowsAway()
    {
        foreach (Tog_WeaponID row in tog_WeaponID)
            row.Destory();
        tog_WeaponID.Clear();
    }
}
