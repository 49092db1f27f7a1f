using Windage.Engine.Input;

namespace Windage.Ui.Widgets;

/// <summary>A turntable for a model on show: it turns slowly by itself, and a swipe to the side speeds it up that way.</summary>
public sealed class TouchHelp : Component
{
    private const float SpeedUp = 10;
    private float tempSpeed, rest;

    /// <summary>Degrees a second, at most and at rest.</summary>
    public float maxSpeed { get; set; } = 130;
    public int autoroatationSpeed { get; set; } = 8;
    public bool canRotate { get; set; } = true;

    protected override void OnStart() => tempSpeed = rest = autoroatationSpeed;

    protected override void FixedTick()
    {
        if (!canRotate)
            return;
        if (Touches.Count > 0)
            Drag(Touches.All[0]);
        else
            tempSpeed += Math.Clamp(rest - tempSpeed, -1, 1);
        Object.Rotation = Quaternion.Normalize(Angles.FromEuler(0, -tempSpeed * Time.FixedDelta, 0) * Object.Rotation);
    }

    private void Drag(in Touch touch)
    {
        if (touch.Phase == TouchPhase.Moved && touch.Delta.X != 0)
        {
            int way = MathF.Sign(touch.Delta.X);
            rest = way * autoroatationSpeed;
            tempSpeed = Math.Clamp(tempSpeed + way * SpeedUp, -maxSpeed, maxSpeed);
        }
        else if (touch.Phase == TouchPhase.Stationary)
        {
            tempSpeed -= Math.Clamp(tempSpeed, -1, 1);
        }
    }
}
