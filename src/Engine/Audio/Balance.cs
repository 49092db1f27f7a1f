using System.Globalization;

namespace Windage.Engine.Audio;

/// <summary>How a sound stands among the others: sounds/mix.txt gives both numbers in decibels.</summary>
/// <param name="Gain">How much louder than its file it is played; 1 leaves it as it is.</param>
/// <param name="Room">What is left of the music meanwhile; 1 is all of it.</param>
public readonly record struct Balance(float Gain, float Room)
{
    public static readonly Balance Even = new(1, 1);

    /// <summary>None for a text that isn't one number or two.</summary>
    public static Balance? Parse(string text)
    {
        string[] parts = text.Split(',', StringSplitOptions.TrimEntries);
        float room = 0;
        return parts.Length <= 2 && Decibels(parts[0], out float gain) && (parts.Length == 1 || Decibels(parts[1], out room) && room <= 0)
            ? new Balance(Share(gain), Share(room)) : null;
    }

    private static bool Decibels(string text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value) && MathF.Abs(value) <= 40;

    private static float Share(float decibels) => MathF.Pow(10, decibels / 20);
}
