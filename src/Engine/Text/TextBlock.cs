using System.Numerics;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Text;

/// <summary>One letter or icon in its place: units from the block's middle, y up.</summary>
internal struct PlacedGlyph
{
    /// <summary>None for an icon.</summary>
    public FontFace? Face;
    public Sprite? Icon;
    public ushort Glyph;

    /// <summary>Its index in the text without markup.</summary>
    public int Letter;

    /// <summary>The left end on the baseline, and where the next one begins.</summary>
    public float X, Y, Right;

    /// <summary>None takes the style's colours.</summary>
    public Color? Color;
}

/// <summary>A text laid out into lines. It keeps its memory, so that a changed number makes no garbage.</summary>
internal sealed class TextBlock
{
    private PlacedGlyph[] glyphs = [];
    private int count;

    public ReadOnlySpan<PlacedGlyph> Glyphs => glyphs.AsSpan(0, count);
    public Vector2 Size { get; private set; }
    public int Lines { get; private set; }

    /// <summary>The font size that was used: smaller than asked for when it had to fit.</summary>
    public float FontSize { get; private set; }

    /// <param name="room">NaN for a side that is free.</param>
    /// <param name="side">0 left, 0.5 middle, 1 right.</param>
    public void Arrange(ReadOnlySpan<char> text, TextStyle style, float fontSize, Vector2 room, float side, bool fit, bool asTyped)
    {
        TextSetter setter = TextSetter.Here;
        (Size, Lines, FontSize) = setter.Set(text, style, fontSize, room, fit, asTyped);
        count = 0;
        setter.Place(this, float.IsNaN(room.X) ? Size.X : room.X, side);
    }

    internal void Add(in PlacedGlyph glyph)
    {
        if (count == glyphs.Length)
            Array.Resize(ref glyphs, Math.Max(16, count * 2));
        glyphs[count++] = glyph;
    }
}
