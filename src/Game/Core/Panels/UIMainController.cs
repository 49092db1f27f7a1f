namespace Windage.Core.Panels;

/// <summary>The root of panels that scenes use, with a camera and a light of its own.</summary>
public sealed class UIMainController : UIBaseController
{
    /// <summary>Weapons look the same in every panel, whatever the weather outside.</summary>
    public static readonly Daylight Lamps = new()
    {
        Sun = Vector3.Normalize(new Vector3(-0.4f, 0.75f, -0.5f)), SunColor = new Vector3(1.15f, 1.12f, 1.08f), SkyColor = new Vector3(0.36f, 0.4f, 0.48f),
        Bounce = new Vector3(0.3f, 0.2f, 0.1f), FogMost = 0,
    };

    /// <summary>The panels' camera; makes root and pool where the scene has none yet.</summary>
    public static Camera Ensure()
    {
        if (Instance is null)
        {
            SceneObject root = new("UIMainController") { Position = new Vector3(0, -1000, 0) };
            Camera camera = root.Add<Camera>();
            (camera.Clear, camera.Mask, camera.Near, camera.Far, camera.Depth) = (ClearMode.DepthOnly, Layers.Mask("UI", "Bow"), 0.01f, 200, 10);
            camera.Showroom = Lamps;
            root.Add<UIMainController>();
        }
        if (ObjectPool.Instance is null)
            new SceneObject("ObjectPool").Add<ObjectPool>();
        return Instance!.Require<Camera>();
    }
}
