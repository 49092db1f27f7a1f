namespace Windage.Ui.Menus.Lobby;

/// <summary>The result of a practice battle, which shows itself.</summary>
public interface IPracticeResult
{
    void showWinOrLose(CsGameView csView, PlayerShootParam result);
}

/// <summary>The practice range: its main panel, its battles and their results. It is there while one of its panels is.</summary>
public sealed class CsGameView : Component
{
    /// <summary>Sent with the level by whoever leads into a battle here.</summary>
    public const string Enter = "ENTER_LEVEL_CS";

    private static bool IsWide => UIManager.isHorizontalVersion;

    protected override void OnCreated() => EventBus.AddListener<int>(Enter, DoJobPractice, permanent: true);
    protected override void OnDestroyed() => EventBus.RemoveListener<int>(Enter, DoJobPractice);

    public static CsGameView Open() => new SceneObject("Practice").Add<CsGameView>();

    public SceneObject? ShowMainPanel() => Make(IsWide ? "UnPack/DungeonPorTrait/PracticeMainPanelHor" : "UnPack/Dungeon/PracticeMainPanelVertical");

    public void showWinOrlose(PlayerProxy proxy)
    {
        if (Make(IsWide ? "UnPack/DungeonPorTrait/BattleResultPanel" : "UnPack/Dungeon/BattleResultPanelVertical")?.Get<IPracticeResult>() is { } panel)
            panel.showWinOrLose(this, proxy.shootParam);
    }

    /// <summary>Starts a battle, unless one is being entered.</summary>
    public void DoJobPractice(int stageId) => GameMediator.DoJobPractice(stageId);

    private SceneObject? Make(string path) => Resources.Load<Template>(path)?.Instantiate(Object);
}
