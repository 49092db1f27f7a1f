using Windage.Ui.Menus.Lobby;
using Windage.Ui.Results;

namespace Windage.Rewards.Results;

/// <summary>The result of other battles than levels, shown in the lobby: a box with the gold that they brought. Then the map is there again.</summary>
public sealed class SettlePanelOfGolds : Component, IResultPanel
{
    public void showWinOrLose(PlayerShootParam result, Action tryMore)
    {
        if (CountdownSettlement.Open(Return) is not { } box)
        {
            Return();
            return;
        }
        // It waits for the map like all that a battle brings.
        box.OnSettleCurrency(result, 0);
        box.PalyEnterAni();
    }

    private void Return()
    {
        if (Object.GetInParents<GameView>() is { } lobby)
        {
            lobby.ShowMap(true);
            lobby.bGView.bgImg.Object.Active = false;
        }
        Object.Destroy();
        AppFacade.Instance.SendNotification(EventsEnum.READY);
    }
}
