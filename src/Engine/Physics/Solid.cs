using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Windage.Engine.Physics;

/// <summary>
/// Any convex shape as points and a radius around them: a ball is one point, a capsule two, a triangle three, a box eight.
/// The frame turns and stretches the points, not the radius.
/// </summary>
internal readonly struct Solid(Vector3[] points, Matrix4x4 frame, float radius) : ISupportMappable
{
    private static readonly JQuaternion Unturned = JQuaternion.Identity;

    public readonly Vector3 Place = frame.Translation;

    public int PointCount => points.Length;
    public float Radius => radius;

    public Vector3 Point(int index) => Vector3.Transform(points[index], frame);

    /// <summary>A copy seen from another place; the way there must not stretch.</summary>
    public Solid From(in Matrix4x4 way) => new([.. points], frame * way, radius);

    public Solid Moved(in Matrix4x4 by) => new(points, frame * by, radius);

    public Bounds Box()
    {
        Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        for (int i = 0; i < points.Length; i++)
            (min, max) = (Vector3.Min(min, Point(i)), Vector3.Max(max, Point(i)));
        return new Bounds(min, max).Grown(new Vector3(radius));
    }

    public void SupportMap(in JVector direction, out JVector result)
    {
        Vector3 way = direction;
        // What lies furthest after stretching lies furthest, before it, along the direction seen through the frame.
        Vector3 own = new(
            way.X * frame.M11 + way.Y * frame.M12 + way.Z * frame.M13,
            way.X * frame.M21 + way.Y * frame.M22 + way.Z * frame.M23,
            way.X * frame.M31 + way.Y * frame.M32 + way.Z * frame.M33);
        Vector3 best = points[0];
        float most = Vector3.Dot(best, own);
        for (int i = 1; i < points.Length; i++)
        {
            float reach = Vector3.Dot(points[i], own);
            if (reach > most)
                (most, best) = (reach, points[i]);
        }
        float length = way.Length();
        result = Vector3.TransformNormal(best, frame) + (length > 0 ? way * (radius / length) : default);
    }

    public void GetCenter(out JVector point)
    {
        Vector3 sum = default;
        foreach (Vector3 p in points)
            sum += p;
        point = Vector3.TransformNormal(sum / points.Length, frame);
    }

    public bool Cast(in Ray ray, out float distance, out Vector3 normal)
    {
        bool hit = NarrowPhase.RayCast(this, ray.Origin - Place, ray.Direction, out distance, out JVector n);
        normal = n;
        return hit && distance > 0;
    }

    public bool Touches(in Solid other) => NarrowPhase.Overlap(this, other, Unturned, Unturned, Place, other.Place);

    /// <summary>The nearest point of this solid; the asked one itself when it lies inside.</summary>
    public Vector3 Nearest(Vector3 to) =>
        NarrowPhase.Distance(this, SupportPrimitives.CreatePoint(), Unturned, Unturned, Place, to, out JVector own, out _, out _, out _) ? own : to;

    /// <summary>Moves this solid until it touches the other; false when they touch already. The normal points back at this one.</summary>
    public bool Sweep(in Solid other, Vector3 direction, out float distance, out Vector3 point, out Vector3 normal)
    {
        bool hit = NarrowPhase.Sweep(this, other, Unturned, Unturned, Place, other.Place, direction, JVector.Zero, out _, out JVector on, out JVector n, out distance);
        (point, normal) = (on, -(Vector3)n);
        return hit && distance > 0;
    }

    /// <summary>Where two solids press into each other; the normal leads from this one to the other.</summary>
    public bool Presses(in Solid other, ref CollisionManifold contact, out Vector3 normal)
    {
        normal = default;
        if (!NarrowPhase.MprEpa(this, other, Unturned, Unturned, Place, other.Place, out JVector a, out JVector b, out JVector n, out _))
            return false;
        contact.BuildManifold(this, other, Unturned, Unturned, Place, other.Place, a, b, n);
        normal = n;
        return true;
    }
}
