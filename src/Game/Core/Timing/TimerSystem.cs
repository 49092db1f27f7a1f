namespace Windage.Core.Timing;

/// <summary>Advances its timers at every fixed step by unscaled time, all slowed or held together by one factor.</summary>
public sealed class TimerSystem : Component
{
    private readonly List<TimerClass> timers = [];

    public float timeScale { get; set; } = 1;

    public void AddTimer(TimerClass timerClass) => timers.Add(timerClass);

    public void RemoveTimer(TimerClass timerClass) => timers.Remove(timerClass);

    public static TimerSystem CreatTimerClass(string name) => new SceneObject(name).Add<TimerSystem>();

    protected override void FixedTick()
    {
        float seconds = Time.FixedUnscaledDelta * timeScale;
        for (int i = 0; i < timers.Count;)
        {
            TimerClass timer = timers[i];
            if (!timer.IsNormalWork)
            {
                timers.RemoveAt(i);
                continue;
            }
            timer.Advance(seconds);
            i++;
        }
    }
}
