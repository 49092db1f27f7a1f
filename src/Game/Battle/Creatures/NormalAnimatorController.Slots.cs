using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures;

public sealed partial class NormalAnimatorController
{
    /// <summary>Seconds until the body of one that shots pass through is hidden.</summary>
    private const float BodyStays = 10;

    /// <summary>The share of its sinking after which it throws no shadow: that of what is below the ground would still be seen on it.</summary>
    private const float Buried = 0.2f;

    private Tween? sinking;

    /// <summary>The dead body has begun to sink.</summary>
    public bool startSink { get; private set; }

    public override float reaction()
    {
        aniState = AniState.Alert;
        return 0;
    }

    public override float attack()
    {
        Attack(static () => { });
        return 0;
    }

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        if (normalBehavior.HasRagdoll)
            normalBehavior.RagdollManagerHit(sr.hitRealPos, sr.hitNormal, targetObj!.m_targetData.hitPower, direction);
        else
            normalBehavior.Hit(direction);
        return 0;
    }

    public override float death(ShootResult sr, ShootData data)
    {
        float speed = moveSpeed;
        StopWorkCoro();
        normalBehavior.StopNavWork();
        if (Get<Agent>() is { } agent)
            agent.Enabled = false;
        normalBehavior.StopAudio();
        if (targetObj!.hpManger is { } bar && bar)
            bar.OnDie();
        RemoveCollider();
        normalBehavior.GetLandingSpotCtrl?.ScareAll();
        if (!normalBehavior.HasRagdoll)
        {
            Death(Sink);
            return BodyStays;
        }
        TargetDataDefine row = targetObj.m_targetData;
        Vector3 direction = sr.hitNormal;
        float sweep = row.deadGlobalPower;
        if (speed > Run)
            (direction, sweep) = (Object.Forward + Object.Right * World.Current.Dice.Range(-0.15f, 0.15f), row.runDeadGlobalPower);
        else if (!targetObj.HoneyAttackDead)
            direction += Object.Up * row.deadGlobalDirY;
        if (sr.location is Location.Heart or Location.Lung)
            normalBehavior.TakeLastSteps();
        normalBehavior.RagdollManagerDeath(sr.hitRealPos, direction, row.deadPower, sweep, Sink);
        return BodyStays;
    }

    /// <summary>What is no part of the body ends with its life. Where it heard shots, others find it.</summary>
    private void RemoveCollider()
    {
        if (!targetObj!.targetCtrl)
            return;
        List<TargetColliderEntity> zones = targetObj.targetCtrl.colliders;
        foreach (TargetColliderEntity zone in zones)
        {
            if (zone.score > 0)
                continue;
            if (zone.collider.Object.Layer == TargetController.AlertLayer)
                zone.collider.Object.Add<DeathLaterTriggerScript>();
            else
                zone.collider.Object.Active = false;
        }
        zones.RemoveAll(static z => z.score <= 0);
    }

    /// <summary>Into the ground, then out of the battle.</summary>
    private void Sink()
    {
        sinking?.Cancel();
        startSink = true;
        // What nobody sees any more alarms nobody.
        if (Object.GetInChildren<DeathLaterTriggerScript>() is { } alarm)
            alarm.Object.Active = false;
        sinking = Tween.Move(Object, Object.Position - new Vector3(0, m_deathMoveDis, 0), m_deathMoveTime).Done(() =>
        {
            Object.Active = false;
            targetObj?.RemoveBusListeners();
        });
        Tween.Delay(m_deathMoveTime * Buried, () =>
        {
            foreach (ModelRenderer skin in Object.GetAllInChildren<ModelRenderer>())
                skin.CastsShadow = false;
        }, Object);
    }
}
