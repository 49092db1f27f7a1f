using System.Numerics;
using Windage.Engine.Navigation;
using Windage.Engine.Physics;

namespace Windage.Battle.Field.Cameras;

/// <summary>Finds places from which a camera sees what it is to show: neither in a hill nor behind a tree.</summary>
public static class CameraPlace
{
    /// <summary>Units that a camera keeps above the ground.</summary>
    public const float LowestEye = 2.5f;

    private static readonly int Solid = Layers.Mask("Ground", "Wall");

    /// <summary>The first of the offered places, counted from what is looked at, with a free view; the first of all when none has one.</summary>
    public static Vector3 Free(Vector3 subject, params ReadOnlySpan<Vector3> offered)
    {
        foreach (Vector3 offset in offered)
            if (IsFree(subject, AboveGround(subject + offset)))
                return offset;
        return offered[0];
    }

    public static Vector3 AboveGround(Vector3 place) =>
        Ground.Current is { } ground ? place with { Y = Math.Max(place.Y, ground.HeightAt(place.X, place.Z) + LowestEye) } : place;

    /// <summary>How much higher than the straight way its middle has to be, for a flight that keeps well above land and grass.</summary>
    public static float ArcOver(Vector3 from, Vector3 to)
    {
        const float room = 7;
        float arc = 0;
        if (Ground.Current is not { } ground)
            return arc;
        for (float t = 0.2f; t < 0.85f; t += 0.1f)
        {
            Vector3 at = Vector3.Lerp(from, to, t);
            arc = Math.Max(arc, (ground.HeightAt(at.X, at.Z) + room - at.Y) / (4 * t * (1 - t)));
        }
        return arc;
    }

    /// <summary>Whether a camera gets from one place to the other without touching anything.</summary>
    public static bool IsFreeWay(Vector3 from, Vector3 to)
    {
        const float room = 1.5f;
        Vector3 way = to - from;
        return way.LengthSquared() == 0 || !Rays.CapsuleCast(from, from, room, way, out _, way.Length(), Layers.Mask("Wall"));
    }

    /// <summary>Looks from the eye: what it stands inside of would not be met from there, so the way back is asked too.</summary>
    private static bool IsFree(Vector3 subject, Vector3 eye)
    {
        // What is looked at stands on the ground, and may lean on something.
        const float nearby = 3;
        Vector3 way = subject - eye;
        float far = way.Length() - nearby;
        return far <= 0 || !Rays.Cast(eye, way, out _, far, Solid) && !Rays.Cast(subject - Vector3.Normalize(way) * nearby, -way, out _, far, Solid);
    }
}
