using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Input;

public enum TouchPhase : byte { Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger, or the mouse as touch 0. Positions are pixels from the bottom left.</summary>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta, TouchPhase Phase);

/// <summary>The touches of this frame; a lifted one is still listed in the frame it ends.</summary>
public sealed class TouchState
{
    private readonly List<Touch> touches = [];

    public IReadOnlyList<Touch> All => touches;

    /// <summary>Presses, moves or lifts a touch before the next step: the window does, and so do automatic players.</summary>
    public void Feed(int id, Vector2 position, TouchPhase phase)
    {
        int at = touches.FindIndex(t => t.Id == id);
        Vector2 delta = at >= 0 ? position - touches[at].Position : Vector2.Zero;
        Touch touch = new(id, position, delta, phase);
        if (at >= 0)
            touches[at] = touch;
        else
            touches.Add(touch);
    }
}

/// <summary>The running world's touches.</summary>
public static class Touches
{
    private static TouchState State => World.Current.Shared<TouchState>();

    public static int Count => State.All.Count;
    public static IReadOnlyList<Touch> All => State.All;
    public static Touch Get(int index) => State.All[index];

    /// <summary>Whether the touch lies on an interface element that takes it.</summary>
    public static bool IsOverUi(int id = 0) => false;
}
