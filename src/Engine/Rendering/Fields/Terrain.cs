/*
 * Computes land height, ground colour and shade from a plan and seeded noise, keeping no map, so
 * the same place gives the same answer while the plan stays unchanged. The constructor turns path
 * points into curves once; after that the methods only read. Colour draws on the others: it asks
 * for the forest's edge, the nearest path and, where there is water, the height. The viewer stands
 * at x = z = 0, and azimuths are in degrees.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields;

/// <summary>The land as formulas, in metres around the viewer: how high it is, and what colour.</summary>
internal sealed class Terrain
{
    private readonly FieldPlan plan;
    private readonly LandPlan land;
    private readonly (Vector2[] Points, PathPlan Plan)[] paths;

    public Terrain(FieldPlan plan)
    {
        this.plan = plan;
        land = plan.Land;
        paths = [.. plan.Paths.Select(p => (Bend(p.Points), p))];
    }

    /// <summary>
    /// Both arguments are angles in degrees, height being the one above the horizon. Azimuth 0
    /// looks along +Z and 90 along +X; the result has length 1.
    /// </summary>
    public static Vector3 Direction(float azimuth, float height = 0)
    {
        float a = azimuth * MathF.PI / 180, h = height * MathF.PI / 180;
        return new Vector3(MathF.Sin(a) * MathF.Cos(h), MathF.Sin(h), MathF.Cos(a) * MathF.Cos(h));
    }

    /// <summary>
    /// Undoes Direction's azimuth, hence x before z: (1, 0) gives 90. Results run from -180 to 180.
    /// </summary>
    public static float AzimuthOf(float x, float z) => MathF.Atan2(x, z) * 180 / MathF.PI;

    public float Height(float x, float z)
    {
        float r = MathF.Sqrt(x * x + z * z), height = Profile(r);
        height += land.Roll * Noise.Step(3, 40, r) * (2.2f * Noise.Layers(x / land.RollSize, z / land.RollSize, 3, plan.Seed) + 0.25f * Noise.At(x / 7, z / 7, plan.Seed + 9));
        foreach (float[] hill in land.Hills)
        {
            // A hill is centre x, centre z, radius, height. Halfway out near is 0.75, which leaves
            // 84% of the height; at the radius it ends without a crease. Overlapping hills add up.
            float dx = x - hill[0], dz = z - hill[1], near = 1 - (dx * dx + dz * dz) / (hill[2] * hill[2]);
            if (near > 0)
                height += hill[3] * near * near * (3 - 2 * near);
        }
        return height;
    }

    /// <summary>Smooth through the given heights.</summary>
    private float Profile(float r)
    {
        // Needs at least two points of distance and height, with distances rising, since their
        // difference divides below. Before the first and beyond the last the height stays level.
        float[][] p = land.Profile;
        int i = 1;
        while (i < p.Length - 1 && r > p[i][0])
            i++;
        float t = Math.Clamp((r - p[i - 1][0]) / (p[i][0] - p[i - 1][0]), 0, 1);
        return Bend(p[Math.Max(i - 2, 0)][1], p[i - 1][1], p[i][1], p[Math.Min(i + 1, p.Length - 1)][1], t);
    }

    /// <summary>
    /// Runs from a at t = 0 to b at t = 1; the outer two only set the slopes. It can overshoot: 0,
    /// 1, 1, 0 gives 1.125 in the middle.
    /// </summary>
    private static float Bend(float before, float a, float b, float after, float t) =>
        0.5f * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * t * t + (3 * a - before - 3 * b + after) * t * t * t);

    private static Vector2[] Bend(float[][] points)
    {
        List<Vector2> way = [];
        for (int i = 0; i + 1 < points.Length; i++)
            for (int k = 0; k < 8; k++)
                way.Add(new Vector2(Along(0, i, k / 8f), Along(1, i, k / 8f)));
        // The steps stop at 7/8 of a stretch, so the last point is added here: three points become
        // 17.
        if (points.Length > 0)
            way.Add(new Vector2(points[^1][0], points[^1][1]));
        return [.. way];

        float Along(int axis, int i, float t) =>
            Bend(points[Math.Max(i - 1, 0)][axis], points[i][axis], points[i + 1][axis], points[Math.Min(i + 2, points.Length - 1)][axis], t);
    }

    /// <summary>Where the forest begins in that direction. Behind the viewer it stands close.</summary>
    public float Edge(float azimuth)
    {
        float front = land.Edge + land.EdgeRough * 1.6f * Noise.Layers(azimuth / 14, 3.3f, 2, plan.Seed + 40);
        // Both sides have reached 16 m before they meet at 180 degrees, so the noise shows no seam
        // there.
        return Noise.Mix(front, 16, Noise.Step(95, 140, MathF.Abs(azimuth)));
    }

    /// <summary>How far a place lies outside the nearest path, in path widths: below 1 is on it.</summary>
    public float PathAt(float x, float z, out int nearest)
    {
        // Also the limit of the search: with no path within 99 widths, nearest stays -1.
        float best = 99;
        nearest = -1;
        for (int i = 0; i < paths.Length; i++)
        {
            var (points, path) = paths[i];
            for (int k = 0; k + 1 < points.Length; k++)
            {
                Vector2 a = points[k], way = points[k + 1] - a, to = new Vector2(x, z) - a;
                // The lower bound keeps two equal points from dividing by zero.
                float t = Math.Clamp(Vector2.Dot(to, way) / MathF.Max(way.LengthSquared(), 1e-4f), 0, 1);
                // Counted in each path's own width, so 4 m from a path 4 wide (1) beats 3 m from
                // one 1 wide (3).
                float away = (to - way * t).Length() / path.Width;
                if (away < best)
                    (best, nearest) = (away, i);
            }
        }
        return best;
    }

    /// <summary>The ground without light. Fine grain is left to <see cref="Grain"/>, so that this can be worked out sparsely.</summary>
    public Vector3 Color(float x, float z, Vector3 normal)
    {
        int seed = plan.Seed;
        float broad = Noise.Layers(x / 22, z / 22, 3, seed + 1), middle = Noise.Layers(x / 4.5f, z / 4.5f, 3, seed + 2);
        // From here on later layers cover earlier ones, so their order matters. The middle noise
        // also frays the borders between them.
        Vector3 c = Vector3.Lerp(land.Main, land.Light, Noise.Step(-0.3f, 0.35f, broad + middle * 0.45f));
        c = Vector3.Lerp(c, land.Dry, 0.8f * Noise.Step(0.12f, 0.5f, Noise.Layers(x / 13 + 7, z / 9, 3, seed + 4) + middle * 0.3f));
        float r = MathF.Sqrt(x * x + z * z), edge = Edge(AzimuthOf(x, z));
        c = Vector3.Lerp(c, land.ForestFloor, 0.9f * Noise.Step(edge - 6, edge + 10, r + middle * 8));
        // The bounds fall, so rock grows with steepness: from about 37 degrees to full at about
        // 52, before noise. The normal must have length 1.
        c = Vector3.Lerp(c, land.Rock, Noise.Step(0.8f, 0.62f, normal.Y + middle * 0.12f));
        float path = PathAt(x, z, out int nearest);
        if (nearest >= 0)
            c = Vector3.Lerp(c, paths[nearest].Plan.Color, 0.85f * (1 - Noise.Step(0.5f, 1.3f, path + middle * 0.6f)));
        if (plan.Water is { } water)
        {
            // Wet ground is dark; under water it takes on the water's colour.
            float above = Height(x, z) - water.Level;
            c *= Noise.Mix(0.55f, 1, Noise.Step(0.02f, 0.35f, above + middle * 0.1f));
            c = Vector3.Lerp(c, water.Color, 0.8f * Noise.Step(0, -1.5f, above));
        }
        return c * (1 + 0.25f * middle);
    }

    public float Grain(float x, float z) => 1 + 0.35f * Noise.Layers(x / 0.7f, z / 0.7f, 2, plan.Seed + 3);

    /// <summary>Sunlight that reaches the viewer's place under his tree: dappled near him, full further out.</summary>
    public float Canopy(float x, float z)
    {
        float r = MathF.Sqrt(x * x + z * z);
        if (r > 22)
            return 1;
        float open = Noise.Step(6, 13, r + 5 * Noise.Layers(x / 3.2f, z / 3.2f, 3, plan.Seed + 80));
        float dapple = Noise.Step(0.12f, 0.3f, Noise.Layers(x / 0.9f, z / 0.9f, 2, plan.Seed + 81));
        // With Shade 0.8 and open 0, light is 0.2 between the dapples and 0.8 within them.
        return 1 - plan.Light.Shade * (1 - open) * (1 - 0.75f * dapple);
    }
}
