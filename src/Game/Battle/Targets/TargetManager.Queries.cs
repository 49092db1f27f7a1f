namespace Windage.Battle.Targets;

public sealed partial class TargetManager
{
    /// <summary>The round's own list.</summary>
    public List<TargetObject> GetRoundTargets(int round) => roundTargets.GetValueOrDefault(round) ?? [];

    public List<TargetObject> GetAllTargets() => targets;

    /// <summary>The one that has that collider.</summary>
    public TargetObject? foundTarget(int round, Collider? collider)
    {
        foreach (TargetObject target in GetRoundTargets(round))
            if (target.FindCollider(collider))
                return target;
        return null;
    }

    public TargetObject? FindObject(int round, int id)
    {
        foreach (TargetObject target in GetRoundTargets(round))
            if (target.ID == id)
                return target;
        return null;
    }

    /// <summary>Alive, and they count.</summary>
    public List<TargetObject> foundRealTarget(int round) => GetRoundTargets(round).FindAll(static t => t.isRealTarget && !t.s_isDead);

    public List<TargetObject> GetRoundRealTargets(int round) => GetRoundTargets(round).FindAll(static t => t.isRealTarget);

    /// <summary>Those that cameras may look at: seen, and no part of another one.</summary>
    public List<TargetObject> GetRoundRealTargetsOnlyPart(int round) => GetRoundTargets(round).FindAll(static t =>
        t.isRealTarget && t.targetCtrl && t.targetCtrl.Object.Active && t.targetCtrl.Object.Parent?.Name == RootName);

    /// <summary>Alive, and on the ground.</summary>
    public List<TargetObject> FoundAnimalTargetNoBird(int round) =>
        GetRoundTargets(round).FindAll(static t => t.isRealTarget && !t.s_isDead && t.m_targetData is { fakeTarget: 0, BirdID: 0 or 1 });

    /// <summary>Hostages, drums and the like, dead or alive.</summary>
    public List<TargetObject> FoundObstacleTarget(int round) =>
        GetRoundTargets(round).FindAll(static t => t.Kind is not (null or TargetController.ObstacleType.None or TargetController.ObstacleType.CSMonster));

    /// <summary>What fells animals that no bullet does, as long as one of them lives: the hive, and once that is shot the drum.</summary>
    public TargetObject? FindHelp(int round)
    {
        List<TargetObject> all = GetRoundTargets(round);
        return !all.Exists(static t => t is { isRealTarget: true, IsRing: false, s_isDead: false }) ? null
            : all.Find(static t => !t.s_isDead && t.aniPlayer is Bees.TargetHoneyFlyingEffectSecond) ?? all.Find(static t => !t.s_isDead && t.Kind == TargetController.ObstacleType.OilDrum);
    }

    /// <summary>Something that a target has set off may still kill others.</summary>
    public bool IsAtWork(int round) => GetRoundTargets(round).Exists(static t => t.aniPlayer && t.aniPlayer!.IsAtWork);

    /// <summary>Those that the player is told to shoot, or not to.</summary>
    public List<TargetObject> FoundPromptTarget(int round) =>
        GetRoundTargets(round).FindAll(static t => t.targetCtrl && t.targetCtrl.promptType != TargetController.TargetPromptType.None);
}
