using System.Diagnostics;

namespace Windage.Engine.Rendering;

/// <summary>Tells how many ticks the world is to live through before the next picture: sixty a second, whatever a picture takes.</summary>
public sealed class TickClock(bool isFast)
{
    /// <summary>After a very slow picture the game goes slower rather than jump.</summary>
    private const int MostTicks = 6;

    /// <summary>
    /// A tick counts as due when no more than this share of it is missing: screens near 60 Hz show one with each picture, though no two take quite the same time.
    /// </summary>
    private const double Early = 0.3;

    /// <summary>
    /// Ticks due from which a processor shows a picture only with the next. Up to then it is shown by itself, a few milliseconds late: with the next it
    /// would stand twice as long, and the next one be gone at once.
    /// </summary>
    private const double Behind = 1.3;

    /// <summary>No tick is due: there is time again.</summary>
    private const double Recovered = 1 - Early;

    private long last = Stopwatch.GetTimestamp();

    /// <summary>Not yet lived through; a little less than nothing when the last one was taken early.</summary>
    public double Due { get; private set; }

    /// <summary>There is no time to finish a picture before the next is described.</summary>
    public bool IsBehind { get; private set; }

    /// <summary>What went by until now doesn't count.</summary>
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
        int ticks = Math.Max((int)Math.Floor(Due + (isFast ? 0 : Early)), 0);
        Due = ticks > MostTicks ? 0 : Due - ticks;
        return Math.Min(ticks, MostTicks);
    }
}
