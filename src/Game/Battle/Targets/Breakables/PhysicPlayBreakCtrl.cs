using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Breakables;

/// <summary>
/// A block of a tower. It stays frozen in its place until a shot, a neighbour that moves or a blast releases it; then it falls, breaks into
/// its parts, or blows up and takes others along.
/// </summary>
public sealed class PhysicPlayBreakCtrl : AnimationPlayer
{
    public enum PhysicElementType { Brick, Wood, Ice, Oil, Balloon }

    /// <summary>Lets blocks, bottles and cans go: those of the listed rows, or all.</summary>
    public const string Open = "OPEN_ALL_RIGIBODY";

    /// <summary>A blast with its centre, radius and power.</summary>
    public const string Boom = "BOOM_DESTROY";

    private const float PartsPush = 50, PartsUp = 10;

    private Body[] mModelRigis = [];
    private bool isSelfBoom;

    public PhysicElementType elementType { get; set; }

    /// <summary>What each part is pushed with, and how far from the way of the shot.</summary>
    public float explosionForce { get; set; } = 300;
    public float explosionRandom { get; set; } = 0.5f;

    /// <summary>Seconds that its parts are to be seen.</summary>
    public float displayTime { get; set; } = 2;

    [Names<Template>] public string effect { get; set; } = "";
    [Names<AudioClip>] public string sound { get; set; } = "";

    /// <summary>The block as it stands; its children have the bodies.</summary>
    [Child] public SceneObject model { get; set; } = null!;
    [Child(Optional = true)] public LoosePieces? partsModel { get; set; }

    /// <summary>Both above 0 make it explosive.</summary>
    public float boomPower { get; set; }
    public float boomRange { get; set; }

    /// <summary>A strike that is faster breaks it; 0 for none.</summary>
    public float poundSpeed { get; set; }

    /// <summary>Having fallen so far it breaks on whatever it meets; 0 for never.</summary>
    public float fallOffHeight { get; set; }

    /// <summary>Whether ground and walls break it, however short the way.</summary>
    public bool isGroundBreak { get; set; } = true;

    /// <summary>Too soft to break others.</summary>
    public bool isInsulator { get; set; }

    /// <summary>Seconds that it is heard to roll.</summary>
    public float rollSoundTime { get; set; }

    /// <summary>Never falls: a balloon on its string.</summary>
    public bool isTied { get; set; }

    public bool IsExplosive => boomPower > 0 && boomRange > 0;
    public bool IsWhole => model && model.Active;

    /// <summary>None in the list means all.</summary>
    public bool IsMeant(List<int>? targets) => IsMeant(targetObj, targets);

    public static bool IsMeant(TargetObject? target, List<int>? targets) =>
        targets is not { Count: > 0 } || target?.m_shape is { } shape && targets.Contains(shape.targetDataID);

    private List<int>? Resting => targetObj?.m_shape?.openRigiBody;

    public Vector3 GetModelRigiPos() => mModelRigis.Length > 0 ? mModelRigis[0].Object.Position : Object.Position;

    public override bool HidesProjectiles(Collider? hit) => true;

    /// <summary>What it carried comes down, if it was built into something.</summary>
    public override (float Seconds, float Distance) Spectacle => targetObj?.FatherObj is null && !IsExplosive ? (1.2f, 17) : (2.6f, 34);

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => displayTime;

    public override float death(ShootResult sr, ShootData data)
    {
        if (IsExplosive)
        {
            isSelfBoom = true;
            DeathEffect();
            EventBus.Broadcast(Boom, GetModelRigiPos(), boomRange, boomPower);
            return displayTime;
        }
        TargetObject? top = targetObj?.FatherObj?.FatherObj ?? targetObj?.FatherObj ?? targetObj;
        Crushing((top?.m_objShape ?? Object).Forward);
        EventBus.Broadcast(Open, Resting);
        return displayTime;
    }

    /// <summary>Broken by what it met or what blew up beside it.</summary>
    public void DeathTarget(Vector3 direction)
    {
        if (!IsWhole)
            return;
        Crushing(direction);
        if (IsExplosive)
            EventBus.Broadcast(Boom, GetModelRigiPos(), boomRange, boomPower);
        else
            EventBus.Broadcast(Open, Resting);
        Leave();
    }

    private void Leave()
    {
        if (targetObj is not { } target)
            return;
        target.DestroyTargetDelay(displayTime);
        // It may have been the last that counted, with no shot left to tell.
        if (target.isRealTarget)
            target.mediator?.MatchEndForBottle();
    }

    /// <summary>Its parts fly that way, each a little to a side of its own.</summary>
    private void Crushing(Vector3 direction)
    {
        DeathEffect();
        if (!partsModel)
            return;
        Dice dice = World.Current.Dice;
        Vector3 aside = direction.LengthSquared() < 1e-6f ? default : Vector3.Normalize(Vector3.Cross(direction, MathF.Abs(direction.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY)),
            across = Vector3.Cross(direction, aside);
        foreach (Body part in ShowParts())
            part.AddForce((direction + aside * dice.Range(-explosionRandom, explosionRandom) + across * dice.Range(-explosionRandom, explosionRandom)) * explosionForce, ForceMode.Impulse);
    }

    private IReadOnlyList<Body> ShowParts()
    {
        if (mModelRigis.Length > 0)
            partsModel!.Object.SetPose(mModelRigis[0].Object.Position, mModelRigis[0].Object.Rotation);
        return partsModel!.Release();
    }

    private void DeathEffect()
    {
        Global.SoundEffPlayCanRepeat(sound);
        if (effect.Length > 0)
            Global.CreateEffect(effect, targetObj?.ModelCenter?.Position ?? GetModelRigiPos());
        model.Active = false;
    }

    private void OnOpenRigibody(List<int>? targets)
    {
        if (isTied || !IsWhole || !IsMeant(targets))
            return;
        foreach (Body body in mModelRigis)
        {
            (body.IsKinematic, body.UseGravity) = (false, true);
            if (body.Get<Collider>() is { } collider)
                collider.Enabled = true;
            body.Get<PhysicPlayParabolaCtrl>()?.OnOpenBezier();
        }
    }

    private void OnBoomDestroy(Vector3 centre, float radius, float power)
    {
        if (isSelfBoom || targetObj is not { s_isDead: false } || !IsWhole)
            return;
        EventBus.Broadcast<List<int>?>(Open, null);
        if (Vector3.Distance(GetModelRigiPos(), centre) >= radius)
            return;
        if (IsExplosive)
        {
            DeathTarget(default);
        }
        else if (!partsModel)
        {
            foreach (Body body in mModelRigis)
            {
                body.Velocity = body.AngularVelocity = default;
                body.AddExplosion(power, centre, radius);
            }
        }
        else
        {
            DeathEffect();
            foreach (Body part in ShowParts())
                part.AddExplosion(PartsPush, centre, radius, PartsUp, ForceMode.VelocityChange);
            Leave();
        }
    }

    protected override void OnCreated()
    {
        EventBus.AddListener<List<int>?>(Open, OnOpenRigibody, permanent: true);
        EventBus.AddListener<Vector3, float, float>(Boom, OnBoomDestroy, permanent: true);
        mModelRigis = [.. model.GetAllInChildren<Body>(inactive: true)];
    }

    protected override void OnStart()
    {
        if (partsModel)
            partsModel.Rehearse();
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<List<int>?>(Open, OnOpenRigibody);
        EventBus.RemoveListener<Vector3, float, float>(Boom, OnBoomDestroy);
    }
}
