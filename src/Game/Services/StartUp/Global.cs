using System.Collections;

namespace Windage.Services.StartUp;

/// <summary>
/// The start-up object: installs what comes with the program, reads the tables, then says "startup" once. It outlives every scene.
/// What goes wrong on the way is shown to the player, and nothing begins.
/// </summary>
public sealed partial class Global : Component
{
    protected override void OnCreated()
    {
        Object.SurviveLoads();
        Time.Scale = 1;
        AppCore.defaultRun();
        Object.World.PauseChanged += TellPause;
        Object.World.Quitting += TellQuit;
        if (!Preferences.Has(physicalVaule))
            Preferences.SetInt(physicalVaule, physicalStandard);
        ReadFinished();
    }

    protected override void OnStart() => LoadSplashPanel();

    private void ReadFinished()
    {
        Log.Info("---Read Engine Configure Finished ----");
        InitFacade();
        Begin();
    }

    private void InitFacade()
    {
        AppCore.Initialize();
        AppFacade.Instance.RegisterCommand(EventsEnum.STARTUP, () => new StartupCommand());
        GamePlayFSM.Instance.registerStateReceiver(Get<BGMusic>());
    }

    private void LoadSplashPanel()
    {
        if (Object.World.Scenes.Active.Name != SceneName.SplashScene)
            return;
        preScene.Value = SceneName.SplashScene;
        ResLoaderMgr.Instance.LoadAsync("UnPack/LoadingPanel_EN", panel => panel.Instantiate());
    }

    protected override void OnDestroyed()
    {
        Object.World.PauseChanged -= TellPause;
        Object.World.Quitting -= TellQuit;
    }

    /// <summary>Also the player's second try, after a problem.</summary>
    public void Begin() => StartRoutine(Boot());

    private IEnumerator Boot()
    {
        string? problem = null;
        // A damaged table file is put right by installing it once more.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            string? notInstalled = problem = null;
            yield return new CopyOnInstall().ApplicationOn(static () => { }, reason => notInstalled = reason, again: attempt > 0);
            // What an earlier start has installed will do.
            yield return DataManager.Instance.GetTableData(null, reason => problem = notInstalled ?? reason);
            problem ??= TakePresets();
            if (problem is null)
                break;
        }
        if (problem is not null)
        {
            StartProblem.Show(problem, this);
            yield break;
        }
        AppFacade.Instance.SendNotification(EventsEnum.STARTUP);
        Started.Value = true;
    }

    private static string? TakePresets()
    {
        try
        {
            GamePredata.Instance.InitData();
            return null;
        }
        catch (Exception e) when (e is InvalidDataException or IndexOutOfRangeException)
        {
            Log.Error($"the tables hold no presets: {e}");
            return "The game's table file is not complete.";
        }
    }

    private static void TellPause(bool paused) => DeviceFSM.Instance.handleStateChg(paused ? DeviceState.GamePaused : DeviceState.GameResume);

    private static void TellQuit() => DeviceFSM.Instance.handleStateChg(DeviceState.GameQuit);
}
