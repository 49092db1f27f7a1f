using Windage.Engine.Scene;

namespace Windage.Engine.Input;

public enum Key : byte
{
    None, Escape, Enter, Space, Tab, Left, Right, Up, Down, F1, F2, F3, F4, F5, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, Shift, Control, KpEnter,
}

/// <summary>
/// Which keys are held. The window, or a test, feeds it before a step. What is fed between two ticks is kept in order: a key tapped faster than
/// a tick is down for that tick, and a second tap of it comes in the next. One that is let go after another was pressed, as Control is after S, is
/// still down when that one is.
/// </summary>
public sealed class KeyState : IBeginPhase
{
    private readonly bool[] held = new bool[256], pressed = new bool[256], fedHeld = new bool[256];
    private readonly List<(Key Key, bool IsDown)> fed = [];

    private string fedText = "";

    /// <summary>What was typed since the last frame; a backspace comes as '\b'.</summary>
    public string Text { get; private set; } = "";

    public void FeedText(char letter) => fedText += letter;

    public void Feed(Key key, bool down)
    {
        if (fedHeld[(int)key] != down)
            fed.Add((key, down));
        fedHeld[(int)key] = down;
    }

    public bool IsDown(Key key) => held[(int)key] || pressed[(int)key];
    public bool WasPressed(Key key) => pressed[(int)key];

    public void BeginFrame()
    {
        Array.Clear(pressed);
        int later = 0;
        bool anyPressed = false;
        for (int i = 0; i < fed.Count; i++)
        {
            var (key, down) = fed[i];
            if ((down ? pressed[(int)key] : anyPressed && !pressed[(int)key]) || fed.FindIndex(0, later, waits => waits.Key == key) >= 0)
                fed[later++] = fed[i];
            else
                (pressed[(int)key], held[(int)key], anyPressed) = (pressed[(int)key] || down, down, anyPressed || down);
        }
        fed.RemoveRange(later, fed.Count - later);
        (Text, fedText) = (fedText, "");
    }
}

/// <summary>The running world's keys.</summary>
public static class Keys
{
    private static KeyState State => World.Current.Shared<KeyState>();

    public static bool IsDown(Key key) => State.IsDown(key);

    /// <summary>What was typed in this frame; a backspace comes as '\b'.</summary>
    public static string Text => State.Text;

    /// <summary>Only in the frame in which it goes down.</summary>
    public static bool WasPressed(Key key) => State.WasPressed(key);
}
