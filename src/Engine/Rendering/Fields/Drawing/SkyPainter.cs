/*
 * Builds the whole backdrop once as meshes in compass angle and elevation, and draws it from back
 * to front: dome, stars, sun or moon, clouds, then the panorama. Band makes the two surfaces that
 * go all the way round, Quads the separate things that Clouds and Stars list, and both hand their
 * points to Upload. Light and cloud colours are read from the plan at each Draw, but places and
 * sizes are fixed in the constructor.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering.Fields.Baking;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws what lies behind everything: sky, sun or moon, clouds that drift, and the painted distance.</summary>
internal sealed class SkyPainter
{
    /// <summary>Compass angle and elevation in degrees, then a place in a picture or whatever the shader makes of it.</summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private readonly record struct Point(Vector2 Way, Vector2 Uv, Vector4 More);

    /// <summary>
    /// Offsets follow the fields of Point: 8, 8 and 16 bytes, which make the stride of 32 in
    /// Upload.
    /// </summary>
    private static readonly PointPart[] Form = [new(0, 2, PointPart.Float, 0), new(1, 2, PointPart.Float, 8), new(4, 4, PointPart.Float, 16)];

    private readonly FieldPlan plan;
    private readonly PatchBuffer dome, far, light, clouds, stars;
    private readonly StoredTexture sky, panorama, shapes;
    private readonly Texture leaves = new(LeavesSize, LeavesSize, Leaves(), repeats: true);

    public SkyPainter(FieldStore store, FieldPlan plan)
    {
        this.plan = plan;
        // 72 columns of 5 degrees run from -180 to 180. Both ends have points of their own, so the
        // picture can go from 0 to 1 without running backwards across the seam.
        dome = Band(72, 14, i => i * 5 - 180, SkyDome.Bottom, SkyDome.Top, azimuth => (azimuth + 180) / 360);
        // The panorama is finer ahead than behind, so its columns follow its own measure.
        far = Band(Panorama.Width / 64, 6, i => Panorama.AzimuthAt(Math.Min(i * 64, Panorama.Width - 0.01f)), Panorama.Bottom, store.PanoramaTop, azimuth => Panorama.PixelAt(azimuth) / Panorama.Width);
        light = Quads([(plan.Light.Azimuth, plan.Light.Height, 9, 9, new Vector4(0, 0, 0, 0), Whole)]);
        // Three cells each way give a cloud 16 points. Indices have 16 bits, so one mesh can
        // address 65536 points, or 4096 clouds.
        clouds = Quads(Clouds(plan), 3);
        stars = Quads(Stars(plan));
        sky = new StoredTexture(store, store.Sky, SkyDome.Width, SkyDome.Height);
        panorama = new StoredTexture(store, store.Panorama, Panorama.Width, store.PanoramaHeight);
        shapes = new StoredTexture(store, store.Clouds, CloudShapes.Across * CloudShapes.Width, CloudShapes.Down * CloudShapes.Height);
    }

    /// <summary>
    /// Picture corners for things without a picture: the shader gets (0, 0) in the middle and 1 or
    /// -1 at the edges.
    /// </summary>
    private static readonly Vector4 Whole = new(-1, -1, 1, 1);

    /// <summary>
    /// Lays a grid between two elevations, column by column and from the top down; azimuthAt gives
    /// a column's compass angle, across its place in the picture.
    /// </summary>
    private static PatchBuffer Band(int columns, int rows, Func<int, float> azimuthAt, float bottom, float top, Func<float, float> across)
    {
        Point[] points = new Point[(columns + 1) * (rows + 1)];
        ushort[] indices = new ushort[columns * rows * 6];
        for (int i = 0; i <= columns; i++)
            for (int j = 0; j <= rows; j++)
            {
                float azimuth = azimuthAt(i), v = j / (float)rows;
                // The last column ends at exactly 1, whatever across makes of its angle: the
                // panorama's is taken just short of the picture's edge.
                points[i * (rows + 1) + j] = new Point(new Vector2(azimuth, Noise.Mix(top, bottom, v)), new Vector2(i == columns ? 1 : across(azimuth), v), default);
            }
        int at = 0;
        for (int i = 0; i < columns; i++)
            for (int j = 0; j < rows; j++)
            {
                // A column holds rows + 1 points, so k + rows + 1 is the point beside this one and
                // k + 1 the one below.
                int k = i * (rows + 1) + j;
                foreach (int corner in (ReadOnlySpan<int>)[k, k + rows + 1, k + 1, k + 1, k + rows + 1, k + rows + 2])
                    indices[at++] = (ushort)corner;
            }
        return Upload(points, indices);
    }

    /// <param name="cells">Light is worked out at corners, so large things need several.</param>
    private static PatchBuffer Quads(List<(float Azimuth, float Elevation, float Width, float Height, Vector4 More, Vector4 Picture)> quads, int cells = 1)
    {
        List<Point> points = [];
        List<ushort> indices = [];
        foreach (var (azimuth, elevation, width, height, more, picture) in quads)
        {
            // Degrees of compass angle grow narrower towards the zenith.
            float wide = width / MathF.Max(MathF.Cos(elevation * MathF.PI / 180), 0.1f);
            for (int j = 0; j <= cells; j++)
                for (int i = 0; i <= cells; i++)
                {
                    float x = i / (float)cells, y = j / (float)cells;
                    points.Add(new Point(new Vector2(azimuth + (x - 0.5f) * wide, elevation + (y - 0.5f) * height), new Vector2(Noise.Mix(picture.X, picture.Z, x), Noise.Mix(picture.Y, picture.W, y)), more));
                    // The last point of a row and the whole last row begin no cell; they only
                    // close those before them.
                    if (i == cells || j == cells)
                        continue;
                    // Some corners named here are added only later in the loops. With 3 cells the
                    // first square is 0, 1, 5 and 0, 5, 4.
                    int k = points.Count - 1;
                    foreach (int corner in (ReadOnlySpan<int>)[k, k + 1, k + cells + 2, k, k + cells + 2, k + cells + 1])
                        indices.Add((ushort)corner);
                }
        }
        return Upload([.. points], [.. indices]);
    }

    private static PatchBuffer Upload(Point[] points, ushort[] indices) =>
        new(MemoryMarshal.AsBytes(points.AsSpan()), 32, Form, MemoryMarshal.AsBytes(indices.AsSpan()));

    private static List<(float, float, float, float, Vector4, Vector4)> Clouds(FieldPlan plan)
    {
        // The sky's own seed counts too, so the same field can have other clouds under another
        // sky.
        Chance chance = new(plan.Seed + 70 + plan.Sky.Seed * 977);
        List<(float, float, float, float, Vector4, Vector4)> clouds = [];
        int count = (int)(plan.Sky.Clouds * 80);
        for (int i = 0; i < count; i++)
        {
            // The power draws clouds towards the horizon, between 5.5 and 45.5 degrees, and higher
            // ones are wider: before chance has its say, 7.75 degrees at the lowest.
            float elevation = 5.5f + 40 * MathF.Pow(chance.Next(), 1.3f), width = (5 + elevation * 0.5f) * chance.Range(0.75f, 1.7f);
            float full = width * (CloudShapes.Right - CloudShapes.Left), high = width * (CloudShapes.Top - CloudShapes.Bottom);
            int shape = chance.Below(CloudShapes.Across * CloudShapes.Down);
            float u = shape % CloudShapes.Across / (float)CloudShapes.Across, v = shape / CloudShapes.Across / (float)CloudShapes.Down;
            // Y holds the larger v, because Quads gives it to the lower edge while v grows
            // downwards in the picture.
            Vector4 picture = new(u, v + 1f / CloudShapes.Down, u + 1f / CloudShapes.Across, v);
            // Swapping left and right mirrors the shape. The sign in the second part of More tells
            // the shader, which couldn't see it otherwise.
            if (chance.Next() < 0.5f)
                (picture.X, picture.Z) = (picture.Z, picture.X);
            // High ones are near, and so they pass faster.
            clouds.Add((chance.Range(-180, 180), elevation + high / 2, full, high, new Vector4(0.04f + elevation * 0.003f, picture.X > picture.Z ? -1 : 1, elevation, 0), picture));
        }
        // Clouds are drawn in the order of the list, so higher ones, which count as nearer, come
        // over lower ones.
        clouds.Sort((a, b) => a.Item2.CompareTo(b.Item2));
        return clouds;
    }

    private static List<(float, float, float, float, Vector4, Vector4)> Stars(FieldPlan plan)
    {
        Chance chance = new(plan.Seed + 71);
        List<(float, float, float, float, Vector4, Vector4)> stars = [];
        for (int i = 0; i < (int)(plan.Sky.Stars * 900); i++)
        {
            // Powers make large stars rare and crowd them towards the horizon: a draw of 0.5 for
            // up puts one at 24 degrees, though the range goes to 84.
            float size = 0.1f + 0.16f * MathF.Pow(chance.Next(), 4), up = chance.Next();
            stars.Add((chance.Range(-180, 180), 4 + 80 * up * up, size, size, new Vector4(0, chance.Next(), 0, 0), Whole));
        }
        return stars;
    }

    public void Draw(View view)
    {
        // Tests depth but writes none, so things already drawn hide the sky, and the sky hides
        // nothing that comes later. The dome needs no blending, as it is the first layer.
        DrawState.Set(test: true, write: false, blend: false, Cull.None);
        Use(view, "sky", sky.Id);
        dome.Draw();
        DrawState.SeeThrough();
        // A plan may have no stars, or no clouds below; then the shader isn't even set up.
        if (stars.Indices > 0)
        {
            Use(view, "stars", 0);
            stars.Draw();
        }
        ShaderProgram sun = Use(view, "sun", 0);
        ShaderProgram.Set(sun.Locate("glow"), new Vector4(plan.Sky.Glow, 0));
        light.Draw();
        if (clouds.Indices > 0)
        {
            ShaderProgram drifting = Use(view, "clouds", shapes.Id);
            // The order is what the shader goes by: lit colour, dark colour, glow, then the
            // light's angle and height with the current turn of the clouds.
            ShaderProgram.Set(drifting.Locate("paint"), [new Vector4(plan.Sky.CloudLit, 0), new Vector4(plan.Sky.CloudDark, 0), new Vector4(plan.Sky.Glow, 0), new Vector4(plan.Light.Azimuth, plan.Light.Height, Daylight.Current.CloudTurn, 0)]);
            clouds.Draw();
        }
        // Through a lens one would see how coarsely the distance is painted.
        ShaderProgram distance = Use(view, "far", panorama.Id, view.Nearness < LensNearness ? "LENS" : "");
        ShaderProgram.SetTexture(1, leaves.Id);
        ShaderProgram.Set(distance.Locate("dots"), new Vector4(panorama.Width, panorama.Height, 0, 0));
        far.Draw();
    }

    private const float LensNearness = 0.6f;
    private const int LeavesSize = 64;

    /// <summary>Chance in each colour, which roughens what a lens enlarges.</summary>
    private static byte[] Leaves()
    {
        byte[] pixels = new byte[LeavesSize * LeavesSize * 4];
        // A fixed seed gives the same pattern each time; alpha is random as well.
        new Random(5).NextBytes(pixels);
        return pixels;
    }

    /// <summary>
    /// Puts the shader in use before its values are set. A texture of 0 means it needs none, and
    /// slot 0 stays as it was.
    /// </summary>
    private static ShaderProgram Use(View view, string shader, uint texture, string keywords = "")
    {
        ShaderProgram program = ShaderProgram.Get(shader, keywords).Use(view);
        if (texture != 0)
            ShaderProgram.SetTexture(0, texture);
        return program;
    }

    public void Unload()
    {
        foreach (PatchBuffer buffer in (ReadOnlySpan<PatchBuffer>)[dome, far, light, clouds, stars])
            buffer.Unload();
        foreach (StoredTexture texture in (ReadOnlySpan<StoredTexture>)[sky, panorama, shapes])
            texture.Unload();
        leaves.Unload();
    }
}
