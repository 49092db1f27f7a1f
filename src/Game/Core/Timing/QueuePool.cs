using System.Collections.Concurrent;

namespace Windage.Core.Timing;

/// <summary>Eagering is idle and ready for work.</summary>
public enum QueuePoolState { Working = 1, Eagering }

/// <summary>A queue with a thread of its own that works through it, one item after another.</summary>
public sealed class QueuePool<T>
{
    private readonly BlockingCollection<T> pool = [];
    private readonly Action<T> worker;
    private readonly Thread thread;
    private volatile QueuePoolState state = QueuePoolState.Eagering;
    private int left;

    /// <param name="realWorker">What is done with each; it lets no error escape.</param>
    public QueuePool(Action<T> realWorker)
    {
        worker = realWorker;
        World world = World.Current;
        thread = new Thread(() => Run(world)) { Name = "worker", IsBackground = true };
        thread.Start();
    }

    public QueuePoolState State => state;

    /// <summary>False once the pool has been told to quit.</summary>
    public bool Enqueue(T msg)
    {
        if (pool.IsAddingCompleted)
            return false;
        Interlocked.Increment(ref left);
        pool.Add(msg);
        return true;
    }

    /// <summary>Forgets what waits; what is being worked on is finished.</summary>
    public void ResetQueuePool()
    {
        while (pool.TryTake(out _))
            Interlocked.Decrement(ref left);
    }

    /// <summary>Takes nothing more; the thread ends once what waits is done.</summary>
    public void QuitQueuePool() => pool.CompleteAdding();

    /// <summary>Returns when nothing is left to do.</summary>
    public void Finish()
    {
        while (Volatile.Read(ref left) > 0)
            Thread.Sleep(1);
    }

    /// <summary>Returns when the thread has ended.</summary>
    public void Join() => thread.Join();

    private void Run(World world)
    {
        world.Enter();
        foreach (T msg in pool.GetConsumingEnumerable())
        {
            state = QueuePoolState.Working;
            worker(msg);
            state = QueuePoolState.Eagering;
            Interlocked.Decrement(ref left);
        }
    }
}
