namespace Windage.Ui.Results;

/// <summary>A result that is shown in the lobby.</summary>
public interface IResultPanel
{
    /// <param name="tryMore">Plays the level again.</param>
    void showWinOrLose(PlayerShootParam result, Action tryMore);
}
