using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Results;

namespace Windage.Rewards.Results;

/// <summary>The result of other battles than levels, shown in the lobby: a box with the gold that they brought. Then the map is there again.</summary>
public sealed class SettlePanelOfGolds : Component, IResultPanel, IAnswersEscape
{
    [Child] public OpenGoldBoxCtrl openGoldBoxCtrl { get; set; } = null!;
    [Child] public SettleAniCtrl medals { get; set; } = null!;
    [Child] public SceneObject goFx { get; set; } = null!;

    public void showWinOrLose(PlayerShootParam result, Action tryMore)
    {
        openGoldBoxCtrl.golds = (result.getCurrencies ?? []).Where(static won => won.type == CurrencyType.Dollar).Sum(static won => won.value);
        openGoldBoxCtrl.OnReceivedGolds = () => GameView.CloseResult(Object);
        SoundManager.Instance.Play(GlobalConstans.SE_CLASSIC_RESULT_WIN);
        medals.PlayStarAni(result, result.residueBullets, () =>
        {
            openGoldBoxCtrl.OnEnter();
            goFx.Active = openGoldBoxCtrl.golds > 0;
        });
    }

    public void Escape()
    {
        if (openGoldBoxCtrl.btnGet.CanBePressed)
            openGoldBoxCtrl.btnGet.Click();
    }
}
