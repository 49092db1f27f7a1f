/*
 * Checks the small helpers around a field: ground height under a flight, distance signs, drifting
 * things, snow by device class, camera shake and the scan picture. Each test sets up its own few
 * objects, calls one helper and steps the world before it compares. Only Feather is a type of its
 * own, there to record what the wind hands out.
 */
using Windage.Engine.Rendering.Effects;

namespace Windage.Tests.Battle.Field;

public sealed class FieldToolTests : GameTest
{
    [Fact]
    public void TheHighestGroundUnderAFlightIsFound()
    {
        // A single point makes no path and gives 0, while a path with no ground below it gives
        // negative infinity.
        Assert.Equal(0, CameraHelper.GetMaxHeight(Vector3.One));
        Assert.Equal(float.NegativeInfinity, CameraHelper.GetMaxHeight(new Vector3(0, 50, 0), new Vector3(0, 50, 100)));
        new SceneObject("Hill") { Position = new Vector3(0, 0, 50) }.Add(new BoxCollider { Size = new Vector3(10, 20, 10) });
        // Boxes are centred on their object, so the tops are at 10 and 30. This one stands at X
        // 40, not at the 80 of the middle point, so the curve is drawn towards that point without
        // passing through it.
        new SceneObject("Peak") { Position = new Vector3(40, 0, 50) }.Add(new BoxCollider { Size = new Vector3(10, 60, 10) });
        World.Step();
        Assert.Equal(10, CameraHelper.GetMaxHeight(new Vector3(0, 50, 0), new Vector3(0, 50, 100)), 0.01f);
        // The curve leads over the other one.
        Assert.Equal(30, CameraHelper.GetMaxHeight(new Vector3(0, 50, 0), new Vector3(80, 50, 50), new Vector3(0, 50, 100)), 0.01f);
    }

    [Theory]
    [InlineData(29, 0)]
    [InlineData(50, 2)]
    [InlineData(130, 6)]
    [InlineData(200, 6)]
    public void SignsStandAsFarAwayAsTheySay(int metres, int count)
    {
        // The first sign stands at 30 metres and the next ones 20 apart, with five units to the
        // metre: 50 metres gives signs at Z 150 and 250. Beyond 130 no more are added.
        List<SceneObject> signs = LevelBattleFieldLoader.LoadDistanceSigns(metres);
        Assert.Equal(Enumerable.Range(0, count).Select(static i => (30 + i * 20) * 5f), signs.Select(static s => s.Position.Z));
    }

    [Fact]
    public void WhatIsInTheAirGoesWithEachNewWind()
    {
        Feather feather = new SceneObject("Air").Add<Feather>();
        feather.Object.Add<WindEffect>();
        WindManager.Instance.Init(50);
        for (int round = 0; round < 4; round++)
        {
            // Equal bounds pin the power to 3, 4, 5 and 6 in turn, so only the direction is left
            // open, and the drift must share its sign.
            WindManager.Instance.CalcWind(new RoundFactorGCfg { MinWindPower = 3 + round, MaxWindPower = 3 + round });
            World.Run(0.2f);
            Assert.Equal(WindManager.Instance.realWind.X > 0, feather.Speed > 0);
            Assert.InRange(MathF.Abs(feather.Speed), 2, 8);
        }
    }

    /// <summary>
    /// Remembers the last speed it was given, so that the test can read what WindEffect passes to
    /// its neighbours on the object.
    /// </summary>
    private sealed class Feather : Component, IDrifts
    {
        public float Speed { get; private set; }
        public void Drift(float speed) => Speed = speed;
    }

    [Theory]
    [InlineData(End_Device.LowEnd, 0)]
    [InlineData(End_Device.MiddleLowEnd, 1)]
    [InlineData(End_Device.HighEnd, 1)]
    public void OnlyTheWeakestMachinesDoWithoutSnow(End_Device performance, int count)
    {
        // The device class has to be set before the particles are asked for, as it decides whether
        // they are made.
        DetectHardware.Instance.Fix(performance);
        FieldManager.LoadParticles("snowfall");
        Resources.FinishLoads();
        World.Step(3);
        Assert.Equal(count, World.Scenes.FindComponents<Specks>().Count);
    }

    [Fact]
    public void ABlowShakesTheViewAndLeavesItWhereItWas()
    {
        SceneObject eye = new("Eye") { Tag = "MainCamera", Position = new Vector3(0, 8.5f, 0) };
        eye.Add<Camera>();
        CameraShakeEffect glass = new SceneObject("Glass").Add(new CameraShakeEffect { shakeDir = new Vector3(0.2f, 0.2f, 0), shakeTime = 0.5f });
        glass.Begin();
        float farthest = 0;
        for (int i = 0; i < 24; i++)
        {
            World.Step();
            // The largest offset is kept because a single sample of a shake may fall close to its
            // middle.
            farthest = MathF.Max(farthest, Vector3.Distance(eye.Position, new Vector3(0, 8.5f, 0)));
        }
        Assert.InRange(farthest, 0.02f, 0.3f);
        World.Run(0.2f);
        Assert.Equal(new Vector3(0, 8.5f, 0), eye.Position);
    }

    [Fact]
    public void AScanRunsOutAndEnds()
    {
        ScanEffectController scan = new SceneObject("Eye").Add<Camera>().Object.Add<ScanEffectController>();
        ScreenEffect picture = scan.Object.Get<ScreenEffect>()!;
        World.Run(0.5f);
        // Half a second without BeginScan must leave everything at zero: adding the controller
        // does not start a scan.
        Assert.Equal((0, 0), (scan.mDis, picture.Strength));
        ScanEffectController.BeginScan();
        World.Run(1.9f);
        Assert.InRange(scan.mDis, 9, 10);
        Assert.True(picture.Strength > 0);
        // Now 2.1 seconds in, the scan is past its end, and both distance and strength must have
        // gone back to zero.
        World.Run(0.2f);
        Assert.Equal((0, 0), (scan.mDis, picture.Strength));
    }
}
