using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>
/// Grass where a camera comes close that left the viewer's place, or looks through a lens: planted for him, the meadow is thin there.
/// One carpet of tufts goes along with the eye; each tuft stays where it is and grows in and out at the carpet's rim.
/// </summary>
internal sealed class CarpetPainter
{
    private const float Unit = Landscape.UnitsPerMetre, Reach = 4;
    private const int TuftsInCell = 19, Blades = 7, CornersOfTuft = Blades * 3;

    /// <summary>Of the carpet, along each side: only those in sight are drawn.</summary>
    private const int Cells = 10;

    /// <summary>So near to the viewer's place the eye is his own. A camera that starts out behind him already sees the bare ground he stands on.</summary>
    private const float Own = 2;

    /// <param name="Root">0 to 1 on the carpet.</param>
    /// <param name="X">From the root, in shares of the reach, as are the next two.</param>
    /// <param name="Own">The tuft's own number.</param>
    /// <param name="Paint">How far up, which of the two colours, how much sky.</param>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private readonly record struct Point(Vector2 Root, short X, short Y, short Z, short Own, uint Paint);

    private static readonly PointPart[] Form = [new(0, 2, PointPart.Float, 0), new(1, 4, PointPart.Short, 8), new(3, 4, PointPart.Byte, 16)];

    private readonly Landscape land;
    private readonly PropPlan grass;
    private readonly PatchBuffer mesh;
    private readonly uint heights, cover;

    private CarpetPainter(FieldStore store, Landscape land, PropPlan grass)
    {
        (this.land, this.grass) = (land, grass);
        List<Point> points = [];
        Chance chance = new(5);
        for (int i = 0; i < Cells * Cells * TuftsInCell; i++)
        {
            int cell = i / TuftsInCell;
            Vector2 root = new Vector2(cell % Cells + chance.Next(), cell / Cells + chance.Next()) / Cells;
            short own = (short)(chance.Next() * 32767);
            for (int k = 0; k < Blades; k++)
            {
                float angle = chance.Next() * MathF.Tau, height = chance.Range(0.16f, 0.42f), bend = chance.Range(0.15f, 0.5f) * height, thick = chance.Range(0.01f, 0.02f);
                Vector3 foot = new(chance.Range(-0.2f, 0.2f), -0.04f, chance.Range(-0.2f, 0.2f)), way = new(MathF.Cos(angle), 0, MathF.Sin(angle)), side = new Vector3(-way.Z, 0, way.X) * thick;
                byte which = (byte)(chance.Next() * 255);
                Add(foot - side, 0);
                Add(foot + side, 0);
                Add(foot + way * bend + new Vector3(0, height, 0), 255);

                void Add(Vector3 at, byte up)
                {
                    at *= 32767 / Reach * Unit;
                    points.Add(new Point(root, (short)at.X, (short)at.Y, (short)at.Z, own, up | (uint)which << 8));
                }
            }
        }
        ushort[] indices = [.. Enumerable.Range(0, points.Count).Select(i => (ushort)i)];
        mesh = new PatchBuffer(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(points)), 20, Form, MemoryMarshal.AsBytes(indices.AsSpan()));
        byte[] grown = new byte[store.Cover.Length];
        store.Read(store.Cover, grown);
        heights = Upload<float>(land.Grid.Heights, PixelFormat.UncompressedR32);
        cover = Upload<byte>(grown, PixelFormat.UncompressedGrayscale);
    }

    /// <summary>None for fields without grass.</summary>
    public static CarpetPainter? For(FieldStore store, Landscape land) =>
        Array.Find(land.Plan.Props, p => p.Kind == "grass") is { } grass ? new CarpetPainter(store, land, grass) : null;

    private static unsafe uint Upload<T>(ReadOnlySpan<T> pixels, PixelFormat format) where T : unmanaged
    {
        uint id;
        fixed (T* first = pixels)
            id = Rlgl.LoadTexture(first, LandGrid.Samples, LandGrid.Samples, format, 1);
        foreach (int axis in (ReadOnlySpan<int>)[Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_T])
            Rlgl.TextureParameters(id, axis, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return id;
    }

    public void Draw(View view, uint ground)
    {
        float aside = new Vector2(view.Eye.X, view.Eye.Z).Length();
        bool zoomed = view.Nearness < 0.6f, away = aside > PatchPainter.Away * Unit;
        if (Quality.Class == QualityClass.Low || view.Thermal || !zoomed && aside < Own)
            return;
        if (!Find(view, zoomed, out Vector3 middle))
            return;
        ShaderProgram program = ShaderProgram.Get("carpet", (away, Quality.Class >= QualityClass.MiddleHigh) switch
        {
            (false, false) => "",
            (true, false) => "CLEARED",
            (false, true) => "SHADOWS",
            _ => "CLEARED SHADOWS",
        }).Use(view);
        ShaderProgram.SetTexture(0, ground);
        ShaderProgram.SetTexture(1, heights);
        ShaderProgram.SetTexture(2, cover);
        // Through a lens one looks flat over the land: the carpet is long, and thick. Where the viewer stands nothing else grows.
        Vector2 size = new Vector2(zoomed ? 8 : away ? 13 : 7, zoomed ? 26 : away ? 13 : 7) * Unit;
        ShaderProgram.Set(program.Locate("carpet"), new Vector4(middle.X, middle.Z, size.X, size.Y));
        ShaderProgram.Set(program.Locate("extent"), new Vector4(LandGrid.West * Unit, LandGrid.South * Unit, 1 / (LandGrid.Size * Unit), grass.Scale[^1]));
        ShaderProgram.Set(program.Locate("blades"), [new Vector4(grass.A, 0), new Vector4(grass.B, 0)]);
        mesh.Use();
        int tufts = (int)(TuftsInCell * Quality.Class switch { QualityClass.MiddleLow => 0.35f, QualityClass.MiddleHigh => 0.6f, _ => 1 });
        for (int cell = 0; cell < Cells * Cells; cell++)
            if (IsSeen(view, cell, new Vector2(middle.X, middle.Z), size))
                PatchBuffer.DrawPart(cell * TuftsInCell * CornersOfTuft, tufts * CornersOfTuft);
    }

    /// <summary>Where the shader puts it. The few tufts beyond the carpet's rim, which come up on the other side, hardly grow there.</summary>
    private bool IsSeen(View view, int cell, Vector2 middle, Vector2 size)
    {
        Vector2 off = new Vector2(cell % Cells + 0.5f, cell / Cells + 0.5f) / Cells - middle / size;
        Vector2 at = middle + (off - Vector2.Round(off)) * size, half = size / Cells / 2;
        return view.Sees(new Vector3(at.X, land.HeightAt(at.X, at.Y) + Unit / 2, at.Y), new Vector3(half.X, 1.5f * Unit, half.Y));
    }

    /// <summary>What the eye looks at, or the ground a little before it.</summary>
    private bool Find(View view, bool zoomed, out Vector3 middle)
    {
        middle = view.Eye + view.Forward with { Y = 0 } * 5 * Unit;
        if (!zoomed)
            return view.Eye.Y - land.HeightAt(view.Eye.X, view.Eye.Z) < 12 * Unit;
        for (float far = 8 * Unit; far < 110 * Unit; far += 1.5f * Unit)
        {
            middle = view.Eye + view.Forward * far;
            if (middle.Y < land.HeightAt(middle.X, middle.Z) + 0.6f * Unit)
                return true;
        }
        return false;
    }

    public void Unload()
    {
        mesh.Unload();
        Rlgl.UnloadTexture(heights);
        Rlgl.UnloadTexture(cover);
    }
}
