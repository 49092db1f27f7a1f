namespace Windage.Battle.Field.Rooms;

/// <summary>What waits in a room: targets by wave, and how long each door stands open then.</summary>
public sealed class BattleRoomInfo
{
    private readonly Dictionary<int, List<int>> mAllWaveEnemys = [];
    private readonly Dictionary<int, Dictionary<int, float>> mAllWaveDoorTimes = [];

    /// <summary>Where it is fought; none until the scene is there.</summary>
    public BaseRoomInfo? Place { get; set; }

    public List<int> GetTargets(int waveIndex) => mAllWaveEnemys.GetValueOrDefault(waveIndex) ?? [];
    public float GetDoorDuring(int round, int doorID) => mAllWaveDoorTimes.GetValueOrDefault(round)?.GetValueOrDefault(doorID) ?? 0;
    public Dictionary<int, List<int>> GetAllWaveEnemys() => mAllWaveEnemys;
    public int GetMaxRound() => mAllWaveEnemys.Keys.DefaultIfEmpty().Max();

    public void SetWave(int wave, IEnumerable<int> targets) => mAllWaveEnemys[wave] = [.. targets];

    /// <param name="door">Its component's id.</param>
    public void SetDoorTime(int wave, int door, float seconds)
    {
        if (!mAllWaveDoorTimes.TryGetValue(wave, out Dictionary<int, float>? doors))
            mAllWaveDoorTimes[wave] = doors = [];
        doors[door] = seconds;
    }
}
