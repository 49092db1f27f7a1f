using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Input;

public enum TouchPhase : byte { Began, Moved, Stationary, Ended, Canceled }

/// <summary>One finger, or the mouse as touch 0. Positions are pixels from the bottom left.</summary>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    public bool IsLifted => Phase is TouchPhase.Ended or TouchPhase.Canceled;
}

/// <summary>
/// The touches of this frame; a lifted one is still listed in the frame it ends. What is fed between two ticks is kept in order and
/// seen one phase a tick, so a tap faster than a tick is a tap all the same.
/// </summary>
public sealed class TouchState : IBeginPhase
{
    private readonly List<Touch> touches = [];
    private readonly List<(int Id, Vector2 Position, TouchPhase Phase)> fed = [], later = [];
    private float wheelFed;

    public IReadOnlyList<Touch> All => touches;

    /// <summary>Steps of the mouse wheel in this frame, away from the player positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>Where the mouse is, pressed or not.</summary>
    public Vector2 Mouse { get; set; }

    /// <summary>Set by the interface: whether one of its elements takes the touch.</summary>
    public Func<Touch, bool>? TakenByUi { get; set; }

    /// <summary>Presses, moves or lifts a touch before the next step: the window does, and so do automatic players.</summary>
    public void Feed(int id, Vector2 position, TouchPhase phase) => fed.Add((id, position, phase));

    public void FeedWheel(float steps) => wheelFed += steps;

    /// <summary>Ends every touch without a click: the window lost the player's attention.</summary>
    public void CancelAll()
    {
        foreach (Touch touch in touches)
            if (!touch.IsLifted)
                fed.Add((touch.Id, touch.Position, TouchPhase.Canceled));
        // A press that still waits for its tick ends as well; after one that was lifted this says nothing.
        for (int i = fed.Count - 1; i >= 0; i--)
            if (fed[i].Phase == TouchPhase.Began)
                fed.Add((fed[i].Id, fed[i].Position, TouchPhase.Canceled));
    }

    public void BeginFrame()
    {
        (Wheel, wheelFed) = (wheelFed, 0);
        touches.RemoveAll(static t => t.IsLifted);
        for (int i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Delta = Vector2.Zero, Phase = TouchPhase.Stationary };
        foreach (var (id, position, phase) in fed)
            if (!Take(id, position, phase))
                later.Add((id, position, phase));
        fed.Clear();
        fed.AddRange(later);
        later.Clear();
    }

    /// <summary>False when it must wait for the next tick, because this touch has begun or ended in this one.</summary>
    private bool Take(int id, Vector2 position, TouchPhase phase)
    {
        foreach (var waiting in later)
            if (waiting.Id == id)
                return false;
        int at = touches.Count - 1;
        while (at >= 0 && touches[at].Id != id)
            at--;
        if (phase == TouchPhase.Began)
        {
            if (at >= 0)
                return !touches[at].IsLifted;
            touches.Add(new Touch(id, position, Vector2.Zero, phase));
            return true;
        }
        if (at < 0)
            return true;
        Touch now = touches[at];
        if (now.Phase == TouchPhase.Began || now.IsLifted)
            return false;
        Vector2 delta = now.Delta + position - now.Position;
        if (phase is TouchPhase.Moved or TouchPhase.Stationary)
            phase = delta == Vector2.Zero && now.Phase == TouchPhase.Stationary ? TouchPhase.Stationary : TouchPhase.Moved;
        touches[at] = new Touch(id, position, delta, phase);
        return true;
    }
}

/// <summary>The running world's touches.</summary>
public static class Touches
{
    private static TouchState State => World.Current.Shared<TouchState>();

    public static int Count => State.All.Count;
    public static IReadOnlyList<Touch> All => State.All;

    /// <summary>The window has just lost the player's attention: nothing that ends now was meant.</summary>
    public static bool WereCancelled
    {
        get
        {
            foreach (Touch touch in State.All)
                if (touch.Phase == TouchPhase.Canceled)
                    return true;
            return false;
        }
    }

    public static Touch Get(int index) => State.All[index];
    public static float Wheel => State.Wheel;
    public static Vector2 Mouse => State.Mouse;

    /// <summary>Whether the touch lies on an interface element that takes it.</summary>
    public static bool IsOverUi(int id = 0)
    {
        TouchState state = State;
        if (state.TakenByUi is { } taken)
            foreach (Touch touch in state.All)
                if (touch.Id == id)
                    return taken(touch);
        return false;
    }
}
