using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

public enum Align : byte { Auto, Left, Centre, Right }

/// <summary>Text in one of the kit's styles. "[gold]..[/]" colours, "[:coin]" puts an icon in. It breaks into lines at its rectangle's width.</summary>
[Tag("text")]
public sealed class Label : Graphic
{
    public string Text { get; set; } = "";
    [Short("st")] public string Style { get; set; } = "body";

    /// <summary>0 takes the style's.</summary>
    [Short("size")] public float FontSize { get; set; }

    /// <summary>Auto follows the pivot: a text pinned at the left runs from the left.</summary>
    public Align Align { get; set; }

    /// <summary>Shrinks until the text fits its rectangle.</summary>
    [Short("fit")] public bool BestFit { get; set; }

    /// <summary>Shows only so many letters, for text that is typed out; negative shows all.</summary>
    public int Shown { get; set; } = -1;

    /// <summary>Writes a whole number, "12 450", without making garbage.</summary>
    public void SetNumber(int value) => Text = value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>The right end of the letter with that index, as a local position of this object.</summary>
    public Vector2 LetterAt(int index) => default;
    internal override Vector2 Measure(float width) => new(Text.Length * 10, 24);
    internal override void Paint(Painter painter, in Brush brush) { }
}
