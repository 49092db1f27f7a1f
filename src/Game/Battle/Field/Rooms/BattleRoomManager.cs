namespace Windage.Battle.Field.Rooms;

/// <summary>The rooms of a battle that goes from one to the next, in their order.</summary>
public sealed class BattleRoomManager : Singleton<BattleRoomManager>
{
    public List<BattleRoomInfo> roomList { get; } = [];
    public int curRoomIndex { get; private set; }

    /// <summary>The present room in the scene; enemies find their ways there.</summary>
    public BaseRoomInfo? roomInfo { get => field ? field : null; set; }

    public BattleRoomInfo? GetCurRoomData() => curRoomIndex >= 0 && curRoomIndex < roomList.Count ? roomList[curRoomIndex] : null;
    public float GetDoorDuring(int round, int doorID) => GetCurRoomData()?.GetDoorDuring(round, doorID) ?? 0;
    public int GetMaxRound() => GetCurRoomData()?.GetMaxRound() ?? 0;
    public List<int> GetTargets(int roomIndex, int waveIndex) => roomIndex >= 0 && roomIndex < roomList.Count ? roomList[roomIndex].GetTargets(waveIndex) : [];
    public List<int> GetCurTargets(int round) => GetTargets(curRoomIndex, round);
    public bool isFinishAllRoom() => curRoomIndex == roomList.Count - 1;

    public void ChangeRoom()
    {
        curRoomIndex++;
        if (GetCurRoomData() is { Place: { } next })
            roomInfo = next;
    }

    /// <summary>Another battle, or none: its rooms are those of the scene, in order.</summary>
    public void Begin(IEnumerable<BattleRoomInfo> rooms)
    {
        roomList.Clear();
        roomList.AddRange(rooms);
        curRoomIndex = 0;
        roomInfo = GetCurRoomData()?.Place;
    }

    public static void RandomInsert(List<int> mainList, List<int> list, int rangeCount)
    {
        foreach (int item in list)
            mainList.Insert(World.Current.Dice.Range(0, rangeCount), item);
    }

    /// <summary>Draws a key by its percentage; 0 when they don't reach what was drawn.</summary>
    public static int GetRandomValue(Dictionary<int, int> weights)
    {
        int drawn = World.Current.Dice.Range(1, 101), sum = 0;
        foreach (var (key, weight) in weights)
            if ((sum += weight) >= drawn)
                return key;
        return 0;
    }

    public static List<int> GetRoomList(int maxRoomCount, params int[] rooms) => [.. Enumerable.Range(0, Math.Max(maxRoomCount, 0)).Select(_ => World.Current.Dice.Pick(rooms))];

    /// <summary>"1&amp;2&amp;3"; anything else is zero.</summary>
    public static Vector3 GetVecterFromStr(string info) => Utils.ReadVector(info, out bool isWhole, '&') is var found && isWhole ? found : default;
}
