using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>
/// A plane that interface objects are drawn on, through a camera at a distance, or straight onto the screen when it has none.
/// 3D objects stand between canvases by depth.
/// </summary>
[Tag("canvas"), Assets.Requires(typeof(UiRect))]
public sealed class Canvas : Component
{
    public static readonly Vector2 Reference = new(640, 1136);

    public Camera? Camera { get; set; }
    public float PlaneDistance { get; set; } = 100;

    /// <summary>Higher is in front.</summary>
    public int Order { get; set; }

    /// <summary>Pixels of the screen to one unit of the reference.</summary>
    [Hidden] public float Scale => 1;

    /// <summary>A screen point in pixels as a local position of this canvas.</summary>
    public Vector2 FromScreen(Vector2 pixels) => pixels;
}
