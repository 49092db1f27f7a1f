namespace Windage.Core.Tools;

/// <summary>Shortcuts on scene objects.</summary>
public static class GrammarSugar
{
    public static T InspectComponent<T>(this SceneObject thing) where T : Component, new() => thing.GetOrAdd<T>();

    /// <summary>Moves it below the parent, to its origin, without rotation and at scale 1.</summary>
    public static void SetParentAndRest(this SceneObject thing, SceneObject? parent)
    {
        thing.SetParent(parent);
        thing.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        thing.LocalScale = Vector3.One;
    }
}
