namespace Windage.Battle.Targets.LifeBars;

/// <summary>A colour by hue, saturation and value, each 0 to 1: between two of them lies no grey, as it does between red and green.</summary>
public readonly record struct HSVColor(float h, float s, float v, float a)
{
    public static HSVColor Lerp(HSVColor color1, HSVColor color2, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new HSVColor(float.Lerp(color1.h, color2.h, t), float.Lerp(color1.s, color2.s, t), float.Lerp(color1.v, color2.v, t), float.Lerp(color1.a, color2.a, t));
    }

    public static HSVColor RGBToHSV(Color color)
    {
        float most = Math.Max(color.R, Math.Max(color.G, color.B)), range = most - Math.Min(color.R, Math.Min(color.G, color.B));
        if (range == 0)
            return new HSVColor(0, 0, most, color.A);
        // Which third of the circle it lies in, and how far from the middle of that.
        float sixths = most == color.R ? (color.G - color.B) / range : most == color.G ? 2 + (color.B - color.R) / range : 4 + (color.R - color.G) / range;
        return new HSVColor((sixths + 6) % 6 / 6, range / most, most, color.A);
    }
}
