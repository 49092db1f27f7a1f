using Windage.Rewards.Stamina;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Results;

namespace Windage.Rewards.Results;

/// <summary>The result of a level, shown in the lobby: a lost one can be tried again, a won one leads on. Now and then a parachute brings something.</summary>
public abstract class LobbyResult : Component, IResultPanel, IAnswersEscape
{
    private const int FirstOfferLevel = 15, MostOffers = 5, LevelText = 50001;
    private const float OfferChance = 0.17f;

    private Action DoJob = static () => { };

    [Child] public SceneObject WinState { get; set; } = null!;
    [Child] public SceneObject FailState { get; set; } = null!;
    [Child("Title/Text")] public Label Title { get; set; } = null!;
    [Child("WinState/Stars")] public SceneObject Stars { get; set; } = null!;
    [Child("WinState/Buttons")] public SceneObject Buttons { get; set; } = null!;
    [Child("WinState/Buttons/BtnReplay")] public Button BtnReplay { get; set; } = null!;
    [Child("WinState/Buttons/BtnNext")] public Button BtnNext { get; set; } = null!;
    [Child("WinState/BtnReward")] public Button BtnReward { get; set; } = null!;
    [Child("FailState/TxtFailScore")] public Label TxtFailScore { get; set; } = null!;
    [Child("FailState/BtnFailHome")] public Button BtnFailHome { get; set; } = null!;
    [Child("FailState/BtnFailReplay")] public Button BtnFailReplay { get; set; } = null!;

    protected PlayerShootParam ShootParam { get; private set; }
    protected int CurrLevel { get; private set; }
    protected int MaxLevel { get; private set; }

    private bool IsWon => ShootParam.winLose == WinOrLose.Win;

    public void showWinOrLose(PlayerShootParam result, Action tryMore)
    {
        (ShootParam, DoJob) = (result, tryMore);
        (CurrLevel, MaxLevel) = (PlayerProxy.Instance.param.choosenFieldID, PlayerProxy.Instance.maxlevel);
        (WinState.Active, FailState.Active) = (IsWon, !IsWon);
        Title.Text = $"{Texts.GetLanguage(LevelText)} {CurrLevel}";
        SoundManager.Instance.Play(IsWon ? GlobalConstans.SE_CLASSIC_RESULT_WIN : GlobalConstans.SE_RESULT_LOSE);
        BtnFailHome.Clicked += BackBtnOnClick;
        BtnFailReplay.Clicked += enterLevelOnClick;
        BtnNext.Clicked += enterLevelOnClick;
        BtnReplay.Clicked += Replay;
        BtnReward.Clicked += OnClickReward;
        // What the first star asks for stands beside what was reached.
        TxtFailScore.Text = DataManager.Instance.csvData.GetChallengeDataByID(CurrLevel)?.Condition is [var first, ..] ? $"{result.score} / {first}" : $"{result.score}";
        if (!IsWon)
            return;
        for (int i = 0; i < Stars.ChildCount; i++)
            Stars.Child(i)["Won"].Active = result.phase > ShootPhase.Copper + (byte)i - 1;
        Buttons.Active = BtnReward.Object.Active = false;
        ShowWin();
    }

    protected abstract void ShowWin();

    public void Escape()
    {
        if (!IsWon || Buttons.Active)
            BackBtnOnClick();
    }

    protected static void RefreshPurse() => World.Current.Scenes.FindComponent<GameBGView>()?.Refresh();

    // ---- what comes by parachute, now and then

    protected void PlayParachuteAni()
    {
        int last = CurrLevel % 10;
        if (CurrLevel < FirstOfferLevel || last is 0 or 6 || !StateLinks.Instance.Ads.IsInitialized || UIManager.RewardExhibitionCount > MostOffers
            || !(CurrLevel == FirstOfferLevel && MaxLevel == FirstOfferLevel) && !World.Current.Dice.Chance(OfferChance))
            return;
        UIManager.RewardExhibitionCount++;
        BtnReward.Object.Active = true;
        Require<ClipPlayer>().Play("WinRewardParachute");
    }

    private void OnClickReward()
    {
        BtnReward.Object.Active = false;
        if (CountdownSettlement.Open(RefreshPurse) is not { } settle)
            return;
        settle.ThreeStarCurrency(CurrLevel);
        settle.PalyEnterAni();
    }

    // ---- the ways on

    /// <summary>To the card of the next level, or of this one once more; past the last level there is only the map.</summary>
    protected void enterLevelOnClick()
    {
        if (!IsWon && PhysicalContrl.physicalVaule > 0)
        {
            DoJob();
            return;
        }
        int level = IsWon ? CurrLevel + 1 : CurrLevel;
        BackBtnOnClick();
        if (DataManager.Instance.csvData.ChallengeData.Has(level))
            ToEvaluate.OnChoise(level);
    }

    /// <summary>In the same air.</summary>
    private void Replay()
    {
        DoJob();
        ShootView.IsOpenWindEnter.Value = ShootView.IsOpenWindScrene;
    }

    private void BackBtnOnClick()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        GameView.CloseResult(Object);
    }
}
