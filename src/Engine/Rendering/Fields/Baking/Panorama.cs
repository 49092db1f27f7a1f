/*
 * Paints distant land, water and trees into a picture that wraps once around the viewer, all
 * inside the constructor. Eye height and land come first, since Highest needs both; its answer
 * fixes Top, then Height, then the size of Pixels. PlantForest makes one sorted list of trees that
 * the bands share and only read. Paint gives each band its own canvas, where PaintColumn lays down
 * land with its distances, PaintTree tests trees against them, and the samples are averaged into
 * Pixels.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>
/// Mountains and far forest, painted once into a band around the viewer. Ahead it is fine, behind him coarse. Colours are finished;
/// the sky shows where alpha is below 1, and they are already multiplied by it.
/// </summary>
internal sealed class Panorama
{
    public const int Width = 4096, PixelsPerColumn = 2, Columns = Width / PixelsPerColumn;
    /// <summary>
    /// The 130 degrees ahead get about 20.8 pixels each, the other 230 about 6.1. These scales
    /// apply across the picture; rows use PerDegree all the way round.
    /// </summary>
    private const float Front = 65, FrontPixels = 2700, PerDegree = FrontPixels / (2 * Front), BackPerDegree = (Width - FrontPixels) / (360 - 2 * Front);
    private const int Finer = 2, Bands = 32;

    /// <summary>Elevation of its lower edge, in degrees.</summary>
    public const float Bottom = -6;

    private readonly FieldPlan plan;
    private readonly Lighting lighting;
    private readonly FarLand land;
    private readonly float eye;

    public Panorama(FieldPlan plan, Landscape near, Lighting lighting, Action finishedBand)
    {
        (this.plan, this.lighting) = (plan, lighting);
        eye = near.Grid.Height(0, 0) + 1.7f;
        land = new FarLand(plan, near.Terrain);
        Top = MathF.Min(Highest() + 1, 40);
        Height = (int)((Top - Bottom) * PerDegree);
        Pixels = new byte[Width * Height * 4];
        Tree[] forest = PlantForest();
        // Each band writes only its own 128 columns of Pixels, so no lock is needed. finishedBand
        // runs on the worker threads, possibly several at a time, and must cope with that.
        Parallel.For(0, Bands, band =>
        {
            Paint(Width * band / Bands, Width * (band + 1) / Bands, forest);
            finishedBand();
        });
    }

    public float Top { get; }
    public int Height { get; }
    public byte[] Pixels { get; }

    /// <summary>Degrees ahead of the viewer's right hand; pixel 0 is the left end of what lies before him.</summary>
    public static float AzimuthAt(float pixel) => pixel < FrontPixels ? pixel / PerDegree - Front : Front + (pixel - FrontPixels) / BackPerDegree;

    public static float PixelAt(float azimuth)
    {
        // Angles left of the front are turned by 360 to follow on at its right: -90 becomes 270,
        // which is 205 degrees past the front's edge and lands near pixel 3944.
        if (azimuth < -Front)
            azimuth += 360;
        return azimuth <= Front ? (azimuth + Front) * PerDegree : FrontPixels + (azimuth - Front) * BackPerDegree;
    }

    private float Elevation(float height, float distance) => MathF.Atan2(height - eye, distance) * 180 / MathF.PI;

    private float Highest()
    {
        float highest = 2;
        for (int c = 0; c < Columns; c += 4)
            for (int i = 0; i < land.Steps; i++)
                if (land.At(c, i) is var height && !float.IsNaN(height))
                    highest = MathF.Max(highest, Elevation(height + (land.DistanceAt(i) < 4000 && plan.Far.Forest > 0 ? 14 : 0), land.DistanceAt(i)));
        return highest;
    }

    /// <summary>How thick the forest stands there, 0 to 1.</summary>
    private float Forest(float x, float z, float height, float steep)
    {
        if (plan.Far.Forest <= 0 || plan.Water is { } water && height < water.Level + 0.5f)
            return 0;
        float line = plan.Far.SnowLine;
        // The factors multiply, so any one can clear the trees: patchy noise, height measured
        // against the snow line, and slope. Callers pass the normal's Y as steep, so 1 is level
        // ground and low values are cliffs.
        return Noise.Step(0.05f, 0.3f, Noise.Layers(x / 330, z / 330, 4, plan.Seed + 31) + plan.Far.Forest - 0.45f)
            * (1 - Noise.Step(line * 0.45f, line * 0.8f, height + 60 * Noise.At(x / 160, z / 160, plan.Seed + 32))) * Noise.Step(0.5f, 0.72f, steep);
    }

    /// <summary>A canvas for one band, finer than the finished picture so that edges come out soft.</summary>
    private readonly record struct Canvas(int First, int Width, int Height, Vector3[] Light, float[] Distance);

    private void Paint(int first, int last, Tree[] forest)
    {
        int width = (last - first) * Finer, height = Height * Finer;
        Canvas canvas = new(first, width, height, new Vector3[width * height], new float[width * height]);
        // MaxValue marks a sample that nothing covers, which lets the sky through. Land has to be
        // painted before the trees, as they test against its distances.
        Array.Fill(canvas.Distance, float.MaxValue);
        for (int x = 0; x < width; x++)
            PaintColumn(canvas, x);
        foreach (Tree tree in forest)
            PaintTree(canvas, tree);
        for (int y = 0; y < Height; y++)
        {
            Span<uint> row = MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan(y * Width * 4, Width * 4));
            for (int x = first; x < last; x++)
            {
                Vector3 sum = default;
                int covered = 0;
                for (int k = 0; k < Finer * Finer; k++)
                {
                    int at = (y * Finer + k / Finer) * width + (x - first) * Finer + k % Finer;
                    if (canvas.Distance[at] == float.MaxValue)
                        continue;
                    covered++;
                    sum += lighting.Tone(canvas.Light[at]);
                }
                // Divides by all four samples, bare ones too, and that is what multiplies the
                // colour by alpha: with two of four covered, colour is halved and alpha is 2 * 255
                // / 4 = 127.
                sum *= 255f / (Finer * Finer);
                // A little chance keeps soft slopes free of stripes.
                float grain = covered == 0 ? 0 : 0.5f + (Noise.Random(x, y, 1) - 0.5f);
                row[x] = (uint)Math.Clamp(sum.X + grain, 0, 255) | (uint)Math.Clamp(sum.Y + grain, 0, 255) << 8 | (uint)Math.Clamp(sum.Z + grain, 0, 255) << 16 | (uint)(covered * 255 / (Finer * Finer)) << 24;
            }
        }
    }

    private float RowOf(float elevation, int height) => (Top - elevation) / (Top - Bottom) * height;

    /// <summary>Walks outwards once: whatever rises above all before it is seen.</summary>
    private void PaintColumn(Canvas canvas, int x)
    {
        float pixel = canvas.First + (x + 0.5f) / Finer, azimuth = AzimuthAt(pixel), column = pixel / PixelsPerColumn - 0.5f;
        Vector3 way = Terrain.Direction(azimuth);
        // Mountains are lit from the side wherever one looks, or those before the sun would be flat.
        Vector3 sun = Terrain.Direction(azimuth + Math.Clamp(Scene.Angles.Signed(plan.Light.Azimuth - azimuth) * 2.4f, -100, 100), MathF.Max(plan.Light.Height, 15));
        // The highest row filled so far. Once 280 and below are filled, a further hill reaching
        // row 290 is hidden, and one reaching 250 fills 250 to 279. This needs distances that grow
        // with i.
        int top = canvas.Height;
        for (int i = 0; i < land.Steps && top > 0; i++)
        {
            float height = land.At(column, i), r = land.DistanceAt(i);
            if (float.IsNaN(height))
                continue;
            int row = Math.Max(0, (int)RowOf(Elevation(height, r), canvas.Height));
            if (row >= top)
                continue;
            Vector3 light = ColorOf(way * r, height, r, sun);
            for (int y = row; y < top; y++)
            {
                canvas.Light[y * canvas.Width + x] = light;
                canvas.Distance[y * canvas.Width + x] = r;
            }
            top = row;
        }
    }

    private Vector3 ColorOf(Vector3 flat, float height, float r, Vector3 sun)
    {
        FarPlan far = plan.Far;
        if (plan.Water is { } water && height <= water.Level + 0.01f)
        {
            // Far water is mostly sky, broken by waves.
            float wave = Noise.At(flat.X / 30, flat.Z / 9, plan.Seed + 26) * MathF.Min(1, 400 / r);
            Vector3 sky = SkyDome.ColorAt(plan, lighting, Terrain.AzimuthOf(flat.X, flat.Z), 2 + 3 * MathF.Abs(wave));
            return lighting.InAir(Vector3.Lerp(water.Color * 2, sky, 0.82f + 0.1f * wave), flat with { Y = height }, new Vector3(0, eye, 0));
        }
        // Slope is measured over 0.4 percent of the distance, but at least 3 metres: 8 metres at
        // 2000.
        float reach = MathF.Max(3, r * 0.004f);
        float east = land.At(flat.X + reach, flat.Z), north = land.At(flat.X, flat.Z + reach);
        Vector3 normal = Vector3.Normalize(new Vector3(height - east, reach, height - north)), place = flat with { Y = height };
        float open = 1;
        // Walks up to nine widening steps towards the sun, from 10.5 to 310.5 metres when reach is
        // 3. Land below the ray changes nothing; land above it by 6 percent of the way walked
        // brings open to 0, with soft shade between.
        for (int i = 1; i <= 9 && open > 0; i++)
        {
            float along = reach * 2.5f * i * (1 + i * 0.4f);
            Vector3 at = place + sun * along;
            open = MathF.Min(open, 1 - (land.At(at.X, at.Z) - at.Y) / (along * 0.06f));
        }
        float rough = Noise.Layers(flat.X / 90, flat.Z / 90, 4, plan.Seed + 25);
        Vector3 rock = far.Rock * (1 + 0.6f * rough);
        if (far.Terraces > 0)
            rock *= 0.8f + 0.4f * Noise.Random((int)MathF.Floor(height / 16 + rough), 3, 9);
        Vector3 color = Vector3.Lerp(far.Slope * (1 + 0.5f * rough), far.TreeDark * 0.8f, Forest(flat.X, flat.Z, height, normal.Y));
        // The edges are given from high to low, so rock gains as the ground steepens. Snow is
        // mixed in afterwards and so can cover rock, except where the slope is too steep.
        color = Vector3.Lerp(color, rock, Noise.Step(0.82f, 0.62f, normal.Y + rough * 0.18f));
        color = Vector3.Lerp(color, far.Snow, Noise.Step(far.SnowLine - 130, far.SnowLine + 130, height + 260 * rough) * Noise.Step(0.42f, 0.62f, normal.Y + rough * 0.12f));
        // Less air than there would be, and less sky in the shade: far ridges keep their form.
        return lighting.InAir(lighting.On(color, normal, 0.72f, 0, Math.Clamp(open, 0, 1), sun), place * (r < 1000 ? 1 : 0.38f + 0.62f * 1000 / r), new Vector3(0, eye, 0));
    }

    private readonly record struct Tree(float Distance, float Pixel, float Size, float Dice, float Foot, Vector3 Dark, Vector3 Lit);

    /// <summary>Far to near.</summary>
    private Tree[] PlantForest()
    {
        if (plan.Far.Forest <= 0)
            return [];
        const int most = 90000;
        // Places that stay empty have Distance 0 and are sifted out below.
        Tree[] trees = new Tree[most];
        Parallel.For(0, most, i =>
        {
            // Each tree has its own seed, so the forest comes out alike whatever order the threads
            // run in. The order of the Next calls matters too: swapping them gives another forest.
            Chance chance = new(plan.Seed * 7919 + i);
            float azimuth = AzimuthAt(chance.Next() * Width), dice = chance.Next(), size = chance.Next();
            Vector3 way = Terrain.Direction(azimuth);
            // The power crowds trees towards the viewer: with begin at 250, half the throws fall
            // within 1000 metres.
            float begin = FarLand.Begin(way), r = begin * MathF.Pow(4000 / begin, chance.Next());
            Vector3 flat = way * r;
            float height = land.At(flat.X, flat.Z), e = 8;
            Vector3 normal = Vector3.Normalize(new Vector3(height - land.At(flat.X + e, flat.Z), e, height - land.At(flat.X, flat.Z + e)));
            // Within 330 metres only the plan's share counts, not slope or snow line, if the
            // ground clears the water. Without water the sum is null, and -999 stands in as the
            // level.
            if (dice > (r < 330 && height > (plan.Water?.Level + 0.5f ?? -999) ? MathF.Min(1, plan.Far.Forest * 1.6f) : Forest(flat.X, flat.Z, height, normal.Y)))
                return;
            Vector3 place = flat with { Y = height }, from = new(0, eye, 0), color = Vector3.Lerp(plan.Far.TreeDark, plan.Far.TreeLight, size);
            Vector3 lit = lighting.InAir(lighting.On(color, Vector3.Normalize(new Vector3(lighting.Sun.X, 0.6f, lighting.Sun.Z)), 1, 0.1f, 0.9f), place, from);
            Vector3 dark = lighting.InAir(lighting.On(color * 0.7f, new Vector3(0, 0.3f, 0), 0.6f, 0, 0.1f), place, from);
            trees[i] = new Tree(r, PixelAt(azimuth), 8 + 7 * size, dice * 10, Elevation(height, r), dark, lit);
        });
        Tree[] standing = Array.FindAll(trees, static t => t.Distance > 0);
        // PaintTree paints over what is there, so nearer trees must come later.
        Array.Sort(standing, (a, b) => b.Distance.CompareTo(a.Distance));
        return standing;
    }

    private void PaintTree(Canvas canvas, Tree tree)
    {
        bool round = plan.Far.RoundTrees;
        float perDegree = tree.Pixel < FrontPixels ? PerDegree : BackPerDegree;
        // Width follows the scale of the tree's own side, height does not: a pointed 12 metre tree
        // at 500 metres is 57 canvas rows tall, with a half width of 12 ahead and 3.5 behind.
        float degrees = MathF.Atan(tree.Size * (round ? 0.65f : 1) / tree.Distance) * 180 / MathF.PI, tall = degrees * PerDegree * Finer, wide = degrees * perDegree * Finer * 0.21f;
        float centre = (tree.Pixel - canvas.First) * Finer, foot = RowOf(tree.Foot, canvas.Height);
        if (centre + wide * 2 < 0 || centre - wide * 2 > canvas.Width)
            return;
        // Trees before the sun show their shaded side.
        var (side, against) = MathF.SinCos((AzimuthAt(tree.Pixel) - plan.Light.Azimuth) * MathF.PI / 180);
        for (int y = Math.Max(0, (int)(foot - tall)); y < Math.Min(canvas.Height, foot + 1); y++)
        {
            // 0 at the foot, 1 at the tip. Round crowns follow an ellipse with a wavy rim; pointed
            // ones narrow upwards in six tiers, which Dice shifts.
            float up = (foot - y) / tall;
            float half = round
                ? wide * 1.7f * MathF.Sqrt(MathF.Max(0, 1 - (up * 2 - 1) * (up * 2 - 1))) * (0.85f + 0.15f * MathF.Sin(up * 19 + tree.Dice * 4))
                : wide * MathF.Min(1, (1 - up) * 1.15f) * (0.72f + 0.28f * MathF.Abs(1 - 2 * ((up * 6 + tree.Dice * 0.5f) % 1)));
            if (up < 0.06f)
                half *= 0.5f;
            for (int x = Math.Max(0, (int)(centre - half)); x <= Math.Min(canvas.Width - 1, centre + half); x++)
            {
                int at = y * canvas.Width + x;
                // Land up to 4 percent nearer doesn't hide the tree, or the ground around its foot
                // could swallow it: at 1000 metres it gives way only to what is nearer than 960.
                if (canvas.Distance[at] < tree.Distance * 0.96f)
                    continue;
                float across = (x - centre) / MathF.Max(half, 0.5f);
                // With the sun straight behind the tree, half way up, 0.5 - 0.32 leaves a share of
                // 0.18 for Lit. The flank towards the sun gets more.
                canvas.Light[at] = Vector3.Lerp(tree.Dark, tree.Lit, Math.Clamp(0.5f - across * side * 0.75f - against * 0.32f + (up - 0.5f) * 0.35f, 0, 1));
                canvas.Distance[at] = MathF.Min(canvas.Distance[at], tree.Distance);
            }
        }
    }
}
