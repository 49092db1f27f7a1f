/*
 * Turns a list of points into a curve that can be sampled at an even pace. The constructor walks
 * the curve in small steps and stores the running distance at each. At finds a distance in that
 * table and turns it back into a curve step, which Curve blends from a leg's ends and their
 * Directions.
 */
using System.Numerics;

namespace Windage.Engine.Animation;

/// <summary>A curve through all its points, measured so that equal steps cover equal ways.</summary>
public sealed class SmoothPath
{
    private const int StepsPerLeg = 16;

    private readonly IReadOnlyList<Vector3> points;
    private readonly float[] travelled;

    public SmoothPath(IReadOnlyList<Vector3> points)
    {
        if (points.Count == 0)
            throw new ArgumentException("a path needs at least one point", nameof(points));
        // Kept, not copied: changing the list afterwards would leave the distances wrong.
        this.points = points;
        travelled = new float[(points.Count - 1) * StepsPerLeg + 1];
        for (int i = 1; i < travelled.Length; i++)
            travelled[i] = travelled[i - 1] + Vector3.Distance(Curve(i - 1), Curve(i));
    }

    public float Length => travelled[^1];

    /// <summary>0 at the first point, 1 at the last.</summary>
    public Vector3 At(float share)
    {
        float way = Math.Clamp(share, 0, 1) * Length;
        int found = Array.BinarySearch(travelled, way);
        if (found >= 0)
            return Curve(found);
        int after = ~found;
        if (after >= travelled.Length)
            return points[^1];
        // The search missed, so the way lies strictly between two entries: after is at least 1 and
        // the divisor above 0.
        float between = (way - travelled[after - 1]) / (travelled[after] - travelled[after - 1]);
        return Curve(after - 1 + between);
    }

    private Vector3 Curve(float step)
    {
        // The last point stays on the last leg with t = 1; a single point gives -1.
        int leg = Math.Min((int)(step / StepsPerLeg), points.Count - 2);
        if (leg < 0)
            return points[0];
        float t = step / StepsPerLeg - leg, s = 1 - t;
        Vector3 from = points[leg], to = points[leg + 1], way = to - from;
        Vector3 start = Direction(leg) * way.Length(), end = Direction(leg + 1) * way.Length();
        return from * (s * s * (1 + 2 * t)) + to * (t * t * (1 + 2 * s)) + start * (t * s * s) - end * (t * t * s);
    }

    /// <summary>At a point, between its two legs, leaning to the shorter one: so uneven legs make no loops.</summary>
    private Vector3 Direction(int point)
    {
        Vector3 before = point > 0 ? points[point] - points[point - 1] : Vector3.Zero;
        Vector3 after = point + 1 < points.Count ? points[point + 1] - points[point] : Vector3.Zero;
        float a = before.Length(), b = after.Length();
        if (a == 0 || b == 0)
            return a + b == 0 ? Vector3.Zero : (before + after) / (a + b);
        // Legs of 1 and 3 weigh their directions 3/4 and 1/4.
        return (before / a * b + after / b * a) / (a + b);
    }
}
