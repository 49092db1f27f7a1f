/*
 * Checks easing curves and the tweens that move, turn, delay and repeat over time. Each test
 * starts a tween, advances the world by seconds with Run or by ticks with Step, and reads the
 * object or the callback's trace. Nothing waits for real time, so the results depend only on the
 * ticks given.
 */
using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    [Fact]
    public void EveryEaseGoesFromNoughtToOneWithoutAJump()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0), 3);
            Assert.Equal(1, ease.At(1), 3);
            // A change of 0.02 within a thousandth of the way allows a slope of 20, steep enough
            // for lively curves but not for a break.
            for (int i = 0; i < 1000; i++)
                Assert.True(MathF.Abs(ease.At((i + 1) / 1000f) - ease.At(i / 1000f)) < 0.02f, $"{ease} jumps at {i / 1000f}");
        }
    }

    [Fact]
    public void ATweenStartsFromWhereThingsAreAfterItsDelayAndEndsOnTime()
    {
        SceneObject thing = new("Thing");
        int done = 0;
        Tween tween = Tween.Move(thing, new Vector3(10, 0, 0), 0.5f).After(0.5f).Done(() => done++);
        world.Run(0.25f);
        // Moved during the delay, so the start must be taken when the delay ends. Halfway from (0,
        // 4, 0) to (10, 0, 0) is x 5 and y 2.
        thing.Position = new Vector3(0, 4, 0);
        world.Run(0.5f);
        Assert.Equal(5, thing.Position.X, 2);
        Assert.Equal(2, thing.Position.Y, 2);
        world.Run(0.25f);
        Assert.Equal((new Vector3(10, 0, 0), 1, true), (thing.Position, done, tween.IsDone));
    }

    /// <summary>
    /// The count is of single passes: PingPong with 2 goes there and back and rests at 0, while
    /// Loop with 2 rests at 1. With -1 it goes on, so 2.25 lies in the third pass.
    /// </summary>
    [Theory]
    [InlineData(Repeat.Loop, 2, 0.25f, 0.25f)]
    [InlineData(Repeat.Loop, 2, 1.25f, 0.25f)]
    [InlineData(Repeat.Loop, 2, 2.25f, 1)]
    [InlineData(Repeat.PingPong, 2, 1.25f, 0.75f)]
    [InlineData(Repeat.PingPong, 2, 3, 0)]
    [InlineData(Repeat.PingPong, -1, 2.25f, 0.25f)]
    public void ItRepeatsAsAsked(Repeat repeat, int times, float after, float expected)
    {
        // Lies outside the range, so a callback that is never called can't pass.
        float value = -1;
        Tween.Value(0, 1, 1, v => value = v).Repeating(repeat, times);
        world.Run(after);
        Assert.Equal(expected, value, 2);
    }

    [Fact]
    public void HeldTimePausingAndTheEndOfItsObjectStopIt()
    {
        SceneObject thing = new("Thing"), other = new("Other");
        int calls = 0;
        // Adding 1, 10 or 100 lets the sum tell which callbacks ran: 110 means the real-time one
        // and the last one, but neither the one whose object was destroyed nor the one cancelled
        // by its id.
        Tween scaled = Tween.Delay(0.1f, () => calls++, thing), real = Tween.Delay(0.1f, () => calls += 10, thing).InRealTime();
        world.Clock.Scale = 0;
        world.Run(0.5f);
        Assert.Equal((10, false, true), (calls, scaled.IsDone, real.IsDone));
        Assert.True(Tween.IsTweening(thing));
        world.Clock.Scale = 1;
        scaled.Pause();
        world.Run(0.5f);
        Assert.Equal(10, calls);
        scaled.Resume();
        thing.DestroyNow();
        int id = Tween.Delay(0.1f, () => calls++, other).Id;
        Tween.Delay(0.1f, () => calls += 100, other);
        Tween.Cancel(id);
        world.Run(0.5f);
        Assert.Equal(110, calls);
    }

    [Fact]
    public void APathIsTravelledAtASteadySpeed()
    {
        SceneObject thing = new("Thing");
        Tween.Path(thing, [Vector3.Zero, new(1, 0, 0), new(30, 0, 10), new(30, 20, 0)], 2);
        world.Step(2);
        List<float> steps = [];
        // The points lie at very uneven distances. Measuring ends before the two seconds are over,
        // since a step at rest would make the minimum 0.
        for (int i = 0; i < 110; i++)
        {
            Vector3 before = thing.Position;
            world.Step();
            steps.Add(Vector3.Distance(before, thing.Position));
        }
        Assert.InRange(steps.Min() / steps.Max(), 0.9f, 1);
        world.Run(1);
        Assert.Equal(new Vector3(30, 20, 0), thing.Position);
    }

    [Fact]
    public void ATurnGoesRoundMoreThanOnce()
    {
        SceneObject thing = new("Thing");
        Tween.Turn(thing, new Vector3(0, 720, 0), 1);
        float turned = 0;
        for (int i = 0; i < 61; i++)
        {
            float before = thing.Euler.Y;
            world.Step();
            // Adds up the small turns of about 12 degrees, because the final angle alone looks the
            // same after two full rounds as before them.
            turned += Angles.Between(before, thing.Euler.Y);
        }
        Assert.Equal(720, turned, 0);
    }
}
