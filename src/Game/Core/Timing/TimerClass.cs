namespace Windage.Core.Timing;

/// <summary>An entry of a timer system: ticks each time its interval has run out, until it says that it is done.</summary>
public abstract class TimerClass
{
    private readonly float interval;
    private float left;

    protected TimerClass(float IntervalTime) => interval = left = IntervalTime;

    /// <summary>Seconds since it was made.</summary>
    public float passTime { get; set; }

    public abstract bool IsNormalWork { get; }

    protected abstract void OnUpdate();

    public void Advance(float seconds)
    {
        left -= seconds;
        passTime += seconds;
        if (left > 0)
            return;
        left = interval;
        OnUpdate();
    }
}
