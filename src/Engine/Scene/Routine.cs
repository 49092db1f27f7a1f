using System.Collections;

namespace Windage.Engine.Scene;

/// <summary>
/// A computation that waits across frames. It yields null for the next frame, a <see cref="Wait"/>, another routine,
/// an iterator to run inside it, or a load.
/// </summary>
public sealed class Routine : IWaitable
{
    private readonly Stack<IEnumerator> calls = new();
    private IWaitable? waiting;

    internal Routine(IEnumerator steps, EngineObject? host)
    {
        calls.Push(steps);
        Host = host;
    }

    public EngineObject? Host { get; }
    public bool IsDone { get; private set; }
    internal int StartedIn { get; init; }
    internal WaitPoint Point { get; private set; } = WaitPoint.Routines;

    public void Stop()
    {
        IsDone = true;
        while (calls.TryPop(out IEnumerator? call))
            (call as IDisposable)?.Dispose();
        waiting = null;
    }

    internal void Resume(World world)
    {
        if (IsDone || waiting is { IsDone: false })
            return;
        waiting = null;
        try
        {
            while (!IsDone && calls.TryPeek(out IEnumerator? call))
            {
                if (call.MoveNext())
                {
                    if (IsDone || WaitsFor(call.Current, world))
                        return;
                }
                else if (calls.TryPop(out _))
                    (call as IDisposable)?.Dispose();
            }
            IsDone = true;
        }
        catch (Exception e)
        {
            Stop();
            world.Fault($"routine of '{Host}'", e);
        }
    }

    /// <summary>Takes up what the computation has yielded. False when it goes on at once.</summary>
    private bool WaitsFor(object? step, World world)
    {
        Point = WaitPoint.Routines;
        switch (step)
        {
            case IEnumerator inner:
                calls.Push(inner);
                return false;
            case WaitAt at:
                Point = at.Point;
                return true;
            case Wait timed:
                timed.Begin(world);
                waiting = timed;
                return true;
            case IWaitable { IsDone: true }:
                return false;
            default:
                waiting = step as IWaitable;
                return true;
        }
    }
}

/// <summary>Anything a routine can wait for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

internal enum WaitPoint : byte { Routines, FrameEnd }

internal sealed class WaitAt(WaitPoint point)
{
    public readonly WaitPoint Point = point;
}

/// <summary>What a routine yields to wait for time or for a condition.</summary>
public sealed class Wait : IWaitable
{
    public static readonly object FrameEnd = new WaitAt(WaitPoint.FrameEnd);

    private readonly float seconds;
    private readonly bool real;
    private readonly Func<bool>? condition;
    private World? world;
    private double until;

    private Wait(float seconds, bool real, Func<bool>? condition) => (this.seconds, this.real, this.condition) = (seconds, real, condition);

    /// <summary>Scaled seconds: stands still while the game is held.</summary>
    public static Wait Seconds(float seconds) => new(seconds, false, null);
    public static Wait RealSeconds(float seconds) => new(seconds, true, null);
    public static Wait Until(Func<bool> condition) => new(0, false, condition);
    public static Wait While(Func<bool> condition) => new(0, false, () => !condition());

    private double Now => real ? world!.Clock.Real : world!.Clock.NowExact;

    public bool IsDone => condition is not null ? condition() : Now >= until - 1e-6;

    internal void Begin(World world)
    {
        this.world = world;
        until = Now + seconds;
    }
}
