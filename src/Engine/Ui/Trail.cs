using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A sprite drawn along a curve, such as the road of a map.</summary>
[Tag("trail")]
public sealed class Trail : Graphic
{
    private const float Step = 14, MostSteps = 2000;

    private readonly Curve curve = new();
    private string path = "";

    [Short("s")] public Sprite? Sprite { get; set; }

    /// <summary>In SVG's path language with M, L and C, counted from the rectangle's lower left corner, y up.</summary>
    [Short("d")]
    public string Path
    {
        get => path;
        set
        {
            path = value;
            curve.Read(value);
        }
    }

    public float Width { get; set; } = 40;

    /// <summary>The first part of it, 0 to 1, has the tint; the rest has this one.</summary>
    public float Amount { get; set; } = 1;
    public Color Rest { get; set; } = Color.White;

    /// <summary>The place at a share of its length, 0 to 1, counted from the rectangle's lower left corner.</summary>
    public Vector2 PointAt(float share) => curve.At(share * curve.Length, out _);

    public float DistanceTo(Vector2 point) => curve.DistanceTo(point);

    internal override Vector2 Measure(float width) => Vector2.Zero;

    internal override void Paint(Painter painter, in Brush brush)
    {
        if (Sprite is null || curve.Length <= 0 || Atlas.Shared.Find(Sprite, Sprite.Size.X, Sprite.Size.Y) is not { } region)
            return;
        Matrix4x4 place = brush.PixelsFrom(-Rect.Pivot * Rect.Size);
        uint done = brush.Mix(Tint), rest = brush.Mix(Rest);
        int count = (int)Math.Clamp(curve.Length / Step, 1, MostSteps);
        Vector2 left = default, right = default;
        for (int i = 0; i <= count; i++)
        {
            Vector2 at = curve.At(curve.Length * i / count, out Vector2 way), side = new Vector2(-way.Y, way.X) * (Width / 2);
            Vector2 nextLeft = (at + side) * brush.Scale, nextRight = (at - side) * brush.Scale;
            if (i > 0)
            {
                uint color = i <= count * Amount ? done : rest;
                painter.Strip(new Painter.Stamp(place, brush, brush.Effect()) { FootColor = color, TopColor = color, Material = Material }, region, left, right, nextRight, nextLeft);
            }
            (left, right) = (nextLeft, nextRight);
        }
    }
}
