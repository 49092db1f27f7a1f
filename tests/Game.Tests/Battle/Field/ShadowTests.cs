/*
 * Checks the light camera that shadows are drawn with, the projected shadow of an arrow and the
 * painted shadow of a bird. The first two tests fit the light to a box or to another camera's view
 * and work out what it must cover. The others move the owner after its shadow was set up and step
 * the world, since the shadow has to follow by itself.
 */
namespace Windage.Tests.Battle.Field;

/// <summary>Shadows that single things bring along.</summary>
public sealed class ShadowTests : GameTest
{
    private readonly Camera light;

    /// <summary>
    /// The light looks straight down, and its square target gives it the same extent both ways.
    /// xUnit builds the class anew for each test, so no test sees a light that another has moved.
    /// </summary>
    public ShadowTests() => light = new SceneObject("Light") { LocalEuler = new Vector3(90, 0, 0) }.Add(new Camera { Enabled = false, Target = new RenderTarget(64, 64) });

    [Fact]
    public void TheLightSeesAllOfABoxFromAbove()
    {
        ShadowUtils.SetLightCamera(Bounds.Around(new Vector3(10, 20, 30), new Vector3(3, 4, 5)), light);
        // The box reaches 4 up from its centre at 20, so the light sits on its top at 24.
        Assert.Equal(new Vector3(10, 24, 30), light.Object.Position, (a, b) => Vector3.Distance(a, b) < 0.01f);
        // FlatSize is the larger of the half widths 3 and 5; Far is the full height, twice 4.
        Assert.Equal((5, 0, 8), (light.FlatSize, light.Near, light.Far), (a, b) => Vector3.Distance(new(a.Item1, a.Item2, a.Item3), new(b.Item1, b.Item2, b.Item3)) < 0.01f);
    }

    [Fact]
    public void TheLightSeesAllThatAnotherCameraSees()
    {
        Camera eye = new SceneObject("Eye") { Position = new Vector3(0, 50, 0) }.Add(new Camera { FieldOfView = 90, Near = 1, Far = 101, Target = new RenderTarget(64, 64) });
        ShadowUtils.SetLightCamera(eye, light);
        // Viewport corners with the distance from the eye as Z: one on the near plane at 1, three
        // on the far plane at 101.
        foreach (Vector3 corner in (Vector3[])[new(0, 0, 1), new(1, 1, 101), new(0, 1, 101), new(1, 0, 101)])
        {
            Vector3 seen = light.WorldToViewport(eye.ViewportToWorld(corner));
            Assert.True(seen is { X: > -0.01f and < 1.01f, Y: > -0.01f and < 1.01f } && seen.Z > -0.01f && seen.Z < light.Far + 0.01f, $"{corner} is seen at {seen}");
        }
    }

    [Fact]
    public void AnArrowThrowsItsShadowOnceItLiesOnTheWeaponAndTakesTheLightAlong()
    {
        SceneObject arrow = Resources.Load<Template>("Prefabs/Arrow/Arrow")!.Instantiate(), shaft = arrow["shaft"];
        ShadowProjector shadow = arrow["shadow"].Require<ShadowProjector>();
        ModelRenderer[] casters = [.. shaft.GetAllInChildren<ModelRenderer>(inactive: true)];
        // Tracking starts now, but shadows are cast only later: not yet at 0.4 seconds, by 0.6 on
        // both casters.
        shadow.trackMoving();
        World.Run(0.4f);
        Assert.DoesNotContain(casters, static c => c.CastsShadow);
        World.Run(0.2f);
        Assert.All(casters, static c => Assert.True(c.CastsShadow));
        // Assert.All passes on an empty list, so the count makes sure that casters were found at
        // all.
        Assert.Equal(2, casters.Length);
        shaft.Position += new Vector3(0, 3, 40);
        World.Step();
        Assert.Equal(new Vector3(0, 3, 40), shadow.Object.Position, (a, b) => Vector3.Distance(a, b) < 0.01f);
    }

    [Fact]
    public void APaintedShadowStaysOnTheGroundBelowItsOwner()
    {
        new SceneObject("Land").Add(new BoxCollider { Size = new Vector3(500, 2, 500), Center = new Vector3(0, 1, 0) });
        SceneObject bird = new("bird") { Position = new Vector3(5, 30, 5) };
        World.Step();
        bird.Add<ShadowPlane>().Initialize();
        // The bird moves and tilts after Initialize, so a shadow placed just once would stay
        // behind.
        bird.Position = new Vector3(9, 60, 7);
        bird.LocalEuler = new Vector3(40, 90, 10);
        World.Step();
        // The box is 2 high around a centre at 1, so its top is at 2; the shadow floats 0.02 above
        // it.
        Assert.Equal(new Vector3(9, 2.02f, 7), bird["ShadowPlane"].Position, (a, b) => Vector3.Distance(a, b) < 0.01f);
        // A W of 1 or -1 means no rotation: the shadow lies flat however the bird leans.
        Assert.Equal(1, Math.Abs(bird["ShadowPlane"].Rotation.W), 0.001f);
    }
}
