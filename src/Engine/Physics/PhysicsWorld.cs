using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>All colliders and bodies of a world.</summary>
public sealed class PhysicsWorld : IFixedPhase
{
    /// <summary>Belongs to the scene: tuned by eye at five units to the metre.</summary>
    public Vector3 Gravity { get; set; } = new(0, -49, 0);

    /// <summary>Whether rays and sweeps meet triggers.</summary>
    public bool TriggersAreHit { get; set; } = true;

    internal void Add(Collider collider) { }
    internal void Remove(Collider collider) { }

    public bool Cast(Vector3 origin, Vector3 direction, out Hit hit, float distance, int mask)
    {
        hit = default;
        return false;
    }

    /// <summary>All hits, nearest first, into the caller's list, which is emptied first.</summary>
    public int CastAll(Vector3 origin, Vector3 direction, List<Hit> hits, float distance, int mask)
    {
        hits.Clear();
        return 0;
    }

    public bool CapsuleCast(Vector3 from, Vector3 to, float radius, Vector3 direction, out Hit hit, float distance, int mask)
    {
        hit = default;
        return false;
    }

    public int Overlap(Vector3 center, float radius, List<Collider> found, int mask)
    {
        found.Clear();
        return 0;
    }

    public void FixedStep() { }
}
