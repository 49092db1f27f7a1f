using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Physics;

namespace Windage.Battle.Targets.Breakables;

/// <summary>A bottle or a can: it breaks when it is shot, when a blast reaches it, and when it falls to the ground, which pays at once.</summary>
public sealed class PhysicPlayBottleCtrl : AnimationPlayer
{
    private const float BlastThrow = 50, BlastLift = 10, Spin = 100;

    /// <summary>Its pieces fly away from where it was hit.</summary>
    public bool isCanned { get; set; }
    public float cannedRealExploreRate { get; set; } = 0.5f;
    public float cannedMinUp { get; set; } = 0.3f;
    public float cannedMaxUp { get; set; } = 0.5f;

    /// <summary>What throws each piece when it is shot, and when it breaks on the ground.</summary>
    public float ExplosionForce { get; set; } = 200;
    public float dropForce { get; set; } = 500;
    public float dropMass { get; set; } = 1;

    /// <summary>Seconds that its pieces are to be seen.</summary>
    public float displayTime { get; set; } = 8;

    [Names<Engine.Audio.AudioClip>] public string shootSound { get; set; } = "";
    [Names<Engine.Audio.AudioClip>] public string dropDownSound { get; set; } = "";

    /// <summary>Seen where it breaks.</summary>
    [Names<Template>] public string hitEffect { get; set; } = "";

    [Child("Parts outer")] public SceneObject model { get; set; } = null!;
    [Child("Parts inner")] public LoosePieces partsModel { get; set; } = null!;

    [Hidden] public bool mIsOnGround { get; private set; }

    private Body mModelRigi = null!;

    protected override void OnCreated()
    {
        mModelRigi = Require<Body>();
        EventBus.AddListener<List<int>?>(PhysicPlayBreakCtrl.Open, OnOpenRigibody, permanent: true);
        EventBus.AddListener<Vector3, float, float>(PhysicPlayBreakCtrl.Boom, OnBoomDestroy, permanent: true);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<List<int>?>(PhysicPlayBreakCtrl.Open, OnOpenRigibody);
        EventBus.RemoveListener<Vector3, float, float>(PhysicPlayBreakCtrl.Boom, OnBoomDestroy);
    }

    public override bool HidesProjectiles(Collider? hit) => true;

    /// <summary>Glass falls for a while.</summary>
    public override (float Seconds, float Distance) Spectacle => (1.1f, 15);

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => displayTime;

    public override float death(ShootResult sr, ShootData data)
    {
        if (mIsOnGround)
        {
            Crushing(null);
            targetObj?.AddScore(Object.Position);
            targetObj?.mediator?.MatchEndForBottle();
        }
        else
        {
            Crushing(sr);
            EventBus.Broadcast(PhysicPlayBreakCtrl.Open, targetObj?.m_shape?.openRigiBody);
        }
        return displayTime;
    }

    /// <summary>It has reached the ground: that breaks it, however much life it has.</summary>
    public void KilledByDropDown()
    {
        if (mIsOnGround)
            return;
        mIsOnGround = true;
        targetObj?.KilledByFall();
    }

    /// <summary>Somewhere something gave way: nothing holds it any more but what it stands on.</summary>
    private void OnOpenRigibody(List<int>? ids)
    {
        if (targetObj is not { s_isDead: false } target || !model.Active || !mModelRigi.IsKinematic || ids is { Count: > 0 } && !ids.Contains(target.m_targetData.ID))
            return;
        // What rides on a cart stands firm there.
        if (Object.GetInParents<PhysicPlayMoveCtrl>())
            return;
        target.StandAlone();
        (mModelRigi.IsKinematic, mModelRigi.UseGravity) = (false, true);
        if (Get<PhysicPlayParabolaCtrl>() is { } flight)
            flight.OnOpenBezier();
    }

    private void OnBoomDestroy(Vector3 center, float radius, float power)
    {
        if (targetObj is not { s_isDead: false, isRealTarget: true } target || !model.Active)
            return;
        EventBus.Broadcast<List<int>?>(PhysicPlayBreakCtrl.Open, null);
        if (Vector3.Distance(Object.Position, center) >= radius)
            return;
        target.AddScore(Object.Position);
        target.DestroyTargetDelay(displayTime);
        DeathEffect();
        foreach (Body piece in partsModel.Release())
            piece.AddExplosion(BlastThrow, center, radius, BlastLift, ForceMode.VelocityChange);
    }

    private void Crushing(ShootResult? sr)
    {
        DeathEffect();
        Dice dice = World.Current.Dice;
        SceneObject shape = targetObj?.m_objShape ?? Object;
        foreach (Body piece in partsModel.Release())
        {
            Vector3 way;
            if (mIsOnGround)
            {
                way = Vector3.UnitY * dice.Range(0.1f, 0.3f) - Vector3.UnitX * dice.Range(-0.8f, 0.8f);
                piece.Mass = dropMass;
            }
            else if (isCanned && sr is not null)
            {
                Vector3 away = (targetObj?.ModelCenter ?? Object).Position - sr.hitRealPos;
                way = shape.Forward + Vector3.UnitY * dice.Range(cannedMinUp, cannedMaxUp);
                if (away.LengthSquared() > 0)
                    way += Vector3.Normalize(away) * cannedRealExploreRate;
            }
            else
            {
                way = shape.Forward + Vector3.UnitY * dice.Range(0.2f, 0.5f) - Vector3.UnitX * dice.Range(-0.5f, 0.5f);
            }
            piece.AddForce(way * (mIsOnGround ? dropForce : ExplosionForce));
            piece.AddTorque(shape.Forward * dice.Range(-Spin, Spin));
            piece.AddTorque(shape.Right * dice.Range(-Spin, Spin));
        }
    }

    private void DeathEffect()
    {
        string sound = mIsOnGround ? dropDownSound : shootSound;
        if (sound.Length > 0)
            SoundManager.Instance.Play(sound);
        if (hitEffect.Length > 0)
            Global.CreateEffect(hitEffect, (targetObj?.ModelCenter ?? Object).Position);
        model.Active = false;
        mModelRigi.IsKinematic = true;
    }
}
