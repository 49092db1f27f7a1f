using Windage.Ui.Menus.Lobby;

namespace Windage.Ui.Menus;

/// <summary>The parts above that the menus ask, or tell what the player does. Each puts itself here; until then nobody answers or reads.</summary>
public sealed class MenuLinks : Singleton<MenuLinks>
{
    public IMenuReports Reports { get; set; } = new NoReports();

    private sealed class NoReports : IMenuReports;
}

public interface IMenuReports : ILobbyReports
{
    void LogFirstLogin() { }
    void LogClickBtnReview(int level) { }
    void LogReview(int level, bool rates) { }
    void LogLevelReplay(int level) { }

    /// <summary>Told that his weapon is too weak for a level, the player improves it, or goes in all the same.</summary>
    void UpdateTip(int level, bool selectUpdate) { }

    void LogResult(int level, ShootPhase medal) { }

    /// <summary>The player left a battle before its end.</summary>
    void LogLevelInterrupted(int level) { }

    /// <summary>The player gave up a battle of the dungeon.</summary>
    void LogDungeonQuit(int level, int shots) { }
}
