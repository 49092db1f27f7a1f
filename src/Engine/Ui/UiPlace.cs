using System.Numerics;
using Windage.Engine.Assets;

namespace Windage.Engine.Ui;

/// <summary>
/// Where a rectangle lies, as templates write it: "tl 14,-16 80x96" is anchor, offset, size. The anchor's letters are t, b, l, r and c;
/// "*" stretches with the parent, "*-40" is 40 less than it; a missing size is the content's own.
/// </summary>
public readonly record struct UiPlace
{
    public Vector2 AnchorMin { get; init; } = new(0.5f);
    public Vector2 AnchorMax { get; init; } = new(0.5f);
    public Vector2 Pivot { get; init; } = new(0.5f);
    public Vector2 Offset { get; init; }
    public Vector2 Size { get; init; } = new(float.NaN);

    /// <summary>The whole parent.</summary>
    public static readonly UiPlace Everything = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Size = Vector2.Zero };

    public UiPlace() { }

    public static bool TryParse(string text, out UiPlace place)
    {
        place = new UiPlace();
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word.Contains('x'))
            {
                if (word.Split('x') is not [var wide, var high] || !ReadSide(wide, out float w, out bool stretchX) || !ReadSide(high, out float h, out bool stretchY))
                    return false;
                place = place with
                {
                    Size = new Vector2(w, h),
                    AnchorMin = new Vector2(stretchX ? 0 : place.AnchorMin.X, stretchY ? 0 : place.AnchorMin.Y),
                    AnchorMax = new Vector2(stretchX ? 1 : place.AnchorMax.X, stretchY ? 1 : place.AnchorMax.Y),
                };
            }
            else if (word.Contains(','))
            {
                if (word.Split(',') is not [var x, var y] || !Values.Number(x, out float right) || !Values.Number(y, out float up))
                    return false;
                place = place with { Offset = new Vector2(right, up) };
            }
            else if (word.AsSpan().ContainsAnyExcept("tblrc"))
            {
                return false;
            }
            else
            {
                Vector2 corner = new(word.Contains('l') ? 0 : word.Contains('r') ? 1 : 0.5f, word.Contains('t') ? 1 : word.Contains('b') ? 0 : 0.5f);
                place = place with { AnchorMin = corner, AnchorMax = corner, Pivot = corner };
            }
        }
        return true;
    }

    private static bool ReadSide(string text, out float size, out bool stretches)
    {
        stretches = text.StartsWith('*');
        size = stretches ? 0 : float.NaN;
        string number = stretches ? text[1..] : text;
        return number.Length == 0 || Values.Number(number, out size);
    }
}
