using System.Numerics;

namespace Windage.Battle.Field.Shading;

/// <summary>Keeps a shadow turned as it was, however its target turns.</summary>
public sealed class TargetShadow : Component
{
    private Quaternion original_Rot;

    protected override void OnStart() => original_Rot = Object.Rotation;

    protected override void LateTick() => Object.Rotation = original_Rot;
}
