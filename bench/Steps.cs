using System.Diagnostics;

namespace Windage.Bench;

/// <summary>How long the steps of a world take, sorted, and what they allocate. Ten are timed together, since one is too short for the clock.</summary>
internal sealed class Steps
{
    private const int Together = 10;
    private readonly List<double> times;

    public Steps(int count, Action<int> step)
    {
        times = new List<double>(count / Together);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < count / Together; i++)
        {
            long began = Stopwatch.GetTimestamp();
            step(Together);
            times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds / Together);
        }
        BytesEach = (GC.GetAllocatedBytesForCurrentThread() - before) / count;
        times.Sort();
    }

    public long BytesEach { get; }

    /// <summary>Milliseconds that this share of the steps stays under.</summary>
    public double At(double share) => times[(int)(times.Count * share)];
}
