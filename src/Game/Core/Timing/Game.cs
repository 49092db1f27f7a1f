namespace Windage.Core.Timing;

/// <summary>Delayed calls. They count scaled time, so they stand still while the game is held, and they outlive scenes.</summary>
public sealed class Game : PersistentSingleton<Game>
{
    /// <summary>Never calls before it returns, whatever the delay.</summary>
    public static Routine DelayedCall(Action? callback, float delaySec) => instance.StartRoutine(Calls.After(Wait.Seconds(delaySec), callback));

    public static void CallRoutine(Action? callback, float delaySec, out Routine handle) => handle = DelayedCall(callback, delaySec);

    /// <summary>Asks once a frame and calls when it holds.</summary>
    public static Routine WaitCallUntil(Func<bool> predicate, Action? callback) => instance.StartRoutine(Calls.After(Wait.Until(predicate), callback));

    public static void CancelCall(Routine? call) => call?.Stop();
}
