using System.Numerics;

namespace Windage.Core.Panels;

/// <summary>Moves its object up or down between two places.</summary>
public sealed class TweenMoveRectTransformY : CurveTween
{
    public Vector2 from { get; set; } = Vector2.One;
    public Vector2 to { get; set; } = Vector2.One;

    protected override void Show(float way) => Object.Rect!.Anchored = new Vector2(from.X, from.Y + (to.Y - from.Y) * way);
}
