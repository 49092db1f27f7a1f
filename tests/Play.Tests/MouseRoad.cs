using System.Numerics;
using Windage.Core.Timing;
using Windage.DevTools;
using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Windage.Engine.Storage;
using Windage.Engine.Ui;
using Windage.Monetisation.Switches;
using Windage.Services.StartUp;
using Windage.Services.State;
using Windage.Ui.Menus.Lobby;

namespace Windage.Play.Tests;

/// <summary>A way through the game in a real window, by the mouse alone, with pictures on the way. Runs in a process of its own, which has a screen.</summary>
internal abstract class MouseRoad
{
    private string shots = "", files = "";
    private GameWindow window = null!;
    private int ticks, taken;

    protected World World { get; private set; } = null!;
    protected DesktopMouse Mouse { get; private set; } = null!;

    /// <summary>Where it begins.</summary>
    protected abstract string Scene { get; }

    /// <summary>Drawing takes longest, so only every so many ticks are.</summary>
    protected virtual int TicksByPicture => 20;

    /// <summary>The features of that group of players are on; empty for those that the scene takes.</summary>
    protected virtual string Group => "";

    protected abstract void Walk();

    /// <summary>0 when all of it went well.</summary>
    public int Play(string folder)
    {
        shots = folder;
        try
        {
            if (Scene.Length > 0)
                Begin(Scene);
            Walk();
            return 0;
        }
        finally
        {
            End();
        }
    }

    /// <summary>A new player there.</summary>
    protected void Begin(string scene)
    {
        End();
        files = Directory.CreateTempSubdirectory("windage-road-").FullName;
        World = new(seed: 1) { ThrowFaults = true };
        AppFolders.Data = files;
        PreferenceStore.Open(Path.Combine(files, "preferences"));
        window = new(World, "Windage", (640, 1136));
        Mouse = new DesktopMouse("Windage");
        ContrastTest.Wanted.Value = Group;
        TestScenes.Find(scene)!.Open();
    }

    private void End()
    {
        window?.Dispose();
        World?.Dispose();
        if (files.Length > 0)
            Directory.Delete(files, recursive: true);
        files = "";
    }

    /// <summary>Waits until a click would hit it.</summary>
    protected SceneObject Reach(string path)
    {
        Wait(() => UiTouch.Reach(World.Scenes.Find(path)) is not null, $"'{path}' can't be clicked");
        return World.Scenes.Find(path)!;
    }

    /// <summary>The same for a tab of the lobby.</summary>
    protected SceneObject Tab(UIBtnType type)
    {
        Wait(() => World.Scenes.FindComponent<LobbyTabs>() is { } tabs && UiTouch.Reach(tabs.Bar.Object.Child(1 + (int)type)) is not null, $"the tab {type} can't be clicked");
        return World.Scenes.FindComponent<LobbyTabs>()!.Bar.Object.Child(1 + (int)type);
    }

    /// <summary>As touchpads do: the button is up again before the next picture.</summary>
    protected void Click(SceneObject thing)
    {
        Vector2 place = UiTouch.Reach(thing) ?? throw new InvalidOperationException($"'{thing.Name}' is out of reach again");
        Mouse.Do(place, TouchPhase.Began);
        Mouse.Do(place, TouchPhase.Ended);
        // Sooner it would be half of a double tap.
        Pass(0.25f);
    }

    /// <param name="most">Seconds of the game's own time, which the machine's pace doesn't change.</param>
    protected void Wait(Func<bool> condition, string otherwise, float most = 60)
    {
        for (float passed = 0; !condition(); passed += 1 / 60f)
        {
            if (passed > most)
                Picture("stuck");
            Expect(passed <= most, otherwise);
            Tick();
        }
    }

    protected void Pass(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += 1 / 60f)
            Tick();
    }

    private void Tick()
    {
        Resources.FinishLoads();
        AsyncTask.Instance.Finish();
        window.Listen();
        window.Step();
        if (++ticks % TicksByPicture == 0)
            window.Draw();
    }

    protected void Expect(bool isSo, string otherwise)
    {
        if (!isSo)
            throw new InvalidOperationException($"{otherwise} (scene '{World.Scenes.Active.Name}', level {Global.currLevel}); the pictures are in {shots}");
    }

    protected void Picture(string name) => window.Screenshot(Path.Combine(shots, $"{++taken} {name}.png"));
}
