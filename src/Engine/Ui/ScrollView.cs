using System.Numerics;
using Windage.Engine.Input;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Lets a finger or the wheel move its content, with inertia. Give it a mask to cut off what lies outside.</summary>
public sealed class ScrollView : Control, IPointerDown, IDragged
{
    private const float Brake = 4, Spring = 14, WheelStep = 90;
    private bool dragged;
    private Vector2? glideTo;

    [Child] public SceneObject Content { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Units a second.</summary>
    [Hidden] public Vector2 Velocity { get; set; }

    /// <summary>0 to 1 each way; 0,1 is the top left.</summary>
    [Hidden]
    public Vector2 Normalized
    {
        get
        {
            Vector2 room = Room, low = Overhang;
            return new Vector2(room.X > 0 ? low.X / room.X : 0, room.Y > 0 ? low.Y / room.Y : 1);
        }
        set
        {
            Velocity = Vector2.Zero;
            glideTo = null;
            MoveBy((Overhang - value * Room) * Ways);
        }
    }

    /// <summary>Moves so far that the object stands in the middle, or as near to it as the content allows; at once or gliding.</summary>
    public void Show(SceneObject child, bool glide = false)
    {
        if (child.Rect is not { } rect)
            return;
        UiRect view = Object.Rect!;
        Vector2 middle = view.Size * (new Vector2(0.5f) - view.Pivot);
        Vector2 way = (middle - view.FromScreen(rect.ScreenPoint)) * Ways;
        way = Bounded(way);
        (Velocity, glideTo) = (Vector2.Zero, glide ? Content.Rect!.Anchored + way : null);
        if (!glide)
            MoveBy(way);
    }

    void IPointerDown.OnPointerDown(in Pointer pointer) => (Velocity, glideTo) = (Vector2.Zero, null);

    void IDragged.OnBeginDrag(in Pointer pointer) => dragged = true;

    void IDragged.OnDrag(in Pointer pointer)
    {
        if (!CanBePressed || Object.Rect!.OnCanvas is not { } canvas)
            return;
        Vector2 way = pointer.Delta / canvas.Scale * Ways;
        Velocity = Vector2.Lerp(Velocity, way / Math.Max(Time.UnscaledDelta, 1e-3f), 0.5f);
        // Beyond the end it follows ever more slowly.
        Vector2 over = way - Bounded(way);
        MoveBy(way - over * 0.6f);
    }

    void IDragged.OnEndDrag(in Pointer pointer) => dragged = false;

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        // A finger that is lifted now does so unheard.
        dragged = false;
    }

    protected internal override void LateTick()
    {
        float seconds = Time.UnscaledDelta;
        if (Touches.Wheel != 0 && Touches.Count == 0 && CanBePressed && UiTouch.At(Touches.Mouse)?.GetInParents<ScrollView>() == this)
            (Velocity, glideTo) = (Vertical ? new Vector2(0, -Touches.Wheel * WheelStep * Brake) : new Vector2(Touches.Wheel * WheelStep * Brake, 0), null);
        if (glideTo is { } goal)
        {
            Vector2 left = goal - Content.Rect!.Anchored;
            glideTo = left.Length() < 0.5f ? null : goal;
            MoveBy(left * Math.Min(1, 10 * seconds));
            return;
        }
        if (dragged)
            return;
        Vector2 back = Bounded(Vector2.Zero);
        if (back != Vector2.Zero)
        {
            Velocity = Vector2.Zero;
            MoveBy(back.Length() < 0.5f ? back : back * Math.Min(1, Spring * seconds));
        }
        else if (Velocity != Vector2.Zero)
        {
            MoveBy(Velocity * seconds);
            Velocity = Velocity.Length() < 8 ? Vector2.Zero : Velocity * MathF.Exp(-Brake * seconds);
        }
    }

    private Vector2 Ways => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    /// <summary>How much longer the content is than the view.</summary>
    private Vector2 Room => Vector2.Max(Content.Rect!.Size - Object.Rect!.Size, Vector2.Zero);

    /// <summary>How far the content reaches out at the left and below.</summary>
    private Vector2 Overhang
    {
        get
        {
            UiRect view = Object.Rect!, content = Content.Rect!;
            Vector2 viewLow = -view.Pivot * view.Size, at = new(Content.LocalPosition.X, Content.LocalPosition.Y);
            return viewLow - (at - content.Pivot * content.Size);
        }
    }

    /// <summary>As much of the way as keeps the view filled; content shorter than the view stays at its top left.</summary>
    private Vector2 Bounded(Vector2 way)
    {
        Vector2 low = Overhang, room = Room, longer = Content.Rect!.Size - Object.Rect!.Size;
        float x = longer.X <= 0 ? low.X : Math.Clamp(way.X, low.X - room.X, low.X), y = longer.Y <= 0 ? low.Y - longer.Y : Math.Clamp(way.Y, low.Y - room.Y, low.Y);
        return new Vector2(x, y) * Ways;
    }

    private void MoveBy(Vector2 way) => Content.Rect!.Anchored += way;
}
