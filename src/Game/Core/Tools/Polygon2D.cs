namespace Windage.Core.Tools;

/// <summary>An area given by the corners of its outline, in order.</summary>
public class Polygon2D(Vector2[] vects)
{
    public Vector2[] Vects { get; } = vects;

    /// <summary>Each edge that lies to the left of the point takes it in or out.</summary>
    public bool PointInPolygon(Vector2 point)
    {
        bool inside = false;
        for (int i = 0, j = Vects.Length - 1; i < Vects.Length; j = i++)
        {
            Vector2 a = Vects[i], b = Vects[j];
            if (a.Y < point.Y != b.Y < point.Y && a.X + (point.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X) < point.X)
                inside = !inside;
        }
        return inside;
    }
}

/// <summary>The mirror image of one, left for right.</summary>
public sealed class Inverse_Polygon2D : Polygon2D
{
    private Inverse_Polygon2D(Vector2[] vects) : base(vects) { }

    public static Inverse_Polygon2D create(Vector2[] vects) => new([.. vects.Select(static v => v with { X = -v.X })]);
}
