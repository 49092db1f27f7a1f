namespace Windage.Ui.Menus.Pause;

/// <summary>The button that closes a dialog: Escape presses it.</summary>
[Requires(typeof(Button))]
public sealed class EscapeButton : Component, IAnswersEscape
{
    public void Escape() => Require<Button>().Click();
}
