using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Rig;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class CameraTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(0, 0, 0, 46, 0)]
    [InlineData(20, 130, 5, 25, 0)]
    [InlineData(-30, 280, 0, 60, 25)]
    public void WhatIsDrawnLiesWhereTheCameraSaysItDoes(float pitch, float yaw, float roll, float fieldOfView, float flat)
    {
        Camera camera = new SceneObject("Eye") { Position = new Vector3(3, 8, -2), LocalEuler = new Vector3(pitch, yaw, roll) }.Add<Camera>();
        (camera.FieldOfView, camera.FlatSize) = (fieldOfView, flat);
        Vector3 point = camera.Object.ToWorld(new Vector3(4, 3, 60));
        View view = new();
        view.Look(camera, Screen.Width, Screen.Height);
        Vector4 drawn = Vector4.Transform(new Vector4(point, 1), view.Project);
        Vector2 pixels = new((drawn.X / drawn.W + 1) / 2 * Screen.Width, (drawn.Y / drawn.W + 1) / 2 * Screen.Height);
        Vector3 said = camera.WorldToScreen(point);
        Assert.Equal(said.X, pixels.X, 0.01f);
        Assert.Equal(said.Y, pixels.Y, 0.01f);
        Assert.True(pixels.X > Screen.Width / 2 && pixels.Y > Screen.Height / 2, "right and up stay right and up");
        Assert.InRange(drawn.Z / drawn.W, -1, 1);
        Assert.True(Vector3.Distance(camera.ScreenToWorld(said), point) < 0.01f);
        var (origin, direction) = camera.RayThrough(new Vector2(said.X, said.Y));
        Assert.True(Vector3.Cross(point - origin, direction).Length() < 0.01f, "the ray through a pixel meets what is drawn there");
        Assert.True(view.Sees(point, 0.1f));
        Assert.False(view.Sees(camera.Object.ToWorld(new Vector3(0, 0, -60)), 1) && flat == 0);
        Assert.False(view.Sees(camera.Object.ToWorld(new Vector3(500, 0, 60)), 1));
    }

    [Fact]
    public void ASequenceCutsBlendsAndSaysWhoTookOver()
    {
        SceneObject real = new("Camera"), target = new("Target") { Position = new Vector3(0, 0, 100) };
        real.Add<Camera>();
        CameraDriver driver = real.Add<CameraDriver>();
        VirtualCamera first = Shot(new Vector3(10, 0, 0)), second = Shot(new Vector3(20, 0, 0));
        List<VirtualCamera> took = [];
        driver.Activated += (now, before) => took.Add(now);
        CameraSequence sequence = new SceneObject().Add<CameraSequence>();
        sequence.Steps.AddRange([new CameraStep(first, 1), new CameraStep(second, 0, 0.5f)]);

        world.Run(0.5f);
        Assert.Equal(new Vector3(10, 0, 100), real.Position);
        Assert.True(real.Forward.X < -0.99f, "it looks at its target");
        world.Run(0.75f);
        Assert.InRange(real.Position.X, 11, 19);
        world.Run(0.5f);
        Assert.Equal(new Vector3(20, 0, 100), real.Position);
        Assert.Equal([first, second], took);

        sequence.Enabled = false;
        real.Position = Vector3.Zero;
        world.Step();
        Assert.Equal(Vector3.Zero, real.Position);

        VirtualCamera Shot(Vector3 offset)
        {
            VirtualCamera made = new SceneObject().Add<VirtualCamera>();
            (made.Enabled, made.Follow, made.Target, made.Offset) = (false, target, target, offset);
            return made;
        }
    }

    [Fact]
    public void ACartTravelsItsPathEvenlyInTheGivenTime()
    {
        CameraPath path = new SceneObject("Path") { Position = new Vector3(0, 5, 0) }.Add<CameraPath>();
        path.Points = [Vector3.Zero, new Vector3(10, 0, 0), new Vector3(100, 0, 0)];
        PathCart cart = new SceneObject("Cart").Add<PathCart>();
        cart.Path = path;
        cart.Travel(2);
        world.Run(1);
        Assert.Equal(50, cart.Object.Position.X, 1f);
        Assert.Equal(5, cart.Object.Position.Y, 0.001f);
        Assert.Equal(0.5f, path.NearestTo(new Vector3(50, 30, 4)), 0.01f);
        world.Run(2);
        Assert.Equal(new Vector3(100, 5, 0), cart.Object.Position);
    }
}
