using Windage.Engine.Physics;

namespace Windage.Battle.Field.Cameras;

/// <summary>
/// Finds from where one looks at an animal that fell. Nothing right before the camera is drawn, nor leaves on most of the way (see
/// <see cref="Camera.ClearTo"/>), nor who runs through the picture (see <see cref="ClearSight"/>): only what is left can hide it.
/// </summary>
internal static class FallenView
{
    /// <summary>The share of the way to it on which leaves make way; they are thinned out a little further.</summary>
    public const float Cleared = 0.78f, Thinned = 0.92f;

    /// <summary>How far one looks down on it, in degrees; how far off one is for each unit that lies there, and at least.</summary>
    private const float LooksDown = 38, Whole = 2.65f, Nearest = 12;

    /// <summary>So high above the ground its trunk and head are looked for, and so far to each side, as a share of the way to its head.</summary>
    private const float Lying = 1, Trunk = 0.5f;

    /// <summary>In degrees. It is seen well from above too, but not from far round: a plant before it is better than its back.</summary>
    private static readonly float[] Tilts = [0, 14, 28], Turns = [0, 20, -20, 40, -40];

    /// <summary>From its middle: rather raised than turned, and rather turned away from its head's side than towards it.</summary>
    public static Vector3 Find(Vector3 middle, in BestView best)
    {
        Vector3 found = default;
        float least = float.MaxValue, far = Math.Max(Nearest, best.Width * Whole), worse = MathF.Sign(Vector3.Cross(best.From, best.Head).Y);
        foreach (float tilt in Tilts)
            foreach (float turn in Turns)
            {
                float cost = MathF.Abs(turn) / 60 * (worse * turn > 0 ? 3 : 2) + tilt / 40;
                if (cost >= least)
                    continue;
                Quaternion way = Angles.FromEuler(0, turn, 0) * Angles.Look(best.From) * Angles.FromEuler(-LooksDown - tilt, 0, 0);
                Vector3 eye = CameraPlace.AboveGround(middle + Vector3.Transform(Vector3.UnitZ, way) * far);
                cost += 5 * CountBefore(middle, best, eye) + CameraPlace.CountBehind(middle, eye) / 2f;
                if (cost < least)
                    (found, least) = (eye - middle, cost);
            }
        return found;
    }

    private static int CountBefore(Vector3 middle, in BestView best, Vector3 eye) =>
        CountBefore(middle, eye) + CountBefore(middle + best.Head * Trunk, eye) + CountBefore(middle - best.Head * Trunk, eye);

    private static int CountBefore(Vector3 part, Vector3 eye)
    {
        Vector3 way = part + new Vector3(0, Lying, 0) - eye;
        float far = way.Length() - Lying, near = Math.Min(Camera.LeastClear, far);
        way = Vector3.Normalize(way);
        Vector3 from = eye + way * near, to = eye + way * far;
        int walls = Layers.Mask("Wall");
        // What the eye stands inside of would not be met from there, so the way back is asked too.
        bool isHidden = Rays.Cast(eye, way, out _, far, Layers.Mask("Ground")) || Rays.Cast(from, way, out _, far - near, walls) || Rays.Cast(to, -way, out _, far - near, walls);
        float leaves = far > near ? Math.Max(Thinned * far - near, 0) / (far - near) : 1;
        return (isHidden ? 3 : 0) + (far > near ? CameraPlace.Land?.CountBetween(from, to, 1, leaves) ?? 0 : 0);
    }
}
