namespace Windage.Battle.Shooter.Weapons;

/// <summary>Where something belongs below what carries it, for whoever has moved it.</summary>
public sealed class AutoHandlePosition : Component
{
    public Vector3 target_position { get; set; }
    public Vector3 target_rotation { get; set; }
    public Vector3 target_scale { get; set; } = Vector3.One;

    public void Reset()
    {
        Object.SetLocalPose(target_position, Angles.FromEuler(target_rotation));
        Object.LocalScale = target_scale;
    }
}
