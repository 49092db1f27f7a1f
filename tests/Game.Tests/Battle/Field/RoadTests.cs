/*
 * Checks the whole way from the lobby into a battle, and the way back when data or assets are
 * missing. The constructor sets up tables, lobby, the surviving Global object and a mediator that
 * logs the loading messages; the tests then enter a level and step the world until the log or the
 * scene shows the wanted state. The lists screen and tips hold what the player would be shown, and
 * their order and count are the main evidence.
 */
namespace Windage.Tests.Battle.Field;

/// <summary>The way from the lobby into a battle, as every screen goes it; and back when something is missing.</summary>
public sealed class RoadTests : GameTest
{
    private readonly List<string> screen = [], tips = [];

    private sealed class LoadingScreen(List<string> heard) : Mediator("loading", new SceneObject("loading"))
    {
        public override string[] ListNotificationInterests() => [EventsEnum.LOADING, EventsEnum.LOADPRO, EventsEnum.SREADY];

        public override void HandleNotification(Notification notification)
        {
            // Logs the type if there is one, otherwise the name. Progress messages without a type
            // count only with a body of exactly 2, so the many steps before do not fill the log.
            if (notification.Type is not null || notification.Name == EventsEnum.SREADY || notification.Body is 2f)
                heard.Add(notification.Type ?? notification.Name);
        }
    }

    public RoadTests()
    {
        // Tables are filled anew for each test, since tests change or clear them.
        DataManager.Instance.InitData();
        GamePredata.Instance.InitData();
        World.Scenes.Load(SceneName.GameScene);
        Until(() => World.Scenes.Active.Name == SceneName.GameScene);
        SceneObject start = new("Global") { Tag = "Global" };
        // Entering a battle changes the scene, and the entry component has to live through that.
        start.SurviveLoads();
        start.Add<BattleEntry>();
        AppFacade.Instance.RegisterMediator(new LoadingScreen(screen));
        StateLinks.Instance.ShowTips = tips.Add;
    }

    private static TableData Tables => DataManager.Instance.csvData;

    private static bool IsGuardFree
    {
        get
        {
            // Asking takes the guard, so it is released at once. That also frees a guard that was
            // held, so reading this property changes state.
            bool free = !PrventMultipleCall.entry();
            PrventMultipleCall.reset();
            return free;
        }
    }

    [Fact]
    public void ALevelOpensWithItsShowAndThenBelongsToThePlayer()
    {
        // The weapon is too weak: there is something to decide.
        Tables.GetLevelByID(1)!.AttributeValueData = [5000];
        GlobalDataSource.Instance.EnterLevel(1);
        // Asked for while the first level is still on its way; it must be ignored, as the current
        // level stays 1.
        GlobalDataSource.Instance.EnterLevel(2);
        // The show's first pictures are still covered.
        Assert.True(Until(() => BattleDataSource.Instance.isCameraAnimation && screen.Contains("out")), string.Join(", ", tips));
        Assert.Equal((1, "Bake_Grassmap"), (Global.currLevel, World.Scenes.Active.Name));
        Assert.Equal(["in", "sready", "loadpro", "out"], screen);
        Assert.True(IsGuardFree);
        Shooter shooter = World.Scenes.FindComponent<Shooter>()!;
        Assert.NotEmpty(BattleDataSource.Instance.lookObjectName);

        DevTools.Marksman hand = new SceneObject("hand").Add<DevTools.Marksman>();
        // The flight to the animal is seen before the panel comes.
        float began = Time.Now;
        // The condition acts as well as checks: it looks for the button on each pass and taps it
        // as soon as it is there.
        Assert.True(Until(static () => UIBaseController.Instance?.GetLayerTransform(UILayer.Noraml).FindDeep("btn_EnterGuanKa") is { } enter && UiTouch.Tap(enter)));
        Assert.InRange(Time.Now - began, 2, 6);
        Assert.True(Until(() => !BattleDataSource.Instance.isCameraAnimation, 4));
        hand.Enabled = false;
        Assert.True(Until(() => shooter.VisionOk && shooter.status == Shooter.Shoot_Status.Idle));
        Assert.Equal(new Vector3(0, 0, 0), shooter.eyeCamera.Object.LocalPosition);

        // The next battle takes over what is kept.
        (SceneObject? arm, SceneObject? bow) = (StaticObjectManager.goArm, StaticObjectManager.goBow);
        GlobalDataSource.Instance.EnterLevel(6);
        Assert.True(Until(() => World.Scenes.Active.Name == "Bake_Icemap" && BattleDataSource.Instance.isCameraAnimation), string.Join(", ", tips));
        Assert.Equal((arm, bow), (StaticObjectManager.goArm, StaticObjectManager.goBow));
        Assert.Empty(tips);
    }

    [Fact]
    public void ALevelIsTriedOutWithAnyWeaponInTheFieldThatIsThere()
    {
        LevelDefine level = Tables.GetLevelByID(1)!;
        PlayerProxy.Instance.create(1, 100, 100, 100, 1, Hand.RightHand, GameMode.Play, BattleType.TargetPractice);
        Global.currLevel = 1;
        World.Scenes.Load("Bake_Icemap");
        Assert.True(Until(() => World.Scenes.Active.Name == "Bake_Icemap"));
        SceneObject field = World.Scenes.Find("GoField")!;
        // Must be set before the routine runs. The routine is given a field name that does not
        // exist, so success shows that it keeps this field.
        StaticObjectManager.goField = field;
        RoutineProvider.Instance.StartRoutine(StaticObjectManager.LoadFieldBeforeJumpSceneForEditor(0, "Nowhere", "Prefabs/Weapon/7", (WeaponType)level.fittedWeapon, level));
        Assert.True(Until(() => screen.Contains("out")));
        Assert.Empty(tips);
        // Unlike the way through EnterLevel, this one starts without "in".
        Assert.Equal(["sready", "loadpro", "out"], screen);
        Assert.Equal((StaticObjectManager.CacheStatus.Cached, field, true), (StaticObjectManager.cacheStatus, StaticObjectManager.goField, field.Active));
        Assert.Contains("Weapon/7", World.Scenes.FindComponent<Shooter>()!.armCtrl!.Object.Source, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// Each entry is a name for the failure message and an action that breaks one thing. The
    /// actions run inside the test, after the constructor has filled the tables, so they spoil the
    /// data actually in use.
    /// </summary>
    public static TheoryData<string, Action> Mistakes => new()
    {
        { "no level", () => Tables.Level.Clear() },
        { "no field", () => Tables.FieldData.Clear() },
        { "no scene", () => Tables.FieldShapeData[0].ResourceName = "Nowhere" },
        { "no template", () => (Tables.FieldShapeData[0].LoadMethod, Tables.FieldShapeData[0].ResourceName) = (0, "Nowhere") },
        { "no bundle", () => (Tables.FieldShapeData[0].LoadMethod, Tables.FieldShapeData[0].ResourceName) = (2, "Nowhere") },
        { "no weapon", () => Tables.GetWeaponByid(1)!.srcName = "Nowhere" },
        { "no music", () => Tables.FieldShapeData.ToList().ForEach(static row => row.BGMusic = "Nowhere") },
        { "no shot to be heard", () => Tables.GetGunAudioTypeByID(1)!.Fire = "Nowhere" },
        { "no properties of the weapon", () => Tables.WeaponProperty.Clear() },
        { "no challenge", () => Tables.ChallengeData.Clear() },
        { "no targets", () => Tables.TargetGroup.Clear() },
    };

    [Theory]
    [MemberData(nameof(Mistakes))]
    public void WhatIsMissingEndsInTheLobbyWithAWordAndAnotherLevelCanBeEntered(string name, Action spoil)
    {
        spoil();
        GlobalDataSource.Instance.EnterLevel(1);
        // Waits for all signs of the return together: a tip, the lobby as the active scene, and a
        // loading screen that has gone out.
        Assert.True(Until(() => tips.Count > 0 && World.Scenes.Active.Name == SceneName.GameScene && screen.Count > 0 && screen[^1] == "out"), name);
        // Leaves time for a late second tip, as exactly one is allowed.
        World.Run(3);
        Assert.Equal((1, true), (tips.Count, IsGuardFree));
        Assert.Null(StaticObjectManager.goField);
        Assert.False(BattleDataSource.Instance.isCameraAnimation);
    }
}
