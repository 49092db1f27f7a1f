using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Something to press. While it can't be pressed, it and all below it are drawn grey.</summary>
[Requires(typeof(UiRect))]
public abstract class Control : Component
{
    public bool Interactable { get; set; } = true;

    /// <summary>A finger holds it down.</summary>
    [Hidden] public bool IsHeld { get; internal set; }

    /// <summary>It and every group above it allow it.</summary>
    [Hidden]
    public bool CanBePressed
    {
        get
        {
            if (!Interactable || !IsRunning)
                return false;
            for (UiRect? at = Object.Rect; at is not null; at = at.Above)
                if (at.Group is { Enabled: true, Interactable: false })
                    return false;
            return true;
        }
    }

    internal override void OnAttached() => Object.GetOrAddRect().Control ??= this;

    protected internal override void OnDisabled() => IsHeld = false;
}
