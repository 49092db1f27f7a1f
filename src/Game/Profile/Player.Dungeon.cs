/*
 * Stores the dungeon run in the shared info: position, round and map, passed and broken cells,
 * factory contents, and the guns with the bullets they fired. Bullets are counted upward from 0,
 * so filling a gun means setting its count to 0. ResetDungonBullet rebuilds the list of guns,
 * SyncDungonOwnGun only adds to it, and ClearDungonOwnGun only refills it. Cell lists go through
 * AddOnce and Empty, which save as well.
 */
using Google.Protobuf.Collections;

namespace Windage.Profile;

// The dungeon's map, the player's way through it, and the guns and bullets gathered there.
public sealed partial class Player
{
    /// <summary>
    /// Weapon IDs that ResetDungonUsedGun puts into use.
    /// </summary>
    private const int FirstRifle = 1, FirstShotgun = 23;

    /// <summary>The first cell is where a new player stands.</summary>
    public int GetDungonStandInfoID() => info.DungonStandInfoID == 0 ? 1 : info.DungonStandInfoID;
    public void SetDungonStandInfoID(int standInfoID) => Save(info.DungonStandInfoID = standInfoID);

    public int GetDungonRound() => info.DungonRound;
    public void SetDungonRound(int round) => Save(info.DungonRound = round);

    public int GetDungonRefreshTime() => info.DungonRefreshTime;
    public void SetDungonRefreshTime(int refreshTime) => Save(info.DungonRefreshTime = refreshTime);

    public int GetDungonMapID() => info.DungonMapID;
    public void SetDungonMapID(int dungonMapID) => Save(info.DungonMapID = dungonMapID);

    public int GetLastDungonLevelCellInfoID() => info.LastDungonLevelCellInfoID;
    public void SetLastDungonLevelCellInfoID(int cellInfoID) => Save(info.LastDungonLevelCellInfoID = cellInfoID);

    /// <summary>
    /// Returns the stored list itself; add through SetDungonPassedCells, which keeps out duplicates
    /// and saves.
    /// </summary>
    public IList<int> GetDungonPassedCells() => info.DungonPassedCells;
    public void SetDungonPassedCells(int cellIndex) => AddOnce(info.DungonPassedCells, cellIndex);
    public void ClearDungonPassedCells() => Empty(info.DungonPassedCells);

    public IList<int> GetDungonBrokenCells() => info.DungonBrokenCells;
    public void SetDungonBrokenCells(int cellIndex) => AddOnce(info.DungonBrokenCells, cellIndex);
    public void ClearDungonBrokenCells() => Empty(info.DungonBrokenCells);

    /// <summary>
    /// A cell without an entry reads as an empty string, just as a cleared one does.
    /// </summary>
    public string GetGunFactoryContents(int cellInfoID) => info.GunFactorys.GetValueOrDefault(cellInfoID, "");
    public void SetGunFactoryContents(int cellInfoID, string factoryContent) => Save(info.GunFactorys[cellInfoID] = factoryContent);

    public void ClearGunFactoryContents(int cellInfoID)
    {
        // The entry stays, with empty contents; a cell that has none does not get one.
        if (info.GunFactorys.ContainsKey(cellInfoID))
            info.GunFactorys[cellInfoID] = "";
        SaveInfo();
    }

    /// <summary>By gun, the bullets fired in these two days: 0 is full.</summary>
    public IDictionary<int, int> GetDungonBullets() => info.DungonBullets;
    /// <summary>
    /// A gun that is not in the list gives 0 and so counts as full.
    /// </summary>
    public int GetDungonBullet(int weaponID) => info.DungonBullets.GetValueOrDefault(weaponID);
    public void SetDungonBullet(int weaponID, int bullet) => Save(info.DungonBullets[weaponID] = bullet);

    /// <summary>All owned guns, all full.</summary>
    public void ResetDungonBullet()
    {
        // Without this, SyncDungonOwnGun would skip the guns already listed and leave their counts
        // as they are. Guns no longer owned drop out too.
        info.DungonBullets.Clear();
        SyncDungonOwnGun();
    }

    /// <summary>Adds the guns owned since, full.</summary>
    public void SyncDungonOwnGun()
    {
        // Guns already listed keep their count: one with 3 bullets fired stays at 3, and a newly
        // owned one starts at 0.
        foreach (var (id, state) in info.Weapons)
            if (state == WeaponState.Own && !info.DungonBullets.ContainsKey(id))
                info.DungonBullets.Add(id, 0);
        SaveInfo();
    }

    /// <summary>All guns are full again.</summary>
    public void ClearDungonOwnGun()
    {
        // The keys are copied first, so the loop does not walk the map it writes to. Unlike
        // ResetDungonBullet, this neither adds nor removes guns.
        foreach (int id in info.DungonBullets.Keys.ToArray())
            info.DungonBullets[id] = 0;
        SaveInfo();
    }

    public void SetDungonUsedWeapon(WeaponType type, int weaponID)
    {
        // Both rifle types share one slot and both shotgun types the other. A type outside these
        // four changes neither slot.
        if (type is WeaponType.Riflt or WeaponType.Riflt_Range)
            info.DungonUsedSniper = weaponID;
        else if (type is WeaponType.Shotgun or WeaponType.Shotgun_Range)
            info.DungonUsedShootgun = weaponID;
        SaveInfo();
    }

    /// <summary>
    /// Any type that is not a rifle gets the shotgun slot's weapon.
    /// </summary>
    public int GetDungonUsedWeapon(WeaponType type) =>
        type is WeaponType.Riflt or WeaponType.Riflt_Range ? info.DungonUsedSniper : info.DungonUsedShootgun;

    public void ResetDungonUsedGun()
    {
        // Set before the shotgun, so that the one Save below covers both.
        info.DungonUsedSniper = FirstRifle;
        Save(info.DungonUsedShootgun = FirstShotgun);
    }

    public int DungonAdCount => info.DungonAdCount;
    public void SetDungonAdCount(int count) => Save(info.DungonAdCount = count);
    public void ClearDungonAdCount() => SetDungonAdCount(0);

    public int GetDungonCostSniperBulletCount() => info.DungonCostSniperBulletCount;
    /// <summary>
    /// The raised count is stored before Save runs, though Save is handed the old number: from 4,
    /// info holds 5 and the argument is 4.
    /// </summary>
    public void AddDungonCostSniperBulletCount() => Save(info.DungonCostSniperBulletCount++);
    public void ClearDungonCostSniperBulletCount() => Save(info.DungonCostSniperBulletCount = 0);

    public int GetDungonCostShootgunBulletCount() => info.DungonCostShootgunBulletCount;
    public void AddDungonCostShootgunBulletCount() => Save(info.DungonCostShootgunBulletCount++);
    public void ClearDungonCostShootgunBulletCount() => Save(info.DungonCostShootgunBulletCount = 0);

    private void AddOnce(RepeatedField<int> cells, int cell)
    {
        // Passing a cell twice leaves one entry.
        if (!cells.Contains(cell))
            cells.Add(cell);
        SaveInfo();
    }

    private void Empty(RepeatedField<int> cells)
    {
        cells.Clear();
        SaveInfo();
    }
}
