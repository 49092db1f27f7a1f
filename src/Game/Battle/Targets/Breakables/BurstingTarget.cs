using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Breakables;

/// <summary>
/// A target that bursts into its pieces, once; each kind has its own way to throw them. In a tower it holds what stands on it, and when what is
/// under it gives way it falls too; where it lands hard that is its end, and so is a blast.
/// </summary>
public abstract class BurstingTarget : AnimationPlayer
{
    /// <summary>Units a second; from half a metre it is more. On the ground less is enough: who rolls off a tower's foot would lie there hidden.</summary>
    private const float Hard = 14, HardOnGround = 5;
    private static readonly int Fragment = Layers.Number("Fragment"), Ground = Layers.Number("Ground");

    private bool hasExploded;

    /// <summary>The thing as it stands.</summary>
    [Child("Parts outer", Optional = true)] public SceneObject? partsOuterRoot { get; set; }
    [Child("Parts inner", Optional = true)] public LoosePieces? partsInnerRoot { get; set; }

    /// <summary>One of them is heard.</summary>
    [Names<AudioClip>] public string[] splashSounds { get; set; } = [];
    public float defaultExplosionForce { get; set; } = 300;

    /// <summary>What ahead, up and aside mean for the pieces.</summary>
    protected SceneObject Axes => targetObj?.m_objShape ?? Object;

    /// <summary>By somebody, who stands firmly whatever falls elsewhere.</summary>
    private bool IsCarried => targetObj?.FatherObj is { } holder && holder.aniPlayer;

    /// <summary>The shell is gone and is heard to burst. False if it was before.</summary>
    protected bool Break()
    {
        if (hasExploded)
            return false;
        hasExploded = true;
        if (Get<Body>() is { } body)
            body.IsKinematic = true;
        if (partsOuterRoot)
            partsOuterRoot.Active = false;
        if (partsInnerRoot && splashSounds.Length > 0)
            SoundManager.Instance.Play(World.Current.Dice.Pick(splashSounds));
        if (targetObj?.FatherObj is not null && !IsCarried)
            EventBus.Broadcast(PhysicPlayBreakCtrl.Open, targetObj.m_shape?.openRigiBody);
        return true;
    }

    protected bool Burst(in Scatter how)
    {
        if (!Break())
            return false;
        if (partsInnerRoot)
            partsInnerRoot.Throw(how);
        return true;
    }

    /// <summary>What held it lets go.</summary>
    public virtual void FallDown()
    {
        if (!hasExploded && Get<Body>() is { } body)
            (body.IsKinematic, body.UseGravity) = (false, true);
    }

    public override bool HidesProjectiles(Collider? hit) => true;

    public override (float Seconds, float Distance) Spectacle => (1.3f, 17);

    protected override void OnCreated()
    {
        EventBus.AddListener<List<int>?>(PhysicPlayBreakCtrl.Open, OnOpen, permanent: true);
        EventBus.AddListener<Vector3, float, float>(PhysicPlayBreakCtrl.Boom, OnBoom, permanent: true);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<List<int>?>(PhysicPlayBreakCtrl.Open, OnOpen);
        EventBus.RemoveListener<Vector3, float, float>(PhysicPlayBreakCtrl.Boom, OnBoom);
    }

    protected override void OnContact(in Contact contact)
    {
        int met = contact.Other.Object.Layer;
        if (met != Fragment && contact.RelativeVelocity.Length() > (met == Ground ? HardOnGround : Hard))
            Perish();
    }

    private void OnOpen(List<int>? targets)
    {
        if (PhysicPlayBreakCtrl.IsMeant(targetObj, targets) && !IsCarried)
            FallDown();
    }

    private void OnBoom(Vector3 centre, float radius, float power)
    {
        if (Vector3.Distance(Object.Position, centre) < radius)
            PerishIn(centre, radius);
    }

    /// <summary>A blast has reached it.</summary>
    protected virtual void PerishIn(Vector3 centre, float radius) => Perish();

    /// <summary>No shot has broken it, and it counts all the same.</summary>
    protected void Perish()
    {
        if (hasExploded || targetObj is not { s_isDead: false } target)
            return;
        target.KilledByFall();
        // Nobody earns what a friend drops.
        if (!IsCarried)
            target.AddScore(Object.Position);
        if (target.isRealTarget)
            target.mediator?.MatchEndForBottle();
    }
}
