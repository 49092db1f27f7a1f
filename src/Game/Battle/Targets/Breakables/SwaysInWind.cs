namespace Windage.Battle.Targets.Breakables;

/// <summary>Lets what hangs swing a little about where it hangs, the more the harder it blows, until it falls.</summary>
public sealed class SwaysInWind : Component
{
    private const float Calm = 1.4f, PerWind = 0.3f, Lean = 0.9f, MostLean = 16;

    /// <summary>Swings in ten seconds: short strings swing faster.</summary>
    public float beats { get; set; } = 5;

    private Quaternion still;
    private float phase;

    protected override void OnStart() => (still, phase) = (Object.Rotation, World.Current.Dice.Range(0, MathF.Tau));

    protected override void Tick()
    {
        if (Get<Body>() is { IsKinematic: false })
        {
            Enabled = false;
            return;
        }
        float wind = WindManager.Instance.getActivatedWind.X, time = Time.Now * beats * MathF.Tau / 10 + phase, reach = Calm + MathF.Abs(wind) * PerWind;
        float aside = Math.Clamp(wind * Lean, -MostLean, MostLean) + reach * MathF.Sin(time), ahead = reach * 0.6f * MathF.Sin(time * 0.83f + phase);
        Object.Rotation = Angles.FromEuler(ahead, 0, aside) * still;
    }
}
