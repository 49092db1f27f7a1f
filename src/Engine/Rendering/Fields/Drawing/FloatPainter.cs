/*
 * Draws one kind of floating speck as small quads from a single vertex buffer. The constructor
 * picks the kind's settings and fills the buffer once with random places; after that Draw only
 * hands the settings to the "floats" shader and draws, so nothing is moved on the processor.
 * Unload must be called to release the buffer.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws what hangs in the air around the eye.</summary>
internal sealed class FloatPainter
{
    /// <summary>
    /// Goes to the graphics card as raw bytes: 12 for the place and 8 for the corner make the 20
    /// given as stride, and Form's offsets 0 and 12 must follow any change here.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private readonly record struct Point(Vector3 Place, Vector2 Uv);

    private static readonly PointPart[] Form = [new(0, 3, PointPart.Float, 0), new(1, 2, PointPart.Float, 12)];

    /// <summary>How a kind moves and looks; lengths in units.</summary>
    private sealed record Kind(float Share, float Fall, float Drift, float Size, float Strength, Vector3 Color, Vector3 Other, float Flutter = 1, float Length = 0, bool Glows = false);

    private static readonly Dictionary<Floating, Kind> Kinds = new()
    {
        [Floating.Pollen] = new(0.6f, 0.2f, 0.6f, 0.03f, 0.55f, new(1, 0.95f, 0.7f), new(1, 0.9f, 0.55f)),
        [Floating.Dust] = new(0.5f, 0.1f, 2.4f, 0.028f, 0.4f, new(1, 0.85f, 0.62f), new(0.95f, 0.8f, 0.6f)),
        [Floating.Snow] = new(1, 4, 1.25f, 0.055f, 0.8f, new(0.95f, 0.95f, 1), new(1, 1, 1)),
        [Floating.Leaves] = new(0.12f, 3, 3, 0.14f, 0.95f, new(0.85f, 0.42f, 0.1f), new(0.9f, 0.68f, 0.18f), 3),
        [Floating.Fireflies] = new(0.12f, 0.1f, 0.3f, 0.09f, 0.9f, new(0.85f, 1, 0.35f), new(1, 0.85f, 0.3f), 4, Glows: true),
        [Floating.Rain] = new(1, 45, 3, 0.012f, 0.35f, new(0.75f, 0.82f, 0.9f), new(0.8f, 0.86f, 0.95f), 0, 1.6f),
    };

    /// <summary>
    /// Null for a value that the table does not list; Draw then does nothing.
    /// </summary>
    private readonly Kind? kind;
    private readonly PatchBuffer specks;

    public FloatPainter(Floating floats)
    {
        kind = Kinds.GetValueOrDefault(floats);
        const int most = 900;
        Point[] points = new Point[most * 4];
        Chance chance = new(9);
        for (int i = 0; i < most; i++)
        {
            // All four corners get the same place, from 0 to 1 along each axis; only Uv tells them
            // apart, going round as (0,0), (1,0), (1,1), (0,1).
            Vector3 place = new(chance.Next(), chance.Next(), chance.Next());
            for (int k = 0; k < 4; k++)
                points[i * 4 + k] = new Point(place, new Vector2(k is 1 or 2 ? 1 : 0, k > 1 ? 1 : 0));
        }
        specks = new PatchBuffer(MemoryMarshal.AsBytes(points.AsSpan()), 20, Form, MemoryMarshal.AsBytes(QuadBatch.Indices(most).AsSpan()));
    }

    public void Draw(View view)
    {
        // Through a lens the specks near the eye would be giants.
        if (kind is null || view.Thermal || view.Nearness < 0.6f || Quality.Class == QualityClass.Low)
            return;
        ShaderProgram program = ShaderProgram.Get("floats").Use(view);
        // The shader reads these four vectors by position, so their order and packing must change
        // together with it. The cast keeps height by width from being a whole-number division.
        ShaderProgram.Set(program.Locate("kind"),
        [
            new Vector4(kind.Fall, kind.Drift, kind.Size * view.Zoom, kind.Strength), new Vector4(kind.Color, kind.Flutter),
            new Vector4(kind.Other, kind.Length), new Vector4(view.Height / (float)view.Width, kind.Glows ? 1 : 0, 0, 0),
        ]);
        // The buffer is the same for every kind, and this share sets the difference: 1 for snow
        // and rain, 0.12 for leaves.
        specks.Draw(kind.Share);
    }

    public void Unload() => specks.Unload();
}
