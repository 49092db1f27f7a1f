/*
 * Gives the physics a ball as a solid of one point, and answers rays with plain geometry instead
 * of a search on that solid. Place works out the centre and radius in the world, and Cast uses
 * them until Place runs again.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Stays round on a stretched object: the largest scale counts.</summary>
[Tag("sphere")]
public sealed class SphereCollider : ConvexCollider
{
    private static readonly Vector3[] Middle = [default];
    private Vector3 center;
    private float radius;

    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    internal override Bounds Place()
    {
        Matrix4x4 m = Object.Matrix;
        center = Vector3.Transform(Center, m);
        // Radius 0.5 at scale (1, 2, 3) becomes 1.5; a negative radius counts as positive.
        radius = MathF.Abs(Radius) * MathF.Max(m.X.AsVector3().Length(), MathF.Max(m.Y.AsVector3().Length(), m.Z.AsVector3().Length()));
        Solid = new Solid(Middle, Matrix4x4.CreateTranslation(center), radius);
        return Bounds.Around(center, new Vector3(radius));
    }

    internal override bool Cast(in Ray ray, float distance, out float at, out Vector3 normal) => Cast(ray, center, radius, distance, out at, out normal);

    internal static bool Cast(in Ray ray, Vector3 center, float radius, float distance, out float at, out Vector3 normal)
    {
        // Measured from the point nearest to the centre: exact for small shapes far away.
        float nearest = Vector3.Dot(center - ray.Origin, ray.Direction);
        // The square of half the chord. With the centre 5 straight ahead and radius 1, nearest is
        // 5, half is 1 and at is 4. A line that only grazes, or starts inside, misses. The
        // direction must have length 1.
        float half = radius * radius - Vector3.DistanceSquared(ray.At(nearest), center);
        at = nearest - MathF.Sqrt(MathF.Max(half, 0));
        normal = default;
        if (half <= 0 || at <= 0 || at > distance)
            return false;
        normal = (ray.At(at) - center) / radius;
        return true;
    }
}
