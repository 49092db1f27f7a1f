namespace Windage.Battle.Field.Cameras;

public static class CameraHelper
{
    private const int Samples = 50;

    /// <summary>The highest ground under a straight way, or under a curve when it has three points; minus infinity where there is none at all.</summary>
    public static float GetMaxHeight(params ReadOnlySpan<Vector3> points)
    {
        if (points.Length < 2)
            return 0;
        // A straight way is gone from its end, where the target is.
        Bezier way = points.Length == 2 ? new Bezier(points[1], (points[0] + points[1]) / 2, points[0]) : new Bezier(points[0], points[1], points[2]);
        float highest = float.NegativeInfinity;
        for (int i = 1; i <= Samples; i++)
            if (Rays.Cast(way.GetPointAtTime(i / (float)Samples), -Vector3.UnitY, out Hit hit))
                highest = Math.Max(highest, hit.Point.Y);
        return highest;
    }
}
