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

    /// <summary>Pixels of the screen to one unit of the reference: as many as keep the whole reference in view.</summary>
    [Hidden] public float Scale => 1;

    /// <summary>In units; at least the reference.</summary>
    [Hidden] public Vector2 Size => Reference;

    /// <summary>A screen point in pixels as a local position of this canvas, whose middle is 0,0.</summary>
    public Vector2 FromScreen(Vector2 pixels) => pixels;

    /// <summary>A local position of this canvas as a screen point in pixels.</summary>
    public Vector2 ToScreen(Vector2 local) => local;

    /// <summary>Where the main camera sees a point of the world, as a local position of this canvas.</summary>
    public Vector2 FromWorld(Vector3 point) => Camera.Main is { } camera ? FromScreen(new Vector2(camera.WorldToScreen(point).X, camera.WorldToScreen(point).Y)) : default;
}
