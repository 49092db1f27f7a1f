namespace Windage.Battle.Shooter.Weapons;

/// <summary>Marks the node of a weapon that lies in the hands by itself. Its children "Left" and "Right", if it has them, say how it lies in each.</summary>
public sealed class AutoHandlePositionHandleData : Component
{
    public enum HandleType { Left, Right }

    [Child("Left", Optional = true)] public SceneObject? leftTransformData { get; set; }
    [Child("Right", Optional = true)] public SceneObject? rightTransformData { get; set; }

    public void Reset(HandleType hand)
    {
        if (hand switch { HandleType.Left => leftTransformData, HandleType.Right => rightTransformData, _ => null } is not { } pose)
            return;
        Object.SetLocalPose(pose.LocalPosition, pose.LocalRotation);
        Object.LocalScale = pose.LocalScale;
    }
}
