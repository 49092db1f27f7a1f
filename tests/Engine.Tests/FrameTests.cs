/*
 * Pins down how a World advances time: display ticks, fixed steps, routines and asset loads, and
 * that a settled world allocates nothing. Each test drives its own world by Run, which takes
 * seconds, or Step, which takes a number of frames, and reads the result from a Counter component
 * or from a list its routines fill. Time.Scale decides which clocks move, so several tests change
 * it between runs.
 */
using System.Collections;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class FrameTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    private sealed class Counter : Component
    {
        public int Fixed, Ticks;
        protected override void FixedTick() => Fixed++;
        protected override void Tick() => Ticks++;
    }

    [Fact]
    public void FixedStepsFollowScaledTimeAndStandStillWhileHeld()
    {
        Counter counter = new SceneObject().Add<Counter>();
        world.Run(1);
        // A frame lasts 1/60 s and a fixed step 0.02 s, so one second gives 60 ticks and 50 fixed
        // steps.
        Assert.Equal((60, 50), (counter.Ticks, counter.Fixed));
        Time.Scale = 0;
        world.Run(10);
        Assert.Equal((660, 50), (counter.Ticks, counter.Fixed));
        Time.Scale = 1;
        world.Step();
        // One frame is shorter than a fixed step, so it brings none or one, depending on the time
        // left over.
        Assert.InRange(counter.Fixed, 50, 51);
        Time.Scale = 0.5f;
        // At half speed 0.02 s of scaled time takes 0.02 / 0.5 = 0.04 real seconds.
        Assert.Equal(0.04f, Time.FixedUnscaledDelta);
    }

    [Fact]
    public void ARoutineRunsToItsFirstWaitInsideTheStartCall()
    {
        List<string> steps = [];
        SceneObject host = new();
        Routine routine = host.Add<Counter>().StartRoutine(Steps());
        Assert.Equal(["begun"], steps);
        world.Run(0.5f);
        Assert.Equal(["begun"], steps);
        world.Run(0.6f);
        // 1.1 s have passed, beyond the wait of 1 s. The nested routine also runs to its first
        // wait without another frame in between.
        Assert.Equal(["begun", "second", "inner"], steps);
        host.DestroyNow();
        // Long enough for the inner wait of 3 s to end, so "never" would be added if the routine
        // outlived its host.
        world.Run(5);
        Assert.Equal(3, steps.Count);
        Assert.True(routine.IsDone);

        IEnumerator Steps()
        {
            steps.Add("begun");
            yield return Wait.Seconds(1);
            steps.Add("second");
            yield return Inner();
            steps.Add("never");
        }

        IEnumerator Inner()
        {
            steps.Add("inner");
            yield return Wait.Seconds(3);
        }
    }

    [Fact]
    public void WaitsInScaledTimeStandStillWhileHeldAndRealOnesGoOn()
    {
        bool scaled = false, real = false;
        Time.Scale = 0;
        world.Routines.Start(Run(Wait.Seconds(0.1f), () => scaled = true));
        world.Routines.Start(Run(Wait.RealSeconds(0.1f), () => real = true));
        world.Run(1);
        Assert.Equal((false, true), (scaled, real));

        static IEnumerator Run(Wait wait, Action done)
        {
            yield return wait;
            done();
        }
    }

    [Fact]
    public void AnAssetArrivesInALaterFrameHoweverQuicklyItIsRead()
    {
        AssetLoad<Template> load = Resources.LoadAsync<Template>("Scenes/Splash");
        Resources.FinishLoads();
        // Even a load that has been read completely is reported only by the next step, so callers
        // never see it finish within the frame that asked.
        Assert.False(load.IsDone);
        world.Step();
        Assert.True(load.IsDone);
    }

    [Fact]
    public void AWorldAtRestStepsWithoutAllocating()
    {
        for (int i = 0; i < 100; i++)
            new SceneObject().Add<Counter>();
        // Some steps go first, so that one-time allocations of the first frames aren't measured.
        world.Step(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        world.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
