namespace Windage.Core.Timing;

/// <summary>Like <see cref="Game"/>, but a call without delay is made at once.</summary>
public sealed class GameRoutine : PersistentSingleton<GameRoutine>
{
    /// <summary>None when the call was made at once.</summary>
    public static Routine? DelayedCall(Action? callback, float delaySec)
    {
        if (delaySec > 0)
            return instance.StartRoutine(Calls.After(Wait.Seconds(delaySec), callback));
        callback?.Invoke();
        return null;
    }

    public static Routine WaitCallUntil(Func<bool> predicate, Action? callback) => instance.StartRoutine(Calls.After(Wait.Until(predicate), callback));

    public static void CancelCall(Routine? call) => call?.Stop();
}
