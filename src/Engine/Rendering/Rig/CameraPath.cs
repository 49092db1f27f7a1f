using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Rig;

/// <summary>A smooth way through places, in the space of its object. Positions on it run from 0 to 1, evenly by length.</summary>
public sealed class CameraPath : Component
{
    private Vector3[] points = [];
    private float[] lengths = [];
    private bool isMeasured;

    /// <summary>Places on the way.</summary>
    public Vector3[] Points
    {
        get => points;
        set
        {
            points = value;
            isMeasured = false;
        }
    }

    /// <summary>Degrees the camera leans at each place; missing ones are 0.</summary>
    public float[] Rolls { get; set; } = [];

    /// <summary>Samples between two places; more follow tight bends better.</summary>
    public int Resolution { get; set; } = 20;

    public void SetPoint(int index, Vector3 world)
    {
        Vector3 place = Object.ToLocal(world);
        if (points[index] == place)
            return;
        points[index] = place;
        isMeasured = false;
    }

    public Vector3 PointAt(float position) => points.Length == 0 ? Object.Position : Object.ToWorld(Along(StepAt(position)));

    public float RollAt(float position)
    {
        float at = StepAt(position);
        int i = (int)at;
        return float.Lerp(Roll(i), Roll(i + 1), at - i);

        float Roll(int index) => index < Rolls.Length ? Rolls[index] : 0;
    }

    public float NearestTo(Vector3 world)
    {
        if (points.Length < 2)
            return 0;
        Measure();
        Vector3 place = Object.ToLocal(world), before = points[0];
        float best = float.MaxValue, found = 0;
        for (int i = 1; i < lengths.Length; i++)
        {
            Vector3 after = Along(i / (float)Resolution), way = after - before;
            float t = way.LengthSquared() > 0 ? Math.Clamp(Vector3.Dot(place - before, way) / way.LengthSquared(), 0, 1) : 0;
            float distance = Vector3.DistanceSquared(place, before + way * t);
            if (distance < best)
                (best, found) = (distance, float.Lerp(lengths[i - 1], lengths[i], t));
            before = after;
        }
        return lengths[^1] > 0 ? found / lengths[^1] : 0;
    }

    /// <summary>From a share of the length to places and the way between them: 1.5 is half way from the second to the third.</summary>
    private float StepAt(float position)
    {
        if (points.Length < 2)
            return 0;
        Measure();
        float wanted = Math.Clamp(position, 0, 1) * lengths[^1];
        int after = Array.BinarySearch(lengths, wanted);
        after = Math.Clamp(after < 0 ? ~after : after, 1, lengths.Length - 1);
        float span = lengths[after] - lengths[after - 1];
        return (after - 1 + (span > 0 ? Math.Clamp((wanted - lengths[after - 1]) / span, 0, 1) : 0)) / Resolution;
    }

    private void Measure()
    {
        int wanted = (points.Length - 1) * Resolution + 1;
        if (isMeasured && lengths.Length == wanted)
            return;
        isMeasured = true;
        if (lengths.Length != wanted)
            lengths = new float[wanted];
        Vector3 before = points[0];
        for (int i = 1; i < wanted; i++)
        {
            Vector3 at = Along(i / (float)Resolution);
            lengths[i] = lengths[i - 1] + Vector3.Distance(before, at);
            before = at;
        }
    }

    /// <summary>Catmull-Rom; beyond the ends the way goes straight on.</summary>
    private Vector3 Along(float step)
    {
        int i = Math.Clamp((int)step, 0, Math.Max(points.Length - 2, 0));
        float t = step - i;
        Vector3 b = points[i], c = points[Math.Min(i + 1, points.Length - 1)];
        Vector3 a = i > 0 ? points[i - 1] : b * 2 - c, d = i + 2 < points.Length ? points[i + 2] : c * 2 - b;
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }
}
