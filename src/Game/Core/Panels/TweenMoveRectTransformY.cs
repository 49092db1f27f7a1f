namespace Windage.Core.Panels;

/// <summary>Moves its object up or down between two heights. It waits at the first place; on its way it keeps to its anchor's line.</summary>
public sealed class TweenMoveRectTransformY : CurveTween
{
    public Vector2 from { get; set; } = Vector2.One;
    public Vector2 to { get; set; } = Vector2.One;

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Rect!.Anchored = from;
    }

    protected override void Show(float way) => Object.Rect!.Anchored = new Vector2(0, from.Y + (to.Y - from.Y) * way);
}
