/*
 * Starts the whole game on its splash scene and follows it to the login panel, the game scene, a
 * save on disk, a damaged archive and an unusable table file. Start registers an Ear, which writes
 * the notifications it hears into the shared list, and then loads the splash scene; the tests wait
 * with Until and read that list. Two tests also make a second World beside the first to see which
 * state stays with a world and which goes through the disk.
 */
namespace Windage.Tests.Services;

public sealed class StartUpTests : GameTest
{
    private readonly List<string> heard = [];

    private sealed class Ear(List<string> heard) : Mediator("ear", new SceneObject("ear"))
    {
        public override string[] ListNotificationInterests() => [EventsEnum.STARTUP, EventsEnum.CRED];
        /// <summary>
        /// Notes the flag's value at the moment of delivery, so "startup False" followed by "cred
        /// True" shows that hasStartup is raised between the two.
        /// </summary>
        public override void HandleNotification(Notification notification) => heard.Add($"{notification.Name} {Global.hasStartup}");
    }

    private void Start()
    {
        // The listener has to be registered before the scene loads, or it could miss the startup
        // notification.
        AppFacade.Instance.RegisterMediator(new Ear(heard));
        World.Scenes.Load(SceneName.SplashScene);
    }

    [Fact]
    public void TheGameStartsUpToTheLobbyAndASecondOneBeginsAfresh()
    {
        Start();
        Assert.True(Until(() => World.Scenes.Find("LoadingPanel_EN(Clone)/Login") is not null));
        Assert.Equal(["startup False", "cred True"], heard);
        Player.instance.OnFirstLogin();
        Assert.True(Until(() => UiTouch.Tap("LoadingPanel_EN(Clone)/Login")));
        Assert.True(Until(() => GamePlayFSM.Instance.CurScene == SceneName.GameScene));
        Assert.Equal((SceneName.SplashScene, SceneName.GameScene), (GamePlayFSM.Instance.LastScene, World.Scenes.Active.Name));
        Assert.NotNull(World.Scenes.FindTagged("Global"));
        PlayerProxy.Instance.maxlevel = 3;
        new SceneObject("hand").Add<DragProcessor>();
        Utils.CreatUICanvas();
        // These 120 steps come before the first reading, so one-time allocations stay out of the
        // measure; the next 100 steps must allocate nothing on this thread.
        World.Step(120);
        long before = GC.GetAllocatedBytesForCurrentThread();
        World.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        using World next = new(seed: 2) { ThrowFaults = true };
        Assert.Equal((false, Init_Phase.none, "Splash", 0), (Global.hasStartup, AppCore.phase, GamePlayFSM.Instance.CurScene, PlayerProxy.Instance.maxlevel));
        // Goes back to the first world, whose flag is still set although the second world reads
        // false.
        World.Enter();
        Assert.True(Global.hasStartup);
    }

    [Fact]
    public void WhatThePlayerReachedIsWrittenBeforeTheGameEnds()
    {
        string folder = Directory.CreateTempSubdirectory("windage-save-").FullName;
        try
        {
            AppFolders.Data = folder;
            Start();
            Assert.True(Until(() => heard.Count == 2));
            PlayerProxy.Instance.maxlevel = 12;
            World.Dispose();
            // The ended world is made current again to show that it takes no more work: RunInTurn
            // answers false.
            World.Enter();
            Assert.False(AsyncTask.Instance.RunInTurn(() => { }));

            using World next = new(seed: 2);
            // The folder is set before PlayerProxy is used in the new world, so the 12 can come
            // only from what was saved there.
            AppFolders.Data = folder;
            Assert.Equal(12, PlayerProxy.Instance.maxlevel);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void ADamagedArchiveKeepsNobodyFromWhatIsInstalled()
    {
        string archive = new CopyOnInstall().Archive;
        File.WriteAllText(archive, "no archive at all");
        try
        {
            Start();
            Assert.True(Until(() => heard.Count == 2));
        }
        finally
        {
            File.Delete(archive);
        }
    }

    [Fact]
    public void AnUnusableTableFileIsShownAndNothingBeginsUntilItIsPutRight()
    {
        // A damaged file would be made anew from the tables' sources; a folder in its place can't be.
        string tables = Path.Combine(DataManager.DefaultPath, DataManager.FileName);
        Directory.CreateDirectory(tables);
        Start();
        Assert.True(Until(() => World.Scenes.FindComponent<StartProblem>() is not null));
        Assert.Contains("can't be read", World.Scenes.FindComponent<StartProblem>()!.Reason.Text);
        World.Run(5);
        Assert.Equal((0, false), (heard.Count, Global.hasStartup));

        // This delete isn't recursive, so it also relies on nothing having been written into the
        // folder.
        Directory.Delete(tables);
        Assert.True(UiTouch.Tap(World.Scenes.FindComponent<StartProblem>()!.Retry.Object));
        Assert.True(Until(() => heard.Count == 2));
        Assert.Null(World.Scenes.FindComponent<StartProblem>());
    }
}
