using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>At most one of its toggles is on.</summary>
public sealed class ToggleGroup : Component
{
    public bool AllowNone { get; set; }

    /// <summary>The one that is on.</summary>
    [Hidden] public Toggle? Chosen { get; internal set; }
}
