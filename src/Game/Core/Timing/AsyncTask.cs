using System.Collections.Concurrent;

namespace Windage.Core.Timing;

/// <summary>The one worker thread. What a job finds out goes back through <see cref="MainThreadTask"/>.</summary>
public sealed class AsyncTask : Singleton<AsyncTask>, IDisposable
{
    private readonly BlockingCollection<Action> jobs = [];
    private readonly Thread thread;
    private volatile bool working;
    private int waiting;

    public AsyncTask()
    {
        World world = World.Current;
        thread = new Thread(() => Work(world)) { Name = "worker", IsBackground = true };
        thread.Start();
    }

    /// <summary>False, and the job is dropped, while another one runs.</summary>
    public bool RunAsync(Action job) => !working && RunInTurn(job);

    /// <summary>Lets the job wait until the worker is free; for those that must not be lost, such as saves. False only after <see cref="Quit"/>.</summary>
    public bool RunInTurn(Action job)
    {
        if (jobs.IsAddingCompleted)
            return false;
        Interlocked.Increment(ref waiting);
        jobs.Add(job);
        return true;
    }

    /// <summary>Waits until the worker has nothing left to do: for whoever steps a world faster than it works.</summary>
    public void Finish()
    {
        while (Volatile.Read(ref waiting) > 0)
            Thread.Sleep(1);
    }

    /// <summary>Takes no more jobs; the thread ends once those it has are done.</summary>
    public void Quit() => jobs.CompleteAdding();

    /// <summary>Waits for the last job, so that the program never ends in the middle of a save.</summary>
    public void Dispose()
    {
        Quit();
        thread.Join();
    }

    private void Work(World world)
    {
        world.Enter();
        foreach (Action job in jobs.GetConsumingEnumerable())
        {
            working = true;
            try
            {
                job();
            }
            catch (Exception e)
            {
                Log.Error($"worker: {e}");
            }
            working = false;
            Interlocked.Decrement(ref waiting);
        }
    }
}
