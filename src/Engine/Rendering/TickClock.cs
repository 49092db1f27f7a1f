using System.Diagnostics;

namespace Windage.Engine.Rendering;

/// <summary>Tells how many ticks the world is to live through before the next picture: sixty a second, whatever a picture takes.</summary>
public sealed class TickClock(bool isFast)
{
    /// <summary>After a very slow picture the game goes slower rather than jump.</summary>
    private const int MostTicks = 6;

    /// <summary>Of a tick.</summary>
    private const double Early = 0.3;

    /// <summary>
    /// Ticks that may be due while a processor finishes the picture before them. Shown some milliseconds late, it is hardly noticed; shown only with
    /// the next, it would be missed, and the next one gone at once. Whoever falls further behind draws both together until there is time again.
    /// </summary>
    private const double Behind = 1.3, Recovered = 0.7;

    private long last = Stopwatch.GetTimestamp();

    /// <summary>Not yet lived through; a little less than nothing when the last one was taken early.</summary>
    public double Due { get; private set; }

    /// <summary>There is no time to finish a picture before the next is described.</summary>
    public bool IsBehind { get; private set; }

    /// <summary>Nothing has passed since the last picture.</summary>
    public void Restart() => last = Stopwatch.GetTimestamp();

    public void Read()
    {
        long now = Stopwatch.GetTimestamp();
        Pass(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
        last = now;
    }

    public void Pass(double seconds)
    {
        Due += seconds * 60;
        IsBehind = Due > (IsBehind ? Recovered : Behind);
    }

    public int Take()
    {
        // Screens near 60 Hz show one tick with each picture, though no two take quite the same time: what is nearly due counts as due.
        int ticks = Math.Max((int)Math.Floor(Due + (isFast ? 0 : Early)), 0);
        Due = ticks > MostTicks ? 0 : Due - ticks;
        return Math.Min(ticks, MostTicks);
    }
}
