using System.Numerics;

namespace Windage.Engine.Rendering.Fields;

/// <summary>
/// Heights a metre apart, in metres. Far squares are flattened to the coarse triangles they are drawn with, so that feet, rays and
/// the picture meet the same ground. Each square is split from its lowest x and z to its highest.
/// </summary>
internal sealed class LandGrid
{
    public const int West = -130, South = -50, Size = 260, Samples = Size + 1;

    /// <summary>Squares drawn as one piece.</summary>
    public const int Tile = 20, Tiles = Size / Tile;

    private readonly float[] heights = new float[Samples * Samples];

    public LandGrid(Terrain terrain)
    {
        Parallel.For(0, Samples, z =>
        {
            for (int x = 0; x < Samples; x++)
                heights[z * Samples + x] = terrain.Height(West + x, South + z);
        });
        // The coarsest lines first, since finer neighbours have to follow them.
        foreach (int step in (ReadOnlySpan<int>)[4, 2])
            ForTiles(step, (x, z) => StraightenBorder(x, z, step));
        foreach (int step in (ReadOnlySpan<int>)[4, 2])
            ForTiles(step, (x, z) => Flatten(x, z, step));
    }

    public ReadOnlySpan<float> Heights => heights;

    /// <summary>Metres between the corners that a tile is drawn with.</summary>
    public static int StepOf(int tileX, int tileZ)
    {
        float x = MathF.Max(MathF.Abs(West + (tileX + 0.5f) * Tile) - Tile / 2, 0), z = MathF.Max(MathF.Abs(South + (tileZ + 0.5f) * Tile) - Tile / 2, 0);
        float near = MathF.Sqrt(x * x + z * z);
        return near < 40 ? 1 : near < 95 ? 2 : 4;
    }

    public float At(int x, int z) => heights[z * Samples + x];

    public float Height(float x, float z)
    {
        float u = Math.Clamp(x - West, 0, Size - 0.001f), v = Math.Clamp(z - South, 0, Size - 0.001f);
        int i = (int)u, j = (int)v, at = j * Samples + i;
        u -= i;
        v -= j;
        float a = heights[at], d = heights[at + Samples + 1];
        return u >= v ? a + (heights[at + 1] - a) * u + (d - heights[at + 1]) * v : a + (heights[at + Samples] - a) * v + (d - heights[at + Samples]) * u;
    }

    /// <summary>Smoother than the triangles: what stands on the ground tilts without jumps.</summary>
    public Vector3 Normal(float x, float z, float reach = 1) =>
        Vector3.Normalize(new Vector3(Height(x - reach, z) - Height(x + reach, z), 2 * reach, Height(x, z - reach) - Height(x, z + reach)));

    private static void ForTiles(int step, Action<int, int> act)
    {
        for (int z = 0; z < Tiles; z++)
            for (int x = 0; x < Tiles; x++)
                if (StepOf(x, z) == step)
                    act(x * Tile, z * Tile);
    }

    private void StraightenBorder(int x0, int z0, int step)
    {
        for (int i = 0; i < Tile; i++)
        {
            int from = i / step * step;
            float t = (i - from) / (float)step;
            if (t == 0)
                continue;
            foreach (int side in (ReadOnlySpan<int>)[0, Tile])
            {
                heights[(z0 + side) * Samples + x0 + i] = Noise.Mix(At(x0 + from, z0 + side), At(x0 + from + step, z0 + side), t);
                heights[(z0 + i) * Samples + x0 + side] = Noise.Mix(At(x0 + side, z0 + from), At(x0 + side, z0 + from + step), t);
            }
        }
    }

    private void Flatten(int x0, int z0, int step)
    {
        for (int j = 1; j < Tile; j++)
            for (int i = 1; i < Tile; i++)
            {
                int x = x0 + i / step * step, z = z0 + j / step * step;
                float u = i % step / (float)step, v = j % step / (float)step;
                if (u == 0 && v == 0)
                    continue;
                float a = At(x, z), b = At(x + step, z), c = At(x, z + step), d = At(x + step, z + step);
                heights[(z0 + j) * Samples + x0 + i] = u >= v ? a + (b - a) * u + (d - b) * v : a + (c - a) * v + (d - c) * u;
            }
    }
}
