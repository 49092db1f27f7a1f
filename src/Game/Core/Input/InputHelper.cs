using System.Numerics;
using Windage.Engine.Input;
using Windage.Engine.Rendering;

namespace Windage.Core.Input;

/// <summary>Answers about the touches of this frame. Where one place is asked for, it is that of the first touch; z is 0.</summary>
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

    /// <summary>Touches are read once a tick, so none is older than that.</summary>
    public static float TouchDeltaTime => Time.Delta;

    /// <summary>How much longer the frame took than the first touch has stood; 1 without one.</summary>
    public static float TouchDeltaRev => TouchDeltaTime > 0 ? Time.Delta / TouchDeltaTime : 1;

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
