namespace Windage.Battle.Field.Cameras;

/// <summary>Finds a place from which a camera that stands sees all of the way that an animal runs: one that runs along meets every tree and column.</summary>
internal static class RunView
{
    /// <summary>Places on its way that are looked at.</summary>
    private const int Steps = 5;

    /// <summary>From the middle of the way; and nearer to it than this the animal would fill the picture.</summary>
    private const float Far = 32, TooNear = 16;

    /// <summary>What stands on the ground is at the height of its body.</summary>
    private static readonly Vector3 Body = new(0, 2, 0);

    /// <summary>Degrees from straight beside its way, rather where it comes to than where it comes from; and how high above it.</summary>
    private static readonly float[] Turns = [25, 0, 50, -25], Heights = [9, 16];

    /// <param name="ahead">Where it is after so many units.</param>
    /// <param name="length">Of the way that is to be seen.</param>
    /// <param name="eye">Where the camera is: there it stays if it sees the animal well, and otherwise rather on the same side.</param>
    public static Vector3 Find(Func<float, Vector3> ahead, float length, Vector3 eye)
    {
        Span<Vector3> way = stackalloc Vector3[Steps];
        for (int i = 0; i < Steps; i++)
            way[i] = ahead(length * i / (Steps - 1)) + Body;
        Vector3 middle = way[Steps / 2], along = (way[^1] - way[0]) with { Y = 0 };
        along = along.LengthSquared() > 1 ? Vector3.Normalize(along) : Vector3.UnitX;
        Vector3 beside = Vector3.Cross(Vector3.UnitY, along);
        if (Vector3.Dot(beside, eye - middle) < 0)
            beside = -beside;
        float least = Cost(way, eye);
        Vector3 best = eye;
        foreach (float height in Heights)
            for (int side = 1; side >= -1; side -= 2)
                for (int i = 0; i < Turns.Length; i++)
                {
                    var (sin, cos) = MathF.SinCos(Turns[i] * Angles.ToRadians);
                    Vector3 tried = CameraPlace.AboveGround(middle + (beside * side * cos + along * sin) * Far + new Vector3(0, height, 0));
                    float cost = 0.5f + i * 0.1f + (side < 0 ? 0.4f : 0) + (height > Heights[0] ? 0.3f : 0);
                    if (cost < least && (cost += Cost(way, tried)) < least)
                        (best, least) = (tried, cost);
                }
        return best;
    }

    private static float Cost(ReadOnlySpan<Vector3> way, Vector3 eye)
    {
        float cost = CameraPlace.Sees(eye, way[0]) ? 0 : 1;
        foreach (Vector3 place in way)
            cost += (CameraPlace.Sees(eye, place) ? 0 : 1) + (Vector3.Distance(eye, place) is var far && far < TooNear ? 3 : MathF.Max(far / Far - 1, 0));
        return cost + CameraPlace.CountBelow(eye, Vector3.Lerp(eye, way[way.Length / 2], 0.4f)) * 0.5f;
    }
}
