using System.Numerics;

namespace Windage.Engine.Rendering.Fields;

/// <summary>A point of a prop before it is lit.</summary>
/// <param name="Color">Negative red: takes the colour of the ground it stands on.</param>
/// <param name="Ambient">How much of the sky it sees.</param>
/// <param name="Through">How much sun comes through from behind, as in leaves.</param>
/// <param name="Sway">How far the wind moves it.</param>
internal readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector3 Color, float Ambient = 1, float Through = 0, float Sway = 0);

/// <summary>Triangles of a prop, in metres, standing on the origin and looking along +z.</summary>
internal sealed class Shape
{
    public List<Corner> Corners { get; } = [];
    public List<int> Indices { get; } = [];

    public int Add(Vector3 place, Vector3 normal, Vector3 color, float ambient = 1, float through = 0, float sway = 0)
    {
        Corners.Add(new Corner(place, normal, color, ambient, through, sway));
        return Corners.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        Indices.Add(a);
        Indices.Add(b);
        Indices.Add(c);
    }

    /// <summary>Corners in order around.</summary>
    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Gives each triangle a front, clockwise on the side that its normals show to.</summary>
    public void TurnOutward()
    {
        for (int i = 0; i + 2 < Indices.Count; i += 3)
        {
            Corner a = Corners[Indices[i]], b = Corners[Indices[i + 1]], c = Corners[Indices[i + 2]];
            if (Vector3.Dot(Vector3.Cross(b.Place - a.Place, c.Place - a.Place), a.Normal + b.Normal + c.Normal) < 0)
                (Indices[i + 1], Indices[i + 2]) = (Indices[i + 2], Indices[i + 1]);
        }
    }

    /// <summary>Each triangle once more, turned round: for whoever sees it from behind.</summary>
    public void AddBacks()
    {
        for (int i = 0, count = Indices.Count; i + 2 < count; i += 3)
            Triangle(Indices[i], Indices[i + 2], Indices[i + 1]);
    }

    /// <summary>A flat four-cornered face with a normal of its own.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 color, float ambient = 1, Vector3? outward = null)
    {
        Vector3 normal = Vector3.Cross(c - a, d - b);
        normal = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : Vector3.UnitY;
        if (Vector3.Dot(normal, outward ?? Vector3.UnitY) < 0)
            normal = -normal;
        Quad(Add(a, normal, color, ambient), Add(b, normal, color, ambient), Add(c, normal, color, ambient), Add(d, normal, color, ambient));
    }

    public void Add(Shape part, Matrix4x4 place)
    {
        int first = Corners.Count;
        foreach (Corner corner in part.Corners)
            Corners.Add(corner with { Place = Vector3.Transform(corner.Place, place), Normal = Vector3.Normalize(Vector3.TransformNormal(corner.Normal, place)) });
        foreach (int index in part.Indices)
            Indices.Add(index + first);
    }

    /// <summary>A round bar that may taper. Thick ones get uneven sides, as bark has.</summary>
    /// <param name="inside">What its cap shows; cut wood is lighter.</param>
    public void Tube(Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides, Vector3 fromColor, Vector3 toColor, float sway = 0, bool cap = false, Vector3? inside = null)
    {
        Vector3 along = Vector3.Normalize(to - from);
        var (u, v) = Across(along);
        int first = Corners.Count;
        for (int i = 0; i <= sides; i++)
        {
            Vector3 out_ = Around(i);
            float uneven = sides > 6 ? 0.72f + 0.5f * Noise.Random(i % sides, (int)(fromRadius * 999), 5) : 1;
            Add(from + out_ * fromRadius, out_, fromColor * uneven);
            Add(to + out_ * toRadius, out_, toColor * uneven, 1, 0, sway);
        }
        for (int i = 0; i < sides; i++)
            Quad(first + i * 2, first + i * 2 + 2, first + i * 2 + 3, first + i * 2 + 1);
        if (cap)
            Disc(to, along, toRadius, sides, inside ?? toColor * 1.6f, inside ?? toColor * 1.5f, sway);

        Vector3 Around(int i) => u * MathF.Cos(i * MathF.Tau / sides) + v * MathF.Sin(i * MathF.Tau / sides);
    }

    public void Disc(Vector3 centre, Vector3 normal, float radius, int sides, Vector3 middle, Vector3 edge, float sway = 0)
    {
        var (u, v) = Across(normal);
        int first = Add(centre, normal, middle, 1, 0, sway);
        for (int i = 0; i <= sides; i++)
            Add(centre + (u * MathF.Cos(i * MathF.Tau / sides) + v * MathF.Sin(i * MathF.Tau / sides)) * radius, normal, edge, 1, 0, sway);
        for (int i = 1; i <= sides; i++)
            Triangle(first, first + i, first + i + 1);
    }

    private static (Vector3 U, Vector3 V) Across(Vector3 along)
    {
        Vector3 u = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        return (u, Vector3.Cross(along, u));
    }

    private static readonly Vector3[] Sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];

    /// <summary>A box around its centre, turned by degrees to the right.</summary>
    /// <param name="below">How much of the light from all round gets under it.</param>
    public void Box(Vector3 centre, Vector3 half, Vector3 color, float turn = 0, Vector3? top = null, float below = 0.3f)
    {
        Matrix4x4 turned = Matrix4x4.CreateRotationY(turn * MathF.PI / 180);
        foreach (Vector3 normal in Sides)
        {
            Vector3 u = normal.Y != 0 ? Vector3.UnitX : Vector3.UnitY, w = Vector3.Cross(normal, u);
            Vector3 n = Vector3.TransformNormal(normal, turned), paint = normal.Y > 0 ? top ?? color : color;
            float ambient = normal.Y < 0 ? below : 1;
            Quad(At(-1, -1), At(1, -1), At(1, 1), At(-1, 1));

            int At(int s, int t) => Add(Vector3.Transform((normal + u * s + w * t) * half, turned) + centre, n, paint, ambient);
        }
    }

    /// <summary>A beam from place to place.</summary>
    public void Beam(Vector3 from, Vector3 to, float thick, Vector3 color)
    {
        Vector3 along = Vector3.Normalize(to - from), side = MathF.Abs(along.Y) > 0.95f ? Vector3.UnitX : Vector3.Normalize(Vector3.Cross(Vector3.UnitY, along));
        Vector3 up = Vector3.Cross(along, side), s = side * thick / 2, u = up * thick / 2;
        Face(from - s + u, to - s + u, to + s + u, from + s + u, color, 1, up);
        Face(from - s - u, to - s - u, to + s - u, from + s - u, color, 0.5f, -up);
        Face(from + s - u, to + s - u, to + s + u, from + s + u, color, 0.9f, side);
        Face(from - s - u, to - s - u, to - s + u, from - s + u, color, 0.9f, -side);
    }

    private static readonly (Vector3[] Points, int[] Triangles)[] Balls = [.. Enumerable.Range(0, 4).Select(MakeBall)];

    /// <summary>A ball of radius 1 made of 20 triangles, each split into four that many times.</summary>
    public static (Vector3[] Points, int[] Triangles) Ball(int splits) => Balls[splits];

    private static (Vector3[], int[]) MakeBall(int splits)
    {
        const float p = 1.618034f;
        List<Vector3> points = [new(-1, p, 0), new(1, p, 0), new(-1, -p, 0), new(1, -p, 0), new(0, -1, p), new(0, 1, p), new(0, -1, -p), new(0, 1, -p), new(p, 0, -1), new(p, 0, 1), new(-p, 0, -1), new(-p, 0, 1)];
        for (int i = 0; i < 12; i++)
            points[i] = Vector3.Normalize(points[i]);
        List<int> triangles =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        for (int s = 0; s < splits; s++)
        {
            Dictionary<(int, int), int> middles = [];
            List<int> finer = [];
            for (int i = 0; i < triangles.Count; i += 3)
            {
                int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2], ab = Middle(a, b), bc = Middle(b, c), ca = Middle(c, a);
                finer.AddRange([a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca]);
            }
            triangles = finer;

            int Middle(int a, int b)
            {
                (int, int) key = a < b ? (a, b) : (b, a);
                if (!middles.TryGetValue(key, out int at))
                {
                    middles[key] = at = points.Count;
                    points.Add(Vector3.Normalize(points[a] + points[b]));
                }
                return at;
            }
        }
        return ([.. points], [.. triangles]);
    }
}
