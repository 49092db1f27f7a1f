using System.Collections;
using System.Globalization;

namespace Windage.Battle.Shooter.Arrows;

/// <summary>
/// A projectile on its way. All that it strikes was settled at the release; it plays that out in real time, so that it lands also while
/// the game is held.
/// </summary>
public sealed class ArrowObject : Component
{
    // The bow and the crossbow; every other weapon shoots bullets.
    private const int Crossbow = 30, Bow = 39;

    private const float EvenSpeed = 0.2f, AccelerateTime = 0.6f, SpinAtStart = 0.2f, FarControlPoint = 200;
    private const string Spin = "Arrow_Rotate", Hit = "Hit";

    /// <summary>How it lies on the weapon.</summary>
    public static readonly Vector3 DISPLAY_ROT = Vector3.Zero;

    /// <summary>Times as large as it is, for the camera that follows it.</summary>
    private static readonly Vector3 bigVec = new(20);
    private static readonly Vector3 closeUp = new(-5, 2, -10);

    private SceneObject? m_parent;
    private Collider? m_mcollider;
    private TargetManager targetMgr = null!;
    private Vector3 keptPosition;
    private Quaternion keptRotation;
    private bool showArrowEffect;

    /// <summary>Comes to lie on the end of the way; cameras look at it.</summary>
    [Child("bone_jiantou")] public SceneObject m_transHeader { get; set; } = null!;

    /// <summary>The arrow itself, one child for each weapon's id; unseen while it stands for a bullet.</summary>
    [Child("shaft")] public SceneObject m_objShape { get; set; } = null!;

    /// <summary>Where a bullet goes that is seen in its place, from the muzzle to the end of the way.</summary>
    [Child(Optional = true)] public SceneObject? root { get; set; }
    [Hidden] public BulletController? bullet { get; set; }
    [Child("shadow", Optional = true)] public ShadowProjector? shadow { get; set; }
    [Child("pistolTrail", Optional = true)] public SceneObject? arrowTail { get; set; }
    [Hidden] public TargetObject? final_to { get; set; }
    [Hidden] public ArrowEffectManager? arrowFx { get; set; }
    [Hidden] public ArrowScar? scar { get; set; }
    [Hidden] public LocalMoveCamera? mCam { get; private set; }

    /// <summary>It is in use, or may stay where it stuck.</summary>
    [Hidden] public bool bRef { get; set; } = true;

    private ClipPlayer? Clips => Get<ClipPlayer>();

    public static bool IsRealArrow(int weaponId) => weaponId is Crossbow or Bow;

    /// <summary>The tip, as seen from the middle.</summary>
    public Vector3 getHeadDiffPosFromCenter => Object.ToLocal(m_transHeader.Position);

    /// <summary>Its own collider, felt only once it skids over hard ground.</summary>
    public void SetArrowGo(Collider? collider)
    {
        m_mcollider = collider;
        if (collider)
            collider.Enabled = false;
    }

    // ---- on the weapon

    public void keepTrans() => (keptPosition, keptRotation) = (Object.Position, Object.Rotation);

    public void restoreTrans()
    {
        if (bRef)
            Object.SetPose(keptPosition, keptRotation);
    }

    // ---- in the air

    public void Shoot(ShootData data, TargetManager targetMgr, LocalMoveCamera camera)
    {
        (this.targetMgr, mCam) = (targetMgr, camera);
        m_parent = Object.Parent;
        Object.LookAt(data.fireDirectDestPos);
        showArrowEffect |= data.IsSeenToFly;
        bool isArrow = IsRealArrow(data.weaponId);
        m_objShape.Active = isArrow;
        for (int i = 0; i < m_objShape.ChildCount; i++)
            m_objShape.Child(i).Active = m_objShape.Child(i).Name == data.weaponId.ToString(CultureInfo.InvariantCulture);
        if (root)
            root.Active = !isArrow;
        if (bullet)
            bullet.Object.LocalScale = showArrowEffect ? bigVec : Vector3.One;
        Object.Active = true;
        if (Object.ActiveInTree)
            StartRoutine(Fly(data));
    }

    private IEnumerator Fly(ShootData data)
    {
        AnimUtility.SetSpeed(Clips, Spin, SpinAtStart);
        Vector3 start = data.firePos, end = data.fireDestPos;
        if (data.targetType is HitObjectType.Ground or HitObjectType.SelfWater && data.controlPos.Z <= FarControlPoint)
            end = data.fireDirectDestPos;
        Object.SetParent(null);
        Object.Position = start;
        Object.LookAt(end);
        Vector3 way = end - start;
        float began = Time.Real, distance = way.Length();
        if (distance > 0)
            way /= distance;
        MotionModel model = new(distance, data.totalTime);
        model.CreatModel(data.totalTime > 0 ? distance / data.totalTime * EvenSpeed : 0, data.totalTime * AccelerateTime);
        int next = 0;
        do
        {
            yield return null;
            float since = Time.Real - began;
            Object.Position = start + way * model.GetMoveDistance(since);
            if (getNextHitTarget(next, data) is { } hit && since >= hit.hitTime)
                Strike(data, hit, next++);
            if (since > data.hitTime && next == data.listResults.Count)
                break;
        }
        while (true);
        Land(data, end);
    }

    /// <summary>None once all have been struck.</summary>
    private static ShootResult? getNextHitTarget(int index, ShootData data) => index < data.listResults.Count ? data.listResults[index] : null;

    private void Strike(ShootData data, ShootResult sr, int index)
    {
        if (targetMgr.FindObject(data.round, sr.id) is not { } target)
            return;
        target.MultiOnCollider(data, sr, index, TargetObject.GetAttackDamage(data) * sr.hitScore);
        if (index == 0 && data.containPenetrative && !data.containUnPenetrative && mCam)
            mCam.CloseUpShot(closeUp, data);
    }

    // ---- at its end

    private void Land(ShootData data, Vector3 end)
    {
        if (arrowTail)
            arrowTail.Active = false;
        // Also after a miss: it would glow on in the grass.
        stopArrowEffect(ArrowState.fly);
        tryPhysicalCollision(data, end);
        if (root)
            root.Active = false;
        if (mCam)
            mCam.OnCollision(final_to, this, data, targetMgr);
        targetMgr.mediator?.ShowLastFall(data);
        AnimUtility.SetSpeed(Clips, Spin, MagicNum.ARROW_FLIGHT_ROTATE_SPEED);
        if (!data.weaponType.IsShotgun())
            BattlePause.Play();
        if (PlayerProxy.Instance.maxlevel > 1)
            EventBus.Broadcast("AlertBatch");
    }

    /// <summary>Its tip comes to lie on the end point. On hard ground an arrow does not stick but skids on.</summary>
    private void tryPhysicalCollision(ShootData data, Vector3 end)
    {
        Object.Position = end - Vector3.Transform(getHeadDiffPosFromCenter, Object.Rotation);
        if (data.getHited || !IsRealArrow(data.weaponId) || data.targetMat is not (EnvMaterials.rock or EnvMaterials.metal or EnvMaterials.concrete)
            || data.targetType is not (HitObjectType.Ground or HitObjectType.Wall or HitObjectType.Target))
            return;
        if (m_mcollider)
            m_mcollider.Enabled = true;
        Body body = Object.GetOrAdd<Body>();
        body.IsKinematic = false;
        body.AddForce(Vector3.UnitZ * (data.targetType == HitObjectType.Target ? 50 : 1000));
    }

    /// <summary>It stays in what stopped it.</summary>
    public void PlayHitAnimation(ShootData data)
    {
        StopArrowRotate();
        bool isMachinegun = data.weaponType == WeaponType.Machinegun;
        ShootResult? obstacle = isMachinegun ? data.GetObstacleHitTarget(targetMgr) : null, hit = obstacle ?? data.getFinalHitTarget();
        if (hit is null || final_to is null)
            return;
        final_to.attachArrow(this, hit.hitCollider);
        if (shadow)
            shadow.Object.SetParent(Object);
        if (obstacle is not null)
            Object.Position = obstacle.hitRealPos;
        if (isMachinegun)
            return;
        if (final_to.aniPlayer && final_to.aniPlayer.HidesProjectiles(hit.hitCollider))
            Object.Active = false;
        else if (scar && !final_to.normalBehavior) // skin moves away from under it
            scar.showScar(hit.hitRealPos, hit.hitNormal, data.weaponId);
    }

    public void PlayArrowFlight()
    {
        if (!m_objShape.Active)
            return;
        AnimUtility.SetSpeed(Clips, Spin, MagicNum.ARROW_FLIGHT_ROTATE_SPEED);
        AnimUtility.SafePlay(Clips, Spin);
    }

    public void StopArrowRotate()
    {
        if (m_objShape.Active)
            AnimUtility.SafePlay(Clips, Hit);
    }

    /// <summary>Lies still on the string again.</summary>
    public void ReadyOnAnimation()
    {
        if (!m_objShape.Active || Clips is not { } clips)
            return;
        clips.Stop();
        clips.Sample(Spin, 0);
    }

    public void stopArrowEffect(ArrowState state)
    {
        if (bRef)
            arrowFx?.stopArrowFx(state);
    }

    /// <summary>One that stuck nowhere goes back to the weapon.</summary>
    public void ResetParent()
    {
        if (Object.Parent)
            return;
        Object.SetParent(m_parent ? m_parent : null);
        Object.Active = false;
    }
}
