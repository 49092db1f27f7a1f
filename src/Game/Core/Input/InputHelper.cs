using Windage.Engine.Input;

namespace Windage.Core.Input;

/// <summary>What the touches of this frame are doing. A single position is that of the first touch; z is 0.</summary>
public static class InputHelper
{
    /// <summary>Also those that are lifted in this frame.</summary>
    public static int touchCount => Touches.Count;

    public static bool IsPress => Any(static t => !t.IsLifted);
    public static bool IsPressed => Any(static t => t.Phase == TouchPhase.Began);
    public static bool IsUped => Any(static t => t.IsLifted);

    public static Vector3 TouchPos => Touches.Count > 0 ? new Vector3(Touches.Get(0).Position, 0) : Vector3.Zero;
    public static Vector3 MousePos => new(Touches.Mouse, 0);

    /// <summary>In shares of the screen.</summary>
    public static Vector3 TouchPos01 => Share(TouchPos);
    public static Vector3 MousePos01 => Share(MousePos);

    public static Vector3[] TouchPosArray => [.. Touches.All.Select(static t => new Vector3(t.Position, 0))];

    /// <summary>Seconds since the touches were read before: once a tick.</summary>
    public static float TouchDeltaTime => Time.Delta;

    /// <summary>Ticks for each reading of the touches, by which drags are evened out: always 1.</summary>
    public static float TouchDeltaRev => 1;

    public static bool IsPressedBackButton => Keys.WasPressed(Key.Space);

    private static Vector3 Share(Vector3 pixels) => pixels / new Vector3(Screen.Width, Screen.Height, 1);

    private static bool Any(Func<Touch, bool> wanted)
    {
        for (int i = 0; i < Touches.Count; i++)
            if (wanted(Touches.Get(i)))
                return true;
        return false;
    }
}
