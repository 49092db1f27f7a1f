using Windage.Engine.Navigation;

namespace Windage.Battle.Field.Cameras;

/// <summary>Bends the way of a camera that flies to what it shows, or back from there: over land and grass, and round animals, trees and columns.</summary>
public static class FlightWay
{
    /// <summary>Units that it may swing out to a side, and the shares of the way at which it is out furthest: an animal that is shown stands near one of the ends.</summary>
    private static readonly float[] Bows = [0, 10, -10, 20, -20, 30, -30, 45, -45], Widest = [0.5f, 0.3f, 0.7f, 0.12f, 0.88f];

    /// <summary>Units that it keeps from plants and walls, and from where an animal ends.</summary>
    private const float Room = 5, FromAnimals = 10;

    /// <summary>So many units ahead of its eye nothing is to stand in the line of sight; at most this share of that line counts.</summary>
    private const float Ahead = 60, Before = 0.8f;

    /// <param name="way">Even steps of the straight way; they become those of the bent one.</param>
    /// <param name="subject">What it looks at.</param>
    public static void Bend(Span<Vector3> way, Vector3 subject)
    {
        Vector3 from = way[0], to = way[^1], side = Vector3.Cross(Vector3.UnitY, to - from);
        side = side.LengthSquared() < 1 ? default : Vector3.Normalize(side);
        float arc = ArcOver(from, to), least = float.MaxValue;
        Span<Vector3> tried = stackalloc Vector3[way.Length];
        way.CopyTo(tried);
        foreach (float bow in Bows)
            foreach (float widest in Widest.AsSpan(0, bow == 0 ? 1 : Widest.Length))
            {
                float cost = MathF.Abs(bow) / 30 + MathF.Abs(widest - 0.5f) / 10;
                for (int i = 1; i < tried.Length && cost < least; i++)
                {
                    float t = i / (tried.Length - 1f);
                    Vector3 at = Vector3.Lerp(from, to, t) + new Vector3(0, 4 * t * (1 - t) * arc, 0) + side * (bow * Bulge(t, widest));
                    // The arc clears the land below the straight way, not that beside it.
                    tried[i] = i < tried.Length - 1 ? CameraPlace.AboveGround(at) : to;
                    cost += CountBeside(tried[i - 1], tried[i]) + CountAhead(tried[i], subject);
                }
                if (cost >= least)
                    continue;
                least = cost;
                tried.CopyTo(way);
            }
    }

    /// <summary>From 0 at both ends to 1 where it is widest. Past the middle it is mirrored.</summary>
    private static float Bulge(float t, float widest) =>
        widest > 0.5f ? Bulge(1 - t, 1 - widest) : t / widest * MathF.Pow((1 - t) / (1 - widest), (1 - widest) / widest);

    private static int CountBeside(Vector3 from, Vector3 to)
    {
        int count = CameraPlace.Land?.CountBetween(from, to, Room) ?? 0;
        Vector3 way = to - from;
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
        {
            if (!target.IsAnimalInField)
                continue;
            Vector3 away = target.Middle - from;
            float share = Math.Clamp(Vector3.Dot(away, way) / MathF.Max(way.LengthSquared(), 1), 0, 1);
            if ((away - way * share).Length() < CameraPlace.Body + FromAnimals)
                count += 2;
        }
        return count;
    }

    private static int CountAhead(Vector3 eye, Vector3 subject)
    {
        Vector3 way = subject - eye;
        return CameraPlace.Land?.CountBetween(eye, eye + way * Math.Min(Before, Ahead / Math.Max(way.Length(), 1)), 1) ?? 0;
    }

    /// <summary>How much higher than the straight way its middle has to be, to keep well above land and grass.</summary>
    private static float ArcOver(Vector3 from, Vector3 to)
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
}
