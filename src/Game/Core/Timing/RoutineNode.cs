using System.Collections;

namespace Windage.Core.Timing;

/// <summary>A routine of a <see cref="RoutineScheduler"/> and what it waits for. Another one that yields it goes on once it has finished.</summary>
public sealed class RoutineNode(IEnumerator fiber)
{
    internal readonly IEnumerator Fiber = fiber;
    internal int WaitForFrame;
    internal double WaitForTime;
    internal RoutineNode? WaitForRoutine;

    /// <summary>It has run to its end; one that was stopped never does.</summary>
    public bool finished { get; internal set; }

    internal bool IsStopped { get; private set; }

    /// <summary>It never runs again, and is forgotten with the next update.</summary>
    public void Stop() => IsStopped = true;

    internal bool IsDue(int frame, double time) => frame >= WaitForFrame && time >= WaitForTime && WaitForRoutine is null or { finished: true };
}
