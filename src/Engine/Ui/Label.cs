using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;
using Windage.Engine.Text;

namespace Windage.Engine.Ui;

public enum Align : byte { Auto, Left, Centre, Right }

/// <summary>Text in one of the kit's styles. "[gold]..[/]" colours, "[:coin]" puts an icon in. It breaks into lines at its rectangle's width.</summary>
[Tag("text")]
public sealed partial class Label : Graphic
{
    private readonly TextBlock block = new();
    private string? text = "";
    private char[] figures = [];
    private int figureCount, number;
    private TextStyle? style;
    private string styleName = "body";
    private float fontSize;
    private Align align;
    private bool asTyped, bestFit, placed;

    public Label() => TakesTouches = false;

    [Said]
    public string Text
    {
        get => text ??= new string(figures, 0, figureCount);
        set
        {
            if (text is not null ? text == value : Letters.SequenceEqual(value))
                return;
            text = value ?? "";
            Rewrite();
        }
    }

    [Short("st")]
    public string Style
    {
        get => styleName;
        set
        {
            if (styleName == value)
                return;
            (styleName, style) = (value, null);
            Rewrite();
        }
    }

    /// <summary>0 takes the style's.</summary>
    [Short("size")]
    public float FontSize
    {
        get => fontSize;
        set => Set(ref fontSize, value);
    }

    /// <summary>Auto follows the pivot: a text pinned at the left runs from the left.</summary>
    public Align Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>Shrinks until the text fits its rectangle.</summary>
    [Short("fit")]
    public bool BestFit
    {
        get => bestFit;
        set => Set(ref bestFit, value);
    }

    /// <summary>A name, or what is being typed: its figures stand as they are, without groups of three.</summary>
    public bool AsTyped
    {
        get => asTyped;
        set => Set(ref asTyped, value);
    }

    /// <summary>Shows only so many letters, for text that is typed out; negative shows all.</summary>
    public int Shown { get; set; } = -1;

    /// <summary>Lines after breaking.</summary>
    [Hidden] public int LineCount => Laid.Lines;

    /// <summary>Writes a whole number without making garbage.</summary>
    public void SetNumber(int value)
    {
        if (text is null && number == value)
            return;
        number = value;
        if (figures.Length == 0)
            figures = new char[16];
        value.TryFormat(figures, out figureCount, provider: System.Globalization.CultureInfo.InvariantCulture);
        text = null;
        Rewrite();
    }

    /// <summary>Where the letter with that index ends, as a local position of this object. Markup doesn't count, an icon is one letter.</summary>
    public Vector2 LetterAt(int index)
    {
        Vector2 middle = Rect.Size * (new Vector2(0.5f) - Rect.Pivot);
        PlacedGlyph last = new() { Letter = -1 };
        foreach (ref readonly PlacedGlyph glyph in Laid.Glyphs)
            if (glyph.Letter <= index && glyph.Letter > last.Letter)
                last = glyph;
        return middle + new Vector2(last.Right, last.Y);
    }

    private ReadOnlySpan<char> Letters => text is not null ? text : figures.AsSpan(0, figureCount);

    private TextStyle UsedStyle => style ??= TextStyles.Find(styleName) ?? Unknown();

    private TextStyle Unknown()
    {
        Log.Warn($"no text style '{styleName}'{(Object is null ? "" : $" for '{Object.PathFromRoot()}'")}");
        return TextStyles.Find("body")!;
    }

    private float UsedSize => fontSize > 0 ? fontSize : UsedStyle.Size;

    private float Side => align switch { Align.Left => 0, Align.Centre => 0.5f, Align.Right => 1, _ => Rect.Pivot.X < 0.3f ? 0 : Rect.Pivot.X > 0.7f ? 1 : 0.5f };

    /// <summary>As it stands in its rectangle.</summary>
    internal TextBlock Laid
    {
        get
        {
            Vector2 size = Rect.Size;
            if (!placed)
                block.Arrange(Letters, UsedStyle, UsedSize, size, Side, bestFit, asTyped);
            placed = true;
            return block;
        }
    }

    internal override Vector2 Measure(float width) => TextSetter.Here.Set(Letters, UsedStyle, UsedSize, new Vector2(width, float.NaN), fit: false, asTyped).Size;

    internal override void SizeChanged() => placed = false;

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Rewrite();
    }

    private void Rewrite()
    {
        placed = false;
        if (Object is not null && float.IsNaN(Rect.SizeDelta.X + Rect.SizeDelta.Y))
            Rect.Replace();
    }
}
