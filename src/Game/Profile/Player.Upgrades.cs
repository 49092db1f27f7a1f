/*
 * Tracks weapon upgrades in two separate ways. Each weapon has a record in info.WeaponUpdateInfo
 * with a level per attribute; GetWeaponSaveInfo creates and completes it, and the methods that
 * change single levels or states build on that. The practice mode instead works through the
 * ordered GetWeaponList with one position, one state and four property values. There BeginPractice
 * sets up the first weapon as owned, and OnWeaponUpgradeComplete moves to the next, which stays
 * Inactive until SetWeaponState makes it Own.
 */
namespace Windage.Profile;

// The upgrades of each weapon, and the practice mode's own order of them.
public sealed partial class Player
{
    /// <summary>
    /// The position here ties each PropertyOrder to the entry of the same index in a weapon's
    /// muzzleProperties; the length is the number of properties expected.
    /// </summary>
    private static readonly PropertyOrder[] Slots = [PropertyOrder.First, PropertyOrder.Second, PropertyOrder.Third, PropertyOrder.Fourth];

    /// <summary>The weapon's record, with an entry for each attribute that it has now.</summary>
    public WeaponSaveInfo GetWeaponSaveInfo(int weaponID)
    {
        // The -1 means no next weapon, so CanUnlocked is false until a real ID is set.
        if (!info.WeaponUpdateInfo.TryGetValue(weaponID, out WeaponSaveInfo? record))
            record = new WeaponSaveInfo { WeaponID = weaponID, NextWeaponID = -1 };
        // A weapon without a table row is not stored, so a record newly made for it exists only
        // for the caller.
        if (Tables.GetWeaponByid(weaponID) is not { } row)
            return record;
        foreach (int[] slot in (ReadOnlySpan<int[]>)[row.muzzleProperties, row.scopeProperties, row.triggerProperties, row.magazineProperties])
            foreach (int attribute in slot)
                InitWeaponAttributeData(record, attribute);
        // Runs on every call for a known weapon, so even a lookup saves the profile.
        Save(info.WeaponUpdateInfo[weaponID] = record);
        return record;
    }

    public static void InitWeaponAttributeData(WeaponSaveInfo record, int attributeID)
    {
        // An attribute already recorded keeps its level, which makes repeated calls harmless to
        // progress.
        if (Find(record, attributeID) is null)
            record.AttributeLevel.Add(CreatAttributeUpdateInfo(attributeID));
    }

    public static AttributeUpdateInfo CreatAttributeUpdateInfo(int attributeID) =>
        new() { AttributeID = attributeID, AttributeType = (int)GetAttributeTypeByAttributeID(attributeID) };

    public static AttributeType GetAttributeTypeByAttributeID(int attributeID) =>
        Tables.GetWeaponPropertyByID(attributeID) is { } row ? (AttributeType)row.propertyType : AttributeType.NoFind;

    /// <summary>The level of one attribute of the weapon.</summary>
    public int GetAttributeUpdateInfo(int weaponID, int attributeID)
    {
        // The attribute may not belong to the weapon's row. It is then added to the record, so
        // Find below has an entry to return, and the second save covers that addition.
        WeaponSaveInfo record = GetWeaponSaveInfo(weaponID);
        InitWeaponAttributeData(record, attributeID);
        SaveInfo();
        return Find(record, attributeID)!.AttributeLevel;
    }

    /// <summary>
    /// Reads without creating a record; a weapon that has none counts as 0.
    /// </summary>
    public int GetWeaponAttributeSumLevel(int weaponID) =>
        info.WeaponUpdateInfo.TryGetValue(weaponID, out WeaponSaveInfo? record) ? record.AttributeLevel.Sum(a => a.AttributeLevel) : 0;

    public void SetWeaponInfo(int weaponID, WeaponSaveInfo saveInfo) => Save(info.WeaponUpdateInfo[weaponID] = saveInfo);
    public void SetWeaponInfo(int weaponID, int state) => Save(GetWeaponSaveInfo(weaponID).State = state);

    public void SetWeaponInfo(int weaponID, int attributeID, int attributelevel)
    {
        // Unlike GetAttributeUpdateInfo, this does not add a missing attribute: the level is then
        // dropped.
        if (Find(GetWeaponSaveInfo(weaponID), attributeID) is { } attribute)
            Save(attribute.AttributeLevel = attributelevel);
    }

    public static AttributeInfo GetAttributeInfo(int attributeID, int level) => AttributeInfo.GetAttributeInfoByAttributeID(attributeID, level);

    /// <summary>Whether the weapon in use is fully upgraded and the next of its line still waits.</summary>
    public bool CanUnlocked(WeaponType weaponType)
    {
        int weapon = GetWeaponInUse(weaponType);
        if (weapon < 1)
            return false;
        WeaponSaveInfo record = GetWeaponSaveInfo(weapon);
        // The test for a next weapon comes first, so that no record is looked up for -1. A next
        // weapon whose State is no longer 0 does not wait any more. A record with no attributes
        // passes the last test, because All is true for an empty list.
        return record.NextWeaponID >= 1 && GetWeaponSaveInfo(record.NextWeaponID).State == 0
            && record.AttributeLevel.All(a => GetAttributeInfo(a.AttributeID, a.AttributeLevel).isUpgradeOver);
    }

    private static AttributeUpdateInfo? Find(WeaponSaveInfo record, int attributeID)
    {
        foreach (AttributeUpdateInfo attribute in record.AttributeLevel)
            if (attribute.AttributeID == attributeID)
                return attribute;
        return null;
    }

    // ---- the practice mode upgrades its weapons one after another

    public static List<WeaponDefine> GetWeaponList() =>
        [.. Tables.Weapon.Where(row => row.isCommon >= 1 && row.weaponType == (int)WeaponType.Machinegun).OrderBy(row => row.orderNum)];

    /// <summary>Counted from 1; -1 outside the list.</summary>
    public static int GetWeaponByOrderId(int orderId) => GetWeaponList() is { } order && orderId >= 1 && orderId <= order.Count ? order[orderId - 1].id : -1;

    /// <summary>
    /// Before practice begins the position is 0, which gives -1.
    /// </summary>
    public int UpgradeingWeapon() => GetWeaponByOrderId(info.UpgradeOrderId);
    public bool IsUpgradeWeapon(int weaponId) => weaponId == UpgradeingWeapon();
    public int GetMaxOrderId => info.UpgradeOrderId;

    /// <summary>Whoever comes to the practice range finds its first weapon there.</summary>
    public void BeginPractice()
    {
        // With no practice weapons there is nothing to set up, and InitWeaponProperData would only
        // log an error.
        if (GetWeaponList().Count == 0)
            return;
        if (GetMaxOrderId < 1)
        {
            // The order matters: SetCurUpgradeWeapon ends by making the weapon Inactive, so Own
            // has to be set after it.
            SetCurUpgradeWeapon(1);
            SetWeaponState(WeaponState.Own);
        }
        // Also replaces a weapon in use that is not in the practice list.
        if (!GetWeaponList().Exists(row => row.id == GetWeaponInUseCS))
            SetWeaponInUse(GetWeaponByOrderId(1));
    }

    /// <summary>Whoever has won with the last weapon that he could buy may buy the next.</summary>
    public void OnWeaponUpgradeComplete(int weaponId)
    {
        // The step makes the next weapon Inactive, so further wins do not move on until that one
        // is owned.
        if (IsUpgradeWeapon(weaponId) && GetWeaponState == WeaponState.Own)
            SetCurUpgradeWeapon(GetMaxOrderId + 1);
    }

    public WeaponState GetWeaponState => info.CSWeaponState;
    public void SetWeaponState(WeaponState weaponState) => Save(info.CSWeaponState = weaponState);

    public void SetCurUpgradeWeapon(int orderId)
    {
        // Keeps a repeated call from resetting the properties and state of the current weapon. It
        // also ends the count: with five weapons, passing the fifth stores 6, which stands for no
        // weapon (-1); asking for 7 then compares -1 with -1 and stops here.
        if (IsUpgradeWeapon(GetWeaponByOrderId(orderId)))
            return;
        // Neither this nor the next line saves; SetWeaponState below does so for all three
        // changes.
        InitWeaponProperData(orderId);
        info.UpgradeOrderId = orderId;
        SetWeaponState(WeaponState.Inactive);
    }

    /// <summary>Waits for the next save.</summary>
    public void InitWeaponProperData(int orderId)
    {
        List<WeaponDefine> order = GetWeaponList();
        // A position outside a filled list leaves the properties as they were, without an error.
        // An empty list goes on and is logged below.
        if (order.Count > 0 && (orderId < 1 || orderId > order.Count))
            return;
        int[] properties = order.Count == 0 ? [] : order[orderId - 1].muzzleProperties;
        if (properties.Length != Slots.Length)
            Log.Error("InitWeaponProperData:data exist error");
        // Three entries are logged and change nothing; five are logged too, but the first four are
        // still used.
        if (properties.Length < Slots.Length)
            return;
        for (int i = 0; i < Slots.Length; i++)
            Put(Slots[i], properties[i]);
    }

    /// <summary>
    /// An order outside the four gives -1.
    /// </summary>
    public int GetWeaponProperty(PropertyOrder order) => order switch
    {
        PropertyOrder.First => info.FirstProperty,
        PropertyOrder.Second => info.SecondProperty,
        PropertyOrder.Third => info.ThirdProperty,
        PropertyOrder.Fourth => info.FourthProperty,
        _ => -1,
    };

    public void SetWeaponProperty(PropertyOrder order, int value)
    {
        // An order outside the four stores nothing, though the profile is still saved.
        Put(order, value);
        SaveInfo();
    }

    /// <summary>The properties of the weapon that is being upgraded; zeros for any other.</summary>
    public List<int> GetMaxPropertyIDs(int weaponId) => IsUpgradeWeapon(weaponId)
        ? [.. Slots.Select(GetWeaponProperty)]
        : [.. new int[Tables.GetWeaponByid(weaponId)?.muzzleProperties.Length ?? 0]];

    /// <summary>Practice weapons have no grades.</summary>
    public static int FindMaxGrade(int baseProperId) => 0;

    /// <summary>
    /// Does not save, so that InitWeaponProperData can set four values in a row and leave the
    /// saving to its caller.
    /// </summary>
    private void Put(PropertyOrder order, int value)
    {
        switch (order)
        {
            case PropertyOrder.First: info.FirstProperty = value; break;
            case PropertyOrder.Second: info.SecondProperty = value; break;
            case PropertyOrder.Third: info.ThirdProperty = value; break;
            case PropertyOrder.Fourth: info.FourthProperty = value; break;
        }
    }
}
