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
    private readonly List<(Vector2[] Range, int Columns, int Rows)> levels = [];

    private protected override Bounds Extent => levels.Count == 0 ? default : Block(levels.Count - 1, 0, 0);

    /// <summary>Row by row along x, rows along z, this far apart.</summary>
    public void SetHeights(float[] heights, int columns, float step)
    {
        if (columns < 2 || heights.Length < columns * 2 || heights.Length % columns != 0 || step <= 0)
            throw new ArgumentException($"{heights.Length} heights do not make rows of {columns}, {step} apart");
        (this.heights, this.columns, rows, this.step) = (heights, columns, heights.Length / columns, step);
        levels.Clear();
        Vector2[] squares = new Vector2[(columns - 1) * (rows - 1)];
        for (int z = 0; z < rows - 1; z++)
            for (int x = 0; x < columns - 1; x++)
            {
                float a = Height(x, z), b = Height(x + 1, z), c = Height(x, z + 1), d = Height(x + 1, z + 1);
                squares[z * (columns - 1) + x] = new Vector2(MathF.Min(MathF.Min(a, b), MathF.Min(c, d)), MathF.Max(MathF.Max(a, b), MathF.Max(c, d)));
            }
        levels.Add((squares, columns - 1, rows - 1));
        while (levels[^1] is { Range.Length: > 1 } below)
            levels.Add(Halve(below.Range, below.Columns, below.Rows));
        Touch();
    }

    private static (Vector2[], int, int) Halve(Vector2[] below, int columns, int rows)
    {
        int width = (columns + 1) / 2, depth = (rows + 1) / 2;
        Vector2[] blocks = new Vector2[width * depth];
        Array.Fill(blocks, new Vector2(float.PositiveInfinity, float.NegativeInfinity));
        for (int z = 0; z < rows; z++)
            for (int x = 0; x < columns; x++)
            {
                ref Vector2 block = ref blocks[z / 2 * width + x / 2];
                Vector2 part = below[z * columns + x];
                block = new Vector2(MathF.Min(block.X, part.X), MathF.Max(block.Y, part.Y));
            }
        return (blocks, width, depth);
    }

    private float Height(int x, int z) => heights[z * columns + x];

    private Bounds Block(int level, int x, int z)
    {
        var (ranges, width, _) = levels[level];
        Vector2 range = ranges[z * width + x];
        float size = step * (1 << level);
        return new Bounds(
            new Vector3(x * size, range.X, z * size),
            new Vector3(MathF.Min((x + 1) * size, (columns - 1) * step), range.Y, MathF.Min((z + 1) * size, (rows - 1) * step)));
    }

    private protected override void Find(in Ray ray, float distance, Vector3 around, List<Triangle> found)
    {
        if (levels.Count > 0)
            Find(ray, distance, around, found, levels.Count - 1, 0, 0);
    }

    private void Find(in Ray ray, float distance, Vector3 around, List<Triangle> found, int level, int x, int z)
    {
        if (!ray.Crosses(Block(level, x, z).Grown(around), out float enter, out _) || enter > distance)
            return;
        if (level > 0)
        {
            var (_, width, depth) = levels[level - 1];
            for (int deeper = z * 2; deeper < Math.Min(z * 2 + 2, depth); deeper++)
                for (int further = x * 2; further < Math.Min(x * 2 + 2, width); further++)
                    Find(ray, distance, around, found, level - 1, further, deeper);
            return;
        }
        Vector3 a = Corner(x, z), b = Corner(x + 1, z), c = Corner(x, z + 1), d = Corner(x + 1, z + 1);
        found.Add(new Triangle(a, d, b));
        found.Add(new Triangle(a, c, d));
    }

    private Vector3 Corner(int x, int z) => new(x * step, Height(x, z), z * step);
}
