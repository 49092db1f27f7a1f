using System.Numerics;
using System.Runtime.CompilerServices;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>
/// Finds what the hunter sees from where he stands, whichever way he turns. In a meadow two blades of three stand behind others, and leaving them out
/// changes nothing but the time that a picture takes.
/// </summary>
internal sealed class ViewerSight
{
    // Degrees. What lies outside counts as seen.
    private const float Front = 90, Top = 14, Bottom = -62, Band = 10, PerDegree = 20;
    private const int Rows = (int)((Top - Bottom) * PerDegree), Columns = (int)(Band * PerDegree);
    private const float PixelsAtOneMetre = 1400;

    /// <summary>Nobody misses a blade that shows with fewer pixels among others.</summary>
    private const int FewPixels = 3;

    /// <summary>Moments in the wind, each with the eye turned so many degrees past what it looks at, and leant so many metres ahead.</summary>
    private static readonly (float Time, float Turn, float Ahead)[] Looks = [(0, 0, 0.15f), (2.9f, -14, -0.1f), (5.6f, 14, 0.35f)];

    private readonly Vector3 place;

    /// <summary>Those before him, each with the detail that he usually sees.</summary>
    private readonly Candidate[] candidates;

    private sealed class Candidate(Patch patch, int detail)
    {
        public Patch Patch => patch;
        public int Detail => detail;
        public ReadOnlySpan<ushort> Indices => patch.Details[detail].Indices.AsSpan(0, Seen.Length * 3);

        /// <summary>As the present look has them: compass angle, elevation and distance.</summary>
        public Vector3[] Points { get; set; } = [];

        public bool[] Seen { get; } = new bool[(int)(patch.Details[detail].Indices.Length / 3 * PatchDetail.MostOf(patch.IsGrass, patch.Centre))];

        /// <summary>The compass angles between which each triangle lies in all looks.</summary>
        public Vector2[] Reach { get; } = [.. Enumerable.Repeat(new Vector2(float.MaxValue, float.MinValue), patch.Details[detail].Indices.Length / 3)];
    }

    private ViewerSight(Patch[] patches, Vector3 place)
    {
        this.place = place;
        candidates = [.. patches.Where(p => MathF.Abs(p.Azimuth.X) + p.Azimuth.Y < Front).Select(p => new Candidate(p, PatchDetail.For(p.IsGrass, PixelsAtOneMetre / p.Centre.Length())))];
    }

    /// <summary>The same patches, with the triangles in sight listed once more by themselves.</summary>
    public static Patch[] Mark(Patch[] patches, Landscape land)
    {
        ViewerSight sight = new(patches, new Vector3(0, land.Grid.Height(0, 0), 0));
        foreach (var (time, turn, ahead) in Looks)
            sight.Look(time, turn, ahead);
        Dictionary<Patch, Patch> marked = Cores.Make(sight.candidates, static c => (c.Patch, List(c))).ToDictionary();
        return [.. patches.Select(p => marked.GetValueOrDefault(p, p))];
    }

    /// <summary>In strips from left to right.</summary>
    private static Patch List(Candidate found)
    {
        const int strips = SeenPart.Strips;
        float left = float.MaxValue, right = float.MinValue, widest = 0;
        for (int i = 0; i < found.Seen.Length; i++)
            if (found.Seen[i])
            {
                float middle = (found.Reach[i].X + found.Reach[i].Y) / 2;
                (left, right, widest) = (MathF.Min(left, middle), MathF.Max(right, middle), MathF.Max(widest, found.Reach[i].Y - found.Reach[i].X));
            }
        float step = MathF.Max((right - left) / strips, 0.01f);
        PatchMesh mesh = found.Patch.Details[found.Detail];
        List<ushort> indices = [.. mesh.Indices];
        int[] ends = new int[strips];
        for (int strip = 0; strip < strips; strip++)
        {
            for (int i = 0; i < found.Seen.Length; i++)
                if (found.Seen[i] && Math.Clamp((int)(((found.Reach[i].X + found.Reach[i].Y) / 2 - left) / step), 0, strips - 1) == strip)
                    indices.AddRange(mesh.Indices.AsSpan(i * 3, 3));
            ends[strip] = indices.Count;
        }
        PatchMesh listed = mesh with { Indices = [.. indices] };
        return found.Patch with
        {
            // Some patches have the same mesh twice, which is stored once.
            Details = [.. found.Patch.Details.Select(d => d.Points == mesh.Points ? listed : d)],
            Seen = new SeenPart(found.Detail, mesh.Indices.Length, left, step, widest / 2 + 0.3f, ends),
        };
    }

    private void Look(float time, float turn, float ahead)
    {
        Parallel.ForEach(candidates, candidate =>
        {
            candidate.Points = [.. candidate.Patch.Details[candidate.Detail].Points.Select(p => ToPicture(Bend(candidate.Patch, p, time), turn, ahead))];
            ReadOnlySpan<ushort> indices = candidate.Indices;
            for (int i = 0; i < indices.Length; i++)
            {
                ref Vector2 reach = ref candidate.Reach[i / 3];
                float angle = candidate.Points[indices[i]].X;
                reach = new Vector2(MathF.Min(reach.X, angle), MathF.Max(reach.Y, angle));
            }
        });
        Parallel.For(0, (int)(2 * Front / Band), static () => new float[Rows * Columns], (band, _, nearest) =>
        {
            float left = band * Band - Front;
            Array.Fill(nearest, float.MaxValue);
            foreach (bool finds in (ReadOnlySpan<bool>)[false, true])
                foreach (Candidate candidate in candidates)
                    if (candidate.Patch.Azimuth.X + candidate.Patch.Azimuth.Y + 15 > left && candidate.Patch.Azimuth.X - candidate.Patch.Azimuth.Y - 15 < left + Band)
                        Draw(nearest, left, candidate, finds);
            return nearest;
        }, static _ => { });
    }

    /// <summary>Where the wind has a point at that moment, as the shader has it.</summary>
    private static Vector3 Bend(Patch patch, in PatchPoint point, float time)
    {
        Vector3 p = (patch.Centre + new Vector3(point.X, point.Y, point.Z) / 32767 * patch.Reach) * Landscape.UnitsPerMetre;
        float own = point.Phase / 32767f * 6.3f, gust = MathF.Sin(time * 1.1f + p.X * 0.026f - p.Z * 0.018f) * 0.6f + 0.4f, bend = (point.Light >> 24) / 255f * (0.3f + 0.5f * gust);
        p.X += bend * (MathF.Sin(time * 2.1f + own + p.X * 0.08f) + 0.6f * gust);
        p.Z += bend * 0.6f * MathF.Sin(time * 1.7f + own * 1.7f);
        return p / Landscape.UnitsPerMetre;
    }

    private Vector3 ToPicture(Vector3 point, float turn, float ahead)
    {
        Vector3 way = point - place;
        way -= Terrain.Direction(Terrain.AzimuthOf(way.X, way.Z) + turn) * ahead + new Vector3(0, SeenPart.EyeHeight, 0);
        float flat = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        return new Vector3(Terrain.AzimuthOf(way.X, way.Z), MathF.Atan2(way.Y, flat) * 180 / MathF.PI, way.Length());
    }

    /// <param name="nearest">Distances in this band of the compass.</param>
    /// <param name="left">Where the band begins.</param>
    /// <param name="candidate">Of which all triangles are drawn.</param>
    /// <param name="finds">After all are drawn: notes which of them are still to be seen.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Draw(float[] nearest, float left, Candidate candidate, bool finds)
    {
        ReadOnlySpan<ushort> indices = candidate.Indices;
        bool[] bright = candidate.Patch.Details[candidate.Detail].Bright;
        for (int i = 0; i < indices.Length; i += 3)
        {
            if (finds && candidate.Seen[i / 3])
                continue;
            Vector3 a = ToPixels(candidate.Points[indices[i]], left), b = ToPixels(candidate.Points[indices[i + 1]], left), c = ToPixels(candidate.Points[indices[i + 2]], left);
            float top = MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), bottom = MathF.Max(a.Y, MathF.Max(b.Y, c.Y)), first = MathF.Min(a.X, MathF.Min(b.X, c.X)), last = MathF.Max(a.X, MathF.Max(b.X, c.X));
            if (last < 0 || first > Columns)
                continue;
            // Right below and behind him the compass turns over.
            if (top < 0 || bottom > Rows || last - first > 90 * PerDegree)
            {
                candidate.Seen[i / 3] = true;
                continue;
            }
            float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            int x0 = Math.Max(0, (int)first), x1 = Math.Min(Columns - 1, (int)last), y1 = MathF.Abs(area) < 1e-4f ? -1 : Math.Min(Rows - 1, (int)bottom), won = 0;
            bool isBlade = candidate.Patch.IsGrass && !(bright[indices[i]] || bright[indices[i + 1]] || bright[indices[i + 2]]);
            int wanted = isBlade ? FewPixels : 1;
            float du = (c.Y - a.Y) / area, dv = -(b.Y - a.Y) / area;
            for (int y = (int)top; y <= y1 && won < wanted; y++)
            {
                float px = x0 + 0.5f - a.X, py = y + 0.5f - a.Y, u = (px * (c.Y - a.Y) - py * (c.X - a.X)) / area, v = ((b.X - a.X) * py - (b.Y - a.Y) * px) / area;
                for (int x = x0; x <= x1; x++, u += du, v += dv)
                {
                    if (u < 0 || v < 0 || u + v > 1)
                        continue;
                    ref float at = ref nearest[y * Columns + x];
                    float distance = a.Z + (b.Z - a.Z) * u + (c.Z - a.Z) * v;
                    if (finds)
                        won += distance <= at ? 1 : 0;
                    else
                        at = MathF.Min(at, distance);
                }
            }
            // What is thinner than a pixel shows now and then, wherever it falls.
            if (won >= wanted || finds && !isBlade && (IsOpen(a) || IsOpen(b) || IsOpen(c) || IsOpen((a + b) / 2) || IsOpen((b + c) / 2) || IsOpen((c + a) / 2)))
                candidate.Seen[i / 3] = true; // never back to false: the next band may have found it just now
        }

        bool IsOpen(Vector3 p) => p.X >= 0 && p.X < Columns && p.Z <= nearest[(int)p.Y * Columns + (int)p.X];
    }

    private static Vector3 ToPixels(Vector3 point, float left) => new((point.X - left) * PerDegree, (Top - point.Y) * PerDegree, point.Z);
}
