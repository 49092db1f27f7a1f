using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>A shape that rays, triggers and bodies meet. Its material is its object's tag, its group the object's layer.</summary>
public abstract class Collider : Component
{
    private Action? moved;

    /// <summary>Felt by rays and trigger events, passed through by bodies.</summary>
    public bool IsTrigger { get; set => Change(ref field, value); }
    public Vector3 Center { get; set => Change(ref field, value); }

    /// <summary>The body it belongs to: on its own object or above.</summary>
    [Hidden] public Body? Body => Object.GetInParents<Body>();

    /// <summary>The box around it in the world, also while it is switched off.</summary>
    [Hidden] public Bounds Bounds => Place();

    internal PhysicsWorld Space { get; private set; } = null!;

    /// <summary>Its leaf in the tree of colliders; −1 until the next query.</summary>
    internal int Leaf { get; set; } = -1;

    /// <summary>Waits for the next query to find out where it is.</summary>
    internal bool IsStale { get; set; }

    /// <summary>What carries it while it falls; none for all that stands or goes where the game puts it.</summary>
    internal Rigid? Rigid { get; set; }

    /// <summary>The object that hears of its contacts beside its own.</summary>
    internal SceneObject Carrier => Rigid?.Owner.Object ?? Body?.Object ?? Object;

    protected internal override void OnEnabled()
    {
        Space = Object.World.Shared<PhysicsWorld>();
        Object.Moved += moved ??= Touch;
        Touch();
        Space.ShapesChanged(this);
    }

    protected internal override void OnDisabled()
    {
        Object.Moved -= moved;
        Space.Remove(this);
        Space.ShapesChanged(this);
    }

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        if (!Listening)
            return;
        Touch();
        Space.ShapesChanged(this);
    }

    private protected void Touch()
    {
        if (Listening)
            Space.Touch(this);
    }

    /// <summary>Works out where the shape stands in the world, and the box around it.</summary>
    internal abstract Bounds Place();

    /// <summary>All of it as one solid, hollows filled, as it falls; none for land.</summary>
    internal virtual Solid? Whole() => null;

    /// <summary>The first point at which a line enters the shape; none when it starts inside.</summary>
    internal abstract bool Cast(in Ray ray, float distance, out float at, out Vector3 normal);

    internal abstract bool Sweep(in Solid solid, Vector3 half, Vector3 direction, float distance, out float at, out Vector3 point, out Vector3 normal);

    internal abstract bool Touches(in Solid solid, Vector3 half);
}
