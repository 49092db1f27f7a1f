/*
 * Takes one companion from collecting to owned to equipped through the menus, then plays two
 * battles with her along. AutoPlayer does the pressing, while Player, WindManager and
 * BattleDataSource show what came of it. The stages build on one another: the pieces come before
 * her page is opened, she must be owned before she is equipped, and the first battle must be quit
 * before the second can show that her card leaves nothing behind.
 */
using Windage.Modes.Mates;
using Windage.Ui.Menus.Lobby;

namespace Windage.Tests.Play;

public sealed class CompanionPlayTests : GameTest
{
    private const int Bunny = 4;

    /// <summary>Her last pieces arrive, she joins, comes along, and stills the wind for one round.</summary>
    [Fact]
    public void ACompanionIsTakenFromTheLobbyIntoABattle()
    {
        ContrastTest.Wanted.Value = "everything";
        AutoPlayer player = new(World);
        player.Start();
        PlayerProxy.Instance.maxlevel = 5;
        TableData tables = DataManager.Instance.csvData;
        // With 99 of each piece she stands at MateCollecting when the page opens; the press on her
        // button then makes her MateOwn.
        foreach (int piece in tables.GetGameMateByID(Bunny)!.equipments)
            Player.instance.AddEquipmentFragments(piece, 99);

        World.Run(1);
        player.Press(World.Scenes.FindComponent<LobbyTabs>()!.Bar.Object.Child(1));
        player.See(() => World.Scenes.FindComponent<GameMatePanel>() is { Buttons.Children.Count: > 1 }, "the companions never come");
        Assert.Equal((MateState.MateOwn, MateState.MateCollecting), (Player.instance.MateState(0), Player.instance.MateState(Bunny)));
        // Her button lies one place after her number, so for Bunny it is child 5.
        player.Press(World.Scenes.FindComponent<GameMatePanel>()!.Buttons.Child(1 + Bunny));
        player.See(static () => Player.instance.MateState(Bunny) == MateState.MateOwn, "she never joins");
        player.Press("GameMatePanel/Equip");
        Assert.Equal(Bunny, Player.instance.CurMateSelect);
        player.Press("GameMatePanel/Top/Back");
        player.BackInTheLobby();
        player.See(() => World.Scenes.FindComponent<GameView>() is not null, "the map never comes back");

        // Only a level whose least wind is above 0 will do, as in a calm one there would be
        // nothing to still.
        player.Enter(tables.Level.First(static level => level is { windMin: > 0, gameType: 0 }).ID);
        MateSkillContrl skills = World.Scenes.FindComponent<MateSkillContrl>()!;
        World.Scenes.FindComponent<ShootView>()!.RoundStart();
        Assert.NotEqual(Vector3.Zero, WindManager.Instance.realWindWithBuff);
        player.Press(skills.btn_removeWind.Object);
        Assert.Equal(Vector3.Zero, WindManager.Instance.realWindWithBuff);
        player.Press(skills.btn_mateSkill.Object);
        Assert.Equal(2, skills.List.Children.Count(static entry => entry.Active));
        player.Press(skills.Close.Object);
        player.Win();
        // The wind is back after the win, so her skill has not changed it for good.
        Assert.NotEqual(Vector3.Zero, WindManager.Instance.realWindWithBuff);
        player.Quit();

        // Her card covers the battle, the pause too, but never the next one.
        player.Enter(5);
        SceneObject pause = World.Scenes.Find("UIMainController/Noraml/BattleNormalPanel(Clone)/MenuBtn")!;
        Assert.NotNull(UiTouch.Reach(pause));
        player.Press(World.Scenes.FindComponent<MateSkillContrl>()!.btn_mateSkill.Object);
        // Reach gives null once something lies over the button, so the same call before and after
        // shows that it is the card that covers it.
        Assert.Null(UiTouch.Reach(pause));
        player.Quit();
        Assert.False(BattleDataSource.Instance.isCovered);
    }
}
