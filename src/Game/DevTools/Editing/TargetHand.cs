using Windage.Engine.Input;

namespace Windage.DevTools.Editing;

/// <summary>The mouse in the level editor's field: it picks and drags targets, holds the one that is to be put in, and looks about.</summary>
internal sealed class TargetHand(Camera eye, CameraMoveController flight)
{
    /// <summary>Pixels that a finger may slip while it only points.</summary>
    private const float Slip = 5;
    private const float LiftByPixel = 0.05f;

    private TargetObject? ghost;
    private Vector3 heldFrom, grip;
    private Vector2 pressedAt;
    private bool isPressed, hasSlipped;

    public TargetStage Stage { get; set; } = null!;

    /// <summary>The view isn't to be turned.</summary>
    public bool IsFixed { get; set; }

    /// <summary>What is being dragged.</summary>
    public TargetObject? Held { get; private set; }

    /// <summary>What each click puts in.</summary>
    public TargetDataDefine? Placing { get; private set; }

    /// <summary>Clicked, or taken for a drag; none for the empty field.</summary>
    public event Action<TargetObject?>? Chosen;

    /// <summary>Dragged, and by how much.</summary>
    public event Action<TargetObject, Vector3>? Moved;

    /// <summary>A click where the shown one stands.</summary>
    public event Action<TargetObject>? Put;

    public void Place(TargetDataDefine? like)
    {
        if (ghost is not null)
            Stage.Remove(ghost);
        (Placing, ghost) = (like, like is null ? null : Stage.Add(like));
        if (ghost is not null)
            Stage.Targets.Remove(ghost);
    }

    public Vector3? GroundAt(Vector2 pixels)
    {
        var (origin, way) = eye.RayThrough(pixels);
        return Rays.Cast(origin, way, out Hit hit, 3000, Layers.Mask("Ground")) ? hit.Point : null;
    }

    public void Tick()
    {
        if (Touches.Wheel != 0 && !IsOverPanel(Touches.Mouse))
            flight.ChangeSpeed(Touches.Wheel);
        if (ghost is not null && GroundAt(Touches.Mouse) is { } under)
            TargetStage.Move(ghost, under);
        if (Touches.Count == 0)
            return;
        Touch touch = Touches.Get(0);
        if (touch.Phase == TouchPhase.Began && !IsOverPanel(touch.Position))
            Press(touch.Position);
        if (!isPressed)
            return;
        bool begins = !hasSlipped;
        hasSlipped |= Vector2.Distance(touch.Position, pressedAt) > Slip;
        if (hasSlipped && touch.Delta != Vector2.Zero)
            Drag(touch);
        if (hasSlipped && begins && Held is not null)
            Chosen?.Invoke(Held);
        if (touch.IsLifted)
            Release();
    }

    private static bool IsOverPanel(Vector2 at) => UiTouch.At(at) is not null;

    private void Press(Vector2 at)
    {
        (isPressed, hasSlipped, pressedAt) = (true, false, at);
        var (origin, way) = eye.RayThrough(at);
        if (Placing is not null || Stage.At(origin, way) is not { } target)
            return;
        (Held, heldFrom) = (target, target.m_objShape.Position);
        // It is taken where it was touched, not at its feet.
        grip = GroundAt(at) is { } ground ? heldFrom - ground : default;
    }

    private void Drag(in Touch touch)
    {
        if (Held is null)
        {
            if (!IsFixed)
                flight.Drag(touch.Delta);
        }
        else if (Keys.IsDown(Key.Shift))
            TargetStage.Move(Held, Held.m_objShape.Position, touch.Delta.Y * LiftByPixel);
        else if (GroundAt(touch.Position) is { } ground)
            TargetStage.Move(Held, ground + grip);
    }

    private void Release()
    {
        (isPressed, TargetObject? target) = (false, Held);
        Held = null;
        if (target is not null && hasSlipped)
            Moved?.Invoke(target, target.m_objShape.Position - heldFrom);
        else if (!hasSlipped && ghost is not null)
            Put?.Invoke(ghost);
        else if (!hasSlipped)
            Chosen?.Invoke(target);
    }
}
