namespace Windage.Modes.Dungeon;

/// <summary>What a boss leaves. A number of 0 means nothing of its kind.</summary>
public sealed record BossAward
{
    public int weaponFragmentID { get; set; }
    public int weaponFragmentCount { get; set; }
    public int equipFragmentID { get; set; }
    public int equipFragmentCount { get; set; }
    public int talentNum { get; set; }
    public int gold { get; set; }
}

/// <summary>The dungeon: a map of cells to fight through within two days, with ten bullets for each weapon. Who beats its last boss goes on to the next map.</summary>
public sealed class DungonManager : Singleton<DungonManager>
{
    /// <summary>Seconds that a map lasts.</summary>
    public const int DungonRefreshTime = 172_800;
    public const int DungonBulletPerGun = BattleDataSource.DungeonBullets;
    public const int DungonGunFactoryCount = 4, DungonGunFactoryPerKind = 2, DungonGunFactoryShowCount = 4;

    /// <summary>After these in turn, a map is drawn from the harder ones.</summary>
    private const int MapsInTurn = 10, FirstDrawnMap = 5;

    private readonly Dictionary<int, DungonCell> dungonDict = [];
    private int mSniperCount, mShootgunCount;

    public static bool IsDungon => BattleMode.Current is DungeonBattle;

    public int bgHeight { get; private set; }
    public int mFinalBossInfoID { get; private set; }

    private static Player Player => Player.instance;
    private static Dice Dice => World.Current.Dice;
    private static TableData Tables => DataManager.Instance.csvData;

    /// <summary>By number, in the order of the map.</summary>
    public IReadOnlyDictionary<int, DungonCell> GetDungonDict() => dungonDict;

    public int GetLevelIDByInfoID(int infoID) => dungonDict.GetValueOrDefault(infoID)?.levelID ?? 0;

    /// <summary>The last cell of the player's map.</summary>
    public static bool IsPassFinalBoss() => Tables.GetDungonMapByID(Player.GetDungonMapID()) is { } map && Player.GetDungonPassedCells().Contains(map.mapContent.Length);

    /// <summary>No weapon has a bullet left.</summary>
    public static bool IsEmptyBullet() => Player.GetDungonBullets().Keys.All(static weapon => BattleDataSource.DungeonStock(weapon) < 1);

    /// <summary>Seconds until the next map; none left when it is due, or when there has been none yet.</summary>
    public static int SecondsLeft => Player.GetDungonRefreshTime() is > 0 and var began ? Math.Clamp(began + DungonRefreshTime - Utils.timestamp, 0, DungonRefreshTime) : 0;

    public void BuildDungon(bool refresh)
    {
        // A clock that was set back makes nobody wait longer than a map lasts.
        if (Player.GetDungonRefreshTime() > Utils.timestamp)
            Player.SetDungonRefreshTime(Utils.timestamp);
        if (refresh)
            RefreshDungon();
        else
            Player.SyncDungonOwnGun();
        if (dungonDict.Count > 0 || Tables.GetDungonMapByID(Player.GetDungonMapID()) is not { } map)
            return;
        (mFinalBossInfoID, bgHeight) = (map.mapContent.Length, map.backgroundHeight);
        bool ownsAll = Player.IsOwnAllWeapon();
        int stand = Player.GetDungonStandInfoID();
        for (int i = 0; i < map.mapContent.Length; i++)
        {
            if (map.mapContent[i] <= 0 || Player.GetDungonBrokenCells().Contains(i + 1))
                continue;
            DungonCell cell = DungonCell.CreateCell(map.mapContent[i], i, ownsAll);
            if (cell.infoID == stand)
                cell.StandCell();
            cell.SetPassCell(Player.GetDungonPassedCells());
            dungonDict.Add(cell.infoID, cell);
        }
        if (dungonDict.GetValueOrDefault(stand) is not { } here)
            return;
        Open(here.linkCellIndex, DungonCellState.Select, static _ => true);
        Open(here.seeCellIndex, DungonCellState.CanSee, static cell => cell.state == DungonCellState.Other);
    }

    /// <summary>Begins the next two days: with the next map when the last boss of this one is beaten, else with this one again.</summary>
    public void RefreshDungon()
    {
        dungonDict.Clear();
        Player.SetDungonRefreshTime(Utils.timestamp);
        Player.SetDungonStandInfoID(1);
        int round = Player.GetDungonRound();
        if (round == 0 || IsPassFinalBoss())
        {
            Player.SetDungonMapID(round < MapsInTurn ? round + 1 : Dice.Range(FirstDrawnMap, MapsInTurn + 1));
            Player.SetDungonRound(round + 1);
        }
        Player.ClearDungonPassedCells();
        Player.ClearDungonBrokenCells();
        Player.ResetDungonBullet();
        Player.ResetDungonUsedGun();
        (mSniperCount, mShootgunCount) = (0, 0);
        Player.ClearDungonCostShootgunBulletCount();
        Player.ClearDungonCostSniperBulletCount();
        Player.ClearDungonAdCount();
    }

    /// <summary>None when there is no such cell any more.</summary>
    public DungonCell? RefreshDungonCellData(int infoID, DungonCellState newState)
    {
        if (dungonDict.GetValueOrDefault(infoID) is not { } cell)
            return null;
        cell.state = newState;
        if (newState == DungonCellState.Select && cell.IsBattle)
            cell.RandomLevel();
        return cell;
    }

    /// <summary>The player stands there now. What that opens, breaks and reveals is told to whoever shows it.</summary>
    public void MoveTo(int infoID, int from = 0, Action<int, DungonCell?>? changed = null)
    {
        if (dungonDict.GetValueOrDefault(infoID) is not { } here)
            return;
        RefreshDungonCellData(from, DungonCellState.Passed);
        here.StandCell();
        foreach (int id in here.brokenCellIndex)
        {
            RemoveBrokenCellData(id);
            changed?.Invoke(id, null);
        }
        foreach (int id in here.linkCellIndex)
            if (RefreshDungonCellData(id, DungonCellState.Select) is { } opened)
                changed?.Invoke(id, opened);
        foreach (int id in here.seeCellIndex)
            if (dungonDict.GetValueOrDefault(id) is { state: DungonCellState.Other } seen)
            {
                seen.state = DungonCellState.CanSee;
                changed?.Invoke(id, seen);
            }
    }

    public void RemoveBrokenCellData(int infoID)
    {
        if (dungonDict.Remove(infoID))
            Player.SetDungonBrokenCells(infoID);
    }

    public void FinishBattleLevelCell(int infoID)
    {
        Player.SetDungonPassedCells(infoID);
        Player.SetDungonStandInfoID(infoID);
        RecordDungonProgress(infoID);
    }

    /// <summary>All weapons are full again.</summary>
    public void FinishBulletCell(int infoID)
    {
        Player.ClearDungonOwnGun();
        FinishBattleLevelCell(infoID);
    }

    /// <summary>The weapon is the player's for as long as the map lasts.</summary>
    public void FinishGunFactoryCell(int weaponID, int infoID)
    {
        Player.SetDungonBullet(weaponID, 0);
        FinishBattleLevelCell(infoID);
    }

    public void RecordDungonProgress(int infoID)
    {
        GetWeaponCount();
        ModeLinks.Instance.Reports.OnPassDungeonLevel(Tables.GetDungonInfoByID(infoID)?.rowNum ?? 0, Player.GetDungonRound(), mSniperCount, mShootgunCount,
            Player.GetDungonCostSniperBulletCount(), Player.GetDungonCostShootgunBulletCount(), Player.DungonAdCount);
    }

    public void GetWeaponCount()
    {
        foreach (int id in Player.GetDungonBullets().Keys)
            if (Tables.GetWeaponByid(id) is { } weapon)
            {
                if (((WeaponType)weapon.weaponType).IsShotgun())
                    mShootgunCount++;
                else
                    mSniperCount++;
            }
    }

    // ---- what a boss leaves

    /// <summary>None for a cell without a boss.</summary>
    public BossAward? GenerateBossAward(int infoID)
    {
        if (dungonDict.GetValueOrDefault(infoID) is not { IsBoss: true } cell || Tables.GetDungonKindsByID(cell.kindID) is not { } kind)
            return null;
        BossAward award = new() { talentNum = Math.Max(0, kind.talentAward), gold = kind.fixedGoldAward };
        RandomEquipAward(kind, award);
        RandomWeaponAward(kind, award);
        return award;
    }

    public static void RandomEquipAward(DungonKindsDefine kind, BossAward award) =>
        (award.equipFragmentID, award.equipFragmentCount) = Draw(kind.equipAwards, static id => !IsEquipFull(id), kind, award);

    public static void RandomWeaponAward(DungonKindsDefine kind, BossAward award) =>
        (award.weaponFragmentID, award.weaponFragmentCount) = Draw(kind.gunAwards, static id => !Player.IsWeaponOwn(id), kind, award);

    public static bool IsEquipFull(int equipID) => Tables.GetMateEquipmentByID(equipID) is { } piece && Player.GetEquipmentFragments(equipID) >= piece.maxFragmentCount;

    /// <summary>True when the weapon is whole with them, and the player's.</summary>
    public static bool AddWeaponFragment(int weaponID, int count)
    {
        if (weaponID < 1 || count < 1 || Tables.GetWeaponByid(weaponID) is not { } weapon)
            return false;
        int total = Player.GetFragmentCounts(weaponID) + count;
        bool isWhole = total >= weapon.maxFragmentCount;
        if (isWhole)
        {
            Player.SetWeaponOwn(weaponID);
            total -= weapon.maxFragmentCount;
        }
        Player.SetFragmentCounts(weaponID, total);
        return isWhole;
    }

    // ---- weapons to choose from

    /// <summary>What a cell offers stays the same until all of it is the player's.</summary>
    public static List<WeaponDefine> GetRewardWeapons(int infoID)
    {
        List<WeaponDefine> offer = PreRewardWeapons(Player.GetGunFactoryContents(infoID));
        if (offer.Count > 0)
            return offer;
        offer = RandomRewardWeapons();
        Player.SetGunFactoryContents(infoID, RecordRewardWeapons(offer));
        return offer;
    }

    public static List<WeaponDefine> PreRewardWeapons(string stored) =>
        [.. Utils.Numbers(stored).Where(static id => !Player.IsWeaponOwn(id)).Select(static id => Tables.GetWeaponByid(id)).OfType<WeaponDefine>()];

    public static string RecordRewardWeapons(List<WeaponDefine> offer) => string.Join(':', offer.Select(static weapon => weapon.id));

    /// <summary>Two rifles and two shotguns at most, of the kinds that its levels are played with, none that the dungeon has lent already.</summary>
    public static List<WeaponDefine> RandomRewardWeapons()
    {
        WeaponDefine[] left = [.. Player.weapons.Keys.Where(static id => !Player.GetDungonBullets().ContainsKey(id)).Select(static id => Tables.GetWeaponByid(id)).OfType<WeaponDefine>().Where(static weapon => weapon.isCommon >= 1)];
        return [.. Some(WeaponType.Riflt_Range), .. Some(WeaponType.Shotgun_Range)];

        IEnumerable<WeaponDefine> Some(WeaponType type) =>
            left.Where(weapon => weapon.weaponType == (int)type).OrderBy(static _ => Dice.Value).Take(DungonGunFactoryPerKind);
    }

    private void Open(int[] cells, DungonCellState state, Func<DungonCell, bool> which)
    {
        foreach (int id in cells)
            if (dungonDict.GetValueOrDefault(id) is { } cell && which(cell))
            {
                cell.state = state;
                cell.RandomLevel();
            }
    }

    /// <summary>One of what the player can still use; where there is nothing of it, the boss leaves more gold.</summary>
    private static (int Id, int Count) Draw(string[] awards, Func<int, bool> isWanted, DungonKindsDefine kind, BossAward award)
    {
        if (awards.Length == 0)
            return default;
        (int Id, int Count)[] wanted = [.. awards.Select(static text => Utils.Numbers(text)).Where(static a => a.Length == 2).Select(static a => (Id: a[0], a[1])).DistinctBy(static a => a.Id).Where(a => isWanted(a.Id))];
        if (wanted.Length > 0)
            return Dice.Pick(wanted);
        award.gold += kind.fixedGoldAward;
        return default;
    }
}
