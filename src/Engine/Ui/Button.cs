using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

[Tag("button")]
public sealed class Button : Control, IPointerClick
{
    /// <summary>Makes an element a button: <c>btn="1"</c>.</summary>
    [Short("btn", Adds = true)]
    public bool IsButton
    {
        get => Enabled;
        set => Enabled = value;
    }

    public event Action? Clicked;

    /// <summary>As a finger does, when it can be pressed.</summary>
    public void Click()
    {
        if (CanBePressed)
            Clicked?.Invoke();
    }

    public void RemoveListeners() => Clicked = null;

    void IPointerClick.OnPointerClick(in Pointer pointer) => Click();
}
