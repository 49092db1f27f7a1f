namespace Windage.Engine.Scene;

/// <summary>All times of one world. It moves only when the world steps, so a test is as fast or slow as it likes.</summary>
public sealed class Clock
{
    public const float TickLength = 1f / 60;
    public const float FixedLength = 0.02f;

    private double scaled, unscaled, fixedOwed;
    private float scale = 1;

    /// <summary>Scaled seconds since the start.</summary>
    public float Now => (float)scaled;
    public double NowExact => scaled;

    /// <summary>Seconds since the start, whatever the time scale.</summary>
    public float Real => (float)unscaled;

    public float Delta { get; private set; }
    public float UnscaledDelta { get; private set; }
    public int Frame { get; private set; }

    /// <summary>How far time has gone from the last fixed step towards the next, 0 to 1: what moves in steps is shown between two.</summary>
    public float FixedPart => (float)Math.Clamp(fixedOwed / FixedLength, 0, 1);

    /// <summary>The unscaled length of the fixed step that runs now.</summary>
    public float FixedUnscaledDelta => FixedLength / Math.Max(scale, 1e-3f);

    /// <summary>0 holds the game: no fixed steps, scaled time stands still.</summary>
    public float Scale
    {
        get => scale;
        set => scale = Math.Clamp(value, 0, 100);
    }

    /// <summary>The date and time of day in UTC; a test may set its own.</summary>
    public Func<DateTime> UtcNow { get; set; } = () => DateTime.UtcNow;

    internal void BeginTick()
    {
        UnscaledDelta = TickLength;
        Delta = TickLength * scale;
        unscaled += TickLength;
        scaled += Delta;
        fixedOwed += Delta;
        Frame++;
    }

    internal bool TakeFixedStep()
    {
        // The tolerance keeps 0.02 s steps from drifting against 1/60 s ticks by rounding.
        if (scale <= 0 || fixedOwed < FixedLength - 1e-6)
            return false;
        fixedOwed -= FixedLength;
        return true;
    }
}

/// <summary>The clock of the running world, as game code reads it.</summary>
public static class Time
{
    private static Clock Clock => World.Current.Clock;

    public static float Now => Clock.Now;
    public static float Real => Clock.Real;
    public static float Delta => Clock.Delta;
    public static float UnscaledDelta => Clock.UnscaledDelta;
    public static float FixedDelta => Clock.FixedLength;
    public static float FixedUnscaledDelta => Clock.FixedUnscaledDelta;
    public static int Frame => Clock.Frame;
    public static DateTime UtcNow => Clock.UtcNow();
    public static float Scale { get => Clock.Scale; set => Clock.Scale = value; }
}
