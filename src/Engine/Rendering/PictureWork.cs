namespace Windage.Engine.Rendering;

/// <summary>Counts how long pictures take to make, without the wait for the screen, while somebody wants to know.</summary>
public sealed class PictureWork
{
    /// <summary>Milliseconds. Below the first even the next class, which costs up to a third more, comes in time; above the second there aren't 60 a second.</summary>
    private const double Easy = 12, Slow = 1000 / 60.0;

    private bool counts;

    /// <summary>Milliseconds that the newest picture took, and how many there have been.</summary>
    public double Latest { get; private set; }
    public int Made { get; private set; }

    public int Pictures { get; private set; }
    public int EasyOnes { get; private set; }
    public int SlowOnes { get; private set; }

    public void Begin() => (counts, Pictures, EasyOnes, SlowOnes) = (true, 0, 0, 0);

    public void End() => counts = false;

    public void Add(double milliseconds)
    {
        (Latest, Made) = (milliseconds, Made + 1);
        if (!counts)
            return;
        Pictures++;
        if (milliseconds < Easy)
            EasyOnes++;
        else if (milliseconds > Slow)
            SlowOnes++;
    }
}
