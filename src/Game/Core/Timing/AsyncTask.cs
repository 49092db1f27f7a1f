namespace Windage.Core.Timing;

/// <summary>The one worker thread. What a job finds out goes back through <see cref="MainThreadTask"/>.</summary>
public sealed class AsyncTask : Singleton<AsyncTask>, IDisposable
{
    private readonly QueuePool<Action> jobs = new(work);

    /// <summary>False, and the job is dropped, while another one runs.</summary>
    public bool RunAsync(Action job) => jobs.State == QueuePoolState.Eagering && RunInTurn(job);

    /// <summary>Lets the job wait until the worker is free. False only after <see cref="Quit"/>.</summary>
    public bool RunInTurn(Action job) => jobs.Enqueue(job);

    /// <summary>Waits until the worker is idle, for tests and recordings that step the game faster than real time.</summary>
    public void Finish() => jobs.Finish();

    /// <summary>Takes no more jobs; the thread ends once those it has are done.</summary>
    public void Quit() => jobs.QuitQueuePool();

    /// <summary>Waits for the last job, so that the program never ends in the middle of it.</summary>
    public void Dispose()
    {
        Quit();
        jobs.Join();
    }

    private static void work(Action job)
    {
        try
        {
            job();
        }
        catch (Exception e)
        {
            Log.Error($"worker: {e}");
        }
    }
}
