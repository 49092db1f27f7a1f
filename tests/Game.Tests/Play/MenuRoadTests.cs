/*
 * Walks through login, pause, map, chapter ends, adverts and the weapon shop as a player would,
 * and checks where each way leads. Most tests first write a past into PlayerProxy, or change a row
 * of the tables, and then press buttons by their path in the scene. See and Await let the game run
 * until a condition holds, so the steps must keep the order in which the panels open. Cell, Tap
 * and Escape serve the map and the key.
 */
using Windage.DevTools;
using Windage.Engine.Input;
using Windage.Monetisation.Ads;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Map;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Results;
using Windage.Ui.Shop;

namespace Windage.Tests.Play;

/// <summary>The way through the menus, by touches alone.</summary>
public sealed class MenuRoadTests : GameTest
{
    /// <summary>
    /// Both end in a slash, so that the name of a button can follow directly.
    /// </summary>
    private const string PauseCard = "QuitRootPaneNew(Clone)/ShootQuit/Dialog/Card/", Lobby = "GameRootNew2(Clone)/";
    private readonly AutoPlayer player;

    public MenuRoadTests() => player = new AutoPlayer(World);

    [Fact]
    public void ANewPlayerStartsInLevelOneAndAReturningOneOnTheMap()
    {
        // Begins at the splash scene without player.Start(), so that the login button itself is
        // pressed.
        World.Scenes.Load(SceneName.SplashScene);
        player.Press("LoadingPanel_EN(Clone)/Login");
        player.Await(1, Marksman.IsReady);

        Shooter before = World.Scenes.FindComponent<Shooter>()!;
        Escape();
        Assert.True(World.Scenes.FindComponent<PauseCtrl>()!.Pause);
        player.Press(PauseCard + "btnClose");
        player.See(() => !World.Scenes.FindComponent<PauseCtrl>()!.Pause, "the battle is never let go");

        Escape();
        player.Press(PauseCard + "btnContinue");
        // The old shooter turns false once it is destroyed; only then can the one that Await finds
        // belong to the new try.
        player.See(() => !before, "the level never begins again");
        player.Await(1, Marksman.IsReady);

        Escape();
        player.Press(PauseCard + "btnHome");
        player.BackInTheLobby();
        // Leaving the battle must not count as a win, so level 1 is still the one to play.
        Assert.Equal(0, PlayerProxy.Instance.maxlevel);
        Tap(1);
        player.Await(1, Marksman.IsReady);
        player.Win();
        player.Press("UIMainController/Popup/BattleBalanceUIPanel(Clone)/CLAIM");
        player.Await(2, Marksman.IsReady);
        player.Quit();
        player.See(() => Cell(2) is { } next && next.Require<Button>().Interactable, "the next level never opens");
        // Winning level 1 opens just one more cell.
        Assert.False(Cell(3)!.Require<Button>().Interactable);
        // The bars slide in.
        World.Run(1);
        player.Press(Lobby + "bGView/Bottom/Hunt");
        player.Await(2, Marksman.IsReady);
    }

    /// <summary>Old players come back to hunts that are new to them.</summary>
    [Theory]
    [InlineData(19, 4), InlineData(15, 10016)]
    public void AtTheEndOfTheMapThePlayerIsToldOnceAndLedToTheNextHuntOrTheFirstStarThatIsMissing(int hunts, int next)
    {
        player.Start();
        PlayerProxy profile = PlayerProxy.Instance;
        // Takes in all levels too, as their numbers are lower. Level 4 alone gets silver, which
        // makes it the first with a star missing: with 19 hunts won the way leads there, with 15
        // to hunt 10016.
        foreach (LevelDefine row in DataManager.Instance.csvData.Level.Where(row => row.ID <= 10000 + hunts))
        {
            profile.create(1, 1, 1, 1, row.ID, profile.curHand, GameMode.Play, BattleType.TargetPractice);
            profile.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = row.ID == 4 ? ShootPhase.Silver : ShootPhase.Gold };
            profile.Save();
        }
        foreach (int won in VersionUpgradeAdapter.Earned(UIManager.rewardWeaponList))
            Player.instance.SetWeaponOwn(won);
        // The new hunts take shotguns.
        Player.instance.SetWeaponOwn(27);
        GlobalDataSource.Instance.EnterLevel(1);
        player.Await(1, Marksman.IsReady);
        player.Win();
        player.Press("UIMainController/Popup/BattleBalanceUIPanel(Clone)/CLAIM");
        player.Press("ChapterEndPanel(Clone)/Card/Play");
        player.Await(next, Marksman.IsReady);

        // Once more: it has been told.
        GlobalDataSource.Instance.EnterLevel(1);
        player.Await(1, Marksman.IsReady);
        player.Win();
        player.Press("UIMainController/Popup/BattleBalanceUIPanel(Clone)/CLAIM");
        // No card is pressed this time; the way has to reach the same place without it.
        player.Await(next, Marksman.IsReady);
    }

    /// <summary>Though he was told before that the last chapter is won.</summary>
    [Theory, InlineData(90), InlineData(10019)]
    public void WhoeverWinsTheLastLevelOrHuntIsToldThatTheMapIsWon(int last)
    {
        player.Start();
        // In the pattern, and binds before or: levels up to 90, and hunts from 10001 to 10019, all
        // but the one still to be won.
        foreach (LevelDefine row in DataManager.Instance.csvData.Level.Where(row => row.ID is <= 90 or > 10000 and <= 10019 && row.ID != last))
            Win(row.ID);
        Assert.False(new ChapterTally().IsAllWon);
        // Counts as told while one win is missing; the last win must be news all the same.
        new ChapterTally().CountAsTold();
        Win(last);
        ChapterTally now = new();
        Assert.Equal((true, true), (now.IsAllWon, now.IsNews));
        now.CountAsTold();
        // A new tally is asked, so what was told must have been kept outside the old one.
        Assert.False(new ChapterTally().IsNews);

        static void Win(int level)
        {
            PlayerProxy profile = PlayerProxy.Instance;
            // The result belongs to the level that create has just set, so it comes after that and
            // before Save.
            profile.create(1, 1, 1, 1, level, profile.curHand, GameMode.Play, BattleType.TargetPractice);
            profile.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = ShootPhase.Gold };
            profile.Save();
        }
    }

    /// <summary>With the stars for the next chapter and without: the cup, then the new land or the way to what is missing. The win is paid once, though the game is closed before.</summary>
    [Theory]
    [InlineData(3, 31), InlineData(2, 10003)]
    public void TheEndOfAChapterIsCelebratedAndLeadsOn(int hunts, int next)
    {
        const string Cup = "ChapterEndPanel(Clone)/Card/Play";
        player.Start();
        PlayerProxy profile = PlayerProxy.Instance;
        // Levels 1 to 29 and the first hunts are won with gold. With 3 hunts the next chapter
        // opens at 31; with 2 the way leads to the missing one, 10003.
        foreach (LevelDefine row in DataManager.Instance.csvData.Level.Where(row => row.ID < 30 || row.ID > 10000 && row.ID <= 10000 + hunts))
        {
            profile.create(1, 1, 1, 1, row.ID, profile.curHand, GameMode.Play, BattleType.TargetPractice);
            profile.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = ShootPhase.Gold };
            profile.Save();
        }
        Player.instance.SetWeaponOwn(21);
        Player.instance.SetWeaponInUse(21);
        foreach (int won in VersionUpgradeAdapter.Earned(UIManager.rewardWeaponList))
            Player.instance.SetWeaponOwn(won);
        // The map counts what is won.
        World.Scenes.Load(SceneName.GameScene);
        // 29 levels with 3 stars each make 87, with 2 hunts or with 3. Entering level 30 waits
        // until the map has counted them.
        player.See(() => GlobalDataSource.Instance.starNumber == 87, "the map counts no stars");
        GlobalDataSource.Instance.EnterLevel(30);
        player.Await(30, Marksman.IsReady);
        player.Win();
        player.Press("UIMainController/Popup/BattleBalanceUIPanel(Clone)/CLAIM");
        // An impatient finger neither stops the way on nor skips what he hasn't seen.
        Escape(0);
        player.See(() => World.Scenes.FindComponent<ChapterEndPanel>() is not null, "nobody celebrates the chapter");
        Escape(0);
        // The key has neither closed the celebration nor opened the question whether to quit.
        Assert.Equal((true, QuitView.QuitStatus.None), (World.Scenes.FindComponent<ChapterEndPanel>() is not null, World.Scenes.FindComponent<QuitView>()!.Status));
        // Noted before the scene is loaded again, to show below that the second celebration pays
        // nothing more.
        int gold = Player.instance.dollars;

        // Closed here, it comes again, over the map.
        World.Scenes.Load(SceneName.GameScene);
        player.Press(Cup);
        Assert.Equal((gold, 0), (Player.instance.dollars, UIManager.TempCoins));
        // Only a new chapter has an opening to skip and needs a press on Hunt; the way to a
        // missing hunt goes on by itself.
        if (next == 31)
        {
            player.See(() => World.Scenes.FindComponent<ChapterOpening>() is { Front.Object.Active: true }, "the new land is never shown");
            player.Press(Lobby + "Plugin/Challenge_Map1(Clone)/Opening/Skip");
            player.Press(Lobby + "bGView/Bottom/Hunt");
        }
        player.See(() => Global.currLevel == next, $"the way leads to {Global.currLevel}");
    }

    [Fact]
    public void EscapeClosesAnAdvertThatHasRunAndLeadsFromATaskToTheMap()
    {
        player.Start();
        AdCard advert = AdCard.Open("none")!;
        // Pressed too early, the key does nothing; the advert closes only when its own button
        // could be pressed.
        Escape();
        Assert.True(advert);
        player.See(() => advert.Close.CanBePressed, "the advert never ends");
        Escape();
        Assert.False(advert);

        SceneObject tasks = Resources.Load<Template>("UnPack/TaskPanel")!.Instantiate();
        World.Run(1);
        Escape();
        // A destroyed object counts as false, so this holds once the panel is gone.
        Assert.False(tasks);
        Assert.Null(World.Scenes.FindComponent<EnterViewPanel>());
    }

    [Fact]
    public void ARifleTooWeakForAHuntIsImprovedOnTheWayThere()
    {
        const string Pages = "UIMainController/Noraml/", Enter = Pages + "WeaponPropertyPanel(Clone)/WeaponShow/BottomBG/btn_Enter", Parts = Pages + "WeaponUpgradeUIPanel(Clone)/";
        player.Start();
        Player.instance.SetDollars(250, "test");
        // One improvement is enough.
        DataManager.Instance.csvData.GetLevelByID(10003)!.AttributeValueData[0] = 75;
        GlobalDataSource.Instance.EnterLevel(10003);
        player.Press(Enter);
        player.Press("UIMainController/Popup/GragdeTip(Clone)/btn_Gragde");
        // The part that helps is chosen already.
        player.Press(Parts + "GreenBtn");
        // The improvement takes 200 of the 250 dollars.
        Assert.Equal(50, Player.instance.dollars);
        player.Press(Parts + "BackBtn");
        // The same button as before, which now leads to the task and not to the tip, since the
        // rifle is strong enough.
        player.Press(Enter);
        player.Press(Pages + "HuntBattleTaskPanel(Clone)/Btn_Enter");
        player.Await(10003, Marksman.IsReady);
    }

    [Fact]
    public void WhereNoUpgradeIsEnoughTheWayLeadsToARifleThatIs()
    {
        const string Pages = "UIMainController/Noraml/";
        player.Start();
        // More than the first hunting rifle can ever have, and just what the second can.
        DataManager.Instance.csvData.GetLevelByID(10003)!.AttributeValueData[0] = AttributeInfo.MostOf(DataManager.Instance.csvData.GetWeaponByid(14)!, AttributeType.Hurt);
        GlobalDataSource.Instance.EnterLevel(10003);
        player.Press(Pages + "WeaponPropertyPanel(Clone)/WeaponShow/BottomBG/btn_Enter");
        player.Press("UIMainController/Popup/GragdeTip(Clone)/btn_Gragde");
        player.See(() => UIBaseController.Instance!.IsOpen(UITag.WeaponChooseUIPanel), "no shelf opens");
        // The shelf must open at the weapon that meets the demand, not at the one in use.
        Assert.Equal(14, ((WeaponShopData)BattleDataSource.Instance.GetWeaponShopData()!).GetCurrentWeaponData().weaponID);
    }

    /// <summary>
    /// Null while the map or the cell isn't there, so callers can ask again until it is.
    /// </summary>
    private ChallengeItem? Cell(int level) =>
        World.Scenes.Find(Lobby + "Plugin")?.GetAllInChildren<ChallengeItem>().Find(cell => cell.id == level);

    /// <summary>
    /// Tries again until a tap is taken, as the cell may not be there or within reach at first.
    /// </summary>
    private void Tap(int level) => player.See(() => Cell(level) is { } cell && UiTouch.Tap(cell.Object), $"level {level} can't be tapped");

    /// <summary>
    /// The step between down and up lets the game see the key held. With 0 seconds the caller goes
    /// on at once, before a panel has had time to open or close.
    /// </summary>
    private void Escape(float seconds = 1)
    {
        KeyState keys = World.Shared<KeyState>();
        keys.Feed(Key.Escape, down: true);
        World.Step();
        keys.Feed(Key.Escape, down: false);
        World.Run(seconds);
    }
}
