using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Keeps beside its target, moving from one side of it to another.</summary>
public sealed class AroundCameraAnimationControl : CameraAnimationControlBase
{
    private readonly Vector3 startPos, endPos;
    private readonly float stageTime;
    private float timer;

    /// <summary>The two places count from the target, in the world's axes.</summary>
    public AroundCameraAnimationControl(SceneObject parentRoot, SceneObject lookTarget, Vector3 startPos, Vector3 endPos, float stageTime, float fov)
    {
        (this.startPos, this.endPos, this.stageTime) = (startPos, endPos, stageTime);
        virtualCamera = NewCamera("AroundVirtualCamera", parentRoot, lookTarget, fov);
        (virtualCamera.Follow, virtualCamera.Offset) = (lookTarget, startPos);
    }

    public override VirtualCamera virtualCamera { get; }

    public override void Begin() => timer = 0;

    public override void Tick(float seconds)
    {
        timer += seconds;
        virtualCamera.Offset = Vector3.Lerp(startPos, endPos, Math.Min(timer / stageTime, 1));
    }
}
