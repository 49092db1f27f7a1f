using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>A shape that rays, triggers and bodies meet. Its material is its object's tag, its group the object's layer.</summary>
public abstract class Collider : Component
{
    /// <summary>Felt by rays and trigger events, passed through by bodies.</summary>
    public bool IsTrigger { get; set; }
    public Vector3 Center { get; set; }

    /// <summary>The body it belongs to: on its own object or above.</summary>
    [Hidden] public Body? Body => Object.GetInParents<Body>();

    protected internal override void OnEnabled() => Object.World.Shared<PhysicsWorld>().Add(this);
    protected internal override void OnDisabled() => Object.World.Shared<PhysicsWorld>().Remove(this);
}

[Tag("sphere")]
public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;
}

[Tag("box")]
public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;
}

/// <summary>Along its own y axis; the height includes both caps.</summary>
[Tag("capsule")]
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;
    public float Height { get; set; } = 2;
}
