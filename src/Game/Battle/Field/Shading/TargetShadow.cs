namespace Windage.Battle.Field.Shading;

/// <summary>A painted shadow below a target: however that one turns, its shadow lies as the sun throws it.</summary>
public sealed class TargetShadow : Component
{
    private Quaternion original_Rot;

    protected override void OnStart() => original_Rot = Object.Rotation;

    protected override void LateTick() => Object.Rotation = original_Rot;
}
