namespace Windage.Core.Timing;

/// <summary>The timer systems of a scene by number, see <see cref="TimerSystemId"/>. They end with the scene, timers and all.</summary>
public sealed class TimerSystemManager
{
    private static readonly PerGame<TimerSystemManager?> Current = new(() => null);

    private readonly SceneObject root = new("TimerSystemManager");
    private readonly Dictionary<int, TimerSystem> systems = [];

    private TimerSystemManager() { }

    public static TimerSystemManager Instance => Current.Value is { } known && known.root ? known : Current.Value = new TimerSystemManager();

    public void AddTimer(int timerSystemID, TimerClass timerClass)
    {
        if (!systems.TryGetValue(timerSystemID, out TimerSystem? system))
        {
            system = TimerSystem.CreatTimerClass($"TimerSystem_{timerSystemID}");
            system.Object.SetParent(root);
            systems.Add(timerSystemID, system);
        }
        system.AddTimer(timerClass);
    }

    public void RemoveTimer(int timerSystemID, TimerClass timerClass)
    {
        if (systems.TryGetValue(timerSystemID, out TimerSystem? system))
            system.RemoveTimer(timerClass);
    }

    /// <summary>Does nothing for a system that has never had a timer.</summary>
    public void SetTimerSystemTimeScale(int timerSystemID, float timeScale)
    {
        if (systems.TryGetValue(timerSystemID, out TimerSystem? system))
            system.timeScale = timeScale;
    }

    public void Destroy()
    {
        root.Destroy();
        if (Current.Value == this)
            Current.Value = null;
    }
}
