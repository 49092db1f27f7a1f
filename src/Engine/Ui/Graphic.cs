using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>What an interface object shows: a picture or a text.</summary>
[Requires(typeof(UiRect))]
public abstract class Graphic : Component
{
    public Color Tint { get; set; } = Color.White;

    /// <summary>Off lets touches through.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <summary>A shader of its own in place of the interface's.</summary>
    [Hidden] public Material? Material { get; set; }

    internal UiRect Rect { get; private set; } = null!;

    internal override void OnAttached()
    {
        Rect = Object.GetOrAddRect();
        Rect.Graphic ??= this;
    }

    /// <summary>The natural size, at that width or at any when it is NaN.</summary>
    internal abstract Vector2 Measure(float width);

    internal virtual void SizeChanged() { }

    internal abstract void Paint(Painter painter, in Brush brush);
}
