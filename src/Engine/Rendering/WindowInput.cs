using System.Numerics;
using Raylib_cs;
using Windage.Engine.Input;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Hands the window's mouse and keys to a world: the mouse is touch 0.</summary>
internal sealed class WindowInput(World world)
{
    private static readonly (Key Key, KeyboardKey Code)[] Codes = [.. Enum.GetValues<Key>().Where(k => k != Key.None).Select(k => (k, CodeOf(k)))];

    private readonly TouchState touches = world.Shared<TouchState>();
    private readonly KeyState keys = world.Shared<KeyState>();
    private bool pressed, isLeftOver;
    private Vector2 last;

    /// <summary>False once the window has been reshaped, until the next picture follows it.</summary>
    public static bool IsPictureInShape => (Screen.Width, Screen.Height) == (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    /// <summary>Before ticks, and before the window forgets what it heard.</summary>
    public void Feed()
    {
        // What is held would jump: the mouse is elsewhere in the old picture.
        if (!IsPictureInShape)
            LetGo();
        bool isHeard = false;
        while (ClickWatch.Take(out (bool IsDown, Vector2 Place) click))
        {
            isHeard = true;
            Press(click.IsDown, InPicture(click.Place));
        }
        Vector2 place = InPicture(Raylib.GetMousePosition());
        bool isDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        // Whoever turns to another window lifts the button there, if at all: this one is only told that nothing is held any more.
        // What has just been heard may not have come to the window yet.
        if (pressed && !isDown && !isHeard && (ClickWatch.IsOn || !Raylib.IsWindowFocused()))
            LetGo();
        else if (!ClickWatch.IsOn)
            Press(isDown && !isLeftOver, place);
        isLeftOver &= isDown;
        if (pressed && place != last)
            touches.Feed(0, place, TouchPhase.Moved);
        (last, touches.Mouse) = (place, place);
        if (Raylib.GetMouseWheelMove() is var steps and not 0)
            touches.FeedWheel(steps);
        for (int letter = Raylib.GetCharPressed(); letter > 0; letter = Raylib.GetCharPressed())
            if (letter <= char.MaxValue)
                keys.FeedText((char)letter);
        if (Raylib.IsKeyPressedRepeat(KeyboardKey.Backspace))
            keys.FeedText('\b');
        for (int next = Raylib.GetKeyPressed(); next != 0; next = Raylib.GetKeyPressed())
        {
            if (next == (int)KeyboardKey.Backspace)
                keys.FeedText('\b');
            foreach (var (key, code) in Codes)
                if ((int)code == next)
                {
                    // It has been let go since the picture before.
                    keys.Feed(key, down: false);
                    keys.Feed(key, down: true);
                }
        }
        foreach (var (key, code) in Codes)
            keys.Feed(key, Raylib.IsKeyDown(code));
    }

    private void Press(bool down, Vector2 place)
    {
        if (down != pressed)
            touches.Feed(0, place, down ? TouchPhase.Began : TouchPhase.Ended);
        (pressed, last) = (down, place);
    }

    private static Vector2 InPicture(Vector2 mouse) =>
        new(mouse.X * Screen.Width / Math.Max(Raylib.GetScreenWidth(), 1), Screen.Height - mouse.Y * Screen.Height / Math.Max(Raylib.GetScreenHeight(), 1));

    /// <summary>The player has turned to something else. A button that he still holds counts again once he has lifted it.</summary>
    public void LetGo()
    {
        touches.CancelAll();
        isLeftOver |= pressed;
        pressed = false;
    }

    private static KeyboardKey CodeOf(Key key) => key switch
    {
        Key.Shift => KeyboardKey.LeftShift,
        Key.Control => KeyboardKey.LeftControl,
        >= Key.D0 and <= Key.D9 => KeyboardKey.Zero + (key - Key.D0),
        _ => Enum.Parse<KeyboardKey>(key.ToString()),
    };
}
