using System.Collections;

namespace Windage.Core.Timing;

/// <summary>What is to be done, and when at the earliest.</summary>
public readonly record struct DelayedQueueItem(double time, Action action);

/// <summary>The way back to the main thread: any thread may queue an action, and each frame runs those that are due.</summary>
public sealed class MainThreadTask : BehaviourSingleton<MainThreadTask>
{
    // Below every clock value: always due.
    private const double Immediate = -1;

    private readonly Lock gate = new();
    private readonly List<DelayedQueueItem> queued = [];
    private readonly List<Action> due = [];
    private readonly RoutineScheduler scheduler = new();
    private readonly Action updateRoutines;
    private double now;

    public MainThreadTask() => updateRoutines = () => scheduler.UpdateAllRoutines(Time.Frame, now);

    public void QueueOnMainThread(Action action) => QueueOnMainThread(action, 0);

    /// <summary>After so many scaled seconds; without delay in the next frame.</summary>
    public void QueueOnMainThread(Action action, float time)
    {
        lock (gate)
            queued.Add(new DelayedQueueItem(time > 0.0001f ? now + time : Immediate, action));
    }

    /// <summary>Takes the first delayed entry of that action out.</summary>
    public void RemoveQueueOnMainThread(Action? action)
    {
        lock (gate)
        {
            int at = queued.FindIndex(q => q.time != Immediate && q.action == action);
            if (at >= 0)
                queued.RemoveAt(at);
        }
    }

    public void RemoveAllDelayedWork()
    {
        lock (gate)
            queued.RemoveAll(static q => q.time != Immediate);
    }

    /// <summary>Runs a routine from the next frame on, see <see cref="RoutineScheduler"/> for what it may wait for.</summary>
    public RoutineNode addRoutine(IEnumerator fiber) => scheduler.StartRoutine(fiber);

    protected override void OnAwake()
    {
        StayWithStartUpObject();
        now = Object.World.Clock.NowExact;
    }

    protected override void Tick()
    {
        now = Object.World.Clock.NowExact;
        RunDue(isDelayed: false);
        RunDue(isDelayed: true);
        if (scheduler.HasRoutines)
            Try(updateRoutines, "routine");
    }

    /// <summary>In the order queued. An action may still take delayed ones out, or queue more, which wait for the next frame.</summary>
    private void RunDue(bool isDelayed)
    {
        if (queued.Count == 0)
            return;
        lock (gate)
        {
            for (int i = 0; i < queued.Count;)
            {
                if (queued[i].time > now || (queued[i].time != Immediate) != isDelayed)
                {
                    i++;
                    continue;
                }
                due.Add(queued[i].action);
                queued.RemoveAt(i);
            }
        }
        // Outside the lock, so that nobody who queues has to wait for them.
        try
        {
            foreach (Action action in due)
                Try(action, "queued action");
        }
        finally
        {
            due.Clear();
        }
    }

    private void Try(Action action, string what)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Object.World.Fault(what, e);
        }
    }
}
