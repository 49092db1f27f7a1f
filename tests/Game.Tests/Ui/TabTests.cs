/*
 * Runs the lobby with extra features switched on and checks its tabs, its plain map and the popup
 * for things received. The constructor starts an AutoPlayer and gives it a second; Open then sets
 * the switches, changes to the game scene and waits until the tabs exist. Tests look components up
 * after Open, because the scene change brings new ones.
 */
using Windage.Rewards;
using Windage.Tests.Play;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;
using Windage.Ui.Menus.Popups;

namespace Windage.Tests.Ui;

/// <summary>The lobby of players who have more than the shipped features.</summary>
public sealed class TabTests : GameTest
{
    private readonly AutoPlayer player;

    public TabTests()
    {
        player = new AutoPlayer(World);
        player.Start();
        World.Run(1);
    }

    private sealed class Everything : ISwitches
    {
        public bool IsOpenTask => true;
        public bool AddGameMate => true;
        public bool AddLottery10 => true;
        public bool IsOpenRanking => true;
        public bool IsNoStab => false;
        public bool IsOriginalMap => false;
    }

    private LobbyTabs Open()
    {
        // The switches are set before the scene loads, so that the lobby is built with them.
        StateLinks.Instance.Switches = new Everything();
        BattleDataSource.Instance.SwitchScene(SceneName.GameScene);
        Until(() => World.Scenes.FindComponent<LobbyTabs>() is not null);
        World.Run(1);
        return World.Scenes.FindComponent<LobbyTabs>()!;
    }

    [Fact]
    public void ALockedTabSaysWhenItOpensAndChangesNothing()
    {
        LobbyTabs tabs = Open();
        GameView lobby = World.Scenes.FindComponent<GameView>()!;
        SceneObject mates = tabs.Bar.Object.Child(1), hunts = tabs.Bar.Object.Child(3);
        Assert.Equal((true, false), (mates["Lock"].Active, hunts["Lock"].Active));
        // The chosen tab is the wide one, and together they fill the bar.
        Assert.Equal(tabs.Bar.Size.X, tabs.Bar.Object.Children.Where(static t => t.Active).Sum(static t => t.Rect!.Size.X), 0.1f);
        // The chosen tab takes 1.3 fifths: in a bar of 500 it is 130 wide and leaves 370 to the
        // others.
        Assert.Equal(1.3f * tabs.Bar.Size.X / 5, hunts.Rect!.Size.X, 0.1f);

        player.Press(mates);
        Assert.Equal("Complete stage 3 to unlock", World.Scenes.FindComponent<AlertTips>()!.tipsContent.Text);
        // The tap only raises a message: the lobby is still there and the same tab stays chosen.
        Assert.True(lobby && hunts["On"].Active);
    }

    [Fact]
    public void WhoClosesAPageInTheTickThatOpenedItIsBackInTheLobby()
    {
        Open();
        World.Scenes.FindComponent<GameView>()!.Leave();
        // There is no step between leaving and coming back, so both requests meet in one tick and
        // the later one has to win.
        PrizePage.ReloadMap();
        World.Run(1);
        Assert.NotNull(World.Scenes.FindComponent<GameView>());
    }

    [Fact]
    public void ThePlainMapGoesALittleBeyondThePlayerAndAsksForNothing()
    {
        Open();
        MapView map = World.Scenes.FindComponent<MapView>()!;
        Assert.False(map.Lock.Active);
        Assert.Contains(map.Object.GetAllInChildren<ChallengeItem>(), static level => level.id == 1);
    }

    [Fact]
    public void WhatWasGotIsShownInTheLobbyOnce()
    {
        StateLinks.Instance.Switches = new Everything();
        UIManager.AddGetItem(1, 4, GetItemType.AddLevelItem);
        UIManager.AddGetItem(9, 4, GetItemType.AddLevelItem);
        // A second entry for 4 neither replaces the first nor adds to it, so the count is 1 and
        // not 9 or 10.
        Assert.Equal(1, UIManager.UIGetItems.Value[4].count);
        Open();
        // The list is emptied as soon as the popup has taken it, so another visit to the lobby
        // would not show the same things again.
        Assert.Empty(UIManager.UIGetItems.Value);
        World.Run(3);
        Assert.Null(World.Scenes.FindComponent<UIGetTips>());
    }
}
