using System.Collections;

namespace Windage.Engine.Scene;

/// <summary>The running routines of a world.</summary>
public sealed class Routines(World world)
{
    private readonly List<Routine> running = [];

    /// <summary>Runs to the first wait before returning.</summary>
    public Routine Start(IEnumerator steps, EngineObject? host = null)
    {
        Routine routine = new(steps, host) { StartedIn = world.Clock.Frame };
        routine.Resume(world);
        if (!routine.IsDone)
            running.Add(routine);
        return routine;
    }

    public void StopAll(EngineObject host)
    {
        for (int i = 0; i < running.Count; i++)
            if (ReferenceEquals(running[i].Host, host))
                running[i].Stop();
    }

    internal void Run(WaitPoint point)
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            Routine routine = running[i];
            if (routine.IsDone || routine.Point != point)
                continue;
            // "The next frame" is not the rest of the one in which the routine was started.
            if (point == WaitPoint.Routines && routine.StartedIn == world.Clock.Frame)
                continue;
            if (routine.Host is { IsDestroyed: true })
                routine.Stop();
            else
                routine.Resume(world);
        }
        running.RemoveAll(static r => r.IsDone);
    }
}
