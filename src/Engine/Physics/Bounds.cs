/*
 * Does the arithmetic of unchanging boxes held as two opposite corners: each operation returns a
 * new value, and none checks that Min lies below Max.
 */
using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>A box along the world's axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public static Bounds Around(Vector3 center, Vector3 half) => new(center - half, center + half);

    public static Bounds Of(ReadOnlySpan<Vector3> points)
    {
        Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (Vector3 point in points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        // Without points the corners are still infinite and the wrong way round, so a box of no
        // size at the origin is given instead.
        return points.IsEmpty ? default : new Bounds(min, max);
    }

    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    public bool Contains(in Bounds other) => Contains(other.Min) && Contains(other.Max);

    public Bounds With(in Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Bounds Grown(Vector3 by) => new(Min - by, Max + by);

    /// <summary>The box around this one after it was moved, turned and stretched.</summary>
    public Bounds Moved(in Matrix4x4 by)
    {
        // Each half side spreads over the absolute parts of its matrix row: a half size of (1, 2,
        // 3) turned by 90 degrees about z becomes (2, 1, 3). At slanted angles the result is
        // larger than the turned box.
        Vector3 half = Size / 2;
        Vector3 reach = Vector3.Abs(new Vector3(by.M11, by.M12, by.M13)) * half.X
            + Vector3.Abs(new Vector3(by.M21, by.M22, by.M23)) * half.Y
            + Vector3.Abs(new Vector3(by.M31, by.M32, by.M33)) * half.Z;
        return Around(Vector3.Transform(Center, by), reach);
    }
}
