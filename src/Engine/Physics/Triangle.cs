using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>Seen from its front, the corners go clockwise.</summary>
internal readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C)
{
    public Vector3 Normal => Vector3.Cross(B - A, C - A);
    public Bounds Bounds => new(Vector3.Min(A, Vector3.Min(B, C)), Vector3.Max(A, Vector3.Max(B, C)));

    /// <summary>Where a line goes in through the front.</summary>
    public bool Cast(in Ray ray, out float at)
    {
        Vector3 b = B - A, c = C - A, off = ray.Origin - A;
        Vector3 p = Vector3.Cross(ray.Direction, c);
        float facing = Vector3.Dot(b, p);
        at = 0;
        if (facing <= 0)
            return false;
        float u = Vector3.Dot(off, p);
        if (u < 0 || u > facing)
            return false;
        Vector3 q = Vector3.Cross(off, b);
        float v = Vector3.Dot(ray.Direction, q);
        if (v < 0 || u + v > facing)
            return false;
        at = Vector3.Dot(c, q) / facing;
        return at > 0;
    }

    /// <summary>Whether a point lies above or below the face, or at most so far beyond its edges.</summary>
    public bool Covers(Vector3 point, Vector3 normal, float slack)
    {
        return Inside(A, B) && Inside(B, C) && Inside(C, A);

        bool Inside(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(normal, to - from), point - from) >= -slack * Vector3.Distance(from, to);
    }
}
