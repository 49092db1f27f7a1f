/*
 * Follows each touch from press to lift and tells scene objects about it. BeginFrame hands touches
 * to Press, Move or Lift by their phase, and a Finger kept in down carries what was found at the
 * press through to the lift. Listener picks the object to tell by walking up from the one that was
 * hit, and Tell calls its components. A press ends through Release, either at the lift or when
 * another object's drag takes over.
 */
using System.Numerics;
using Windage.Engine.Input;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Turns touches into what interface objects hear: down, up, click, enter, exit, drag.</summary>
internal sealed class Fingers : IBeginPhase
{
    /// <summary>In units; a shorter way is a shaky click, a longer one a drag.</summary>
    private const float DragAfter = 12;

    /// <summary>Seconds between the two halves of a double tap.</summary>
    private const float DoubleTap = 0.2f;

    private readonly TouchState touches = World.Current.Shared<TouchState>();
    private readonly List<Finger> down = [];
    private (SceneObject? Thing, Vector2 Place, float At) clicked;

    private sealed class Finger
    {
        public int Id;
        public Vector2 From;
        /// <summary>
        /// Hit stays what it was at the press, Pressed is cleared when the press ends, and Entered
        /// follows the finger.
        /// </summary>
        public SceneObject? Hit, Pressed, Entered, Dragged;
        public bool IsDragging;
    }

    /// <summary>
    /// A finger that is down keeps the answer from where it landed, wherever it moves; only a touch
    /// not followed yet is looked up by its place.
    /// </summary>
    public Fingers() => touches.TakenByUi = touch => Find(touch.Id) is { } finger ? finger.Hit is not null : UiTouch.At(touch.Position) is not null;

    public void BeginFrame()
    {
        // Kept any longer, a page that is left would stay in memory with its button.
        if (clicked.Thing is not null && Time.Real - clicked.At >= DoubleTap)
            clicked = default;
        for (int i = 0; i < touches.All.Count; i++)
        {
            Touch touch = touches.All[i];
            // A touch whose beginning wasn't handled here has no finger and is passed over.
            Finger? finger = Find(touch.Id);
            if (touch.Phase == TouchPhase.Began)
                Press(touch);
            else if (finger is null)
                continue;
            else if (touch.IsLifted)
                Lift(finger, touch);
            else if (touch.Phase == TouchPhase.Moved)
                Move(finger, touch);
        }
    }

    private Finger? Find(int id)
    {
        for (int i = 0; i < down.Count; i++)
            if (down[i].Id == id)
                return down[i];
        return null;
    }

    private void Press(in Touch touch)
    {
        SceneObject? hit = UiTouch.At(touch.Position);
        Finger finger = new() { Id = touch.Id, From = touch.Position, Hit = hit, Pressed = Listener<IPointerDown, IPointerClick>(hit), Dragged = Listener<IDragged, IDragged>(hit) };
        down.Add(finger);
        Enter(finger, hit, touch);
        if (finger.Pressed is not { } pressed)
            return;
        // Only the press is dropped: Dragged stays, so this finger can still drag. A second half
        // lands within 24 pixels of the last click while that is still remembered.
        if (UiGroup.IsUnread(pressed) || IsSecondHalf(touch))
        {
            finger.Pressed = null;
            return;
        }
        // A control that can't be pressed isn't marked as held, but its listeners still hear the
        // press.
        if (pressed.Rect?.Control is { CanBePressed: true } control)
            control.IsHeld = true;
        Tell<IPointerDown>(pressed, touch, static (c, in p) => c.OnPointerDown(p));
    }

    /// <summary>The first tap has closed what it hit: the second one was meant for that, not for what lay under it.</summary>
    private bool IsSecondHalf(in Touch touch) =>
        clicked.Thing is { } thing && !(thing && thing.ActiveInTree) && Vector2.Distance(touch.Position, clicked.Place) < 2 * DragAfter;

    private static void Move(Finger finger, in Touch touch)
    {
        Enter(finger, UiTouch.At(touch.Position), touch);
        if (!finger.IsDragging)
        {
            float scale = finger.Hit is { Rect.OnCanvas: { } canvas } ? canvas.Scale : 1;
            // Positions are in pixels, so at a canvas scale of 2 the finger has to go 24 before it
            // drags.
            if (finger.Dragged is null || Vector2.Distance(touch.Position, finger.From) < DragAfter * scale)
                return;
            finger.IsDragging = true;
            // Another object loses its press to the drag and gets no click later. One that hears
            // both keeps its press.
            if (!ReferenceEquals(finger.Pressed, finger.Dragged))
                Release(finger, touch);
            Tell<IDragged>(finger.Dragged, touch, static (c, in p) => c.OnBeginDrag(p));
        }
        Tell<IDragged>(finger.Dragged, touch, static (c, in p) => c.OnDrag(p));
    }

    private void Lift(Finger finger, in Touch touch)
    {
        // Forgotten first, so that an exception let through by ThrowFaults can't leave the finger
        // behind.
        down.Remove(finger);
        // Release clears Pressed, but the click is decided after it. Listeners hear up, end of
        // drag, click and exit, in this order.
        SceneObject? pressed = finger.Pressed;
        Release(finger, touch);
        if (finger.IsDragging)
            Tell<IDragged>(finger.Dragged, touch, static (c, in p) => c.OnEndDrag(p));
        // A touch lifted in any other phase is no click. The object is tested again, since a
        // listener may have destroyed it just now.
        bool isClick = touch.Phase == TouchPhase.Ended && pressed
            && (ReferenceEquals(Listener<IPointerDown, IPointerClick>(UiTouch.At(touch.Position)), pressed) || HasSlidAway(finger, touch, pressed));
        if (isClick)
        {
            // Kept for IsSecondHalf, which checks at the next press whether this object has gone
            // since.
            clicked = (pressed, touch.Position, Time.Real);
            Tell<IPointerClick>(pressed, touch, static (c, in p) => c.OnPointerClick(p));
        }
        Enter(finger, null, touch);
    }

    /// <summary>A button on its way to its place was meant, though a still finger is beside it by now. Not so what something covers.</summary>
    private static bool HasSlidAway(Finger finger, in Touch touch, SceneObject pressed) =>
        Vector2.Distance(touch.Position, finger.From) < DragAfter * (pressed.Rect?.OnCanvas?.Scale ?? 1) && UiTouch.Reach(pressed) is not null;

    /// <summary>The press ends, by lifting or because a drag took it away.</summary>
    private static void Release(Finger finger, in Touch touch)
    {
        if (finger.Pressed is not { } pressed)
            return;
        // Cleared before anyone is told, so that one press can't be released twice.
        finger.Pressed = null;
        if (pressed.Rect?.Control is { } control)
            control.IsHeld = false;
        Tell<IPointerUp>(pressed, touch, static (c, in p) => c.OnPointerUp(p));
    }

    private static void Enter(Finger finger, SceneObject? now, in Touch touch)
    {
        SceneObject? next = Listener<IPointerEnter, IPointerExit>(now);
        // Moving between parts of the same listener tells nobody anything.
        if (ReferenceEquals(next, finger.Entered))
            return;
        Tell<IPointerExit>(finger.Entered, touch, static (c, in p) => c.OnPointerExit(p));
        finger.Entered = next;
        Tell<IPointerEnter>(next, touch, static (c, in p) => c.OnPointerEnter(p));
    }

    /// <summary>The nearest object, from there upwards, that hears one of the two.</summary>
    private static SceneObject? Listener<A, B>(SceneObject? from)
    {
        // A component that is switched off doesn't count, so an object further up may be found
        // instead.
        for (SceneObject? at = from; at; at = at.Parent)
            for (int i = 0; i < at.Components.Count; i++)
                if (at.Components[i] is A or B && at.Components[i].Enabled)
                    return at;
        return null;
    }

    private delegate void Call<T>(T listener, in Pointer pointer);

    private static void Tell<T>(SceneObject? target, in Touch touch, Call<T> call) where T : class
    {
        if (!target)
            return;
        Pointer pointer = new(touch, target);
        // A listener may destroy the target or change its components, so both are looked at anew
        // on each turn.
        for (int i = 0; target && i < target.Components.Count; i++)
        {
            Component component = target.Components[i];
            if (component is not T listener || !component.IsRunning)
                continue;
            // A fault in one listener is reported to the world and the others still hear, unless
            // the world is set to throw.
            try
            {
                call(listener, pointer);
            }
            catch (Exception e) when (!target.World.ThrowFaults)
            {
                target.World.Fault($"{component.GetType().Name} on '{target.PathFromRoot()}'", e);
            }
        }
    }
}
