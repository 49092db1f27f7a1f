using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

public enum Fill : byte { None, Horizontal, Vertical, Radial }

/// <summary>A sprite, fitted into its rectangle; nine-slice frames fill it whole.</summary>
[Tag("img")]
public sealed partial class Image : Graphic
{
    private Sprite? sprite;

    [Short("s")]
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (ReferenceEquals(sprite, value))
                return;
            bool resized = sprite?.Size != value?.Size;
            sprite = value;
            if (resized && Object is not null && float.IsNaN(Rect.SizeDelta.X + Rect.SizeDelta.Y))
                Rect.Replace();
        }
    }

    /// <summary>Shows a texture, such as what a camera draws, in place of a sprite.</summary>
    [Hidden] public Texture? Texture { get; set; }

    /// <summary>The tint at the lower edge, where it differs from the upper one.</summary>
    public Color? Below { get; set; }

    /// <summary>From the left, from below, or clockwise from the top.</summary>
    public Fill Fill { get; set; }

    /// <summary>0 to 1 of the fill.</summary>
    public float Amount { get; set; } = 1;

    /// <summary>Fills from the other end.</summary>
    public bool Backwards { get; set; }

    /// <summary>Fills the rectangle whatever the sprite's shape.</summary>
    public bool Stretch { get; set; }

    /// <summary>Adds its light to what is behind it.</summary>
    [Short("add")] public bool Additive { get; set; }

    /// <summary>Mirrored left to right.</summary>
    public bool Flip { get; set; }

    internal override Vector2 Measure(float width) => sprite?.Size ?? Vector2.Zero;
}
