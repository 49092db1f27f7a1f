namespace Windage.Ui.Menus.Pause;

/// <summary>The button that closes a dialog: Escape presses it.</summary>
[Requires(typeof(Button))]
public sealed class EscapeButton : Component, IAnswersEscape
{
    /// <summary>A dialog that has only just come by itself stays: whoever meant to pause would have refused it unread.</summary>
    public void Escape()
    {
        if (!UiGroup.IsUnread(Object))
            Require<Button>().Click();
    }
}
