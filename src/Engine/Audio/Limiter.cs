namespace Windage.Engine.Audio;

/// <summary>Turns the whole mix down for a moment where many sounds together would be cut off.</summary>
internal struct Limiter
{
    private const float Ceiling = 0.97f;

    /// <summary>How much of the way back it goes with each sample: a tenth of a second in all.</summary>
    private const float Return = 1 / 4800f;

    private float reduced;

    /// <summary>Both sides in turn.</summary>
    public void Pass(Span<float> samples)
    {
        for (int i = 0; i + 1 < samples.Length; i += 2)
        {
            float peak = MathF.Max(MathF.Abs(samples[i]), MathF.Abs(samples[i + 1]));
            reduced = MathF.Max(reduced - reduced * Return, peak > Ceiling ? 1 - Ceiling / peak : 0);
            samples[i] *= 1 - reduced;
            samples[i + 1] *= 1 - reduced;
        }
    }
}
