namespace Windage.Battle.Shooter;

// Where no battle has a player, the finger pushes the aim, which then runs out.
public sealed partial class AimController
{
    private const float Resistance_Time = 2.5f, Approximate = 0.0005f, m_touchTimeMul = 0.15f;

    /// <summary>Degrees a tick, to the right and up.</summary>
    private Vector2 velocity;

    /// <summary>How readily it follows to the sides and up.</summary>
    private Vector2 axisRevVelocity = new(0.5f, 0);

    /// <summary>Heavier while the weapon is drawn.</summary>
    public void OnPull() => axisRevVelocity = new(0.45f, 0.4f);
    public void OnAim() => axisRevVelocity = Vector2.One;

    private Vector2 Drift(Vector2 moved)
    {
        float left = 1 - Time.Delta / Resistance_Time;
        velocity = new Vector2(isApproximateZero(velocity.X) ? velocity.X : velocity.X * left, isApproximateZero(velocity.Y) ? velocity.Y : velocity.Y * left);
        Vector2 ratio = GamePredata.Instance.HumanRotRatio;
        return velocity += new Vector2(moved.X * ratio.Y, moved.Y * ratio.X) * axisRevVelocity * InputHelper.TouchDeltaRev * m_touchTimeMul * 4;
    }

    private static bool isApproximateZero(float arg) => MathF.Abs(arg) < Approximate;
}
