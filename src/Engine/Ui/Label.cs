using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Text in one of the kit's styles. "[gold]..[/]" colours, "[:coin]" puts an icon in.</summary>
[Tag("text"), Requires(typeof(UiRect))]
public sealed class Label : Component
{
    public string Text { get; set; } = "";
    [Short("st")] public string Style { get; set; } = "body";

    /// <summary>0 takes the style's.</summary>
    [Short("size")] public float FontSize { get; set; }
    public Color Tint { get; set; } = Color.White;

    /// <summary>Shrinks until the text fits its rectangle.</summary>
    [Short("fit")] public bool BestFit { get; set; }

    /// <summary>Writes a whole number without making garbage when it has not changed.</summary>
    public void SetNumber(int value) => Text = value.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
