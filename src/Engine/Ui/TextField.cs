using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>One line of text that the player types.</summary>
public sealed class TextField : Control
{
    private string text = "";

    [Child("Text")] public Label Label { get; set; } = null!;

    /// <summary>Shown while it is empty.</summary>
    [Child(Optional = true)] public SceneObject? Hint { get; set; }
    public int MaxLength { get; set; } = 16;
    [Hidden] public bool IsFocused { get; set; }

    public event Action<string>? Changed, Entered;

    public string Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            text = value;
            Changed?.Invoke(value);
        }
    }

    internal void Enter() => Entered?.Invoke(text);
}
