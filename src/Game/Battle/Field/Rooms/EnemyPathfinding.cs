namespace Windage.Battle.Field.Rooms;

/// <summary>A way into a room, perhaps through a door, and the places from which whoever came that way attacks.</summary>
public sealed class EnemyPathfinding : Component
{
    private readonly Dictionary<int, float> mMoveEnemyTime = [];

    /// <summary>Enemies ask for a way by this number; several ways may share one.</summary>
    public int pathType { get; set; }

    /// <summary>Their children, in order, are the places.</summary>
    [Child("way")] public SceneObject waypoints { get; set; } = null!;
    [Child("attack", Optional = true)] public SceneObject? attackPoints { get; set; }
    [Child("door", Optional = true)] public BattleRoomDoorCtrl? roomDoor { get; set; }

    public List<PathPointInfo> GetAllPoints() => waypoints.GetAllInChildren<PathPointInfo>();
    public List<PathPointInfo> GetAttackPoints() => attackPoints ? attackPoints.GetAllInChildren<PathPointInfo>() : [];

    /// <summary>Seconds that the enemy of a round needs through the door.</summary>
    public void AddMoveTime(int round, float times) => mMoveEnemyTime[round] = times;

    public float GetMoveTime(int round) => mMoveEnemyTime.GetValueOrDefault(round);
}
