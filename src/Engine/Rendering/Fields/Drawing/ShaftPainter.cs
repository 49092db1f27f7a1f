/*
 * Scatters 22 sunbeams over the land once, by the field's seed, and draws them together as one
 * mesh unless the view is thermal. The four points of a beam share one foot and differ only in Uv,
 * so it is the shader that has to spread them into a shape.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws sunbeams that fall through the trees before the viewer.</summary>
internal sealed class ShaftPainter
{
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private readonly record struct Point(Vector3 Foot, Vector2 Uv, Vector4 More);

    /// <summary>
    /// Offsets follow the fields of Point: 12, 8 and 16 bytes, which add up to the stride of 36
    /// given below.
    /// </summary>
    private static readonly PointPart[] Form = [new(0, 3, PointPart.Float, 0), new(1, 2, PointPart.Float, 12), new(4, 4, PointPart.Float, 20)];

    private readonly PatchBuffer beams;

    public ShaftPainter(Landscape land)
    {
        const int most = 22;
        Point[] points = new Point[most * 4];
        Chance chance = new(land.Plan.Seed + 90);
        for (int i = 0; i < most; i++)
        {
            Vector3 foot = land.Place(chance.Range(-24, 24), chance.Range(14, 62));
            Vector4 more = new(chance.Range(2, 8), chance.Range(70, 130), chance.Next(), land.Plan.Air.Shafts * chance.Range(0.5f, 1));
            // Uv goes round the corners in turn: (-1, 0), (1, 0), (1, 1), (-1, 1).
            for (int k = 0; k < 4; k++)
                points[i * 4 + k] = new Point(foot, new Vector2(k is 1 or 2 ? 1 : -1, k > 1 ? 1 : 0), more);
        }
        beams = new PatchBuffer(MemoryMarshal.AsBytes(points.AsSpan()), 36, Form, MemoryMarshal.AsBytes(QuadBatch.Indices(most).AsSpan()));
    }

    public void Draw(View view)
    {
        if (view.Thermal)
            return;
        ShaderProgram.Get("shafts").Use(view);
        beams.Draw();
    }

    public void Unload() => beams.Unload();
}
