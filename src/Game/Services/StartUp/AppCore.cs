namespace Windage.Services.StartUp;

/// <summary>How far the core services have come up.</summary>
public enum Init_Phase { none, phase_default, phase_finish }

/// <summary>The services that everybody uses, made at start in this order.</summary>
public static class AppCore
{
    private static readonly PerGame<Init_Phase> Phase = new(Init_Phase.none);

    public static Init_Phase phase => Phase;

    public static DataCore DCore => DataCore.Instance;
    public static DeviceFSM DevFSM => DeviceFSM.Instance;
    public static GamePlayFSM GameFSM => GamePlayFSM.Instance;
    public static MediatorManager MediatorMgr => MediatorManager.Instance;
    public static MainThreadTask MainTask => MainThreadTask.Instance;
    public static AsyncTask ThreadTask => AsyncTask.Instance;
    public static ResLoaderMgr ResLoader => ResLoaderMgr.Instance;
    public static SoundManager Sound => SoundManager.Instance;

    /// <summary>The first step: the registry, since mediators may come with the first scene.</summary>
    public static void defaultRun()
    {
        if (phase == Init_Phase.phase_finish)
            return;
        _ = MediatorMgr;
        Phase.Value = Init_Phase.phase_default;
    }

    /// <summary>Once a run: scene objects and files may only be made by the main thread, before others ask.</summary>
    public static void Initialize()
    {
        if (phase == Init_Phase.phase_finish)
            return;
        DCore.CreateABVersion();
        _ = (DevFSM, GameFSM, MainTask, ThreadTask, ResLoader, Sound, SoundEngine.Instance);
        Phase.Value = Init_Phase.phase_finish;
    }
}
