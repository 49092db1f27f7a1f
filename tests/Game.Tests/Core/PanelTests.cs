/*
 * Checks the panel system: a root controller opens and closes panels by tag, places each on a
 * layer, passes messages and ticks to the open ones, and puts closed ones into the object pool.
 * The small panels here write to a diary when they enter and leave, and the tests compare that
 * diary with what IsOpen and the scene tree say. The constructor sets up what the root works with,
 * an object with a camera and a separate ObjectPool. The last tests cover the canvas itself: its
 * layers, template paths, room for a notch and touches on a polygon.
 */
namespace Windage.Tests.Core;

public sealed class PanelTests : GameTest
{
    /// <summary>
    /// Static so that the panels, which the root creates itself, can reach it; PerGame gives each
    /// game its own list, so a test finds just its own entries.
    /// </summary>
    private static readonly PerGame<List<string>> Diary = new(() => []);

    private abstract class Panel(string name, UILayer on) : UISubController
    {
        public override UILayer layer => on;
        protected override void OnEnter() => Diary.Value.Add($"{name} enters");
        protected override void OnExit() => Diary.Value.Add($"{name} leaves");
    }

    private sealed class Hud() : Panel("hud", UILayer.Noraml)
    {
        public static readonly PerGame<int> Ticks = new(0);

        public override void Init(SceneObject root)
        {
            base.Init(root);
            // The second AddMessage with the same content replaces the first even though its
            // arguments differ. That is why a message without arguments leaves no "replaced" in
            // the diary.
            AddMessage(UIMessageContent.UpdateAlertTimer, () => Diary.Value.Add("replaced"));
            AddMessage(UIMessageContent.UpdateAlertTimer, (float left) => Diary.Value.Add($"{left} s"));
        }

        public override void Tick() => Ticks.Value++;
    }

    private sealed class Menu() : Panel("menu", UILayer.Noraml);
    private sealed class Wave() : Panel("wave", UILayer.Overlay);
    private sealed class Birds() : Panel("birds", UILayer.Overlay);

    private sealed class Root : UIBaseController
    {
        /// <summary>
        /// Stands in for loading a template: Crown has none, which lets a test see what happens
        /// when the root gets null.
        /// </summary>
        protected override SceneObject? CreatSceneObject(UITag uITag) => uITag == UITag.Crown ? null : new SceneObject(uITag.ToString());
    }

    private readonly Root root;

    public PanelTests()
    {
        SceneObject thing = new("root");
        thing.Add<Camera>();
        root = thing.Add<Root>();
        new SceneObject("ObjectPool").Add<ObjectPool>();
    }

    [Fact]
    public void OnePanelALayerIsOpenExceptWhereTheyShare()
    {
        root.OpenControllerr<Hud>(UITag.BattleNormal);
        root.OpenControllerr<Wave>(UITag.FrisbeeUI);
        root.OpenControllerr<Birds>(UITag.FrisbeeUIChild);
        // Menu goes to the layer where Hud is open, so Hud leaves before Menu enters. Wave and
        // Birds share the Overlay layer and both stay.
        root.OpenControllerr<Menu>(UITag.WeaponMainUIPanel);
        // Opening what is already open does nothing, and neither does closing a tag that has been
        // displaced or was never opened, as the two calls below show.
        root.OpenControllerr<Menu>(UITag.WeaponMainUIPanel);
        root.CloseController(UITag.BattleNormal);
        root.CloseController(UITag.Splash);
        Assert.Equal(["hud enters", "wave enters", "birds enters", "hud leaves", "menu enters"], Diary.Value);
        Assert.Equal((true, true, false), (root.IsOpen(UITag.FrisbeeUI), root.IsOpen(UITag.FrisbeeUIChild), root.IsOpen(UITag.BattleNormal)));
    }

    [Fact]
    public void AReopenedPanelIsTheSameAndClearingThePoolLeavesItAlone()
    {
        root.OpenControllerr<Hud>(UITag.BattleNormal);
        SceneObject panel = root.GetLayerTransform(UILayer.Noraml).Child(0);
        root.CloseController(UITag.BattleNormal);
        // Closing hides the panel and, as nothing else is open there, switches its layer off as
        // well.
        Assert.Equal((false, false), (panel.ActiveInTree, root.GetLayerTransform(UILayer.Noraml).Active));
        // The tag decides, not the type argument: the controller first made for BattleNormal is
        // used again, so the diary says "hud enters" a second time and Menu is not created.
        root.OpenControllerr<Menu>(UITag.BattleNormal);
        Assert.Same(panel, root.GetLayerTransform(UILayer.Noraml).Child(0));
        // The panel is in use at this moment, so clearing the pool must not touch it. Further down
        // it is closed first, and then the same call destroys it.
        ObjectPool.Instance!.Clear(PoolType.Normal);
        Assert.True(panel.ActiveInTree);
        Assert.Equal(["hud enters", "hud leaves", "hud enters"], Diary.Value);

        root.CloseController(UITag.BattleNormal);
        ObjectPool.Instance!.Clear(PoolType.Normal);
        Assert.False(panel);
        // The pooled object is gone by now, so opening has to work with a new one.
        root.OpenControllerr<Hud>(UITag.BattleNormal);
        Assert.True(root.IsOpen(UITag.BattleNormal));
    }

    [Fact]
    public void MessagesReachOpenPanelsWithExactlyTheirArguments()
    {
        // Nobody is open yet, and the message is not kept for later: Hud does not hear 1 after it
        // opens.
        root.SendControllerMessage(UIMessageContent.UpdateAlertTimer, 1f);
        root.OpenControllerr<Hud>(UITag.BattleNormal);
        root.SendControllerMessage(UIMessageContent.UpdateAlertTimer, 2f);
        root.SendControllerMessage(UIMessageContent.UpdateAlertTimer, true);
        root.SendControllerMessage(UIMessageContent.UpdateAlertTimer);
        Assert.Equal(["hud enters", "2 s"], Diary.Value);
        // An open panel is ticked once a frame, so three steps give three ticks.
        World.Step(3);
        Assert.Equal(3, Hud.Ticks.Value);
    }

    [Fact]
    public void APanelWithoutTemplateStaysClosed()
    {
        root.OpenControllerr<Hud>(UITag.Crown);
        Assert.False(root.IsOpen(UITag.Crown));
    }

    [Fact]
    public void TheRootIsMadeOnceAndLayersLieOverEachOther()
    {
        // Entering a scene first takes away the root and pool made in the constructor, so
        // CreatUICanvas has to build them anew.
        World.Scenes.Enter("battle", null);
        Camera camera = Utils.CreatUICanvas();
        Assert.Same(camera, Utils.CreatUICanvas());
        Assert.NotNull(ObjectPool.Instance);
        Canvas[] layers = [.. camera.Object.GetAllInChildren<Canvas>(inactive: true)];
        Assert.Equal(["Noraml", "Overlay", "Popup", "Tip"], layers.Select(l => l.Name));
        // The distances fall from layer to layer, which puts each later layer nearer the camera
        // and so in front of the one before.
        Assert.Equal([100, 50, 1, 0.5f], layers.Select(l => l.PlaneDistance));
        Assert.Equal(1 << 5 | 1 << 10, camera.Mask);
    }

    /// <summary>
    /// The paths cannot be worked out from the tag names, as the different folders and endings
    /// show, so they are spelled out one by one.
    /// </summary>
    [Theory]
    [InlineData(UITag.Splash, "NEW_Templates/SplashPanel"), InlineData(UITag.RewardItem, "NEW_Templates/RewardItem")]
    [InlineData(UITag.WeaponStrengthenUIPanel, "Templates/WeaponUpdate/WeaponStrengthen"), InlineData(UITag.Bullet, "NEW_Templates/BulletItem")]
    [InlineData(UITag.WeaponEquipPop, "NEW_Templates/WeaponEquipPop"), InlineData(UITag.FrisbeeUIChild, "NEW_Templates/FrisbeeUIChildPanel")]
    public void EveryTagHasItsTemplate(UITag tag, string path) => Assert.Equal(path, GlobalConstans.uiPathDic[tag]);

    /// <summary>
    /// Only the top edge gives way: a notch of 60 moves it by 44, while the side offsets of 5 and
    /// -5 and the bottom stay as they were.
    /// </summary>
    [Theory]
    [InlineData(0, 0), InlineData(60, -44)]
    public void APanelLeavesRoomForANotch(int notch, float top)
    {
        Screen.Notches = new(0, notch, 0, 0);
        SceneObject canvas = new("canvas"), panel = new("panel", canvas);
        canvas.Add<Canvas>();
        UiRect rect = panel.Add<UiRect>();
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (new(0, 0), new(1, 1), new(5, 0), new(-5, 0));
        panel.Add<FullScreenAdapter>();
        World.Step();
        Assert.Equal((new(5, 0), new(-5, top)), (rect.OffsetMin, rect.OffsetMax));
    }

    [Fact]
    public void APolygonIsTouchedOnlyWhereItIs()
    {
        SceneObject canvas = new("canvas"), image = new("image", canvas);
        canvas.Add<Canvas>();
        image.Add<Image>();
        image.Rect!.SizeDelta = new(100, 100);
        // The triangle covers the lower left half of the 100 by 100 image; its long side runs
        // through the centre, where x + y = 0. Ten to the lower left is inside it, ten to the
        // upper right is still on the image but outside the polygon.
        image.Add<CustomerImage>().polygon = [new(-50, -50), new(50, -50), new(-50, 50)];
        UiRect rect = image.Rect;
        World.Step();
        Assert.Same(image, UiTouch.At(rect.ScreenPoint - new System.Numerics.Vector2(10, 10)));
        Assert.Null(UiTouch.At(rect.ScreenPoint + new System.Numerics.Vector2(10, 10)));
    }
}
