namespace Windage.Core.Tools;

/// <summary>A curve from p0 to p2, drawn towards p1.</summary>
public readonly record struct Bezier(Vector3 p0, Vector3 p1, Vector3 p2)
{
    /// <summary>0 is the start, 1 the end.</summary>
    public Vector3 GetPointAtTime(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return p0 * ((1 - t) * (1 - t)) + p1 * (2 * t * (1 - t)) + p2 * (t * t);
    }
}
