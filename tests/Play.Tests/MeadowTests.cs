/*
 * Plays the Meadow scene without a window: input is fed into the world's shared key and touch
 * states, and stepping the world makes the scene react to it. The constructor opens the scene and
 * lets it settle, and each test then changes it and looks at the outcome. As xUnit makes a new
 * instance for each test, none sees the world of another.
 */
using System.Numerics;
using Windage.DevTools;
using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Windage.Engine.Ui;
using Windage.Ui.Menus.Start;

namespace Windage.Play.Tests;

/// <summary>Plays the show scene by keys and touches alone, as somebody before the window does.</summary>
public sealed class MeadowTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public MeadowTests()
    {
        TestScenes.Find("Scene/Meadow")!.Open();
        for (int i = 0; i < 60; i++)
        {
            // Loads are finished before each step, so the scene doesn't depend on how fast the
            // disk is.
            Resources.FinishLoads();
            world.Step();
        }
    }

    public void Dispose() => world.Dispose();

    private void Press(Key key)
    {
        // Down and up both arrive before the one step, so the scene must notice a key that is
        // already released.
        world.Shared<KeyState>().Feed(key, true);
        world.Shared<KeyState>().Feed(key, false);
        world.Step();
    }

    [Fact]
    public void KeysChooseTheQualityAndTheThermalLook()
    {
        foreach (QualityClass quality in Enum.GetValues<QualityClass>())
        {
            // Quality 0 is chosen by the key 1, quality 1 by the key 2 and so on, which needs both
            // enums to count upwards without gaps.
            Press((Key)((int)Key.D1 + (int)quality));
            Assert.Equal(quality, Quality.Class);
        }
        Press(Key.T);
        Assert.True(Camera.Main!.Thermal);
        Press(Key.T);
        Assert.False(Camera.Main.Thermal);
    }

    [Fact]
    public void AShotKnocksTheBarrelOverAndSendsTheDeerAway()
    {
        SceneObject barrel = world.Scenes.Find("Barrel")!;
        List<GrazingDeer> herd = world.Scenes.FindComponents<GrazingDeer>();
        world.Run(2);
        // Up.Y is the cosine of the tilt: above 0.95 means less than about 18 degrees, and below
        // 0.5, as asked after the shot, more than 60.
        Assert.True(barrel.Up.Y > 0.95f, "it fell over by itself");
        // Taken after the two seconds of rest, so that grazing until then doesn't count towards
        // the 20 units of flight.
        Vector3[] before = [.. herd.Select(d => d.Object.Position)];

        // The aim is worked out from the barrel's own space through the camera, so moving either
        // of them doesn't spoil the test.
        Vector3 aim = Camera.Main!.WorldToScreen(barrel.ToWorld(new Vector3(0, 4, 0)));
        world.Shared<TouchState>().Feed(0, new Vector2(aim.X, aim.Y), TouchPhase.Began);
        world.Shared<TouchState>().Feed(0, new Vector2(aim.X, aim.Y), TouchPhase.Ended);
        world.Run(4);
        Assert.True(barrel.Up.Y < 0.5f, "it still stands");
        Assert.All(herd.Zip(before), pair => Assert.True(Vector3.Distance(pair.First.Object.Position, pair.Second) > 20, "a deer stayed"));
    }

    [Fact]
    public void ThePanelOpensAndClosesByAClick()
    {
        Assert.True(UiTouch.Tap("Canvas/Hud/Menu"));
        // A second for the click to take effect and for the panel to appear, or further down to
        // go.
        world.Run(1);
        Assert.NotNull(world.Scenes.Find("Canvas/MeadowPanel(Clone)"));
        Assert.True(UiTouch.Tap("Canvas/MeadowPanel(Clone)/Dialog/Card/Close"));
        world.Run(1);
        Assert.Null(world.Scenes.Find("Canvas/MeadowPanel(Clone)"));
    }
}
