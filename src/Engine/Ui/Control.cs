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
}
