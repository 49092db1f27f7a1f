using System.Globalization;

namespace Windage.Engine.Audio;

/// <summary>How a sound stands among the others, as sounds/mix.txt says.</summary>
/// <param name="Gain">How much louder than its file it is played; 1 leaves it as it is.</param>
/// <param name="Room">What is left of the music meanwhile; 1 is all of it.</param>
/// <param name="Drift">By what share its pitch may be off each time; none leaves that to the sound.</param>
public readonly record struct Balance(float Gain, float Room, float? Drift)
{
    public static readonly Balance Even = new(1, 1, null);

    /// <summary>From "-3, -6, 2%": decibels, those by which music steps back, the drift of its pitch. None for a text that isn't of that kind.</summary>
    public static Balance? Parse(string text)
    {
        string[] parts = text.Split(',', StringSplitOptions.TrimEntries);
        float? drift = null;
        if (parts[^1].EndsWith('%'))
        {
            if (!Number(parts[^1][..^1], 0, 20, out float percent))
                return null;
            (drift, parts) = (percent / 100, parts[..^1]);
        }
        float gain = 0, room = 0;
        return parts.Length <= 2 && (parts.Length == 0 || Number(parts[0], -40, 20, out gain)) && (parts.Length < 2 || Number(parts[1], -40, 0, out room))
            ? new Balance(Share(gain), Share(room), drift) : null;
    }

    private static bool Number(string text, float from, float to, out float value) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out value) && value >= from && value <= to;

    private static float Share(float decibels) => MathF.Pow(10, decibels / 20);
}
