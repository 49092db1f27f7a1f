namespace Windage.Core.Panels;

/// <summary>Moves its object up or down from where it stands.</summary>
public sealed class TweenMoveRectTransformOffset : CurveTween
{
    private Vector2 start;

    public Vector2 offset { get; set; }

    /// <summary>Takes the present place as the start.</summary>
    public void SetInitPos() => start = Object.Rect!.Anchored;

    protected override void OnCreated()
    {
        SetInitPos();
        base.OnCreated();
    }

    protected override void Show(float way) => Object.Rect!.Anchored = start with { Y = start.Y + offset.Y * way };
}
