/*
 * Walks through the menus around the map as a player would, pressing buttons by their path and
 * sending Escape through the key state. The constructor starts the game and waits for the map, so
 * each test begins there with a fresh world. Tests then open the arsenal, the settings drawer, the
 * quit dialog, the rating prompt or a level's card and check where each way leads. Several
 * outcomes live in static state such as Global and BattleDataSource, which a test sets before it
 * opens the view that reads them.
 */
using Windage.Engine.Input;
using Windage.Tests.Play;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Map;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;

namespace Windage.Tests.Ui;

/// <summary>What a player finds around the map.</summary>
public sealed class LobbyTests : GameTest
{
    /// <summary>
    /// The paths end in a slash, so that the name of a button can be put right behind them.
    /// </summary>
    private const string Settings = "GameRootNew2(Clone)/Settings/", QuitCard = "QuitRootPaneNew(Clone)/GameQuit/Dialog/Card/", Prompt = "EvaluationOfPromptNew(Clone)/Dialog/Card/";
    private readonly AutoPlayer player;

    public LobbyTests()
    {
        player = new AutoPlayer(World);
        player.Start();
        World.Run(1);
    }

    /// <summary>
    /// Looked up at each use, because changing screens may replace the object.
    /// </summary>
    private QuitView Dialog => World.Scenes.FindComponent<QuitView>()!;

    private void Escape()
    {
        // Press and release get a frame each. Fed within one frame, the key could seem never to
        // have been down, and without the release a second Escape would be no new press.
        KeyState keys = World.Shared<KeyState>();
        keys.Feed(Key.Escape, down: true);
        World.Step();
        keys.Feed(Key.Escape, down: false);
        World.Step();
    }

    /// <summary>
    /// Escape in the arsenal leads back to the map. It does nothing for the dialog while the
    /// loading curtain is closed or an advert stands in front, and both are tried before the status
    /// is read, so either one getting through would show.
    /// </summary>
    [Fact]
    public void EscapeAsksOnceWhetherToQuitAndNeverInAShopOrBehindSomethingElse()
    {
        player.Press("GameRootNew2(Clone)/bGView/Bottom/Weapon");
        player.See(static () => UIBaseController.Instance?.IsOpen(UITag.WeaponMainUIPanel) == true, "the arsenal never opens");
        Escape();
        player.See(() => World.Scenes.Find("GameRootNew2(Clone)") is not null, "Escape doesn't lead out of the arsenal");

        AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "in");
        Escape();
        AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "out");
        World.Run(1);
        AdCard advert = AdCard.Open("ads.interstitial.seconds")!;
        Escape();
        advert.Object.DestroyNow();
        Assert.Equal(QuitView.QuitStatus.None, Dialog.Status);

        Escape();
        World.Run(1);
        Assert.Equal(QuitView.QuitStatus.FadeIn_End, Dialog.Status);
        player.Press(QuitCard + "btnCancel");
        World.Run(1);
        Assert.Equal(QuitView.QuitStatus.FadeOut_End, Dialog.Status);
        Assert.False(World.HasQuit);

        player.Press(Settings + "btnSetting");
        World.Run(1);
        // The drawer's button leads to the same dialog as Escape, and only the confirmation there
        // ends the game.
        player.Press(Settings + "Drawer/btnQuit");
        player.Press(QuitCard + "btnQuit");
        Assert.True(World.HasQuit);
    }

    [Fact]
    public void TheArsenalComesNeitherLateNorTwiceAndOpensAgainWhateverEndedIt()
    {
        SceneObject weapon = World.Scenes.Find("GameRootNew2(Clone)/bGView/Bottom/Weapon")!;
        Assert.True(UiTouch.Tap(weapon));
        // No frame passes between the two taps, so the second comes before the arsenal could open.
        // A scene is then entered straight away, and a late or doubled arsenal would show as a
        // second loaded scene.
        UiTouch.Tap(weapon);
        World.Scenes.Enter(SceneName.GameScene, Windage.Engine.Assets.Resources.Load<Windage.Engine.Assets.Template>("Scenes/Game"));
        World.Run(1);
        Assert.Single(World.Scenes.Loaded);

        // The level takes the place of both.
        player.Press("GameRootNew2(Clone)/bGView/Bottom/Weapon");
        player.See(static () => UIBaseController.Instance?.IsOpen(UITag.WeaponMainUIPanel) == true, "the arsenal never opens");
        player.Enter(10001, static _ => BattleDataSource.Instance.isCameraAnimation);
        player.Press("UIMainController/Noraml/WeaponPropertyPanel(Clone)/WeaponShow/BottomBG/WeaponJumpBtn");
        player.See(static () => UIBaseController.Instance?.IsOpen(UITag.WeaponUpgradeUIPanel) == true, "the weapon's page never opens");
        // The weapon's page was reached from the panel before a level, so Escape has to return
        // there and not to the map.
        Escape();
        player.See(static () => UIBaseController.Instance?.IsOpen(UITag.WeaponWarn) == true, "the way back leads elsewhere");
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhoseWeaponIsTooWeakIsLedToItsPageAndBackToTheMap(bool hasTabs)
    {
        if (hasTabs)
        {
            // The lobby with tabs is chosen when the game starts, so the switch is set first and
            // the game started again.
            ContrastTest.Wanted.Value = "everything";
            player.Start();
            player.See(() => World.Scenes.FindComponent<Windage.Ui.Menus.Lobby.LobbyTabs>() is not null, "the tabs never come");
            World.Run(1);
        }
        // Makes sure that each case really runs in the lobby it is meant for; otherwise both could
        // pass in the same one.
        Assert.Equal(hasTabs, World.Scenes.FindComponent<Windage.Ui.Menus.Lobby.LobbyTabs>() is not null);
        LeveLEnterInfo_Pop.Open(new StageWrapperData { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(12) }, static _ => { })!.m_updateButton.Click();
        player.See(static () => UIBaseController.Instance?.IsOpen(UITag.WeaponUpgradeUIPanel) == true, "the weapon's page never opens");
        // The page has to open on the weapon the player has in hand, not merely on the first in
        // the shop.
        Assert.Equal(WeaponAttributeData.instance.CurrentUseWeaponID, ((Windage.Ui.Shop.WeaponShopData)BattleDataSource.Instance.GetWeaponShopData()!).GetCurrentWeaponData().weaponID);
        Escape();
        player.See(() => World.Scenes.Find("GameRootNew2(Clone)") is not null, "Escape leads elsewhere");
    }

    [Theory]
    [InlineData(3, "Level 3"), InlineData(10001, "Hunt 1")]
    public void ThePauseIsNamedAfterWhatIsPlayed(int level, string title)
    {
        // The dialog names a level only while one is being played, so the game is first put into
        // that state. Levels and hunts are counted apart: 3 is "Level 3", while 10001 is "Hunt 1".
        GamePlayFSM.Instance.handleStateChg(new StateParam<GameState> { obj = new LevelChanged("", SceneName.Bake_Grassmap) }, GameState.LevelChanged);
        Global.currLevel = level;
        Dialog.showQuit_View();
        Assert.Equal(title, Dialog.m_titleLable.Text);
    }

    /// <summary>
    /// A second call while the dialog is fading in must not turn it back. Cancelling fades it out,
    /// and the dialog that Escape opens afterwards needs its card at full alpha again, whatever the
    /// first one did to it.
    /// </summary>
    [Fact]
    public void ThePlainDialogComesAndGoesByTheSameCallAndLeavesTheOtherAsItWas()
    {
        SceneObject page = Dialog.GameQuit.Object, card = page["Dialog/Card"];
        Dialog.showQuitView();
        Dialog.showQuitView();
        World.Run(1);
        Assert.Equal((QuitView.QuitStatus.FadeIn_End, true), (Dialog.Status, page.Active));
        Dialog.Cancel();
        World.Run(1);
        Assert.Equal((QuitView.QuitStatus.FadeOut_End, false), (Dialog.Status, page.Active));

        Escape();
        World.Run(1);
        Assert.Equal((QuitView.QuitStatus.FadeIn_End, 1f), (Dialog.Status, card.Require<UiGroup>().Alpha));
    }

    /// <summary>
    /// The two switches combine: music off gives BG, effects off as well gives ALL, and music on
    /// again leaves SoundEff.
    /// </summary>
    [Fact]
    public void MusicAndEffectsAreMutedInTheDrawerAndTheDialogKnows()
    {
        player.Press(Settings + "btnSetting");
        World.Run(1);
        player.Press(World.Scenes.Find(Settings + "Drawer")!.FindDeep("Music")!);
        Assert.Equal(MuteType.BG, GlobalDataSource.Instance.muteType);
        player.Press(World.Scenes.Find(Settings + "Drawer")!.FindDeep("Sound")!);
        Assert.Equal(MuteType.ALL, GlobalDataSource.Instance.muteType);
        player.Press(World.Scenes.Find(Settings + "Drawer")!.FindDeep("Music")!);
        Assert.Equal(MuteType.SoundEff, GlobalDataSource.Instance.muteType);

        // A second tap while the drawer closes opens it again.
        player.Press(Settings + "btnSetting");
        player.Press(Settings + "btnSetting");
        World.Run(1);
        Assert.True(World.Scenes.Find(Settings + "Drawer")!.Active);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void WhoPressesBesideTheDrawerOrEscapeOnlyClosesIt(bool byEscape)
    {
        player.Press(Settings + "btnSetting");
        World.Run(1);
        if (byEscape)
            Escape();
        else
            player.Press(Settings + "Beside");
        World.Run(1);
        // Whether the drawer has been removed or only hidden makes no difference here.
        Assert.False(World.Scenes.Find(Settings + "Drawer") is { Active: true });
        Assert.Equal(QuitView.QuitStatus.None, Dialog.Status);
        Escape();
        // Read without a further wait, so the dialog has only begun to fade in. It shows that the
        // first Escape was used up by the drawer and the next one is free again.
        Assert.Equal(QuitView.QuitStatus.FadeIn_Begin, Dialog.Status);
    }

    /// <summary>
    /// "Later" moves the question on to the next mark: from 7 to 25, from 50 to 100, and after 100
    /// to -1, which means no more. "Go" ends it at once. The callback comes with either answer, so
    /// the prompt can't hold the player up.
    /// </summary>
    [Theory]
    [InlineData("btn_later", 7, 25), InlineData("btn_later", 50, 100), InlineData("btn_later", 100, -1), InlineData("btn_go", 25, -1)]
    public void TheRatingPromptStandsBeforeItsLevelAndLetsThePlayerOnEitherWay(string answer, int asked, int next)
    {
        Global.assessmentLevel = asked;
        bool wentOn = false;
        ToEvaluate.Open(() => wentOn = true);
        player.Press(Prompt + answer);
        Assert.Equal((true, next), (wentOn, Global.assessmentLevel));

        // The same once more from the map: the prompt is due at level 1, so pressing that level
        // must not enter it until an answer is given.
        Global.assessmentLevel = 1;
        ChallengeItem first = Level(1);
        World.Run(1);
        player.Press(first.Object);
        World.Run(1);
        Assert.Equal(0, Global.currLevel);
        player.Press(Prompt + "btn_later");
        Assert.Equal(1, Global.currLevel);
    }

    [Fact]
    public void EscapeAtTheRatingPromptMeansLater()
    {
        Global.assessmentLevel = 7;
        bool wentOn = false;
        ToEvaluate.Open(() => wentOn = true);
        World.Run(1);
        Escape();
        // The Escape is used up by the prompt. Were it passed on, the quit dialog would open as
        // well.
        Assert.Equal((true, 25, QuitView.QuitStatus.None), (wentOn, Global.assessmentLevel, Dialog.Status));
    }

    private ChallengeItem Level(int id) => World.Scenes.Find("GameRootNew2(Clone)")!.GetAllInChildren<ChallengeItem>().Find(c => c.id == id)!;

    /// <summary>
    /// A level waits for the one before it, and the first hunt waits for level 1. Pressing either
    /// only shows the tip; no level is chosen.
    /// </summary>
    [Theory, InlineData(3, "Win level 2 first!"), InlineData(10001, "Win level 1 first!")]
    public void ALockedLevelSaysWhatItWaitsFor(int level, string told)
    {
        player.Press(Level(level).Object);
        Assert.Equal(told, World.Scenes.FindComponent<AlertTips>()!.tipsContent.Text);
        Assert.Equal(0, Global.currLevel);
    }

    [Fact]
    public void WithoutLevelItemsALevelHasACardBeforeIt()
    {
        BattleLinks.Instance.IsUseLevelItem = false;
        player.Press(Level(1).Object);
        World.Run(1);
        Assert.Equal("Level 1", World.Scenes.FindComponent<EnterViewPanel>()!.StageNum.Text);
        // Opening the card must not choose the level yet. Only Play does, and the card has another
        // name here than the one with items.
        Assert.NotEqual(1, PlayerProxy.Instance.param.choosenFieldID);
        player.Press("LeveLEnterInfo(Clone)/Dialog/Card/btnPlay");
        Assert.Equal(1, PlayerProxy.Instance.param.choosenFieldID);
    }

    [Theory, InlineData(6, false), InlineData(28, true)]
    public void WhoGoesInOverACardIsAskedForWeaponAndItemsThereOnly(int level, bool hasItems)
    {
        BattleLinks.Instance.IsUseLevelItem = hasItems;
        EnterViewPanel.Open(new StageWrapperData { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(level) }, static _ => { });
        // The choice is open while the card stands and is closed on entering, so that the same
        // question doesn't come again on the way into the level.
        Assert.True(BattleDataSource.Instance.HasWeaponChoice);
        World.Scenes.FindComponent<EnterViewPanel>()!.OnEnterLevel();
        Assert.False(BattleDataSource.Instance.HasWeaponChoice);
    }

    /// <summary>
    /// A reward is already stored when the card opens. The reel shows it as the player's and offers
    /// no further advert, and the reward must still be stored afterwards, since opening a card
    /// doesn't use it up.
    /// </summary>
    [Fact]
    public void WhatTheReelBroughtWaitsUntilTheLevelIsPlayed()
    {
        RewardRandomInfo.SetRewardID(14, 200);
        EnterViewPanel.Open(new StageWrapperData { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(14) }, static _ => { });
        RandomDrawManager reel = World.Scenes.FindComponent<RandomDrawManager>()!;
        Assert.Equal((200, true, false), (RewardRandomInfo.GetRewardItemID(14), reel.Yours.Active, reel.btnAD.Object.Active));
    }

    [Fact]
    public void WhoRatesFromTheDrawerIsOfferedTheNextLevelAndNotAskedAgain()
    {
        player.Press(Settings + "btnSetting");
        World.Run(1);
        player.Press(Settings + "Drawer/BtnEvaluate");
        player.Press(Prompt + "btn_go");
        World.Run(1.5f);
        Assert.Equal("Level 1", World.Scenes.FindComponent<EnterViewPanel>()!.StageNum.Text);
        player.Press("LeveLEnterInfoForUseItem(Clone)/Dialog/Card/Close");
        World.Run(1);
        player.Press(Settings + "btnSetting");
        // Null if the button is missing or hidden; only a visible one fails the test.
        Assert.Null(World.Scenes.Find(Settings + "Drawer/BtnEvaluate") is { Active: true } button ? button : null);
    }

    /// <summary>
    /// The same tip is asked for twice. It still stands after 0.9 seconds and none is left after
    /// 1.1, so the second neither waits for its turn nor lengthens the time.
    /// </summary>
    [Fact]
    public void ATipGoesByItself()
    {
        StateLinks.Instance.ShowTips("Well shot!");
        StateLinks.Instance.ShowTips("Well shot!");
        World.Run(0.9f);
        Assert.NotNull(World.Scenes.FindComponent<AlertTips>());
        World.Run(0.2f);
        Assert.Null(World.Scenes.FindComponent<AlertTips>());
    }
}
