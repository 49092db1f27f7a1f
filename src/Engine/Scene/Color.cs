/*
 * Holds a colour as four floats and converts it to a vector, to packed bytes and from hex text.
 * Only Lerp's t, byte packing and parsing keep to a range; constructor, WithAlpha and
 * multiplication take values as they come.
 */
using System.Globalization;
using System.Numerics;

namespace Windage.Engine.Scene;

/// <summary>Red, green, blue and alpha, 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0), Red = new(1, 0, 0), Green = new(0, 1, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector() => new(R, G, B, A);

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Color(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Four bytes, red lowest, as vertex colours want them.</summary>
    public uint ToBytes() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    /// <summary>
    /// Clamping keeps a channel from spilling into its neighbour's bits; adding 0.5 before the cast
    /// rounds, so 0.5 gives 128.
    /// </summary>
    private static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + 0.5f);

    /// <summary>#RGB, #RRGGBB or #RRGGBBAA.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // A failed parse still hands back white.
        color = White;
        if (text.Length < 4 || text[0] != '#' || !uint.TryParse(text[1..], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint v))
            return false;
        switch (text.Length)
        {
            // A digit over 15 equals that digit doubled over 255: #F80 gives 1, 0.533, 0, the same
            // as #FF8800.
            case 4: color = new Color((v >> 8 & 15) / 15f, (v >> 4 & 15) / 15f, (v & 15) / 15f); return true;
            case 7: color = new Color((v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f); return true;
            case 9: color = new Color((v >> 24 & 255) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f); return true;
            default: return false;
        }
    }
}
