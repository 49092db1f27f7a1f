namespace Windage.Core.Tools;

/// <summary>A local pose to come back to: place, degrees, scale.</summary>
public readonly record struct TransformData(Vector3 localPosition, Vector3 localRotation, Vector3 localScale)
{
    public TransformData(SceneObject? thing) : this(Vector3.Zero, Vector3.Zero, Vector3.One)
    {
        if (thing)
            (localPosition, localRotation, localScale) = (thing.LocalPosition, thing.LocalEuler, thing.LocalScale);
    }
}
