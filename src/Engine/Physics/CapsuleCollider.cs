/*
 * Turns a capsule into a segment with a radius around it, in world space. Place works out centre,
 * half segment and radius from the object's matrix, and Cast reads only these, so Place has to run
 * again after a change before rays meet the new shape. Cast tries the round side first and leaves
 * the ends to the sphere's test.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Along its own y axis; the height includes both caps. Stays round on a stretched object: the larger side scale counts.</summary>
[Tag("capsule")]
public sealed class CapsuleCollider : ConvexCollider
{
    private readonly Vector3[] ends = new Vector3[2];
    private Vector3 center, half;
    private float radius;

    public float Radius { get; set => Change(ref field, value); } = 0.5f;
    public float Height { get; set => Change(ref field, value); } = 2;

    internal override Bounds Place()
    {
        Matrix4x4 m = Object.Matrix;
        center = Vector3.Transform(Center, m);
        radius = MathF.Abs(Radius) * MathF.Max(m.X.AsVector3().Length(), m.Z.AsVector3().Length());
        Vector3 axis = m.Y.AsVector3();
        float length = axis.Length();
        // From the centre to the middle of a cap: height 2 and radius 0.5 give 0.5, or 2.5 when y
        // is stretched by 3. A height under twice the radius gives zero, hence a sphere.
        half = length > 0 ? axis / length * MathF.Max(MathF.Abs(Height) / 2 * length - radius, 0) : default;
        (ends[0], ends[1]) = (-half, half);
        Solid = new Solid(ends, Matrix4x4.CreateTranslation(center), radius);
        return Bounds.Around(center, Vector3.Abs(half) + new Vector3(radius));
    }

    internal override bool Cast(in Ray ray, float distance, out float at, out Vector3 normal)
    {
        float length = half.Length();
        if (length < 1e-6f)
            return SphereCollider.Cast(ray, center, radius, distance, out at, out normal);
        (at, normal) = (0, default);
        Vector3 axis = half / length;
        if (DistanceFromAxis(ray.Origin - center, axis, length) < radius)
            return false;

        // The endless cylinder first, measured from the point nearest to the centre: exact for small shapes far away.
        float start = Vector3.Dot(center - ray.Origin, ray.Direction);
        Vector3 from = ray.At(start) - center;
        float along = Vector3.Dot(ray.Direction, axis), rise = Vector3.Dot(from, axis);
        Vector3 side = ray.Direction - axis * along, off = from - axis * rise;
        float a = side.LengthSquared(), b = Vector3.Dot(side, off), c = off.LengthSquared() - radius * radius;
        float cap;
        if (a > 1e-9f)
        {
            float root = b * b - a * c;
            // Both caps lie within the endless cylinder, so a line that misses or only grazes it
            // can't enter them either.
            if (root <= 0)
                return false;
            float t = (-b - MathF.Sqrt(root)) / a;
            // Where on the axis the line enters the cylinder; beyond the segment, only the cap on
            // that side can be met first.
            cap = rise + along * t;
            if (MathF.Abs(cap) <= length)
            {
                at = start + t;
                normal = (off + side * t) / radius;
                return at > 0 && at <= distance;
            }
        }
        else
        {
            // Along the axis there is no side to enter: a line going up meets the lower cap first.
            cap = -along;
        }
        return SphereCollider.Cast(ray, center + half * MathF.Sign(cap), radius, distance, out at, out normal);
    }

    private static float DistanceFromAxis(Vector3 point, Vector3 axis, float length) =>
        Vector3.Distance(point, axis * Math.Clamp(Vector3.Dot(point, axis), -length, length));
}
