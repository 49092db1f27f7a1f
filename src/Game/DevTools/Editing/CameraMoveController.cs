using Windage.Engine.Input;
using Windage.Engine.Navigation;

namespace Windage.DevTools.Editing;

/// <summary>Flies its object through a field: W A S D, E up and Q down, the arrows turn, Shift hurries, the wheel sets how fast. Time may stand still meanwhile.</summary>
public sealed class CameraMoveController : Component
{
    private const float Slowest = 5, Fastest = 600, Faster = 1.25f, Hurry = 4, DegreesByPixel = 0.12f, Steepest = 89, AboveGround = 1.5f;

    /// <summary>How soon it moves as asked, by a share of the difference each second.</summary>
    private const float Ease = 10;

    private Vector3 speed;
    private Vector2 turning;

    /// <summary>Units and degrees a second.</summary>
    public float moveSpeed { get; set; } = 60;
    public float rotateSpeed { get; set; } = 60;

    /// <summary>Somebody types, or looks through the shooter's eye.</summary>
    [Hidden] public bool IsHeld { get; set; }

    protected override void Tick()
    {
        float share = 1 - MathF.Exp(-Ease * Time.UnscaledDelta);
        bool listens = !IsHeld && !Keys.IsDown(Key.Control);
        Vector3 wish = listens ? new Vector3(Way(Key.D, Key.A), Way(Key.E, Key.Q), Way(Key.W, Key.S)) : default;
        Vector2 turn = listens ? new Vector2(Way(Key.Down, Key.Up), Way(Key.Right, Key.Left)) : default;
        speed = Vector3.Lerp(speed, wish * moveSpeed * (Keys.IsDown(Key.Shift) ? Hurry : 1), share);
        turning = Vector2.Lerp(turning, turn * rotateSpeed, share);
        if (speed.LengthSquared() > 0.01f)
        {
            Vector3 place = Object.Position + Object.DirectionToWorld(speed with { Y = 0 }) * Time.UnscaledDelta + new Vector3(0, speed.Y * Time.UnscaledDelta, 0);
            if (Ground.Current is { } ground)
                place.Y = Math.Max(place.Y, ground.HeightAt(place.X, place.Z) + AboveGround);
            Object.Position = place;
        }
        if (turning.LengthSquared() > 0.01f)
            Turn(turning * Time.UnscaledDelta);
    }

    /// <summary>Looks about with the mouse.</summary>
    public void Drag(Vector2 pixels) => Turn(new Vector2(-pixels.Y, pixels.X) * DegreesByPixel);

    public void ChangeSpeed(float steps) => moveSpeed = Math.Clamp(moveSpeed * MathF.Pow(Faster, steps), Slowest, Fastest);

    private void Turn(Vector2 degrees)
    {
        Vector3 now = Object.Euler;
        Object.Rotation = Angles.FromEuler(Math.Clamp(Angles.Signed(now.X) + degrees.X, -Steepest, Steepest), now.Y + degrees.Y, 0);
    }

    private static float Way(Key there, Key back) => (Keys.IsDown(there) ? 1 : 0) - (Keys.IsDown(back) ? 1 : 0);
}
