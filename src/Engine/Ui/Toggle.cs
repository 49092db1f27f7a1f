using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A button that stays on or off; in a group, one of several.</summary>
public sealed class Toggle : Control
{
    private bool isOn;

    /// <summary>Shown while it is on, and while it is off.</summary>
    [Child(Optional = true)] public SceneObject? Mark { get; set; }
    [Child(Optional = true)] public SceneObject? OffMark { get; set; }

    /// <summary>None takes the nearest group above it.</summary>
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

    /// <summary>Sets it without telling the listeners.</summary>
    public void SetSilently(bool on) => isOn = on;

    /// <summary>As a finger does, when it can be pressed.</summary>
    public void Click()
    {
        if (Interactable && IsRunning)
            IsOn = !IsOn;
    }
}
