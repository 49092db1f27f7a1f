using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A sprite drawn along a curve, such as the road of a map.</summary>
[Tag("trail")]
public sealed class Trail : Graphic
{
    [Short("s")] public Sprite? Sprite { get; set; }

    /// <summary>The curve in SVG's path language, y up.</summary>
    [Short("d")] public string Curve { get; set; } = "";
    public float Width { get; set; } = 40;

    /// <summary>The place at a share of its length, 0 to 1, from the rectangle's lower left corner.</summary>
    public Vector2 PointAt(float share) => default;

    public float DistanceTo(Vector2 point) => 0;
    internal override Vector2 Measure(float width) => default;
    internal override void Paint(Painter painter, in Brush brush) { }
}
