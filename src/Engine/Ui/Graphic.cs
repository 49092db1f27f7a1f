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
}
