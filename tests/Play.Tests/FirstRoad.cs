using System.Numerics;
using Windage.Battle.Field;
using Windage.Battle.Flow;
using Windage.Battle.Shooter;
using Windage.Core;
using Windage.Core.Timing;
using Windage.DevTools;
using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Windage.Engine.Storage;
using Windage.Engine.Ui;
using Windage.Profile;
using Windage.Services.StartUp;

namespace Windage.Play.Tests;

/// <summary>What a new player does first, in a real window and with the mouse alone: the start, a level, its result, the map, the next level.</summary>
internal sealed class FirstRoad
{
    /// <summary>Drawing takes longest, so only every so many ticks are.</summary>
    private const int TicksByPicture = 20;

    private const string Lobby = "GameRootNew2(Clone)/bGView/Bottom/";

    private readonly string shots;
    private readonly World world;
    private readonly GameWindow window;
    private readonly DesktopMouse mouse;
    private readonly Marksman hand;
    private int ticks, taken;

    private FirstRoad(World world, GameWindow window, string shots)
    {
        (this.world, this.window, this.shots) = (world, window, shots);
        mouse = new DesktopMouse("Windage");
        SceneObject body = new("Marksman");
        body.SurviveLoads();
        hand = body.Add<Marksman>();
        hand.Touch = mouse.Do;
        hand.Enabled = false;
    }

    private Shooter? Shooter => world.Scenes.FindComponent<Shooter>();

    /// <summary>Runs in a process of its own, which has a screen; 0 when all of it went well.</summary>
    public static int Play(string shots)
    {
        string files = Directory.CreateTempSubdirectory("windage-road-").FullName;
        try
        {
            using World world = new(seed: 1) { ThrowFaults = true };
            AppFolders.Data = files;
            PreferenceStore.Open(Path.Combine(files, "preferences"));
            using GameWindow window = new(world, "Windage", (640, 1136));
            TestScenes.Find("Scene/Splash")!.Open();
            new FirstRoad(world, window, shots).Walk();
            return 0;
        }
        finally
        {
            Directory.Delete(files, recursive: true);
        }
    }

    private void Walk()
    {
        SceneObject play = Reach("LoadingPanel_EN(Clone)/Login");
        Picture("start");
        Click(play);

        Hunt(1);
        SceneObject claim = Reach("UIMainController/Popup/BattleBalanceUIPanel(Clone)/CLAIM");
        Pass(4);
        Picture("result");
        Click(claim);

        Enter(2);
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
        hand.Enabled = true;
        hand.Fires = false;
        Wait(() => Shooter!.aimStatus == Shooter.Aiming_Status.Aim_End, "the aim never comes");
        Pass(1);
        Picture($"level {level} scope");
        hand.Fires = true;
        Wait(static () => ShootMediator.isMatch, "the level never ends", 300);
        hand.Enabled = false;
    }

    private void Enter(int level)
    {
        hand.Enabled = true;
        Wait(() => Global.currLevel == level && Marksman.IsReady(Shooter), $"level {level} never begins");
        hand.Enabled = false;
        Pass(0.5f);
    }

    /// <summary>Waits until a click would hit it.</summary>
    private SceneObject Reach(string path)
    {
        Wait(() => UiTouch.Reach(world.Scenes.Find(path)) is not null, $"'{path}' can't be clicked");
        return world.Scenes.Find(path)!;
    }

    /// <summary>As touchpads do: the button is up again before the next picture.</summary>
    private void Click(SceneObject thing)
    {
        Vector2 place = UiTouch.Reach(thing) ?? throw new InvalidOperationException($"'{thing.Name}' is out of reach again");
        mouse.Do(place, TouchPhase.Began);
        mouse.Do(place, TouchPhase.Ended);
        Pass(0.1f);
    }

    /// <param name="most">Seconds of the game's own time, which the machine's pace doesn't change.</param>
    private void Wait(Func<bool> condition, string otherwise, float most = 60)
    {
        for (float passed = 0; !condition(); passed += 1 / 60f)
        {
            if (passed > most)
                Picture("stuck");
            Expect(passed <= most, otherwise);
            Tick();
        }
    }

    private void Pass(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += 1 / 60f)
            Tick();
    }

    private void Tick()
    {
        Resources.FinishLoads();
        AsyncTask.Instance.Finish();
        GameWindow.Listen();
        window.Step();
        if (++ticks % TicksByPicture == 0)
            window.Draw();
    }

    private void Expect(bool isSo, string otherwise)
    {
        if (!isSo)
            throw new InvalidOperationException($"{otherwise} (scene '{world.Scenes.Active.Name}', level {Global.currLevel}); the pictures are in {shots}");
    }

    private void Picture(string name) => window.Screenshot(Path.Combine(shots, $"{++taken} {name}.png"));
}
