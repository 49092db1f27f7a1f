using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>Rocks, cliffs and gravestones.</summary>
internal static class Stones
{
    public static readonly PropKind[] Kinds =
    [
        new("rock", Growth.Solid, "rock", Rock) { Contact = 1.3f, Width = 1.1f, Height = 0.95f, Solids = [SolidPart.Box(1.7f, 0.95f, 1.6f)], IsHull = true, Leans = true, Detail = 0.5f, Wades = true },
        new("cliff", Growth.Solid, "rock", r => Wall(r, 24, 15, 7)) { Contact = 4, Width = 12, Height = 15, Solids = [SolidPart.Box(22, 14, 6)], Detail = 4 },
        new("butte", Growth.Solid, "rock", Butte) { Contact = 9, Width = 7, Height = 16, Solids = [SolidPart.Post(6.5f, 15)], Detail = 4 },
        new("arch", Growth.Solid, "rock", Arch) { Contact = 3, Width = 8, Height = 9, Solids = [SolidPart.Box(3, 7, 3, -6), SolidPart.Box(3, 7, 3, 6)], Detail = 3 },
        new("grave", Growth.Solid, "rock", Grave) { Contact = 0.8f, Width = 0.4f, Height = 1.2f, Solids = [SolidPart.Box(0.8f, 1.2f, 0.3f)], Detail = 0.6f },
    ];

    private static Vector3 OnTop(Recipe r, Vector3 color, float up) => Vector3.Lerp(color, r.Top(r.B), up * (r.Snow > 0 ? r.Snow : 0.75f));

    /// <summary>A ball chopped into facets by planes.</summary>
    private static Shape Rock(Recipe r)
    {
        Chance chance = r.Chance;
        Vector3 size = new(chance.Range(0.8f, 1.4f), chance.Range(0.55f, 0.9f), chance.Range(0.8f, 1.2f));
        (Vector3 Normal, float Distance)[] cuts = new (Vector3, float)[9];
        for (int i = 0; i < cuts.Length; i++)
            cuts[i] = (Vector3.Normalize(new Vector3(chance.Range(-1, 1), chance.Range(-0.3f, 1), chance.Range(-1, 1))), chance.Range(0.62f, 0.86f));
        var (ball, triangles) = Shape.Ball(r.Detail == 0 ? 1 : 2);
        Vector3[] points = [.. ball.Select(p =>
        {
            Vector3 q = p;
            foreach (var (normal, distance) in cuts)
                q -= normal * MathF.Max(Vector3.Dot(q, normal) - distance, 0);
            q *= 1 + 0.07f * Noise.At(p.X * 3 + r.Seed % 97, p.Y * 3 + p.Z * 2, r.Seed);
            return q * size + new Vector3(0, size.Y * 0.35f, 0);
        })];
        Shape shape = new();
        for (int i = 0; i < triangles.Length; i += 3)
            Facet(shape, r, i, points[triangles[i]], points[triangles[i + 1]], points[triangles[i + 2]], r.A * (0.85f + 0.3f * Noise.Random(i, 0, r.Seed)));
        return shape;
    }

    private static void Facet(Shape shape, Recipe r, int number, Vector3 a, Vector3 b, Vector3 c, Vector3 color, float contact = 0.6f, Vector3? outward = null)
    {
        Vector3 normal = Vector3.Cross(b - a, c - a);
        if (normal.LengthSquared() < 1e-10f)
            return;
        normal = Vector3.Normalize(normal);
        if (Vector3.Dot(normal, outward ?? a + b + c) < 0)
            normal = -normal;
        Vector3 paint = OnTop(r, color, Noise.Step(0.45f, 0.85f, normal.Y + 0.15f * (Noise.Random(number, 1, r.Seed) - 0.5f)));
        int at = shape.Corners.Count;
        foreach (Vector3 p in (ReadOnlySpan<Vector3>)[a, b, c])
            shape.Add(p, normal, paint, 0.45f + 0.55f * Noise.Step(-0.1f, contact, p.Y));
        shape.Triangle(at, at + 1, at + 2);
    }

    /// <summary>Layers of hard and soft stone: hard ones stand out.</summary>
    private static (float Out, Vector3 Color) Layer(Recipe r, float height)
    {
        int layer = (int)MathF.Floor(height);
        float hard = Noise.Random(layer, 7, r.Seed % 5);
        return (hard, Vector3.Lerp(r.A, r.B, Noise.Random(layer, 3, 11)) * (0.82f + 0.36f * Noise.Random(layer, 5, 2)));
    }

    /// <summary>A stretch of cliff looking along +z, with a flat top that goes back.</summary>
    private static Shape Wall(Recipe r, float width, float height, float depth) => Rings(r, r.Detail == 0 ? 12 : 26, r.Detail == 0 ? 7 : 14, height, (u, v) =>
    {
        // Around the front from one end to the other; the back stays open.
        float x = (u - 0.5f) * width, bulge = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(u * 2 - 1), 5)));
        return (new Vector3(x, 0, bulge * depth - depth * 0.5f), new Vector3((u - 0.5f) * 0.8f, 0, 1));
    }, closed: false);

    private static Shape Butte(Recipe r) => Rings(r, r.Detail == 0 ? 12 : 26, r.Detail == 0 ? 7 : 15, 16, (u, v) =>
    {
        Vector3 way = new(MathF.Sin(u * MathF.Tau), 0, MathF.Cos(u * MathF.Tau));
        return (way * 6, way);
    }, closed: true);

    private static Shape Rings(Recipe r, int columns, int rows, float height, Func<float, float, (Vector3 Place, Vector3 Out)> outline, bool closed)
    {
        Shape shape = new();
        Vector3[,] points = new Vector3[columns + 1, rows + 1];
        for (int i = 0; i <= columns; i++)
            for (int j = 0; j <= rows; j++)
            {
                float u = i / (float)columns, v = j / (float)rows, y = v * height;
                int column = closed && i == columns ? 0 : i;
                var (place, away) = outline(u, v);
                float crack = Noise.At(column * 0.55f, r.Seed % 31, r.Seed), rough = Noise.At(column * 0.8f, y * 0.5f, r.Seed + 1);
                float spread = (1 - v) * (1 - v) * 3.4f + Layer(r, y * 1.1f).Out * 0.9f + crack * 1.5f + rough * 0.8f;
                float top = v == 1 ? 0.6f * Noise.At(column * 0.7f, 3, r.Seed + 2) - 0.3f : 0;
                points[i, j] = place + away * spread + new Vector3(0, y + top - (j == 0 ? 1.5f : 0), 0);
            }
        for (int i = 0; i < columns; i++)
            for (int j = 0; j < rows; j++)
            {
                Vector3 color = Layer(r, (j + 0.5f) / rows * height * 1.1f).Color * (0.9f + 0.2f * Noise.Random(i, j, r.Seed));
                Vector3 outward = outline((i + 0.5f) / columns, 0).Out + new Vector3(0, 0.05f, 0);
                Facet(shape, r, i * 99 + j, points[i, j], points[i + 1, j], points[i + 1, j + 1], color, 3, outward);
                Facet(shape, r, i * 99 + j + 50, points[i, j], points[i + 1, j + 1], points[i, j + 1], color * 0.96f, 3, outward);
            }
        Vector3 middle = closed ? new Vector3(0, height + 0.3f, 0) : new Vector3(0, height, -8);
        for (int i = 0; i < columns; i++)
            Facet(shape, r, i, points[i, rows], points[i + 1, rows], middle, Layer(r, height * 1.1f).Color, 3, Vector3.UnitY);
        return shape;
    }

    /// <summary>A natural bridge of stone.</summary>
    private static Shape Arch(Recipe r)
    {
        Shape shape = new();
        int along = r.Detail == 0 ? 9 : 18, around = r.Detail == 0 ? 5 : 8;
        Vector3[,] points = new Vector3[along + 1, around + 1];
        for (int i = 0; i <= along; i++)
        {
            float t = i / (float)along, angle = MathF.PI * t, thick = 1.25f + 1.1f * MathF.Pow(MathF.Abs(t * 2 - 1), 2);
            Vector3 spine = new(-MathF.Cos(angle) * 6, MathF.Sin(angle) * 7.4f - 1, 0), out_ = Vector3.Normalize(new Vector3(-MathF.Cos(angle), MathF.Sin(angle) * 0.8f, 0));
            for (int j = 0; j <= around; j++)
            {
                float turn = j % around * MathF.Tau / around, size = thick * (0.85f + 0.35f * Noise.At(i * 0.7f, j % around * 1.3f, r.Seed));
                points[i, j] = spine + (out_ * MathF.Cos(turn) + Vector3.UnitZ * MathF.Sin(turn)) * size;
            }
        }
        for (int i = 0; i < along; i++)
            for (int j = 0; j < around; j++)
            {
                Vector3 centre = (points[i, j] + points[i + 1, j + 1]) / 2, color = Layer(r, centre.Y * 1.2f).Color;
                Vector3 outward = centre - new Vector3(centre.X * 0.86f, centre.Y * 0.8f, 0);
                Facet(shape, r, i * 20 + j, points[i, j], points[i + 1, j], points[i + 1, j + 1], color, 2, outward);
                Facet(shape, r, i * 20 + j + 9, points[i, j], points[i + 1, j + 1], points[i, j + 1], color * 0.95f, 2, outward);
            }
        return shape;
    }

    private static Shape Grave(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        float turn = chance.Range(-7, 7);
        if (chance.Next() < 0.35f)
        {
            shape.Box(new(0, 0.75f, 0), new(0.09f, 0.8f, 0.07f), r.A, turn);
            shape.Box(new(0, 1.05f, 0), new(0.38f, 0.09f, 0.07f), r.A, turn);
        }
        else
        {
            shape.Box(new(0, 0.4f, 0), new(0.36f, 0.45f, 0.09f), r.A, turn, r.B);
            shape.Tube(new(0, 0.82f, -0.09f), new(0, 0.82f, 0.09f), 0.36f, 0.36f, 12, r.A, r.A, 0, cap: true);
        }
        shape.Box(new(0, 0.05f, 0), new(0.5f, 0.1f, 0.25f), r.A * 0.8f, turn, r.B);
        return shape;
    }
}
