/*
 * Computes the picture on the processor, as four bytes a pixel, in one call of Paint. That call
 * mirrors the viewer's place in the surface, lets FindShore note a near limit for each column and
 * PaintFar fill the whole picture with sky and far land, and only then draws props and banks as
 * triangles over it. Colours, distances and shore belong to the one instance made for the call.
 * PaintFar overwrites without looking at distances, so it must run before the triangles, and so
 * must FindShore, because Fill compares with its result.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>
/// What the water mirrors for the viewer, near trees included: the scene seen from as far below the surface as he stands above it.
/// Columns are compass angles, rows elevations.
/// </summary>
internal sealed class WaterMirror
{
    /// <summary>
    /// 2048 columns for 160 degrees and 448 rows for 35 both give 12.8 pixels a degree. Change one
    /// of these numbers alone and pixels no longer span the same angle both ways.
    /// </summary>
    public const int Width = 2048, Height = 448;
    public const float Left = -80, Right = 80, Bottom = -2, Top = 33;

    private readonly Vector3 eye;
    private readonly Vector3[] colors = new Vector3[Width * Height];
    /// <summary>
    /// Flat distance of the nearest triangle so far in each pixel; it stays at the largest float
    /// where only sky and far land show.
    /// </summary>
    private readonly float[] nearest = new float[Width * Height];

    /// <summary>How far away the water begins in each column. What lies before it is mirrored to nobody, and would only hide the rest from cameras that fly over it.</summary>
    private readonly float[] shore = new float[Width];

    /// <summary>
    /// Needs a plan with water: without it, reading the level throws.
    /// </summary>
    public static byte[] Paint(FieldPlan plan, Landscape land, Lighting lighting, byte[] ground, Patch[] props, Panorama far)
    {
        float level = plan.Water!.Level;
        Vector3 viewer = new(0, land.Grid.Height(0, 0) + 1.7f, 0);
        // With the water at 2 and the viewer at 5 the eye comes to 2 * 2 - 5 = -1, three below the
        // surface as he is three above.
        WaterMirror mirror = new(viewer with { Y = 2 * level - viewer.Y });
        mirror.FindShore(land.Grid, level);
        // From below, what stands at the land's end appears higher than it does to the viewer.
        mirror.PaintFar(plan, lighting, far, MathF.Atan((viewer.Y - level) * 2 / 190) * 180 / MathF.PI);
        List<(Vector3[] Points, Vector3[] Colors, ushort[] Indices)> shapes = [.. Cores.Make(props, patch =>
        {
            PatchMesh mesh = patch.Details[1];
            // Corners are stored as shares of the patch's reach: 32767 lies a full reach from the
            // centre, 0 at the centre.
            Vector3[] points = [.. mesh.Points.Select(p => patch.Centre + new Vector3(p.X, p.Y, p.Z) / 32767 * patch.Reach)];
            // What is under water is not mirrored by it.
            for (int i = 0; i < points.Length; i++)
                points[i].Y = MathF.Max(points[i].Y, level);
            Vector3[] paint = [.. mesh.Points.Select((p, i) => lighting.Tone(lighting.InAir(Unpack(p.Light), points[i], viewer)))];
            return (points, paint, mesh.Indices);
        })];
        shapes.AddRange(Banks(land, ground, lighting, viewer));
        // Bands of rows, one a thread.
        const int bands = 16;
        // Each band goes through all shapes but writes only its own 28 rows, the last one
        // included, so the threads share colors and nearest without locks.
        Parallel.For(0, bands, band =>
        {
            foreach (var (points, paint, indices) in shapes)
                for (int i = 0; i < indices.Length; i += 3)
                    mirror.FillAbove(points[indices[i]], points[indices[i + 1]], points[indices[i + 2]], paint[indices[i]], paint[indices[i + 1]], paint[indices[i + 2]], level, Height * band / bands, Height * (band + 1) / bands - 1);
        });
        byte[] pixels = new byte[Width * Height * 4];
        Span<uint> target = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        for (int i = 0; i < target.Length; i++)
        {
            // The half makes the cut to whole numbers a rounding: 0.5 gives 127.5 + 0.5 = 128.
            // Channels must lie within 0 to 1, or they would spill into their neighbours' bits.
            Vector3 c = mirror.colors[i] * 255 + new Vector3(0.5f);
            target[i] = (uint)c.X | (uint)c.Y << 8 | (uint)c.Z << 16 | 0xff000000;
        }
        return pixels;
    }

    private WaterMirror(Vector3 eye)
    {
        this.eye = eye;
        Array.Fill(nearest, float.MaxValue);
    }

    /// <summary>
    /// Walks outward in steps of one until the ground is no longer above the water, or the land's
    /// size is reached. Each column writes only its own entry, so they can run side by side.
    /// </summary>
    private void FindShore(LandGrid land, float level) => Parallel.For(0, Width, x =>
    {
        Vector3 way = Terrain.Direction(Noise.Mix(Left, Right, (x + 0.5f) / Width));
        while (shore[x] < LandGrid.Size && land.Height(way.X * shore[x], way.Z * shore[x]) > level)
            shore[x]++;
    });

    /// <summary>The land in strips, with the colours of its picture.</summary>
    private static (Vector3[], Vector3[], ushort[])[] Banks(Landscape land, byte[] ground, Lighting lighting, Vector3 viewer)
    {
        const int step = 4, across = LandGrid.Size / step + 1;
        ReadOnlyMemory<byte> picture = ground;
        return Cores.Make([.. Enumerable.Range(0, across - 1)], row =>
        {
            Vector3[] points = new Vector3[across * 2], colors = new Vector3[across * 2];
            for (int i = 0; i < points.Length; i++)
            {
                // The first half of the points is the strip's near line, the second half the next
                // line, one step further along Z.
                int x = i % across * step, z = (row + i / across) * step;
                points[i] = new Vector3(LandGrid.West + x, land.Grid.At(x, z), LandGrid.South + z);
                // The last sample lies on the land's very edge, where the quotient would be one
                // past the picture's last pixel.
                int u = Math.Min(x * FieldPicture.GroundSize / LandGrid.Size, FieldPicture.GroundSize - 1), v = Math.Min(z * FieldPicture.GroundSize / LandGrid.Size, FieldPicture.GroundSize - 1);
                colors[i] = lighting.Tone(lighting.InAir(Unpack(MemoryMarshal.Cast<byte, uint>(picture.Span)[v * FieldPicture.GroundSize + u]), points[i], viewer));
            }
            ushort[] indices = new ushort[(across - 1) * 6];
            for (int i = 0; i < across - 1; i++)
                foreach (var (corner, k) in (ReadOnlySpan<(int, int)>)[(0, 0), (across + 1, 1), (1, 2), (0, 3), (across, 4), (across + 1, 5)])
                    indices[i * 6 + k] = (ushort)(i + corner);
            return (points, colors, indices);
        });
    }

    /// <summary>
    /// Squaring undoes a root taken in storing, and 2.5 is the brightest light: a byte of 255 gives
    /// 2.5, one of 128 about 0.63.
    /// </summary>
    private static Vector3 Unpack(uint light)
    {
        Vector3 c = new Vector3(light & 255, light >> 8 & 255, light >> 16 & 255) / 255;
        return c * c * 2.5f;
    }

    /// <summary>
    /// The shift is in degrees and works in full up to an elevation of 6, by half at 11 and not at
    /// all from 16 on.
    /// </summary>
    private void PaintFar(FieldPlan plan, Lighting lighting, Panorama far, float raised) => Parallel.For(0, Height, y =>
    {
        float elevation = Top - (y + 0.5f) / Height * (Top - Bottom);
        for (int x = 0; x < Width; x++)
        {
            float azimuth = Noise.Mix(Left, Right, (x + 0.5f) / Width);
            Vector3 c = lighting.Tone(SkyDome.ColorAt(plan, lighting, azimuth, elevation));
            // Only what is low, and so near, is raised; an open sea stays where it is.
            float seen = elevation - (IsOpen(far, azimuth) ? 0 : raised * Math.Clamp(1.6f - elevation / 10, 0, 1));
            int row = (int)((far.Top - seen) / (far.Top - Panorama.Bottom) * far.Height);
            if (row >= 0 && row < far.Height)
            {
                int at = (row * Panorama.Width + (int)Panorama.PixelAt(azimuth)) * 4;
                // The panorama's colours are already weighted with their cover, so only the sky
                // behind is dimmed.
                c = c * (1 - far.Pixels[at + 3] / 255f) + new Vector3(far.Pixels[at], far.Pixels[at + 1], far.Pixels[at + 2]) / 255;
            }
            colors[y * Width + x] = Vector3.Clamp(c, Vector3.Zero, Vector3.One);
        }
    });

    /// <summary>
    /// Open means that the panorama is wholly clear half a degree above the horizon in this
    /// direction.
    /// </summary>
    private static bool IsOpen(Panorama far, float azimuth) =>
        far.Pixels[((int)((far.Top - 0.5f) / (far.Top - Panorama.Bottom) * far.Height) * Panorama.Width + (int)Panorama.PixelAt(azimuth)) * 4 + 3] == 0;

    /// <summary>
    /// X is the column, Y the row counted downward, Z the flat distance; the first two may lie
    /// outside the picture.
    /// </summary>
    private Vector3 ToPicture(Vector3 point)
    {
        Vector3 way = point - eye;
        float flat = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        return new Vector3((Terrain.AzimuthOf(way.X, way.Z) - Left) / (Right - Left) * Width, (Top - MathF.Atan2(way.Y, flat) * 180 / MathF.PI) / (Top - Bottom) * Height, flat);
    }

    /// <summary>Banks go on under water, where they must not be mirrored: that looks like land.</summary>
    private void FillAbove(Vector3 a, Vector3 b, Vector3 c, Vector3 ca, Vector3 cb, Vector3 cc, float level, int first, int last)
    {
        // With no corner above, Fill drops the triangle by itself. Props always count three, as
        // their corners were lifted to the level before.
        int above = (a.Y >= level ? 1 : 0) + (b.Y >= level ? 1 : 0) + (c.Y >= level ? 1 : 0);
        if (above is 0 or 3)
        {
            Fill(a, b, c, ca, cb, cc, level, first, last);
            return;
        }
        // Turned until the corner that is alone on its side comes first.
        while (a.Y >= level != (above == 1))
            (a, b, c, ca, cb, cc) = (b, c, a, cb, cc, ca);
        // The other two corners lie across the surface from the first, so neither divisor is zero.
        // From 3 above to 1 below, the cut is at 3 / 4 of the way.
        float toB = (level - a.Y) / (b.Y - a.Y), toC = (level - a.Y) / (c.Y - a.Y);
        Vector3 p = Vector3.Lerp(a, b, toB), q = Vector3.Lerp(a, c, toC), cp = Vector3.Lerp(ca, cb, toB), cq = Vector3.Lerp(ca, cc, toC);
        if (above == 1)
        {
            Fill(a, p, q, ca, cp, cq, level, first, last);
            return;
        }
        // Two corners above leave a four-sided piece, drawn as two triangles that share the edge
        // from p to c.
        Fill(p, b, c, cp, cb, cc, level, first, last);
        Fill(p, c, q, cp, cc, cq, level, first, last);
    }

    private void Fill(Vector3 a, Vector3 b, Vector3 c, Vector3 ca, Vector3 cb, Vector3 cc, float level, int first, int last)
    {
        // Props pressed flat onto the surface end here. With each corner at least 2 along Z, the
        // triangle lies within one half-turn around the eye, so its angles do not wrap.
        if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) <= level || MathF.Min(a.Z, MathF.Min(b.Z, c.Z)) < 2)
            return;
        (a, b, c) = (ToPicture(a), ToPicture(b), ToPicture(c));
        int y0 = Math.Max(first, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), y1 = Math.Min(last, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
        int x0 = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), x1 = Math.Min(Width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
        // Twice the area, with a sign that tells the winding. Dividing by it below makes u and v
        // come out positive inside for both windings; slivers near zero are left out.
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (y0 > y1 || MathF.Abs(area) < 1e-4f)
            return;
        for (int y = y0; y <= y1; y++)
            for (int x = x0; x <= x1; x++)
            {
                float px = x + 0.5f - a.X, py = y + 0.5f - a.Y, u = (px * (c.Y - a.Y) - py * (c.X - a.X)) / area, v = ((b.X - a.X) * py - (b.Y - a.Y) * px) / area;
                int at = y * Width + x;
                // u and v are the shares of the second and third corner. At equal distance the
                // triangle drawn first stays.
                if (u < 0 || v < 0 || u + v > 1 || a.Z + (b.Z - a.Z) * u + (c.Z - a.Z) * v is var distance && (distance >= nearest[at] || distance < shore[x]))
                    continue;
                nearest[at] = distance;
                colors[at] = ca + (cb - ca) * u + (cc - ca) * v;
            }
    }
}
