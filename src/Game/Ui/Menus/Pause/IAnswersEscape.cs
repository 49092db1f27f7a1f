namespace Windage.Ui.Menus.Pause;

/// <summary>A panel in front of all others, which knows what Escape means there.</summary>
public interface IAnswersEscape
{
    void Escape();
}
