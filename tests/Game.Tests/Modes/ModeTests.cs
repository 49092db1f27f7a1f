/*
 * Plays whole battles of the dungeon, the ranking and the house with automatic players, from
 * entering a level to the screen that follows it. ModePlayer runs a mode and reports each battle
 * as a line. AutoPlayer is led by hand, by waiting for a level, pressing buttons by their path and
 * watching for a condition. The last two tests use it to leave a battle at an awkward moment.
 */
using Windage.DevTools;
using Windage.Modes.Dungeon;
using Windage.Modes.Ranking;
using Windage.Tests.Play;
using Windage.Ui.Menus.Pause;

namespace Windage.Tests.Modes;

public sealed class ModeTests : GameTest
{
    /// <summary>The first cells of the dungeon, and the first stage of the ranking.</summary>
    [Fact]
    public void EveryModeIsWonByWhoShootsWell()
    {
        ModePlayer player = new(World);
        // Every battle has to be won and also paid; a failure shows the line of the battle
        // concerned.
        Assert.All(player.ClearDungeon(cells: 2), static line => Assert.True(line is { Won: true, Pay: > 0 }, $"{line}"));
        Assert.True(player.Climb(round: 1, stages: 1).Won);
    }

    [Fact]
    public void AHouseFullOfRobbersIsTakenByWhoShootsWell()
    {
        ModePlayer.Line stormed = new ModePlayer(World).Storm();
        Assert.True(stormed.Won, $"{stormed}");
    }

    [Fact]
    public void WhoAsksForAnotherTryWhileHisLastBulletFliesIsLedBackToTheMap()
    {
        ContrastTest.Wanted.Value = "everything";
        AutoPlayer hand = new(World) { MostShots = 0 };
        hand.Start();
        PlayerProxy.Instance.maxlevel = 55;
        DungonManager.Instance.BuildDungon(refresh: true);
        DungonCell cell = DungonManager.Instance.GetDungonDict().Values.First(static c => c is { state: DungonCellState.Select, IsBattle: true });
        // The one remaining bullet must be in the weapon that this cell's level will load, so the
        // weapon is worked out from the level before entering it.
        int weapon = DungeonBattle.LoadedWeapon((WeaponType)DataManager.Instance.csvData.GetLevelByID(cell.levelID)!.fittedWeapon)!.Value;
        // The number counts used bullets: the others are set to the full count and this weapon to
        // one less, so a single shot empties the dungeon's stock.
        foreach (int other in Player.instance.GetDungonBullets().Keys.ToArray())
            Player.instance.SetDungonBullet(other, BattleDataSource.DungeonBullets - (other == weapon ? 1 : 0));
        GlobalDataSource.Instance.EnterLevel(cell.levelID, BattleType.TargetPractice, cellIndex: cell.infoID);
        hand.Await(cell.levelID, Marksman.IsReady);
        hand.Play(Marksman.Next);
        // Follows directly on the shot, while the bullet is still in the air and the battle
        // undecided.
        PauseManager.QuitGame();
        hand.Press("QuitRootPaneNew(Clone)/ShootQuit/Dialog/Card/btnContinue");
        hand.See(() => AutoPlayer.IsInLobby && World.Scenes.FindComponent<DungonController>() is not null, "the map doesn't come back");
        // The bullet stays spent although the battle was left before it was decided.
        Assert.Equal(0, BattleDataSource.DungeonStock(weapon));
        // Nothing covers it but what comes after each battle there.
        World.Run(1);
        if (StateLinks.Instance.Ads.IsShown)
            hand.WatchAdvert();
        hand.Press("DungonCanvas(Clone)/Top/Back");
    }

    [Fact]
    public void WhoIsKilledInARankedTrialReadsItsOwnResult()
    {
        const int level = 4;
        ContrastTest.Wanted.Value = "everything";
        AutoPlayer hand = new(World);
        hand.Start();
        PlayerProxy.Instance.maxlevel = 55;
        GlobalDataSource.Instance.EnterLevel(level, BattleType.TargetPractice, isRankLv: true);
        // The level has to be ready, since the failure is then called straight on its mediator
        // instead of waiting for someone to hit the player.
        hand.Await(level, Marksman.IsReady);
        ((ShootMediator)AppFacade.Instance.RetrieveMediator(nameof(ShootMediator))!).FailAction();
        hand.Press("RankingSettlePanel(Clone)/Fail/Card/Quit");
        hand.See(() => World.Scenes.FindComponent<RankingPanel>() is not null, "the ranking doesn't come back");
        Assert.Equal(0, Player.instance.RankingLv);
    }
}
