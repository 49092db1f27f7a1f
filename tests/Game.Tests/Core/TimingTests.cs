/*
 * Checks everything that runs later: delayed calls, routines, countdown timers, step sequences,
 * the main thread queue and the background worker. Tests queue some work, move the game on with
 * World.Step for frames or World.Run for seconds, and look at what has run and in which order.
 * Apart from the worker, which has a thread of its own, nothing here advances without those calls.
 * Where an action is meant to throw inside a frame, World.ThrowFaults is switched off first so
 * that the fault is counted instead of ending the test.
 */
using System.Collections;

namespace Windage.Tests.Core;

public sealed class TimingTests : GameTest
{
    [Fact]
    public void ADelayedCallComesLaterOutlivesTheSceneAndStandsStillWhileTheGameIsHeld()
    {
        int calls = 0;
        // Even a delay of 0 does not run inside the call; it waits for a later frame.
        Game.DelayedCall(() => calls++, 0);
        Assert.Equal(0, calls);
        World.Step(2);
        Assert.Equal(1, calls);

        Game.DelayedCall(() => calls++, 3);
        Time.Scale = 0;
        // Ten seconds pass at scale 0 and count for nothing. After the scene change 2.9 s are
        // still too few for the delay of 3, and another 0.2 s make it 3.1.
        World.Run(10);
        World.Scenes.Enter("next", null);
        Time.Scale = 1;
        World.Run(2.9f);
        Assert.Equal(1, calls);
        World.Run(0.2f);
        Assert.Equal(2, calls);
    }

    [Fact]
    public void ACallStartedDuringAFrameWaitsForTheNext()
    {
        List<int> frames = [];
        // Frames can be set after Add because OnStart runs only in the first step. That gives
        // frame 1 for the start and 2 for the call; the third step shows that it comes just once.
        new SceneObject().Add<Starter>().Frames = frames;
        World.Step(3);
        Assert.Equal([1, 2], frames);
    }

    private sealed class Starter : Component
    {
        public List<int> Frames = [];

        protected override void OnStart()
        {
            Frames.Add(Time.Frame);
            Game.DelayedCall(() => Frames.Add(Time.Frame), 0);
        }
    }

    [Theory]
    [InlineData(0, true), InlineData(-1, true), InlineData(0.5f, false)]
    public void TheOtherRunnerCallsAtOnceWithoutDelay(float delay, bool atOnce)
    {
        int calls = 0;
        // Here, unlike with Game.DelayedCall, a delay of zero or less runs the action at once, and
        // there is no handle to return.
        Routine? handle = GameRoutine.DelayedCall(() => calls++, delay);
        Assert.Equal((atOnce, atOnce ? 1 : 0), (handle is null, calls));
        // Cancelling accepts a null handle and one that is already cancelled, so callers need not
        // keep track.
        GameRoutine.CancelCall(handle);
        GameRoutine.CancelCall(handle);
        World.Run(1);
        Assert.Equal(atOnce ? 1 : 0, calls);
    }

    [Fact]
    public void RoutinesOfTheInvokerEndWithTheNextSceneEvenAnAdditiveOne()
    {
        int calls = 0;
        RoutineInvoker.Execute(Later());
        // An additive scene is enough to end these routines, although such a scene leaves event
        // listeners alone. The 2 s that follow would have been plenty for the wait of 1.
        World.Scenes.Enter("shop", null, additive: true);
        World.Run(2);
        Assert.Equal(0, calls);

        IEnumerator Later()
        {
            yield return Wait.Seconds(1);
            calls++;
        }
    }

    [Fact]
    public void ACountDownReportsEachSecondAndEndsOnTheFirstTickAfterItsLength()
    {
        List<string> left = [];
        bool over = false;
        // The type written on the lambda's parameter selects the callback: string receives
        // formatted time, float receives the seconds left.
        TimerSystemManager.Instance.AddTimer(TimerSystemId.Normal, new CallBackCountDown(3, 1, (string text) => left.Add(text), () => over = true));
        // In 2.9 s two reports have come, with 2 and 1 seconds left, and the end is still to come.
        World.Run(2.9f);
        Assert.Equal(["00:00:02", "00:00:01"], left);
        Assert.False(over);
        World.Run(2);
        Assert.True(over);
        // The count is taken after the end and compared later, to show that a finished timer falls
        // silent.
        int heard = left.Count;
        World.Run(5);
        Assert.Equal(heard, left.Count);
    }

    [Fact]
    public void OneSystemStandsStillWhileAnotherRunsAndBothEndWithTheScene()
    {
        float battery = 100, level = 100;
        TimerSystemManager timers = TimerSystemManager.Instance;
        // Set before the system has a timer, this scale holds nothing: the battery still drops to
        // 99 in the first second. The same call further down, with the timer running, does stop
        // it.
        timers.SetTimerSystemTimeScale(TimerSystemId.Infrared_Battery, 0);
        timers.AddTimer(TimerSystemId.Infrared_Battery, new CallBackCountDown(100, 0.1f, (float left) => battery = left, null));
        timers.AddTimer(TimerSystemId.Normal, new CallBackCountDown(100, 0.1f, (float left) => level = left, null));
        World.Run(1);
        Assert.Equal(99, battery, 0.2f);
        timers.SetTimerSystemTimeScale(TimerSystemId.Infrared_Battery, 0);
        World.Run(10);
        Assert.Equal(99, battery, 0.2f);
        // 1 s and then 10 s have passed for this system, so 100 - 11 = 89, while the held one
        // stays at 99.
        Assert.Equal(89, level, 0.3f);
        World.Scenes.Enter("next", null);
        // The timers belong to the scene's manager: after the change nothing counts on, and
        // Instance gives another manager.
        World.Run(5);
        Assert.Equal(89, level, 0.3f);
        Assert.NotSame(timers, TimerSystemManager.Instance);
    }

    [Fact]
    public void ACountDownEndsSilentlyWithTheObjectItServes()
    {
        bool over = false;
        SceneObject label = new("label");
        // The cast tells the compiler which constructor a null callback means. The countdown would
        // end after 1 s, but label goes at 0.5 s, and the end action is dropped with it.
        TimerSystemManager.Instance.AddTimer(0, new SafeCallBackCountDown(1, 0.1f, (Action<float>?)null, () => over = true) { executionObject = label });
        World.Run(0.5f);
        label.Destroy();
        World.Run(3);
        Assert.False(over);
    }

    private sealed class Diary(List<string> lines, string name, int updates) : Step
    {
        private int left = updates;
        protected override void OnStart() => lines.Add($"{name} starts");
        protected override void OnUpdate(float deltaTime) => left--;
        protected override void OnEnd() => lines.Add($"{name} ends");
        /// <summary>
        /// A step is over once its number of updates is used up, so the count passed in sets how
        /// many frames it lasts.
        /// </summary>
        protected override bool CanEnd() => left <= 0;
    }

    [Fact]
    public void ASequenceRunsStepByStepFreezesWithItsRunnerAndIsDroppedWhenItsConditionFails()
    {
        List<string> lines = [];
        bool alive = true;
        StepWorkingClass runner = new SceneObject(" StepWorkingClass").Add<StepWorkingClass>();
        // The 20 updates of "wait" outlast the first 0.1 s, so the sequence is caught in the
        // middle of its second step.
        runner.AddStepControll(new StepControllClass([new Diary(lines, "walk", 1), new Diary(lines, "wait", 20), new Diary(lines, "run", 1)], () => alive));
        World.Run(0.1f);
        Assert.Equal(["walk starts", "walk ends", "wait starts"], lines);
        // Held, the runner neither advances nor drops the sequence.
        runner.canWork = false;
        World.Run(5);
        Assert.Equal(3, lines.Count);
        runner.canWork = true;
        // One short run with the condition false is enough to discard the sequence. Making it true
        // again does not bring it back, and "wait" does not even report its end.
        alive = false;
        World.Run(0.1f);
        alive = true;
        World.Run(5);
        Assert.Equal(3, lines.Count);
    }

    [Fact]
    public void QueuedActionsRunImmediateOnesFirstThenThoseDueAndNewOnesWait()
    {
        List<string> done = [];
        MainThreadTask queue = MainThreadTask.Instance;
        World.Step();
        // Queued first, yet it runs last in its frame: actions without delay go before those that
        // have come due.
        queue.QueueOnMainThread(() => done.Add("due"), 0.01f);
        queue.QueueOnMainThread(() => done.Add("late"), 1);
        queue.QueueOnMainThread(() =>
        {
            done.Add("a");
            // Queued while the queue is being worked through, so it must wait for the next frame;
            // otherwise an action that queues itself would hold the frame forever.
            queue.QueueOnMainThread(() => done.Add("from a"));
        });
        Thread other = new(() => queue.QueueOnMainThread(() => done.Add("from a thread")));
        other.Start();
        // Joining before the step makes sure the other thread's action is in the queue, and behind
        // "a".
        other.Join();
        World.Step();
        Assert.Equal(["a", "from a thread", "due"], done);
        World.Step();
        Assert.Equal("from a", done[^1]);
        // Drops "late", which still had most of its second to go, so the count stays at 4.
        queue.RemoveAllDelayedWork();
        World.Run(2);
        Assert.Equal(4, done.Count);
    }

    [Fact]
    public void AFailingActionLosesNobodyElse()
    {
        World.ThrowFaults = false;
        bool ran = false;
        MainThreadTask.Instance.QueueOnMainThread(() => throw new InvalidOperationException("expected"));
        MainThreadTask.Instance.QueueOnMainThread(() => ran = true);
        World.Step();
        // The second action runs although the one before it threw, and the fault is counted once.
        Assert.Equal((true, 1), (ran, World.FaultCount));
    }

    [Fact]
    public void AnActionMayCallOffWhatIsDueInItsOwnFrame()
    {
        bool quit = false;
        MainThreadTask queue = MainThreadTask.Instance;
        World.Step();
        queue.QueueOnMainThread(() => quit = true, 0.01f);
        // Runs before the delayed action because it has no delay, and so can still cancel it in
        // the frame where both are due.
        queue.QueueOnMainThread(queue.RemoveAllDelayedWork);
        World.Run(1);
        Assert.False(quit);
    }

    [Fact]
    public void WhoWaitsForARoutineThatFailsGoesOn()
    {
        World.ThrowFaults = false;
        bool done = false;
        RoutineNode failing = MainThreadTask.Instance.addRoutine(Fail());
        MainThreadTask.Instance.addRoutine(After());
        World.Step(5);
        // A routine that throws counts as finished for those who wait for it; otherwise After
        // would hang for good.
        Assert.Equal((true, 1), (done, World.FaultCount));

        IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("expected");
        }

        IEnumerator After()
        {
            yield return failing;
            done = true;
        }
    }

    [Fact]
    public void RoutinesOfTheQueueWaitForFramesSecondsAndEachOther()
    {
        List<string> done = [];
        World.Step();
        RoutineNode first = MainThreadTask.Instance.addRoutine(First());
        MainThreadTask.Instance.addRoutine(Second());
        // Adding a routine does not run its first part; that happens in the next step.
        Assert.Empty(done);
        World.Step();
        Assert.Equal(["1"], done);
        World.Step(2);
        Assert.Equal(["1", "2"], done);
        World.Run(0.6f);
        Assert.Equal(["1", "2", "3", "after"], done);

        IEnumerator First()
        {
            done.Add("1");
            // The type of the yielded number decides: an int waits for that many frames, a float
            // for seconds.
            yield return 2;
            done.Add("2");
            yield return 0.5f;
            done.Add("3");
        }

        IEnumerator Second()
        {
            // Waits for the whole routine, so "after" follows "3" in the same run.
            yield return first;
            done.Add("after");
        }
    }

    [Fact]
    public void TheWorkerRefusesWhileBusyKeepsWhatMustWaitAndSurvivesAnError()
    {
        AsyncTask worker = AsyncTask.Instance;
        List<string> done = [];
        using ManualResetEventSlim busy = new(), go = new();
        Assert.True(worker.RunAsync(() =>
        {
            busy.Set();
            go.Wait();
            throw new InvalidOperationException("expected");
        }));
        // Without this wait the worker might not have begun its first job yet, and the refusal
        // below would depend on luck.
        busy.Wait();
        Assert.False(worker.RunAsync(() => done.Add("dropped")));
        // RunInTurn queues where RunAsync refuses, so this work is kept until the worker is free,
        // even though the job before it throws.
        Assert.True(worker.RunInTurn(() => done.Add($"saved on {Thread.CurrentThread.Name}")));
        go.Set();
        // Dispose returns only when the queued work is done, so done can be read here without a
        // lock. From then on the worker takes no more jobs.
        worker.Dispose();
        Assert.Equal(["saved on worker"], done);
        Assert.False(worker.RunAsync(() => { }));
    }
}
