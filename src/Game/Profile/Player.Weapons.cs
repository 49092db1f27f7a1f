namespace Windage.Profile;

// Which weapons the player has, which are in use, their bullets and fragments.
public sealed partial class Player
{
    public IDictionary<int, WeaponState> weapons => info.Weapons;

    public void SetWeaponOwn(int weaponId)
    {
        if (weaponId == 0 || IsWeaponOwn(weaponId))
            return;
        Save(info.Weapons[weaponId] = WeaponState.Own);
        ProfileLinks.Current.TellWeaponOwned();
    }

    public void SetWeaponInStock(int weaponId) => Save(info.Weapons[weaponId] = WeaponState.InStock);

    public bool IsWeaponOwn(int weaponId) => info.Weapons.TryGetValue(weaponId, out WeaponState state) && state == WeaponState.Own;
    public bool IsOwnWeapon(int weaponId) => IsWeaponOwn(weaponId);
    public bool IsWeaponInactive(int weaponId) => !info.Weapons.TryGetValue(weaponId, out WeaponState state) || state == WeaponState.Inactive;
    public int GetOwnWeaponNum() => info.Weapons.Count(w => w.Value == WeaponState.Own);

    /// <summary>Weapons that left the game don't count, nor those of the practice range, which are bought there.</summary>
    public bool IsOwnAllWeapon() => info.Weapons.All(w => w.Value == WeaponState.Own || Tables.Weapon.Get(w.Key) is null or { weaponType: (int)WeaponType.Machinegun });

    /// <summary>The best state among the variants of each weapon, by `originalId`.</summary>
    public Dictionary<int, WeaponState> originalWeapons
    {
        get
        {
            Dictionary<int, WeaponState> merged = [];
            foreach (var (id, state) in info.Weapons)
                if (Tables.GetWeaponByid(id) is { } row)
                    merged[row.originalId] = (WeaponState)Math.Max((int)state, (int)merged.GetValueOrDefault(row.originalId));
            return merged;
        }
    }

    public static WeaponDefine? GetCommonWeaponByOriginalId(int originalId)
    {
        foreach (WeaponDefine row in Tables.Weapon)
            if (row.originalId == originalId && row.isCommon >= 1)
                return row;
        return null;
    }

    /// <summary>-1 when the player has none of the type in use.</summary>
    public int GetWeaponInUse(WeaponType weaponType) => info.WeaponsInUse.TryGetValue((int)weaponType, out int id) ? id : -1;

    /// <summary>The weapon of the practice mode.</summary>
    public int GetWeaponInUseCS => GetWeaponInUse(WeaponType.Machinegun);

    public bool IsWeaponInUse(int weaponId) => info.WeaponsInUse.Values.Contains(weaponId);

    /// <summary>Puts it in use, owned or not: for its own type, or in place of those of another one.</summary>
    public void SetWeaponInUse(int weaponId, WeaponType? inPlaceOf = null)
    {
        if (Tables.GetWeaponByid(weaponId) is { } row)
            Save(info.WeaponsInUse[(int?)inPlaceOf ?? row.weaponType] = weaponId);
        else
            Log.Error($"there is no weapon {weaponId} to put in use");
    }

    /// <summary>Gives and equips the first weapon of the type; -1 when the game has none.</summary>
    public int SetDefaultWeaponDirectly(WeaponType weaponType)
    {
        int given = -1;
        foreach (WeaponDefine row in Tables.Weapon)
            if (row.weaponType == (int)weaponType)
            {
                given = row.id;
                SetWeaponOwn(given);
                SetWeaponInUse(given);
                break;
            }
        Log.Error($"Hey, there is no such type weapon in use: {weaponType}, so give you a default weapon: {given}");
        return given;
    }

    private static int BulletLimit(int weaponId) => Tables.GetWeaponByid(weaponId)?.bulletLimit ?? 0;

    /// <summary>A weapon asked for the first time is full; that waits for the next save.</summary>
    public int GetWeaponBulletCount(int weaponId)
    {
        if (!info.WeaponsBullets.TryGetValue(weaponId, out int count))
            info.WeaponsBullets[weaponId] = count = BulletLimit(weaponId);
        return count;
    }

    public void SetWeaponBulletCount(int weaponId, int val) => Save(info.WeaponsBullets[weaponId] = Math.Clamp(val, 0, BulletLimit(weaponId)));

    public bool IsFullBullets(int weaponId) => Tables.GetWeaponByid(weaponId) is { } row && GetWeaponBulletCount(weaponId) >= row.bulletLimit;

    /// <summary>When the weapon's bullets were last refilled, 0 for never.</summary>
    public int GetRestoreTimestamp(int weaponId) => info.TimestampOfGetBullet.GetValueOrDefault(weaponId);
    public void OnBulletsRestore(int weaponId, int timestamp) => Save(info.TimestampOfGetBullet[weaponId] = timestamp);

    public int GetFragmentCounts(int weaponId) => info.WeaponFragments.GetValueOrDefault(weaponId);
    public void SetFragmentCounts(int weaponId, int count) => Save(info.WeaponFragments[weaponId] = count);

    public int GetTreasureState(int weaponId) => info.TreasureStates.GetValueOrDefault(weaponId);
    public void SetTreasureState(int weaponId, int state) => Save(info.TreasureStates[weaponId] = state);

    public float shotgunRangeRatio => info.ShotgunRangeRatio;

    /// <summary>The range talent widens it further.</summary>
    public void SetShotgunRangeRatio(float ratio) => Save(info.ShotgunRangeRatio = ratio * (1 + TalentBonus(Talent.Range)));
}
