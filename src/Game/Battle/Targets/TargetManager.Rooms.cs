namespace Windage.Battle.Targets;

/// <summary>Something that a monster has left for the player.</summary>
public interface IDropItem
{
    int Id { get; }
    void PickUp();
}

/// <summary>Monsters of combat rooms: each room is a round, and a fight goes on through all rooms up to the present one.</summary>
public sealed partial class TargetManager
{
    /// <summary>The rooms stand below an object of this name.</summary>
    private const string Rooms = "RoomBuildList";

    private readonly List<IDropItem> dropItems = [];

    private static bool IsFighter(TargetObject target) =>
        target is { Kind: TargetController.ObstacleType.CSMonster, mMonsterType: MonsterType.Enemy or MonsterType.Boss or MonsterType.Zombie or MonsterType.ZombieBoss };

    /// <summary>True when no fighter of the round lives, and nothing that one has thrown.</summary>
    public bool CheckAllMonsterAndBullets(int round) =>
        !GetRoundTargets(round).Exists(static t => !t.s_isDead && (IsFighter(t) || t.Kind == TargetController.ObstacleType.CSMonsterBullet));

    /// <summary>The dead are among them.</summary>
    public List<TargetObject> FoundCurRoomEnemys(int lastRound)
    {
        List<TargetObject> found = [];
        for (int round = 0; round <= lastRound; round++)
            found.AddRange(GetRoundTargets(round).FindAll(IsFighter));
        return found;
    }

    public List<TargetObject> FoundCurRoomBoss(int lastRound) => FoundCurRoomEnemys(lastRound).FindAll(static t => t.mMonsterType == MonsterType.Boss);
    public List<TargetObject> GetRemainEnemyList(int lastRound) => FoundCurRoomEnemys(lastRound).FindAll(static t => !t.s_isDead);
    public int GetRemainEnemys(int lastRound) => GetRemainEnemyList(lastRound).Count;
    public int GetRemainBoss(int lastRound) => GetRemainEnemyList(lastRound).Count(static t => t.mMonsterType == MonsterType.Boss);

    public void DestroyAllMonster()
    {
        foreach (TargetObject target in targets)
            if (target.Kind is TargetController.ObstacleType.CSMonster or TargetController.ObstacleType.CSMonsterBullet)
                target.m_objShape.Destroy();
    }

    public static void DestroyAllBuild() => World.Current.Scenes.Find(Rooms)?.DestroyNow();

    // ---- what monsters leave

    public void AddDropItem(IDropItem item) => dropItems.Add(item);

    /// <summary>It has lain there long enough, and picks itself up.</summary>
    public void RemoveDropItem(IDropItem item) => dropItems.RemoveAll(known => known.Id == item.Id);

    /// <summary>All that lies about, in the order in which it fell.</summary>
    public void PickUpItem()
    {
        // Each takes itself off the list.
        foreach (IDropItem item in dropItems.ToArray())
            item.PickUp();
        dropItems.Clear();
    }
}
