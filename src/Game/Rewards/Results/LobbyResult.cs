/*
 * Runs what the lobby's result panels share. showWinOrLose comes first: it stores the result,
 * fills the labels, wires the buttons and, after a win, hides the button row and calls the
 * subclass's ShowWin. The subclass shows the buttons when its own display is over and can call
 * PlayParachuteAni for an extra offer. Replaying runs the stored DoJob; other ways on close the
 * panel through BackBtnOnClick, and enterLevelOnClick then schedules the card of the level to
 * play.
 */
using Windage.Rewards.Stamina;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Results;

namespace Windage.Rewards.Results;

/// <summary>The result of a level, shown in the lobby: a lost one can be tried again, a won one leads on. Now and then a parachute brings something.</summary>
public abstract class LobbyResult : Component, IResultPanel, IAnswersEscape
{
    private const int FirstOfferLevel = 15, MostOffers = 5, LevelText = 50001;
    private const float OfferChance = 0.17f;

    /// <summary>What was won flies to the purse before the next level's card comes.</summary>
    private const float GoesOnAfter = 2.3f;

    /// <summary>
    /// Starts the level again; does nothing until showWinOrLose has set it.
    /// </summary>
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
    [Child] public CurrencyAniCtrl Currency { get; set; } = null!;

    protected PlayerShootParam ShootParam { get; private set; }
    protected int CurrLevel { get; private set; }
    protected int MaxLevel { get; private set; }

    private bool IsWon => ShootParam.winLose == WinOrLose.Win;

    /// <summary>
    /// Call it once for a panel: the handlers are added on each call, so a second one would make
    /// every click count twice.
    /// </summary>
    public void showWinOrLose(PlayerShootParam result, Action tryMore)
    {
        (ShootParam, DoJob) = (result, tryMore);
        (CurrLevel, MaxLevel) = (PlayerProxy.Instance.param.choosenFieldID, PlayerProxy.Instance.maxlevel);
        (WinState.Active, FailState.Active) = (IsWon, !IsWon);
        // Coins fly to the purse of the lobby behind; without one, Currency keeps the labels it
        // has.
        if (Purse is { } purse)
            (Currency.coinsTxt, Currency.diamondsTxt) = (purse.dollarTxt, purse.diamondTxt);
        Title.Text = $"{Texts.GetLanguage(LevelText)} {CurrLevel}";
        SoundManager.Instance.Play(IsWon ? GlobalConstans.SE_CLASSIC_RESULT_WIN : GlobalConstans.SE_RESULT_LOSE);
        BtnFailHome.Clicked += BackBtnOnClick;
        BtnFailReplay.Clicked += enterLevelOnClick;
        BtnNext.Clicked += enterLevelOnClick;
        BtnReplay.Clicked += Replay;
        BtnReward.Clicked += OnClickReward;
        // What the first star asks for stands beside what was reached.
        ChallengeDataDefine? level = DataManager.Instance.csvData.GetChallengeDataByID(CurrLevel);
        TxtFailScore.Text = level?.Condition is [var first, ..] ? $"{result.score} / {first}" : $"{result.score}";
        // Levels against the clock are played once.
        BtnReplay.Object.Active = level?.ConstraintType != (int)Enum_ConstraintType.Time;
        if (!IsWon)
            return;
        // Star i lights from phase Copper + i upward: the first at Copper, the third two steps
        // above it.
        for (int i = 0; i < Stars.ChildCount; i++)
            Stars.Child(i)["Won"].Active = result.phase > ShootPhase.Copper + (byte)i - 1;
        Buttons.Active = BtnReward.Object.Active = false;
        ShowWin();
    }

    /// <summary>
    /// Called with the button row hidden. An implementation has to set Buttons active in the end,
    /// or neither the buttons nor Escape lead out of a won level.
    /// </summary>
    protected abstract void ShowWin();

    public void Escape()
    {
        // After a win, Escape waits for the buttons, so it can't cut off what ShowWin still plays.
        if (!IsWon || Buttons.Active)
            BackBtnOnClick();
    }

    private static GameBGView? Purse => World.Current.Scenes.FindComponent<GameBGView>();

    protected static void RefreshPurse() => Purse?.Refresh();

    // ---- what comes by parachute, now and then

    /// <summary>Something else is won there already.</summary>
    protected virtual bool HasPrize => false;

    protected void PlayParachuteAni()
    {
        // Winning level 15 as the farthest level brings the offer without a draw; otherwise the
        // chance is 0.17, thrown only when the other checks have passed. Levels such as 26 and 30
        // bring none.
        int last = CurrLevel % 10;
        if (HasPrize || CurrLevel < FirstOfferLevel || last is 0 or 6 || !StateLinks.Instance.Ads.IsInitialized || UIManager.RewardExhibitionCount > MostOffers
            || !(CurrLevel == FirstOfferLevel && MaxLevel == FirstOfferLevel) && !World.Current.Dice.Chance(OfferChance))
            return;
        UIManager.RewardExhibitionCount++;
        BtnReward.Object.Active = true;
        Require<ClipPlayer>().Play("WinRewardParachute");
    }

    private void OnClickReward()
    {
        BtnReward.Object.Active = false;
        if (CountdownSettlement.Open(null) is not { } settle)
            return;
        // The amount has to be set before the entrance, whose clip starts the counting.
        settle.ThreeStarCurrency(CurrLevel);
        settle.PalyEnterAni();
    }

    // ---- the ways on

    /// <summary>To the card of the next level, or of this one once more; where the open levels end there is only the map.</summary>
    protected void enterLevelOnClick()
    {
        // A lost level starts again at once while physicalVaule is above 0; at 0 the panel closes
        // and the card of the same level follows.
        if (!IsWon && PhysicalContrl.physicalVaule > 0)
        {
            DoJob();
            return;
        }
        int level = IsWon ? CurrLevel + 1 : CurrLevel;
        BackBtnOnClick();
        // Only the farthest level can run into a closed one. After an older level the next card
        // comes without this check.
        if (IsWon && CurrLevel == MaxLevel && !GameBGView.IsNextOpen)
            return;
        // Drops a card that is still waiting, so that two don't open one after the other.
        UIManager.CancelCurrRoutine();
        UIManager.cor.Value = Game.DelayedCall(() =>
        {
            UIManager.cor.Value = null;
            // The lobby may have been left during the wait; then no card opens.
            if (World.Current.Scenes.FindComponent<GameView>() is not null)
                OnPhysicalVauleNone(level);
        }, GoesOnAfter);
    }

    /// <summary>Before some levels the player is asked for a rating.</summary>
    protected virtual void OnPhysicalVauleNone(int level)
    {
        // If the rating can't be opened, Open returns null and the card comes as usual. If it
        // opens, OnChoise gets the level instead.
        if (level != Global.assessmentLevel || ToEvaluate.Open(() => ToEvaluate.OnChoise(level)) is null)
            EnterViewPanel.Open(new StageWrapperData { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(level) }, GameMediator.EnterLevel);
    }

    /// <summary>In the same air.</summary>
    private void Replay()
    {
        DoJob();
        // Set after DoJob, so this value stands over any that DoJob leaves there.
        ShootView.IsOpenWindEnter.Value = ShootView.IsOpenWindScrene;
    }

    private void BackBtnOnClick()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // Only a win moves the current level on; after a loss it stays as it is.
        if (IsWon)
            Global.currLevel = CurrLevel + 1;
        GameView.CloseResult(Object);
    }
}
