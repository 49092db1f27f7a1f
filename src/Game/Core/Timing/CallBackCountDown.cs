namespace Windage.Core.Timing;

/// <summary>Counts down a length of time, reports what is left at every tick and calls once it has run out.</summary>
public class CallBackCountDown : TimerClass
{
    private readonly Action<float>? changed;
    private readonly Action<string>? changedText;
    private readonly Action? over;
    private bool isOver;

    public CallBackCountDown(float timeLength, float IntervalTime, Action<float>? timerChangeCallback, Action? overCallback) : base(IntervalTime) =>
        (this.timeLength, changed, over) = (timeLength, timerChangeCallback, overCallback);

    /// <summary>Reports what is left as hours, minutes and seconds.</summary>
    public CallBackCountDown(float timeLength, float IntervalTime, Action<string>? timerChangeCallback, Action? overCallback) : base(IntervalTime) =>
        (this.timeLength, changedText, over) = (timeLength, timerChangeCallback, overCallback);

    public float timeLength { get; set; }

    public override bool IsNormalWork => !isOver;

    protected override void OnUpdate()
    {
        isOver = timeLength < passTime;
        changed?.Invoke(timeLength - passTime);
        changedText?.Invoke(Utils.TimeFormat((int)MathF.Ceiling(timeLength - passTime)));
        if (isOver)
            over?.Invoke();
    }
}
