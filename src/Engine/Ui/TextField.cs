/*
 * Keeps a line of typed text and mirrors it in a label. A pointer click gives it the focus; while
 * it has that, Tick takes in the typed letters, and changes go through the setters to Show, which
 * writes label, caret and hint.
 */
using Windage.Engine.Input;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>One line of text that the player types.</summary>
public sealed class TextField : Control, IPointerClick
{
    private const float Blink = 0.5f;

    private string text = "";
    private bool focused;

    [Child("Text")] public Label Label { get; set; } = null!;

    /// <summary>Shown while it is empty.</summary>
    [Child(Optional = true)] public SceneObject? Hint { get; set; }
    public int MaxLength { get; set; } = 16;

    /// <summary>Enter was pressed.</summary>
    public event Action<string>? Entered;

    public string Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            text = value;
            Show();
        }
    }

    /// <summary>It gets what is typed.</summary>
    [Hidden]
    public bool IsFocused
    {
        get => focused;
        set
        {
            focused = value;
            Show();
        }
    }

    void IPointerClick.OnPointerClick(in Pointer pointer) => IsFocused = CanBePressed;

    protected internal override void OnStart() => Show();

    protected internal override void Tick()
    {
        if (!focused)
            return;
        // A touch that begins outside ends the focus, yet letters of the same tick are still
        // taken.
        foreach (Touch touch in Touches.All)
            if (touch.Phase == TouchPhase.Began && !Object.Rect!.Contains(touch.Position))
                IsFocused = false;
        // Max keeps a backspace on empty text in range. MaxLength limits typing only, not what
        // code sets.
        foreach (char letter in Keys.Text)
            Text = letter == '\b' ? text[..Math.Max(text.Length - 1, 0)] : text.Length < MaxLength && !char.IsControl(letter) ? text + letter : text;
        if (Keys.WasPressed(Key.Enter))
        {
            // Focus goes first, so a listener may give it back.
            IsFocused = false;
            Entered?.Invoke(text);
        }
        // Needed even without typing, since the caret blinks with the time.
        Show();
    }

    private void Show()
    {
        if (Label)
            (Label.AsTyped, Label.Text) = (true, focused && Time.Real % (2 * Blink) < Blink ? text + "|" : text);
        if (Hint)
            Hint.Active = text.Length == 0 && !focused;
    }
}
