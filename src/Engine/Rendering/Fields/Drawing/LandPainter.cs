using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws the ground in tiles: coarser ones further out, with the triangles that feet and rays meet as well.</summary>
internal sealed class LandPainter
{
    private const float Unit = Landscape.UnitsPerMetre;
    private static readonly PointPart[] Form = [new(0, 3, PointPart.Float, 0)];

    /// <param name="First">Its first index in the common list.</param>
    private readonly record struct Tile(Vector3 Centre, Vector3 Half, int First, int Count);

    /// <summary>Further away its strokes are finer than a pixel.</summary>
    private const float GrainWithin = 30 * Unit;

    private const int Grained = 1, Close = 2, Shaded = 4, Unseen = 8;
    private static readonly string[] Keywords = ["", "GRAIN", "CLOSE", "GRAIN CLOSE", "SHADOWS", "GRAIN SHADOWS", "CLOSE SHADOWS", "GRAIN CLOSE SHADOWS"];

    private readonly int[] needs = new int[LandGrid.Tiles * LandGrid.Tiles];
    private readonly Tile[] tiles = new Tile[LandGrid.Tiles * LandGrid.Tiles];
    private readonly PatchBuffer mesh;
    private readonly StoredTexture ground;
    private readonly Texture grain;

    /// <param name="store">Has the picture.</param>
    /// <param name="land">Its heights.</param>
    /// <param name="grain">What shows of it close by.</param>
    public LandPainter(FieldStore store, LandGrid land, Texture grain)
    {
        List<Vector3> points = [];
        List<ushort> indices = [];
        for (int z = 0; z < LandGrid.Tiles; z++)
            for (int x = 0; x < LandGrid.Tiles; x++)
                tiles[z * LandGrid.Tiles + x] = Add(land, x, z, points, indices);
        mesh = new PatchBuffer(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(points)), 12, Form, MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(indices)));
        ground = new StoredTexture(store, store.Ground, Baking.FieldPicture.GroundSize, Baking.FieldPicture.GroundSize, mipmaps: true);
        this.grain = grain;
    }

    /// <summary>The ground from above, on the graphics card.</summary>
    public uint Picture => ground.Id;

    private static Tile Add(LandGrid land, int tileX, int tileZ, List<Vector3> points, List<ushort> indices)
    {
        int step = LandGrid.StepOf(tileX, tileZ), side = LandGrid.Tile / step, row = side + 1, firstPoint = points.Count, firstIndex = indices.Count;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int j = 0; j < row; j++)
            for (int i = 0; i < row; i++)
            {
                int x = tileX * LandGrid.Tile + i * step, z = tileZ * LandGrid.Tile + j * step;
                Vector3 point = new Vector3(LandGrid.West + x, land.At(x, z), LandGrid.South + z) * Unit;
                points.Add(point);
                (low, high) = (Vector3.Min(low, point), Vector3.Max(high, point));
            }
        for (int j = 0; j < side; j++)
            for (int i = 0; i < side; i++)
            {
                int a = firstPoint + j * row + i;
                foreach (int corner in (ReadOnlySpan<int>)[a, a + row + 1, a + 1, a, a + row, a + row + 1])
                    indices.Add((ushort)corner);
            }
        return new Tile((low + high) / 2, (high - low) / 2, firstIndex, indices.Count - firstIndex);
    }

    public void Draw(View view, float roughness)
    {
        int seen = 0;
        for (int i = 0; i < tiles.Length; i++)
            seen |= 1 << (needs[i] = NeedsOf(view, tiles[i]));
        mesh.Use();
        // Sooner or later something walks over each kind of tile.
        if (view.Pretence != Pretence.None)
            for (int i = 0; i < Keywords.Length; i++)
                if (Quality.Class >= QualityClass.MiddleHigh ? (i & (Grained | Close)) != Close : (i & (Grained | Shaded)) == 0)
                    (needs[i], seen) = (i, seen | 1 << i);
        for (int need = 0; need < Keywords.Length; need++)
            if ((seen >> need & 1) != 0)
                Draw(view, roughness, need);
    }

    private void Draw(View view, float roughness, int need)
    {
        ShaderProgram program = ShaderProgram.Get("land", Keywords[need]).Use(view);
        ShaderProgram.SetTexture(0, ground.Id);
        ShaderProgram.SetTexture(1, grain.Id);
        ShaderProgram.Set(program.Locate("extent"), new Vector4(LandGrid.West * Unit, LandGrid.South * Unit, 1 / (LandGrid.Size * Unit), roughness));
        // Tiles lie in the list as on the land, so neighbours in sight go together.
        int first = 0, count = 0;
        for (int i = 0; i < tiles.Length; i++)
        {
            if (needs[i] != need)
                continue;
            if (first + count != tiles[i].First && count > 0)
            {
                PatchBuffer.DrawPart(first, count);
                count = 0;
            }
            if (count == 0)
                first = tiles[i].First;
            count += tiles[i].Count;
        }
        if (count > 0)
            PatchBuffer.DrawPart(first, count);
    }

    /// <summary>Each picture that a pixel looks into costs a processor as much as all the rest, so a tile has only those that show on it.</summary>
    private static int NeedsOf(View view, in Tile tile)
    {
        if (!view.Sees(tile.Centre, tile.Half))
            return Unseen;
        // Grain is for better classes, and for whoever looks at the ground from close by.
        bool close = view.Nearness < 0.6f || new Vector2(view.Eye.X, view.Eye.Z).Length() > 6 * Unit, fine = Quality.Class >= QualityClass.MiddleHigh;
        float distance = Vector3.Max(Vector3.Abs(view.Eye - tile.Centre) - tile.Half, Vector3.Zero).Length() * view.Nearness;
        return (fine && distance < GrainWithin ? Grained : 0) | (close && distance < GrainWithin ? Close : 0) | (fine && view.HasShadowOn(tile.Centre, tile.Half) ? Shaded : 0);
    }

    public void Unload()
    {
        mesh.Unload();
        ground.Unload();
        grain.Unload();
    }
}
