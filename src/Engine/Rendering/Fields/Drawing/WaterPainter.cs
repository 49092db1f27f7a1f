/*
 * Lays one flat square over the whole land at the water's level and draws it with the stored
 * mirror picture. The constructor builds the surface and the texture once; Draw only binds them
 * and hands the plan's colour and waves to the shader. Both belong to this object until Unload
 * lets go of them.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering.Fields.Baking;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws the water's surface with what it mirrors.</summary>
internal sealed class WaterPainter
{
    private static readonly PointPart[] Form = [new(0, 3, PointPart.Float, 0)];

    private readonly WaterPlan water;
    private readonly PatchBuffer surface;
    private readonly StoredTexture mirror;

    public WaterPainter(FieldStore store, WaterPlan water)
    {
        this.water = water;
        const float unit = Landscape.UnitsPerMetre, west = LandGrid.West * unit, south = LandGrid.South * unit, size = LandGrid.Size * unit;
        float y = water.Level * unit;
        // Four corners of three floats make the 12 bytes per point; the six indices join them into
        // two triangles that share the diagonal from corner 0 to corner 2.
        Vector3[] points = [new(west, y, south), new(west, y, south + size), new(west + size, y, south + size), new(west + size, y, south)];
        surface = new PatchBuffer(MemoryMarshal.AsBytes(points.AsSpan()), 12, Form, MemoryMarshal.AsBytes<ushort>([0, 1, 2, 0, 2, 3]));
        mirror = new StoredTexture(store, store.Mirror, WaterMirror.Width, WaterMirror.Height);
    }

    public void Draw(View view)
    {
        ShaderProgram program = ShaderProgram.Get("water").Use(view);
        ShaderProgram.SetTexture(0, mirror.Id);
        ShaderProgram.Set(program.Locate("water"), new Vector4(water.Color, water.Waves));
        // Left edge and width, then top edge and height: the second and fourth numbers are
        // extents, not edges.
        ShaderProgram.Set(program.Locate("frame"), new Vector4(WaterMirror.Left, WaterMirror.Right - WaterMirror.Left, WaterMirror.Top, WaterMirror.Top - WaterMirror.Bottom));
        surface.Draw();
    }

    public void Unload()
    {
        surface.Unload();
        mirror.Unload();
    }
}
