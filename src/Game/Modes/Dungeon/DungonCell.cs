namespace Windage.Modes.Dungeon;

public enum DungonCellState
{
    Passed,

    /// <summary>The player stands here.</summary>
    Stand,

    /// <summary>Can be chosen next.</summary>
    Select,

    /// <summary>Revealed, not yet in reach.</summary>
    CanSee,
    Other,
}

/// <summary>One cell of the dungeon's map. Its number is its place in the map, from 1.</summary>
public sealed class DungonCell
{
    public required int kindID { get; init; }
    public required int infoID { get; init; }
    public DungonCellState state { get; set; } = DungonCellState.Other;
    public DungonType dungonType { get; private set; }

    /// <summary>Drawn anew whenever the cell can be chosen; 0 before.</summary>
    public int levelID { get; private set; }
    public Vector3 pos { get; private init; }

    /// <summary>What passing it opens, breaks and reveals.</summary>
    public int[] linkCellIndex { get; private init; } = [];
    public int[] brokenCellIndex { get; private init; } = [];
    public int[] seeCellIndex { get; private init; } = [];

    /// <summary>Which of the bosses, from 1.</summary>
    public int boxIndex { get; private init; }
    public int rowNum { get; private init; }

    public bool IsBoss => dungonType is DungonType.BossSniper or DungonType.BossShootgun;
    public bool IsBattle => IsBoss || dungonType is DungonType.Sniper or DungonType.Shotgun;

    private static TableData Tables => DataManager.Instance.csvData;

    public static DungonCell CreateCell(int kindID, int index, bool ownsAllWeapons)
    {
        DungonInfoDefine place = Tables.GetDungonInfoByID(index + 1) ?? new();
        DungonKindsDefine? kind = Tables.GetDungonKindsByID(kindID);
        return new DungonCell
        {
            kindID = kindID, infoID = index + 1, boxIndex = kind?.bossBox ?? 0, dungonType = TypeOf(kind, ownsAllWeapons),
            linkCellIndex = place.openNumber, brokenCellIndex = place.brokenNumber, seeCellIndex = place.seeNumber,
            pos = new Vector3(place.posX, place.posY, place.posZ), rowNum = place.rowNum,
        };
    }

    public void RandomLevel()
    {
        if (Tables.GetDungonKindsByID(kindID) is not { } kind)
            return;
        dungonType = TypeOf(kind, Player.instance.IsOwnAllWeapon());
        if (kind.dungonLevels.Length > 0)
            levelID = World.Current.Dice.Pick(kind.dungonLevels);
    }

    public void SetPassCell(IList<int> passed)
    {
        if (state != DungonCellState.Stand && passed.Contains(infoID))
            state = DungonCellState.Passed;
    }

    public void StandCell() => state = DungonCellState.Stand;

    /// <summary>Who has every weapon finds bullets where others choose one.</summary>
    private static DungonType TypeOf(DungonKindsDefine? kind, bool ownsAllWeapons) =>
        (DungonType)(kind?.dungonType ?? 0) is var type && type == DungonType.GunFactory && ownsAllWeapons ? DungonType.Bullet : type;
}
