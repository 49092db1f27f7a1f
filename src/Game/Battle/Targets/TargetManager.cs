namespace Windage.Battle.Targets;

/// <summary>Owns every target of the battle, by round.</summary>
public sealed partial class TargetManager : CachedManager
{
    /// <summary>The object below which all targets stand.</summary>
    public const string RootName = "TargetGroup";

    private static readonly PerGame<TargetManager?> Current = new(() => null);

    private readonly Dictionary<int, List<TargetObject>> roundRandomTargets = [];

    /// <summary>The shown one of all random groups, counted on through the battle.</summary>
    private int mCurRandomIdx;

    /// <summary>The manager of a new battle; test scenes have none to run it.</summary>
    public TargetManager(ShootMediator? mediator)
    {
        this.mediator = mediator;
        Current.Value = this;
        if (mediator?.challenge is not { } challenge)
            return;
        if (challenge.ConstraintType == (int)Enum_ConstraintType.Time)
            Max_Target_Z = 200;
        else if (DataManager.Instance.csvData.GetLevelByID(challenge.ID)?.roundTargetIds.Length > 0)
            Max_Target_Z = 220;
    }

    /// <summary>Of the battle in progress.</summary>
    public static TargetManager? Instance => Current;

    public ShootMediator? mediator { get; }
    public List<TargetObject> targets { get; } = [];
    public Dictionary<int, List<TargetObject>> roundTargets { get; } = [];

    /// <summary>The farthest target, and the nearest that counts; 0 while there is none.</summary>
    public float Max_Target_Z { get; set; }
    public float Min_Target_Z { get; set; }

    /// <summary>How far away anything worth looking at may be.</summary>
    public float MaxTractorZ => Max_Target_Z + 20;

    // ---- rounds

    public void showRoundTarget(int round)
    {
        if (!roundTargets.TryGetValue(round, out List<TargetObject>? list))
            return;
        List<TargetObject> replaced = [];
        for (int i = 0, count = list.Count; i < count; i++)
        {
            if (list[i].s_isDead)
                replaced.Add(list[i]);
            list[i].Activate();
        }
        for (int i = replaced.Count - 1; i >= 0; i--)
            if (replaced[i].m_targetData.DieRule == 4)
                RemoveTree(round, replaced[i]);
        if (!roundRandomTargets.TryGetValue(round, out List<TargetObject>? group) || group.Count == 0)
            return;
        mCurRandomIdx = (mCurRandomIdx + 1) % group.Count;
        for (int i = 0; i < group.Count; i++)
            if (i != mCurRandomIdx)
                group[i].Wait();
    }

    /// <summary>The companion stands from the first round on.</summary>
    public void ActiveCoadjutress(int round)
    {
        if (round == 0)
            GetRoundTargets(round).Find(static t => t.Kind == TargetController.ObstacleType.Woman)?.Activate();
    }

    /// <summary>True when nothing that counts is left in the round.</summary>
    public bool checkRoundTarget(int round) => !GetRoundTargets(round).Exists(static t =>
        t.isRealTarget && t.Kind is null or TargetController.ObstacleType.None or TargetController.ObstacleType.CSMonster
        && (!t.s_isDead || t.m_targetData is { DieRule: 4, ReID: > 0 }));

    public void RemoveTree(int round, TargetObject target)
    {
        if (!targets.Remove(target))
            return;
        roundTargets.GetValueOrDefault(round)?.Remove(target);
        roundRandomTargets.GetValueOrDefault(round)?.Remove(target);
    }

    /// <summary>Those of earlier rounds that live still come along into this one.</summary>
    public void ResetRoundTargets(int round)
    {
        if (!roundTargets.TryGetValue(round, out List<TargetObject>? list))
        {
            Log.Error($"ResetRoundTargets round not find:{round}");
            return;
        }
        for (int earlier = 0; earlier < round; earlier++)
        {
            if (!roundTargets.TryGetValue(earlier, out List<TargetObject>? old))
                continue;
            list.AddRange(old.FindAll(static t => !t.s_isDead));
            roundTargets[earlier] = old.FindAll(static t => t.s_isDead);
        }
    }

    // ---- hit zones

    /// <summary>Only ever switches them on: after a shot they stay.</summary>
    public void roundCollision(int round, bool enable)
    {
        if (!enable)
            return;
        foreach (TargetObject target in GetRoundTargets(round))
            target.ActivateCollider(true);
    }

    /// <summary>Of those that let a projectile pass.</summary>
    public void roundInteractiveCollision(int round, bool enable)
    {
        foreach (TargetObject target in GetRoundTargets(round))
            if (!target.IsStopArrowMoving)
                target.ActivateCollider(enable);
    }

    /// <summary>Some target of the round lets projectiles pass.</summary>
    public bool isInteractive(int round)
    {
        foreach (TargetObject target in GetRoundTargets(round))
            if (!target.IsStopArrowMoving)
                return true;
        return false;
    }

    // ---- animation and pause

    public void PauseRoundAnim(int round) => ForLiving(round, static t =>
    {
        t.PauseAnimation();
        t.Pause();
    });

    public void StopRoundAnim(int round) => ForLiving(round, static t => t.StopAnimation());

    public void ChangeRoundAnimSpeed(int round, float ratio) => ForLiving(round, t => t.ChangeAnimationSpeed(ratio));

    public void SetDestroyDelay(int round) => ForLiving(round, static t =>
    {
        if (t.isRealTarget)
            t.ChangeDestoryDelay();
    });

    /// <summary>0 pauses, 1 goes on: also the timers of those that go by themselves.</summary>
    public void OnPauseOrStart(int round, float factor) => ForLiving(round, t =>
    {
        t.SetAniPauseOrStart(factor);
        if (!t.isRealTarget || !t.targetCtrl)
            return;
        t.targetCtrl.HoldTimer(factor == 0);
        if (t.Kind == TargetController.ObstacleType.Woman && t.aniPlayer)
            t.aniPlayer.PauseAnimation(t.animSpeedRatio * factor);
    });

    public void PlayFlashAni()
    {
        foreach (TargetObject target in targets)
            if (!target.s_isDead)
                target.PlayFlashAni();
    }

    private void ForLiving(int round, Action<TargetObject> call)
    {
        foreach (TargetObject target in GetRoundTargets(round))
            if (!target.s_isDead)
                call(target);
    }

    // ---- the end

    /// <summary>The battle is left, and with it its field: whoever could still be asked for them would keep them in memory.</summary>
    public void End()
    {
        foreach (TargetObject target in targets)
            target.StopHiding();
        ClearAll();
        if (Current.Value != this)
            return;
        Current.Value = null;
        Creatures.NormalAnimatorController.attackingTarget.Value = null;
    }

    /// <summary>No target is left.</summary>
    public void ClearAll()
    {
        DestroyAllMonster();
        foreach (TargetObject target in targets)
            target.ClearAll();
        targets.Clear();
        roundTargets.Clear();
        roundRandomTargets.Clear();
        DestroyAllBuild();
    }
}
