using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws the ground in tiles: coarser ones further out, with the triangles that feet and rays meet as well.</summary>
internal sealed class LandPainter
{
    private const float Unit = Landscape.UnitsPerMetre;
    private static readonly PointPart[] Form = [new(0, 3, PointPart.Float, 0)];

    private readonly record struct Tile(Vector3 Centre, float Radius, PatchBuffer Buffer);

    private readonly Tile[] tiles = new Tile[LandGrid.Tiles * LandGrid.Tiles];
    private readonly float[] distances = new float[LandGrid.Tiles * LandGrid.Tiles];
    private readonly StoredTexture ground;
    private readonly Texture grain;

    public LandPainter(FieldStore store, LandGrid land)
    {
        for (int z = 0; z < LandGrid.Tiles; z++)
            for (int x = 0; x < LandGrid.Tiles; x++)
                tiles[z * LandGrid.Tiles + x] = Make(land, x, z);
        ground = new StoredTexture(store, store.Ground, Baking.FieldPicture.GroundSize, Baking.FieldPicture.GroundSize, mipmaps: true);
        grain = new Texture(GrainSize, GrainSize, Grain(), repeats: true, mipmaps: true);
    }

    private static Tile Make(LandGrid land, int tileX, int tileZ)
    {
        int step = LandGrid.StepOf(tileX, tileZ), side = LandGrid.Tile / step, row = side + 1;
        Vector3[] points = new Vector3[row * row];
        ushort[] indices = new ushort[side * side * 6];
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int j = 0; j < row; j++)
            for (int i = 0; i < row; i++)
            {
                int x = tileX * LandGrid.Tile + i * step, z = tileZ * LandGrid.Tile + j * step;
                Vector3 point = new Vector3(LandGrid.West + x, land.At(x, z), LandGrid.South + z) * Unit;
                points[j * row + i] = point;
                (low, high) = (Vector3.Min(low, point), Vector3.Max(high, point));
            }
        int at = 0;
        for (int j = 0; j < side; j++)
            for (int i = 0; i < side; i++)
            {
                int a = j * row + i;
                foreach (int corner in (ReadOnlySpan<int>)[a, a + row + 1, a + 1, a, a + row, a + row + 1])
                    indices[at++] = (ushort)corner;
            }
        return new Tile((low + high) / 2, (high - low).Length() / 2, new PatchBuffer(MemoryMarshal.AsBytes(points.AsSpan()), 12, Form, MemoryMarshal.AsBytes(indices.AsSpan())));
    }

    private const int GrainSize = 256;

    /// <summary>Short strokes, as of lying blades: brings close ground to life.</summary>
    private static byte[] Grain()
    {
        float[] strokes = new float[GrainSize * GrainSize];
        Chance chance = new(3);
        for (int i = 0; i < 5200; i++)
        {
            float x = chance.Next() * GrainSize, y = chance.Next() * GrainSize, angle = chance.Range(-0.6f, 0.6f) + MathF.PI / 2, length = chance.Range(5, 16), bright = chance.Range(-0.5f, 0.55f);
            for (float along = 0; along < length; along++)
            {
                int at = ((int)(y + along * MathF.Sin(angle)) & GrainSize - 1) * GrainSize + ((int)(x + along * MathF.Cos(angle)) & GrainSize - 1);
                strokes[at] = Noise.Mix(strokes[at], bright, 0.55f);
            }
        }
        byte[] pixels = new byte[strokes.Length * 4];
        for (int i = 0; i < strokes.Length; i++)
        {
            byte v = (byte)(Math.Clamp(0.5f + strokes[i] * 0.55f, 0, 1) * 255);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (v, v, v, 255);
        }
        return pixels;
    }

    public void Draw(View view, float roughness)
    {
        int seen = 0;
        for (int i = 0; i < tiles.Length; i++)
        {
            bool visible = view.Sees(tiles[i].Centre, tiles[i].Radius);
            distances[i] = visible ? (tiles[i].Centre - view.Eye).LengthSquared() : float.MaxValue;
            seen += visible ? 1 : 0;
        }
        Array.Sort(distances, tiles);
        ShaderProgram program = ShaderProgram.Get("land", Quality.Class >= QualityClass.MiddleHigh ? view.Nearness < 0.6f ? "GRAIN SCOPE SHADOWS" : "GRAIN SHADOWS" : view.Nearness < 0.6f ? "GRAIN SCOPE" : "");
        program.Use(view);
        ShaderProgram.SetTexture(0, ground.Id);
        ShaderProgram.SetTexture(1, grain.Id);
        ShaderProgram.Set(program.Locate("extent"), new Vector4(LandGrid.West * Unit, LandGrid.South * Unit, 1 / (LandGrid.Size * Unit), roughness));
        for (int i = 0; i < seen; i++)
            tiles[i].Buffer.Draw();
    }

    public void Unload()
    {
        foreach (Tile tile in tiles)
            tile.Buffer.Unload();
        ground.Unload();
        grain.Unload();
    }
}
