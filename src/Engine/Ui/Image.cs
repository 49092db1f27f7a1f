using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

public enum Fill : byte { None, Horizontal, Vertical, Radial }

[Tag("img"), Requires(typeof(UiRect))]
public sealed class Image : Component
{
    [Short("s")] public Sprite? Sprite { get; set; }
    public Color Tint { get; set; } = Color.White;
    public Fill Fill { get; set; }

    /// <summary>0 to 1 of the fill.</summary>
    public float Amount { get; set; } = 1;

    /// <summary>Off lets touches through.</summary>
    public bool TakesTouches { get; set; } = true;

    public void UseNaturalSize() { }
}
