namespace Windage.Battle.Field.Rooms;

/// <summary>A room as it stands in the scene: its ways by number, and where the player stands in it.</summary>
public sealed class BaseRoomInfo : Component
{
    /// <summary>Ways that no box has taken yet.</summary>
    private readonly Dictionary<int, List<EnemyPathfinding>> mAllBoxPaths = [];

    /// <summary>All ways stand below it. Rooms that bring none get the usual ones.</summary>
    [Child(Optional = true)] public SceneObject? pathNode { get; set; }
    [Child(Optional = true)] public SceneObject? playerDestination { get; set; }

    [Hidden] public Dictionary<int, List<EnemyPathfinding>> allPaths { get; } = [];

    /// <summary>The first room of a field is where its battle begins.</summary>
    protected override void OnCreated() => BattleRoomManager.Instance.roomInfo ??= this;

    protected override void OnStart() => Init();

    public void Init()
    {
        if (allPaths.Count > 0 || !pathNode && !LoadPathNodeSuccess())
            return;
        foreach (EnemyPathfinding path in pathNode!.GetAllInChildren<EnemyPathfinding>())
            if (path.pathType > 0)
                ListOf(path.pathType).Add(path);
    }

    private List<EnemyPathfinding> ListOf(int type) => allPaths.TryGetValue(type, out List<EnemyPathfinding>? list) ? list : allPaths[type] = [];

    /// <summary>Only battles in rooms have them.</summary>
    public bool LoadPathNodeSuccess()
    {
        if (PlayerProxy.Instance.param.gameType == BattleType.TargetPractice || Resources.Find<Template>("PathNode/PathPointnew") is not { } ways)
            return false;
        pathNode = ways.Instantiate(Object);
        return true;
    }

    public List<EnemyPathfinding> GetAllBoxPaths(int pathNum) =>
        mAllBoxPaths.TryGetValue(pathNum, out List<EnemyPathfinding>? free) ? free : mAllBoxPaths[pathNum] = allPaths.GetValueOrDefault(pathNum) ?? [];

    public bool HasBoxPath(int pathNum) => mAllBoxPaths.ContainsKey(pathNum);

    /// <summary>Two boxes never share a way.</summary>
    public void RemoveBoxPath(int pathNum, EnemyPathfinding path) => mAllBoxPaths.GetValueOrDefault(pathNum)?.Remove(path);
    public void ClearBoxPathForStage() => mAllBoxPaths.Clear();
}
