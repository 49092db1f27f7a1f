namespace Windage.Battle.Shooter.Arrows;

/// <summary>A grenade in the player's hand: its clip pulls the pin and throws it, it flies to the mark on the ground, and its blast ends the shot.</summary>
public sealed class GrenadeArrowCtrl : Component
{
    private const string MoveCollision = "GRENADE_MOVE_COLLISION", ShowEffect = "GRENADE_SHOW_EFFECT", grenade_pull = "Grenade_pull", grenade_boom = "Grenade_boom";
    private const float mCheckDis = 0.5f, mFlyHeight = 10, FinishAfter = 0.1f;

    private Shooter? mShooter;
    private TargetManager? mTargetMgr;
    private Bezier mBezier;
    private Routine? cor;
    private float mStartTime, mSetpTime;
    private int mRound;

    /// <summary>The one in the hand; unseen once it is thrown.</summary>
    private ModelRenderer held = null!;

    /// <summary>The pin; gone once it is pulled.</summary>
    public SceneObject loop { get; set; } = null!;

    /// <summary>What flies; unseen until then.</summary>
    [Engine.Scene.Child] public SceneObject arrow { get; set; } = null!;

    /// <summary>How far the blast reaches to the sides, and how high it is in all.</summary>
    public float attackRadius { get; set; } = 0.5f;
    public float attackHeight { get; set; } = 2;

    /// <summary>It is in the air.</summary>
    [Hidden] public bool IsUpdate { get; private set; }

    private ArmController? armCtrl => Get<ArmController>();

    protected override void OnCreated()
    {
        held = Object.GetInChildren<ModelRenderer>()!;
        EventBus.AddListener<Collider>(MoveCollision, ArrowCollisionDestroy, permanent: true);
        EventBus.AddListener(ShowEffect, AimCancel, permanent: true);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<Collider>(MoveCollision, ArrowCollisionDestroy);
        EventBus.RemoveListener(ShowEffect, AimCancel);
        Game.CancelCall(cor);
        SceneUtils.SafeDestroy(arrow);
    }

    // ---- called by the clip of the throw

    public void lashouhuan()
    {
        SoundManager.Instance.Play(grenade_pull);
        loop.Active = false;
    }

    public void rengshoulei()
    {
        if (armCtrl is not { mShooter: { mCurPlayer: { } player } shooter } || !shooter)
            return;
        (mShooter, mTargetMgr, mRound) = (shooter, shooter.targetMgr, player.curRound);
        arrow.SetPose(held.Object.Position, held.Object.Rotation);
        arrow.SetParent(null);
        arrow.SetLayerDeep(0);
        arrow.Active = true;
        held.Enabled = false;
        Vector3 start = arrow.Position, end = shooter.baseView is { grenadeEffectCtrl: { } mark } && mark ? mark.GetGrenadeEffectCenter() : start + shooter.eyeCamera.Object.Forward * 100;
        mBezier = new Bezier(start, ((start + end) / 2) with { Y = mFlyHeight }, end);
        (mStartTime, mSetpTime, IsUpdate) = (Time.Now, Vector3.Distance(start, end) / player.ArrowSpeed, true);
    }

    // ---- in the air

    protected override void Tick()
    {
        if (!IsUpdate)
            return;
        arrow.Position = mBezier.GetPointAtTime((Time.Now - mStartTime) / mSetpTime);
        arrow.Rotate(new Vector3(500, 90, 0) * Time.Delta);
        if (Vector3.Distance(arrow.Position, mBezier.p2) < mCheckDis)
            DestroyArrow();
    }

    /// <summary>There is one more to throw.</summary>
    public void TakeAnother() => held.Enabled = loop.Active = true;

    /// <summary>The throw was given up: the pin is back.</summary>
    private void AimCancel() => loop.Active = true;

    /// <summary>It touched somebody on its way.</summary>
    private void ArrowCollisionDestroy(Collider other)
    {
        if (IsUpdate && mTargetMgr?.foundTarget(mRound, other) is { s_isDead: false, targetCtrl: { } zones } && zones)
            DestroyArrow();
    }

    private void DestroyArrow()
    {
        IsUpdate = false;
        arrow.Active = false;
        SoundManager.Instance.Play(grenade_boom);
        Global.CreateEffect("Prefabs/Effect/fx_grenade_drum", arrow.Position);
        ShootData shot = CreateShootData();
        int sequence = 0;
        foreach (TargetObject target in mTargetMgr?.GetRoundTargets(mRound).ToArray() ?? [])
        {
            if (target is not { s_isDead: false, Kind: TargetController.ObstacleType.None })
                continue;
            if (GetNearestMaxScore(target) is { } hit)
            {
                target.MultiOnCollider(shot, hit, sequence, TargetObject.GetAttackDamage(shot) * hit.hitScore);
                shot.listResults.Add(hit);
            }
            sequence++;
        }
        mShooter!.mCurPlayer!.curShoot = shot;
        cor = Game.DelayedCall(Finish, FinishAfter);
    }

    private void Finish()
    {
        // The throw had stopped them.
        BattlePause.Play();
        if (mShooter)
            mShooter.camTrack.CameraTrackFinished?.Invoke();
    }

    private ShootData CreateShootData()
    {
        ShootData shot = ShootData.GetData(default, default, default, default, 0, EnvMaterials.None, HitObjectType.None, mRound);
        (shot.hitDamage, shot.baseDamage, shot.hitCrit, shot.hitAccuracy) = (1, 1, 0, 100);
        return shot;
    }

    /// <summary>The weakest spot of the target that lies within the blast.</summary>
    private ShootResult? GetNearestMaxScore(TargetObject target)
    {
        TargetColliderEntity best = default;
        Vector3 middle = arrow.Position;
        foreach (TargetColliderEntity zone in target.targetCtrl!.colliders)
        {
            Vector3 away = Vector3.Abs(zone.collider.Object.Position - middle);
            if (zone.score > best.score && away.X <= attackRadius && away.Z <= attackRadius && away.Y <= attackHeight / 2)
                best = zone;
        }
        if (best.score == 0)
            return null;
        // Bodies are thrown away from it.
        Vector3 place = best.collider.Object.Position, way = place - middle;
        ShootResult hit = ShootResult.GetData(target.ID, way == default ? Vector3.UnitY : Vector3.Normalize(way), place, 0, -1, best.score, best.collider, Vector2.One, Location.None);
        hit.targetObject = target;
        return hit;
    }
}
