using Windage.Engine.Navigation;

namespace Windage.Battle.Field;

/// <summary>A flag on its pole. It flies the way that the pull goes: the stronger the pull, the higher and the faster it waves; hardly pulled, it hangs.</summary>
[Requires(typeof(ModelParts))]
public sealed class FieldFlag : Component
{
    private const float Calm = 1.5f, Taut = 5.5f, Hanging = 80, Flying = 4, SlantByPull = 5;

    /// <summary>Of the droop, how much the first strip takes: cloth bends most where it is tied.</summary>
    private const float AtKnot = 0.55f;

    /// <summary>Waves run from the pole to the end; so many degrees, and turns a second.</summary>
    private const float LeastWave = 3, MostWave = 13, SlowBeat = 0.35f, FastBeat = 1.7f, Lag = 1.1f;
    private const float ChangeBySecond = 1.6f, TurnBySecond = 110;

    private Quaternion rest;
    private float strength, slant, side, beat;

    public Vector3 externalAcceleration { get; set; }

    protected override void OnStart()
    {
        rest = Object.LocalRotation;
        // Not all flags of a field wave in step.
        beat = Object.Position.X;
        if (Ground.Current is { } ground)
            Object.Position = ground.At(Object.Position.X, Object.Position.Z);
    }

    protected override void Tick()
    {
        Vector3 pull = externalAcceleration;
        float step = Math.Min(Time.Delta * ChangeBySecond, 1);
        strength += (Math.Clamp((MathF.Abs(pull.X) - Calm) / (Taut - Calm), 0, 1) - strength) * step;
        slant += (MathF.CopySign(Math.Max(MathF.Abs(pull.Y) - Calm, 0), pull.Y) * SlantByPull - slant) * step;
        side = Math.Clamp(side + (pull.X < 0 ? 1 : -1) * TurnBySecond * Time.Delta, 0, 180);
        beat += Time.Delta * float.Lerp(SlowBeat, FastBeat, strength) * MathF.Tau;

        Object.LocalRotation = rest * Angles.FromEuler(0, side, 0);
        IReadOnlyList<SceneObject> strips = Object.Children;
        float droop = float.Lerp(Hanging, Flying, MathF.Sqrt(strength)) - slant, wave = float.Lerp(LeastWave, MostWave, strength);
        for (int i = 0; i < strips.Count; i++)
            strips[i].LocalRotation = Angles.FromEuler(0, MathF.Sin(beat - i * Lag) * wave, -droop * (i == 0 ? AtKnot : (1 - AtKnot) / (strips.Count - 1)));
    }
}
