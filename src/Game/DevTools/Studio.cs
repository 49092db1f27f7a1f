using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.DevTools;

/// <summary>The plain room in which test scenes show a thing alone.</summary>
public static class Studio
{
    /// <summary>Puts a camera before a thing of that size, a little above it.</summary>
    public static Camera Look(SceneObject parent, Vector3 middle, float size)
    {
        SceneObject eye = new("Eye", parent) { Tag = "MainCamera" };
        Vector3 from = Vector3.Normalize(new Vector3(0.25f, 0.3f, -1));
        Camera camera = eye.Add<Camera>();
        camera.FieldOfView = 40;
        camera.Clear = ClearMode.Color;
        camera.Background = new Color(0.23f, 0.29f, 0.34f);
        eye.Position = middle + from * size * 2.5f;
        eye.Rotation = Angles.Look(-from);
        return camera;
    }
}
