namespace Windage.Battle.Creatures;

public partial class NormalBehavior
{
    /// <summary>Nobody flees to a place nearer than this.</summary>
    private const float s_minEscapeDis = 50;

    /// <summary>From its muzzle to the player, beyond where an attack is to stop: others may stand in its way.</summary>
    private const float Leap = 12;

    /// <summary>It turns back at the end of this flight.</summary>
    private bool isReturn;

    /// <summary>Runs: away, or at the player.</summary>
    public void NewRun()
    {
        StopNavWork();
        Do(run);
        Bolts?.Invoke();
    }

    /// <summary>Flees whatever it does: the battle drives all away.</summary>
    public void ForceRun()
    {
        if (!animatorController)
            return;
        animatorController.CrossFadeIdle();
        animatorController.behaviorType = NormalAnimatorController.BehaviorType.Escape;
        NewRun();
    }

    /// <summary>Comes for the player of its own accord, if it goes its way still.</summary>
    public void Charge()
    {
        if (animatorController is not { behaviorType: NormalAnimatorController.BehaviorType.Normal } || !animatorController)
            return;
        animatorController.CrossFadeIdle();
        Bolt();
    }

    [Hidden] public bool IsAttacking => animatorController is { behaviorType: NormalAnimatorController.BehaviorType.Attack };

    /// <summary>Flees, if it goes its way still.</summary>
    public virtual void EscapeBehavior()
    {
        if (!animatorController || animatorController.behaviorType != NormalAnimatorController.BehaviorType.Normal)
            return;
        animatorController.behaviorType = NormalAnimatorController.BehaviorType.Escape;
        animatorController.CrossFadeMove();
        NewRun();
    }

    private Act Run01() => new(SetOutRunning, _ => isMoving);

    /// <summary>Its last leaps lead below the picture of one who looks elsewhere.</summary>
    private Act Run02() => new(LookAhead, _ =>
    {
        if (IsAttacking && IsBeforePlayer)
            Shooter?.aimCtrl.Face(Face);
        return HasArrived();
    });

    /// <summary>Gone, back to its way, or at the player's throat.</summary>
    private Act Run03() => new(EndRun, static _ => true);

    private void SetOutRunning()
    {
        if (animatorController)
            animatorController.Move(m_run, startRun ??= StartRun);
    }

    private void StartRun()
    {
        if (!isMoving)
            ChooseGoal();
        isMoving = true;
        SetSpeed(m_run);
    }

    private void ChooseGoal()
    {
        switch (animatorController!.behaviorType)
        {
            case NormalAnimatorController.BehaviorType.Escape:
                animatorController.StopEffect();
                isReturn = World.Current.Dice.Range(1, 101) <= m_returnWeight;
                // Who can get nowhere hasn't escaped.
                isReturn |= GetEscapePoint() is not { } escape || !GoTo(escape);
                break;
            case NormalAnimatorController.BehaviorType.Attack:
                PlayAudio(threat);
                Vector3 victim = Victim;
                GoTo(Rays.Cast(victim, -Vector3.UnitY, out Hit hit, 100, Layers.Mask("Ground")) ? hit.Point : victim);
                if (agent)
                    agent.StoppingDistance += m_attackPointOffset.Z;
                break;
        }
    }

    /// <summary>Where the player looks from: in many hunts he stands well before the place where his field begins.</summary>
    protected Vector3 Victim => mainCamera?.Position ?? Object.Position;

    /// <summary>What the player looks at as it strikes.</summary>
    [Hidden] public SceneObject Face => field ??= Object.FindDeep("Spark") ?? Object;

    public bool IsBeforePlayer => ((Victim - Object.Position) with { Y = 0 }).Length() <= m_attackPointOffset.Z + Leap;

    private void EndRun()
    {
        ResetEscPointData();
        switch (animatorController!.behaviorType)
        {
            case NormalAnimatorController.BehaviorType.Attack when !IsBeforePlayer:
                // Water or a wall keeps it away: it thinks better of it.
                animatorController.behaviorType = NormalAnimatorController.BehaviorType.Escape;
                NewRun();
                break;
            case NormalAnimatorController.BehaviorType.Attack:
                animatorController.Attack(HitEvent);
                PlayAudio(threat);
                Shooter?.FaceAttacker(this);
                if (hpRootAttack && targetObject?.hpManger is { } bar && bar)
                    bar.SwitchAttackHp(hpRootAttack);
                break;
            case NormalAnimatorController.BehaviorType.Escape when !isReturn || BattleDataSource.Instance.isForcedEscape:
                Escape();
                break;
            default:
                animatorController.ResetAniState();
                animatorController.behaviorType = NormalAnimatorController.BehaviorType.Normal;
                NewXunLu();
                break;
        }
    }

    /// <summary>It is gone, and with it the hunt.</summary>
    public void Escape()
    {
        if (targetObject is null)
        {
            Object.Active = false;
            return;
        }
        targetObject.DestroyTarget(false);
        BattleDataSource battle = BattleDataSource.Instance;
        (battle.failReason, battle.isLeaving) = (FailReason.TargetEscaped, true);
        targetObject.mediator?.MatchEndForBottle();
        battle.isLeaving = false;
    }

    /// <summary>Its attack has struck the player. One that fell meanwhile strikes nobody.</summary>
    public void HitEvent()
    {
        if (!IsLiving)
            return;
        if (BattleMode.Current.Blow is { } wound)
        {
            targetObject?.mediator?.Hurt(wound);
            return;
        }
        Shooter?.FaceLast(this);
        BattleDataSource.Instance.failReason = FailReason.Death;
        targetObject?.mediator?.FailAction();
        BattleLinks.Instance.Reports.AnimalAttackDeath(Global.currLevel, targetObject?.m_targetData.ID ?? 0);
    }

    /// <summary>The place that it runs to is free for others.</summary>
    public void ResetEscPointData()
    {
        if (targetObject is not null)
            BattleDataSource.Instance.UnbindEscapePoint(targetObject);
    }

    /// <summary>
    /// The nearest free place that lies farther off than the animal itself, as the player sees it; else the nearest of all. Nobody takes one
    /// that is hardly away. Bound to this animal from now on; none in a level without such places.
    /// </summary>
    private Vector3? GetEscapePoint()
    {
        EscapePointData[] points = BattleDataSource.Instance.escapePointDataArray;
        if (points.Length == 0)
        {
            Log.Error($"'{Name}' has nowhere to flee: level {Global.currLevel} has no escapePointList");
            return null;
        }
        // Where its mother runs.
        if (Mother is { targetObject: { } hers } && Array.Find(points, p => p.targetObject == hers) is { } same)
            return same.escapePoint;
        EscapePointData chosen = Nearest(points, beyond: true) ?? Nearest(points, beyond: false) ?? points[0];
        chosen.targetObject = targetObject;
        return chosen.escapePoint;
    }

    private EscapePointData? Nearest(EscapePointData[] points, bool beyond)
    {
        Vector3 place = Object.Position, eye = mainCamera?.Position ?? default, view = mainCamera?.Forward ?? Vector3.UnitZ;
        float nearest = float.MaxValue, depth = MathF.Abs(Vector3.Dot(place - eye, view));
        EscapePointData? chosen = null;
        foreach (EscapePointData point in points)
        {
            float away = Utils.GetDistance(point.escapePoint, place);
            if (away >= nearest || away <= s_minEscapeDis * s_minEscapeDis
                || beyond && (point.targetObject is not null || MathF.Abs(Vector3.Dot(point.escapePoint - eye, view)) <= depth))
                continue;
            (nearest, chosen) = (away, point);
        }
        return chosen;
    }
}
