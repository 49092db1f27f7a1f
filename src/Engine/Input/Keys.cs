using Windage.Engine.Scene;

namespace Windage.Engine.Input;

public enum Key : byte { None, Escape, Enter, Space, Tab, Left, Right, Up, Down, F1, F2, F3, F4, F5, F12, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, Shift, Control }

/// <summary>Which keys are held. The window, or a test, sets them before a step.</summary>
public sealed class KeyState
{
    public HashSet<Key> Held { get; } = [];
    public HashSet<Key> Pressed { get; } = [];
}

/// <summary>The running world's keys.</summary>
public static class Keys
{
    private static KeyState State => World.Current.Shared<KeyState>();

    public static bool IsDown(Key key) => State.Held.Contains(key);

    /// <summary>Only in the frame in which it goes down.</summary>
    public static bool WasPressed(Key key) => State.Pressed.Contains(key);
}
