/*
 * Keeps a square depth map seen along the sun's direction and answers from it how much sun reaches
 * a place. The constructor fits the map to the land, Add collects shapes already turned into map
 * space, and Draw fills their triangles into nearest. Light only reads that array, so it must wait
 * until Draw has returned.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>The props as the sun sees them: distances drawn once on the processor. Ground and props ask it for soft shadows.</summary>
internal sealed class SunMap
{
    private const int Size = 3072, Bands = 24;
    /// <summary>
    /// Further from the sun than anything drawn. Larger depths are nearer to the sun, so an
    /// untouched cell shades nothing.
    /// </summary>
    private const float Nothing = -1e9f;

    private readonly float[] nearest = new float[Size * Size];
    private readonly Vector3 sun, right, up;
    private readonly Vector2 low;
    private readonly float perMetre;
    private readonly List<(Vector3[] Points, List<int> Triangles)> shapes = [];

    public SunMap(Vector3 sun)
    {
        this.sun = sun;
        // The three axes form a frame without stretch only if sun has length 1; it must not point
        // straight up either, or the cross product is zero.
        right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, sun));
        up = Vector3.Cross(sun, right);
        Array.Fill(nearest, Nothing);
        Vector2 high = new(float.MinValue);
        low = new Vector2(float.MaxValue);
        foreach (float x in (ReadOnlySpan<float>)[LandGrid.West, LandGrid.West + LandGrid.Size])
            foreach (float z in (ReadOnlySpan<float>)[LandGrid.South, LandGrid.South + LandGrid.Size])
                foreach (float y in (ReadOnlySpan<float>)[-8, 25])
                {
                    Vector3 p = Turn(new Vector3(x, y, z));
                    low = Vector2.Min(low, new Vector2(p.X, p.Y));
                    high = Vector2.Max(high, new Vector2(p.X, p.Y));
                }
        Vector2 extent = high - low;
        // One scale serves both axes, taken from the wider one, so the whole box fits and a circle
        // on the map is a circle in metres.
        perMetre = Size / MathF.Max(extent.X, extent.Y);
    }

    private Vector3 Turn(Vector3 p) => new(Vector3.Dot(p, right), Vector3.Dot(p, up), Vector3.Dot(p, sun));

    private Vector3 ToMap(Vector3 p)
    {
        Vector3 q = Turn(p);
        // Depth stays in metres while X and Y become cells, which is why Light can add its bias
        // directly.
        return new Vector3((q.X - low.X) * perMetre, (q.Y - low.Y) * perMetre, q.Z);
    }

    /// <summary>Notes a shape; <see cref="Draw"/> draws all of them. Any thread may call it.</summary>
    public void Add(Shape shape, Matrix4x4 place)
    {
        Vector3[] points = new Vector3[shape.Corners.Count];
        for (int i = 0; i < points.Length; i++)
            points[i] = ToMap(Vector3.Transform(shape.Corners[i].Place, place));
        lock (shapes)
            shapes.Add((points, shape.Indices));
    }

    public void Draw()
    {
        // Each band of rows belongs to one thread, so none has to wait for another.
        Parallel.For(0, Bands, band =>
        {
            // Band 0 takes rows 0 to 127, band 1 takes 128 to 255; last is included. Fill clips to
            // these rows, which keeps threads apart in nearest.
            int first = Size * band / Bands, last = Size * (band + 1) / Bands - 1;
            foreach (var (points, triangles) in shapes)
            {
                float lowest = float.MaxValue, highest = float.MinValue;
                foreach (Vector3 point in points)
                    (lowest, highest) = (MathF.Min(lowest, point.Y), MathF.Max(highest, point.Y));
                if (highest < first || lowest > last + 1)
                    continue;
                for (int i = 0; i < triangles.Count; i += 3)
                    Fill(points[triangles[i]], points[triangles[i + 1]], points[triangles[i + 2]], first, last);
            }
        });
        shapes.Clear();
    }

    private void Fill(Vector3 a, Vector3 b, Vector3 c, int first, int last)
    {
        int y0 = Math.Max(first, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), y1 = Math.Min(last, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
        int x0 = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), x1 = Math.Min(Size - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
        // Twice the area, signed by winding. Dividing by it makes u and v come out right for
        // either winding; slivers are dropped before they divide by almost nothing.
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-4f)
            return;
        for (int y = y0; y <= y1; y++)
            for (int x = x0; x <= x1; x++)
            {
                float px = x + 0.5f - a.X, py = y + 0.5f - a.Y;
                float u = (px * (c.Y - a.Y) - py * (c.X - a.X)) / area, v = ((b.X - a.X) * py - (b.Y - a.Y) * px) / area;
                if (u < 0 || v < 0 || u + v > 1)
                    continue;
                ref float at = ref nearest[y * Size + x];
                // Keeps the depth nearest to the sun, so the order of triangles doesn't matter.
                at = MathF.Max(at, a.Z + (b.Z - a.Z) * u + (c.Z - a.Z) * v);
            }
    }

    /// <summary>
    /// Directions a golden angle apart, all of length 1; Light scales them to fill a disc. There
    /// are twelve, so samples may not exceed 12.
    /// </summary>
    private static readonly Vector2[] Disc = [.. Enumerable.Range(0, 12).Select(i => new Vector2(MathF.Cos(i * 2.39996f + 1), MathF.Sin(i * 2.39996f + 1)))];

    /// <summary>0 in the shadow to 1 in the sun. Edges grow softer the further away the thing is that stands before the sun.</summary>
    /// <param name="bias">Metres towards the sun that don't count, so that things don't shade themselves.</param>
    public float Light(Vector3 place, float bias, int samples, float softest)
    {
        Vector3 at = ToMap(place);
        float reach = 1.6f * perMetre * softest, before = 0;
        int found = 0;
        // Five probes first look for whatever stands before the sun, to learn its mean distance;
        // the samples further down then measure the shade itself.
        for (int i = 0; i < 5; i++)
        {
            float r = reach * MathF.Sqrt((i + 0.3f) / 5), z = Nearest(at.X + r * Disc[i].X, at.Y + r * Disc[i].Y);
            if (z <= at.Z + bias)
                continue;
            before += z - at.Z;
            found++;
        }
        // The radius grows by 4.5 centimetres for each metre to the blocker: 10 metres give 0.45
        // metres, in cells. It stays between 0.8 cells and reach, so reach may not be below 0.8.
        float soft = found == 0 ? reach * 0.5f : Math.Clamp(before / found * 0.045f * perMetre, 0.8f, reach);
        int lit = 0;
        for (int i = 0; i < samples; i++)
        {
            float r = soft * MathF.Sqrt((i + 0.5f) / samples);
            if (Nearest(at.X + r * Disc[i].X, at.Y + r * Disc[i].Y) <= at.Z + bias)
                lit++;
        }
        // The share of samples in the sun: 6 of 8 give 0.75.
        return lit / (float)samples;
    }

    private float Nearest(float x, float y)
    {
        int i = (int)x, j = (int)y;
        // As uint a negative index becomes huge, so one comparison checks both ends. Places off
        // the map count as sunlit.
        return (uint)i < Size && (uint)j < Size ? nearest[j * Size + i] : Nothing;
    }
}
