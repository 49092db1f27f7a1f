/*
 * Runs the window and, if given a number of seconds, prints start time, picture rate and memory
 * afterwards. Run hooks Note to the window's Shown event before the loop starts; Note leaves its
 * marks in the fields, and Run reads them once the loop has returned.
 */
using System.Diagnostics;

namespace Windage.DevTools;

/// <summary>Plays in the window; when asked to measure, it ends after a while and tells how the machine coped.</summary>
internal sealed class Measurement(World world, GameWindow window, float? seconds)
{
    /// <summary>Seconds in which a scene may still load.</summary>
    private const double Settling = 2;

    private double start;
    private long first, settled;
    private int before;

    public void Run()
    {
        if (seconds is not null)
            window.Shown += Note;
        window.Run();
        if (seconds is null)
            return;
        using Process self = Process.GetCurrentProcess();
        Console.WriteLine(FormattableString.Invariant($"start {start:0} ms"));
        Console.WriteLine(FormattableString.Invariant($"pictures {(window.Pictures - before) / Stopwatch.GetElapsedTime(settled).TotalSeconds:0.0} a second"));
        Console.WriteLine(FormattableString.Invariant($"memory {self.WorkingSet64 / 1048576.0:0} MB, of it {GC.GetGCMemoryInfo().TotalCommittedBytes / 1048576.0:0} MB for the game's own objects"));
    }

    /// <summary>
    /// The limit counts from the first picture, settling included. With 10 seconds, pictures are
    /// counted from just after 2 until just after 10; with 3, settling shrinks to half of it, 1.5.
    /// A settled of 0 means that counting hasn't begun.
    /// </summary>
    private void Note(int picture)
    {
        if (picture == 1)
        {
            first = Stopwatch.GetTimestamp();
            using Process self = Process.GetCurrentProcess();
            start = (DateTime.Now - self.StartTime).TotalMilliseconds;
        }
        else if (settled == 0 && Stopwatch.GetElapsedTime(first).TotalSeconds > Math.Min(Settling, seconds!.Value / 2))
        {
            (settled, before) = (Stopwatch.GetTimestamp(), picture);
        }
        else if (Stopwatch.GetElapsedTime(first).TotalSeconds > seconds)
        {
            world.Quit();
        }
    }
}
