using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A button that stays on or off; in a group, one of several.</summary>
[Requires(typeof(UiRect))]
public sealed class Toggle : Component
{
    private bool isOn;

    public bool Interactable { get; set; } = true;

    /// <summary>Shown while it is on.</summary>
    [Child(Optional = true)] public SceneObject? Mark { get; set; }
    public ToggleGroup? Group { get; set; }

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            Changed?.Invoke(value);
        }
    }
}

/// <summary>At most one of its toggles is on.</summary>
public sealed class ToggleGroup : Component
{
    public bool AllowNone { get; set; }
}
