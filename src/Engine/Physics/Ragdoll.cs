using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Lets a creature's bones fall as bodies: one part staggers from a hit, or all of it goes down.</summary>
public sealed class Ragdoll : Component
{
    [Hidden] public bool IsFalling { get; private set; }

    /// <summary>The body came to rest.</summary>
    public event Action? Settled;

    public void Fall(Vector3 force = default, Vector3 at = default) => IsFalling = true;

    /// <summary>One part gives way to a hit and comes back.</summary>
    public void HitPart(Collider zone, Vector3 force) { }

    public void Recover() => IsFalling = false;

    internal void Settle() => Settled?.Invoke();
}
