namespace Windage.Ui.Shop;

/// <summary>What stands behind the arsenal's panels: the weapons on its four shelves, the page that is open, and what is done to a weapon.</summary>
public sealed class WeaponShopData : IWeaponShop
{
    private const int ShelfCount = 4;

    private readonly List<WeaponData>[] s_weaponDataCollection = [[], [], [], []];
    private readonly int[] s_equippedWeaponIndexArray = new int[ShelfCount];
    private readonly Stack<PanelState> s_panelStateStack = new();
    private readonly List<WeaponData> cheaper = [];
    private PanelState s_panelState;

    public WeaponShopData()
    {
        InitWeaponData();
        HandleEquippedWeaponIndex();
    }

    private void InitWeaponData()
    {
        foreach (WeaponDefine row in DataManager.Instance.csvData.Weapon)
            if (row.isCommon == 1 && ShelfOf((WeaponType)row.weaponType) is >= 0 and var shelf)
                InsertSort(s_weaponDataCollection[shelf], new WeaponData(row));
    }

    private void HandleEquippedWeaponIndex()
    {
        for (int shelf = 0; shelf < ShelfCount; shelf++)
            s_equippedWeaponIndexArray[shelf] = Math.Max(s_weaponDataCollection[shelf].FindIndex(static w => w.weaponState == ShopWeaponState.Equipped), 0);
    }

    public Action<PanelState>? panelStateChangeEvent { get; set; }

    /// <summary>The shelf that is looked at, and the weapon on it.</summary>
    public int weaponType { get; set; }
    public int currentWeaponIndex { get; set; }
    public int currentUpgradeIndex { get; set; }

    /// <summary>A shelf opens at the weapon in use.</summary>
    public bool isAutoSetWeaponIndex { get; set; } = true;

    /// <summary>Weapons that may stand in the window at a lower price.</summary>
    public IReadOnlyList<IWeaponShopEntry> canBuyDiscountWeaponList => cheaper;

    public PanelState panelState
    {
        get => s_panelState;
        set
        {
            if (value == s_panelState)
                return;
            OnPanelStateChange(value);
            s_panelState = value;
        }
    }

    private static int ShelfOf(WeaponType type) => type switch
    {
        WeaponType.Riflt_Range => 0,
        WeaponType.Shotgun_Range => 1,
        WeaponType.Riflt or WeaponType.Sniper => 2,
        WeaponType.Shotgun => 3,
        _ => -1,
    };

    private void InsertSort(List<WeaponData> shelf, WeaponData weapon)
    {
        int before = shelf.FindIndex(other => other.orderNum > weapon.orderNum);
        shelf.Insert(before < 0 ? shelf.Count : before, weapon);
        if (weapon is { paymentProportion: < 1, IsOwned: false, IsForSale: true, wonAtLevel: 0 })
            cheaper.Add(weapon);
    }

    // ---- pages

    public void EnterPanel(PanelState state)
    {
        PanelStatePush(s_panelState);
        panelState = state;
    }

    public void BackPanel() => panelState = PanelStatePop();

    public void PanelStatePush(PanelState state) => s_panelStateStack.Push(state);

    public PanelState PanelStatePop() => s_panelStateStack.TryPop(out PanelState state) ? state : PanelState.None;

    private void OnPanelStateChange(PanelState state)
    {
        if (state is >= PanelState.RangeSniper and <= PanelState.BossShotGun)
        {
            weaponType = state - PanelState.RangeSniper;
            if (isAutoSetWeaponIndex)
                currentWeaponIndex = s_equippedWeaponIndexArray[weaponType];
        }
        else if (state == PanelState.Upgrade)
        {
            currentUpgradeIndex = 0;
        }
        panelStateChangeEvent?.Invoke(state);
    }

    /// <summary>The shelf of the page that is open.</summary>
    public IReadOnlyList<WeaponData> GetWeaponDataList() => GetShelf(s_panelState - PanelState.RangeSniper);

    public IReadOnlyList<IWeaponShopEntry> GetWeaponDataList(int page) => GetShelf(page);

    public IReadOnlyList<WeaponData> GetShelf(int index) => (uint)index < ShelfCount ? s_weaponDataCollection[index] : [];

    public WeaponData GetCurrentWeaponData() => s_weaponDataCollection[weaponType][currentWeaponIndex];

    // ---- what is done to the current weapon

    /// <summary>False, and nothing is paid, when the weapon isn't sold for that currency or the player is short of it.</summary>
    public bool BuyWeapon(CostData.CurrencyType currency)
    {
        WeaponData weapon = GetCurrentWeaponData();
        int price = weapon.GetCoinValue(currency);
        if (weapon.IsOwned || weapon.currentCost[(int)currency].value <= 0 || !CanPay(currency, price))
            return false;
        Player.instance.CostCurrency(currency, price, "Buy Weapon");
        if (currency == CostData.CurrencyType.Gold)
            UIManager.NotePaid(weapon.weaponID, price);
        Player.instance.SetWeaponOwn(weapon.weaponID);
        weapon.weaponState = ShopWeaponState.CanEquipped;
        cheaper.Remove(weapon);
        BattleLinks.Instance.Reports.LogWeaponPurchase(weapon.weaponID);
        return true;
    }

    /// <summary>One weapon of a type is in use; the shelf of hunting rifles holds two types.</summary>
    public void EquipWeapon()
    {
        Player.instance.SetWeaponInUse(GetCurrentWeaponData().weaponID);
        foreach (WeaponData weapon in s_weaponDataCollection[weaponType])
            if (weapon.IsOwned)
                weapon.weaponState = Player.instance.IsWeaponInUse(weapon.weaponID) ? ShopWeaponState.Equipped : ShopWeaponState.CanEquipped;
        s_equippedWeaponIndexArray[weaponType] = currentWeaponIndex;
    }

    private IEnumerable<AttributeInfo> Unfinished => (uint)currentUpgradeIndex < (uint)GetCurrentWeaponData().upgradeGroups.Length
        ? GetCurrentWeaponData().upgradeGroups[currentUpgradeIndex].Where(static record => !record.isUpgradeOver && record.type != AttributeType.NoFind)
        : [];

    /// <summary>Everything in the current group is as good as it gets.</summary>
    public bool UpgradeItemIsOver => !Unfinished.Any();

    /// <summary>What the next level of the group adds, and what it costs in each currency.</summary>
    public float[] GetUpgradeData(out CostData[] costDataList)
    {
        float[] gains = new float[AttributeInfo.attributeCount];
        costDataList = [];
        if (!Enum.IsDefined((UpgradeItem)currentUpgradeIndex))
            return gains;
        int gold = 0, diamonds = 0;
        foreach (AttributeInfo record in Unfinished)
        {
            gains[(int)record.type] += record.GetValueByLevel(record.level + 1) - record.value;
            gold += record.costDatas[0].value;
            diamonds += record.costDatas[1].value;
        }
        costDataList = [new CostData(CostData.CurrencyType.Gold, gold), new CostData(CostData.CurrencyType.Diamond, diamonds)];
        return gains;
    }

    /// <summary>Raises each unfinished attribute of the group by a level. False, and nothing is paid, when that can't be paid.</summary>
    public bool Upgrade(CostData.CurrencyType currency)
    {
        GetUpgradeData(out CostData[] costs);
        int cost = costs.FirstOrDefault(c => c.currencyType == currency).value;
        if (cost <= 0 || !CanPay(currency, cost))
            return false;
        Player.instance.CostCurrency(currency, cost, "Upgrade Weapon");
        UpdateAttributeEvent();
        return true;
    }

    /// <summary>The same for nothing.</summary>
    public void UpdateAttributeEvent()
    {
        WeaponData weapon = GetCurrentWeaponData();
        foreach (AttributeInfo record in Unfinished.ToArray())
        {
            record.level++;
            Player.instance.SetWeaponInfo(weapon.weaponID, record.id, record.level);
            record.UpdateValueAndCost();
            BattleLinks.Instance.Reports.OnWeaponPowerup(weapon.weaponID, record.level);
            BattleLinks.Instance.UpdateTaskPrograss(TaskConditionType.WeaponLevelUp, weapon.weaponID);
        }
        weapon.UpdateAttributeValue();
    }

    private static bool CanPay(CostData.CurrencyType currency, int price) =>
        price <= (currency == CostData.CurrencyType.Diamond ? Player.instance.diamonds : Player.instance.dollars);
}
