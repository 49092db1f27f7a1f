namespace Windage.Core.Panels;

/// <summary>Moves the top and bottom edges of its object inwards on screens where notches or bars take some of the height.</summary>
public sealed class FullScreenAdapter : Component
{
    public float topOffset { get; set; } = -44;
    public float bottomOffset { get; set; }

    protected override void OnStart()
    {
        if (Screen.Notches is { Y: > 0 } or { W: > 0 })
            OnChange();
    }

    public void OnChange()
    {
        if (Object.Rect is not { } rect)
            return;
        rect.OffsetMax = rect.OffsetMax with { Y = topOffset };
        rect.OffsetMin = rect.OffsetMin with { Y = bottomOffset };
    }
}
