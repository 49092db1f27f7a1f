using Windage.Engine.Assets;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The result of a practice battle, which shows itself.</summary>
public interface IPracticeResult
{
    void showWinOrLose(CsGameView csView, PlayerShootParam result);
}

/// <summary>The practice range: its main panel, its battles and their results.</summary>
public sealed class CsGameView : Component
{
    private static bool IsWide => UIManager.isHorizontalVersion;

    public static SceneObject? ShowMainPanel() =>
        Make(IsWide ? "UnPack/DungeonPorTrait/PracticeMainPanelHor" : "UnPack/Dungeon/PracticeMainPanelVertical");

    public void showWinOrlose(PlayerProxy proxy) =>
        Make(IsWide ? "UnPack/DungeonPorTrait/BattleResultPanel" : "UnPack/Dungeon/BattleResultPanelVertical")?.Get<IPracticeResult>()?.showWinOrLose(this, proxy.shootParam);

    /// <summary>Starts a battle, unless one is being entered.</summary>
    public static void DoJobPractice(int stageId) => GameMediator.DoJobPractice(stageId);

    private static SceneObject? Make(string path) => Resources.Load<Template>(path)?.Instantiate();
}
