using System.Numerics;
using Windage.Engine.Rendering;

namespace Windage.Core.Panels;

/// <summary>The panels' root as scenes have it.</summary>
public sealed class UIMainController : UIBaseController
{
    /// <summary>The panels' camera; makes root and pool where the scene has none yet.</summary>
    public static Camera Ensure()
    {
        if (Instance is null)
        {
            SceneObject root = new("UIMainController") { Position = new Vector3(0, -1000, 0) };
            Camera camera = root.Add<Camera>();
            (camera.Clear, camera.Mask, camera.Near, camera.Far, camera.Depth) = (ClearMode.DepthOnly, Layers.Mask("UI", "Bow"), 0.01f, 200, 10);
            root.Add<UIMainController>();
        }
        if (ObjectPool.Instance is null)
            new SceneObject("ObjectPool").Add<ObjectPool>();
        return Instance!.Require<Camera>();
    }
}
