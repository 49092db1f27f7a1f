/*
 * Walks a new player from the splash scene through level 1 and into level 2, which is entered
 * twice: once to turn away and go home, once to be hunted. Menus are clicked by the mouse, while a
 * Marksman aims and shoots in battles through that same mouse. The two mustn't work at once, so
 * the hand is off except inside Enter, Aim and what follows Aim. Aim needs a battle that Enter has
 * waited for.
 */
using Windage.Battle.Flow;
using Windage.Battle.Shooter;
using Windage.DevTools;
using Windage.Engine.Scene;
using Windage.Profile;
using Windage.Services.StartUp;

namespace Windage.Play.Tests;

/// <summary>What a new player does first: the start, a level, its result, the map, the next level.</summary>
internal sealed class FirstRoad : MouseRoad
{
    private const string Lobby = "GameRootNew2(Clone)/bGView/Bottom/";

    /// <summary>
    /// Null until Walk sets it, so Enter, Aim and Hunt can't be called sooner.
    /// </summary>
    private Marksman hand = null!;

    protected override string Scene => "Scene/Splash";

    private Shooter? Shooter => World.Scenes.FindComponent<Shooter>();

    protected override void Walk()
    {
        SceneObject body = new("Marksman");
        // Without this the body would go with the first scene, and the walk changes scenes several
        // times.
        body.SurviveLoads();
        hand = body.Add<Marksman>();
        hand.Touch = Mouse.Do;
        hand.Enabled = false;
        SceneObject play = Reach("LoadingPanel_EN(Clone)/Login");
        Picture("start");
        Click(play);

        Hunt(1);
        SceneObject claim = Reach("UIMainController/Popup/BattleBalanceUIPanel(Clone)/CLAIM");
        Pass(4);
        Picture("result");
        Click(claim);

        // CLAIM leads here without a click on the map. This visit serves TurnAway and is left
        // through the menu, so level 2 is still to be won afterwards.
        Enter(2);
        TurnAway();
        Click(Reach("UIMainController/Noraml/BattleNormalPanel(Clone)/MenuBtn"));
        Click(Reach("QuitRootPaneNew(Clone)/ShootQuit/Dialog/Card/btnHome"));
        SceneObject arsenal = Reach(Lobby + "Weapon");
        Pass(2);
        Picture("map");
        Click(arsenal);
        SceneObject back = Reach("UIMainController/Noraml/WeaponMainUIPanel(Clone)/BackBtn");
        Pass(2);
        Picture("arsenal");
        Click(back);
        Click(Reach(Lobby + "Hunt"));

        Hunt(2);
        Reach("UIMainController/Popup/BattleBalanceUIPanel(Clone)/CLAIM");
        Expect(PlayerProxy.Instance.maxlevel == 2, $"the player has come to level {PlayerProxy.Instance.maxlevel}");
    }

    /// <summary>Into a level and to its end.</summary>
    private void Hunt(int level)
    {
        Enter(level);
        Picture($"level {level}");
        Aim();
        Pass(1);
        Picture($"level {level} scope");
        // Aim left this false, so that the scope could be pictured before the first shot.
        hand.Fires = true;
        // A hunt may take several shots, so it gets 300 seconds instead of the usual 60.
        Wait(static () => ShootMediator.isMatch, "the level never ends", 300);
        hand.Enabled = false;
    }

    /// <summary>Whoever is called to another window while he aims doesn't mean to shoot.</summary>
    private void TurnAway()
    {
        Aim();
        Mouse.TurnAway();
        Pass(0.05f);
        // Off before the wait, or the hand might take aim again and the weapon would not come
        // down.
        hand.Enabled = false;
        Wait(() => Marksman.IsReady(Shooter), "the weapon stays up");
        Expect(BattleDataSource.Instance.curArrow == 0, "who turned away has shot");
    }

    private void Aim()
    {
        hand.Enabled = true;
        hand.Fires = false;
        Wait(() => Shooter!.aimStatus == Shooter.Aiming_Status.Aim_End, "the aim never comes");
    }

    private void Enter(int level)
    {
        hand.Enabled = true;
        // The level is compared too, since a Shooter of the battle before could still be ready.
        Wait(() => Global.currLevel == level && Marksman.IsReady(Shooter), $"level {level} never begins");
        hand.Enabled = false;
        Pass(0.5f);
    }
}
