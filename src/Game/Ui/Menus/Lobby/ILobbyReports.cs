namespace Windage.Ui.Menus.Lobby;

/// <summary>What the lobby tells of the screens that open and unlock there.</summary>
public interface ILobbyReports
{
    void OnMateFunctionUnlock() { }
    void OnEnterMatePanel() { }
    void OnUnLockRank() { }
    void OnEnterRankingPanel() { }
    void OnEnterTalent(int point) { }
    void OnEnterDungeon(string enterMethod, int periodNum) { }
    void OnLottery10Unlock() { }
    void OnEnterLottery10(int level) { }
    void TaskOnEnter(int level) { }
}
