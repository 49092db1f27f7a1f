using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Asks the running world what lies along a line. Poses are brought up to date first; a ray does not report a collider it starts in.</summary>
public static class Rays
{
    private static PhysicsWorld Space => World.Current.Shared<PhysicsWorld>();

    public static bool Cast(Vector3 origin, Vector3 direction, out Hit hit, float distance = float.PositiveInfinity, int mask = Layers.Everything) =>
        Space.Cast(origin, direction, out hit, distance, mask);

    public static int CastAll(Vector3 origin, Vector3 direction, List<Hit> hits, float distance = float.PositiveInfinity, int mask = Layers.Everything) =>
        Space.CastAll(origin, direction, hits, distance, mask);

    /// <summary>Sweeps a capsule given by the centres of its caps.</summary>
    public static bool CapsuleCast(Vector3 from, Vector3 to, float radius, Vector3 direction, out Hit hit, float distance = float.PositiveInfinity, int mask = Layers.Everything) =>
        Space.CapsuleCast(from, to, radius, direction, out hit, distance, mask);

    public static int CapsuleCastAll(Vector3 from, Vector3 to, float radius, Vector3 direction, List<Hit> hits, float distance = float.PositiveInfinity, int mask = Layers.Everything) =>
        Space.CapsuleCastAll(from, to, radius, direction, hits, distance, mask);

    /// <summary>What touches a ball, also when it lies wholly inside.</summary>
    public static int Overlap(Vector3 center, float radius, List<Collider> found, int mask = Layers.Everything) =>
        Space.Overlap(center, center, radius, found, mask);

    public static int Overlap(Vector3 from, Vector3 to, float radius, List<Collider> found, int mask = Layers.Everything) =>
        Space.Overlap(from, to, radius, found, mask);
}
