using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>
/// A landscape given by heights on a grid, its first corner at the object. Each square is split from its lowest x and z to its highest.
/// </summary>
public sealed class LandCollider : TriangleCollider
{
    private float[] heights = [];
    private int columns, rows;
    private float step = 1;

    // Lowest and highest point of each square, then of each block of two by two of the level before.
    private Level[] levels = [];

    private sealed record Level(Vector2[] Ranges, int Columns, int Rows, float Size);

    private protected override Bounds Extent => levels.Length == 0 ? default : Block(levels[^1], 0, 0);

    /// <summary>Row by row along x, rows along z, this far apart.</summary>
    public void SetHeights(float[] heights, int columns, float step)
    {
        if (columns < 2 || heights.Length < columns * 2 || heights.Length % columns != 0 || step <= 0)
            throw new ArgumentException($"{heights.Length} heights do not make rows of {columns}, {step} apart");
        (this.heights, this.columns, rows, this.step) = (heights, columns, heights.Length / columns, step);
        Vector2[] squares = new Vector2[(columns - 1) * (rows - 1)];
        for (int z = 0; z < rows - 1; z++)
            for (int x = 0; x < columns - 1; x++)
            {
                float a = Height(x, z), b = Height(x + 1, z), c = Height(x, z + 1), d = Height(x + 1, z + 1);
                squares[z * (columns - 1) + x] = new Vector2(MathF.Min(MathF.Min(a, b), MathF.Min(c, d)), MathF.Max(MathF.Max(a, b), MathF.Max(c, d)));
            }
        List<Level> made = [new Level(squares, columns - 1, rows - 1, step)];
        while (made[^1].Ranges.Length > 1)
            made.Add(Halve(made[^1]));
        levels = [.. made];
        Touch();
    }

    private static Level Halve(Level below)
    {
        int width = (below.Columns + 1) / 2, depth = (below.Rows + 1) / 2;
        Vector2[] blocks = new Vector2[width * depth];
        Array.Fill(blocks, new Vector2(float.PositiveInfinity, float.NegativeInfinity));
        for (int z = 0; z < below.Rows; z++)
            for (int x = 0; x < below.Columns; x++)
            {
                ref Vector2 block = ref blocks[z / 2 * width + x / 2];
                Vector2 part = below.Ranges[z * below.Columns + x];
                block = new Vector2(MathF.Min(block.X, part.X), MathF.Max(block.Y, part.Y));
            }
        return new Level(blocks, width, depth, below.Size * 2);
    }

    private float Height(int x, int z) => heights[z * columns + x];

    private Bounds Block(Level level, int x, int z)
    {
        Vector2 range = level.Ranges[z * level.Columns + x];
        return new Bounds(
            new Vector3(x * level.Size, range.X, z * level.Size),
            new Vector3(MathF.Min((x + 1) * level.Size, (columns - 1) * step), range.Y, MathF.Min((z + 1) * level.Size, (rows - 1) * step)));
    }

    private protected override void Find(in Ray ray, ref TriangleSearch search)
    {
        if (levels.Length > 0)
            Find(ray, ref search, levels.Length - 1, 0, 0);
    }

    private void Find(in Ray ray, ref TriangleSearch search, int height, int x, int z)
    {
        if (!search.Wants(ray, Block(levels[height], x, z)))
            return;
        if (height == 0)
        {
            Vector3 a = Corner(x, z), b = Corner(x + 1, z), c = Corner(x, z + 1), d = Corner(x + 1, z + 1);
            search.Take(ray, new Triangle(a, d, b));
            search.Take(ray, new Triangle(a, c, d));
            return;
        }
        // Blocks in the order in which the line comes to them.
        Level below = levels[height - 1];
        int turnX = ray.Direction.X < 0 ? 1 : 0, turnZ = ray.Direction.Z < 0 ? 1 : 0;
        for (int i = 0; i < 4; i++)
        {
            int nextX = x * 2 + (i & 1 ^ turnX), nextZ = z * 2 + (i >> 1 ^ turnZ);
            if (nextX < below.Columns && nextZ < below.Rows)
                Find(ray, ref search, height - 1, nextX, nextZ);
        }
    }

    private Vector3 Corner(int x, int z) => new(x * step, Height(x, z), z * step);
}
