/*
 * Turns a field plan into a table of heights around one viewpoint, a run of growing distances for
 * each compass column, and reads it back blended. The constructor lays out the distances, then
 * fills the columns in parallel from Height, which layers hills, mountains, sea and water over the
 * near terrain. Cells well inside the near land hold NaN, and both At methods rely on that mark.
 * Nothing changes after construction.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>
/// Hills and mountains beyond the land that one can reach, as heights over compass angle and distance. They are seen from one place
/// only, so a fan of columns holds all there is to know.
/// </summary>
internal sealed class FarLand
{
    // Steps grow with the distance, more slowly from the bend on.
    private const float Nearest = 45, Bend = 1500, Furthest = 11000, NearGrowth = 0.0045f, FarGrowth = 0.0028f;
    /// <summary>
    /// From 45 to 1500 it takes about 781 steps of 0.45% each, from there to 11000 about 713 of
    /// 0.28%. StepsToBend reads NearSteps, so it must stay behind it.
    /// </summary>
    private static readonly float NearSteps = 1 / MathF.Log(1 + NearGrowth), FarSteps = 1 / MathF.Log(1 + FarGrowth), StepsToBend = MathF.Log(Bend / Nearest) * NearSteps;

    private readonly FieldPlan plan;
    private readonly int seed;
    private readonly Terrain terrain;
    private readonly float[] distances, heights;
    private readonly float outermost;

    public FarLand(FieldPlan plan, Terrain terrain)
    {
        (this.plan, this.terrain, seed, outermost) = (plan, terrain, plan.Seed + plan.Far.Seed * 1013, plan.Land.Profile[^1][1]);
        distances = new float[(int)(StepsToBend + MathF.Log(Furthest / Bend) * FarSteps)];
        for (int i = 0; i < distances.Length; i++)
            distances[i] = i < StepsToBend ? Nearest * MathF.Exp(i / NearSteps) : Bend * MathF.Exp((i - StepsToBend) / FarSteps);
        heights = new float[Panorama.Columns * distances.Length];
        Parallel.For(0, Panorama.Columns, c =>
        {
            Vector3 way = Terrain.Direction(Panorama.AzimuthAt((c + 0.5f) * Panorama.PixelsPerColumn));
            float begin = Begin(way);
            // Heights start 3% inside the border, so the far land overlaps the rim of the near
            // land. Each column writes its own slice only, so no lock is needed.
            for (int i = 0; i < distances.Length; i++)
                heights[c * distances.Length + i] = distances[i] < begin * 0.97f ? float.NaN : Height(way.X * distances[i], way.Z * distances[i]);
        });
    }

    public int Steps => distances.Length;
    public float DistanceAt(int step) => distances[step];

    /// <summary>Where the land that is drawn as land ends in that direction.</summary>
    public static float Begin(Vector3 way)
    {
        // The ray leaves the square grid at whichever side it meets first. The 1e-4 keeps a ray
        // along an axis from dividing by zero.
        float side = LandGrid.Size / 2 / MathF.Max(MathF.Abs(way.X), 1e-4f), ahead = (way.Z > 0 ? LandGrid.South + LandGrid.Size : -LandGrid.South) / MathF.Max(MathF.Abs(way.Z), 1e-4f);
        return MathF.Min(side, ahead) - 2;
    }

    private float Height(float x, float z)
    {
        FarPlan far = plan.Far;
        float r = MathF.Sqrt(x * x + z * z), gap = 1, height = 0;
        if (r > 190)
        {
            float away = MathF.Abs(Terrain.AzimuthOf(x, z) - far.GapAzimuth + 5 * MathF.Sin(r / 700));
            gap = 0.58f + 0.42f * Noise.Step(far.GapWidth * 0.25f, far.GapWidth * 2.4f, away);
            height = Noise.Step(190, 900, r) * MathF.Min(95, far.Mountains * 0.2f) * gap * (0.55f + 1.1f * Noise.Layers(x / 420, z / 420, 4, seed + 24));
        }
        if (r > 600 && far.Mountains > 0)
        {
            // Noise shifts the place where the ridges are read, which bends them. Where Ridges
            // gives less than 0.096 the rise is negative and cuts below the hills.
            float wx = x + 260 * Noise.At(x / 900, z / 900, seed + 21), wz = z + 260 * Noise.At(x / 900 + 5, z / 900, seed + 22);
            float rise = Noise.Step(600, 3900, r) * gap * (Noise.Ridges(wx / 2300, wz / 2300, 8, seed + 23) * 1.25f - 0.12f);
            if (far.Terraces > 0)
                rise = Noise.Mix(rise, Terraces(rise), far.Terraces);
            height += rise * far.Mountains;
        }
        // Flattens hills and mountains within half of the middle and lets them return over the
        // next 14. The base height comes later, so it stays.
        if (far.Sea is [var middle, var half])
            height *= Noise.Step(half, half + 14, MathF.Abs(Angles.Signed(Terrain.AzimuthOf(x, z) - middle)));
        // Up to 230 the real terrain is the base, from 420 on the profile's last height; between
        // them they blend, so no step shows.
        float near = Noise.Step(230, 420, r);
        height += (near < 1 ? terrain.Height(x, z) * (1 - near) : 0) + outermost * near;
        return plan.Water is { } water ? MathF.Max(height, water.Level) : height;
    }

    /// <summary>Steep faces between flat steps.</summary>
    private static float Terraces(float rise)
    {
        const float steps = 4;
        // A rise of 0.4 gives 1.6, whose fraction lies below 0.62, so it rests at 0.25; 0.48 gives
        // 1.92, past 0.9, and has climbed to 0.5.
        float at = rise * steps, level = MathF.Floor(at);
        return (level + Noise.Step(0.62f, 0.9f, at - level)) / steps;
    }

    /// <summary>Height at a column of the fan, which may lie between two; NaN where the near land covers it.</summary>
    public float At(float column, int step)
    {
        // Floor, not a cast, so that -0.3 becomes column -1 with t 0.7, and then wraps to the last
        // column.
        int c = (int)MathF.Floor(column);
        float t = column - c;
        c = (c + Panorama.Columns) % Panorama.Columns;
        float a = heights[c * distances.Length + step], b = heights[(c + 1) % Panorama.Columns * distances.Length + step];
        return float.IsNaN(a) ? b : float.IsNaN(b) ? a : a + (b - a) * t;
    }

    public float At(float x, float z)
    {
        // Inverts the constructor's spacing. The clamp leaves room for step + 1, and the half
        // taken off the column matches heights sampled at column centres.
        float r = MathF.Sqrt(x * x + z * z), step = r < Bend ? MathF.Log(r / Nearest) * NearSteps : StepsToBend + MathF.Log(r / Bend) * FarSteps;
        step = Math.Clamp(step, 0, distances.Length - 1.001f);
        float column = Panorama.PixelAt(Terrain.AzimuthOf(x, z)) / Panorama.PixelsPerColumn - 0.5f, a = At(column, (int)step), b = At(column, (int)step + 1);
        return float.IsNaN(a) || float.IsNaN(b) ? terrain.Height(x, z) : a + (b - a) * (step - (int)step);
    }
}
