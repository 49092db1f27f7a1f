namespace Windage.Ui.Menus.Lobby;

// Results that are shown in the lobby, once the battle has led back there.
public sealed partial class GameMediator
{
    public void showWinOrLose()
    {
        PlayerProxy player = PlayerProxy.Instance;
        PlayerShootParam result = player.shootParam;
        int level = player.param.choosenFieldID;
        bool isWon = result.winLose == WinOrLose.Win;
        if (isWon)
        {
            player.changeParam(player.param.gameType);
            EventBus.Broadcast("BATTLE_END", level);
            view.showWinOrlose(player.param, result, enterLevel);
        }
        MenuLinks.Instance.Reports.LogResult(level, isWon ? result.phase : ShootPhase.Fail);
        EventBus.Broadcast("UI_OPEN", isWon ? UIEnum.Vectory : UIEnum.Failure);
    }

    /// <summary>The last level once more.</summary>
    public static void enterLevel() => GlobalDataSource.Instance.EnterLevel(PlayerProxy.Instance.param.choosenFieldID);
}
