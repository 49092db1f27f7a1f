using Windage.Engine.Rendering;

namespace Windage.Core.Panels;

/// <summary>Draws the upper and the lower edge of its object in where notches or bars take some of the screen's height.</summary>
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
