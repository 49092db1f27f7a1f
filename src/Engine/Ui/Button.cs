using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

[Requires(typeof(UiRect))]
public sealed class Button : Component
{
    [Short("btn", Adds = true)] public bool Interactable { get; set; } = true;

    public event Action? Clicked;

    /// <summary>As a finger does, when it can be pressed.</summary>
    public void Click()
    {
        if (Interactable && IsRunning)
            Clicked?.Invoke();
    }

    public void RemoveListeners() => Clicked = null;
}
