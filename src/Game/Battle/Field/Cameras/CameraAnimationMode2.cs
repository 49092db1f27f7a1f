namespace Windage.Battle.Field.Cameras;

/// <summary>Goes round the target, and leaves the shooter as he stands.</summary>
public sealed class CameraAnimationMode2 : CameraAnimationStages
{
    public float stageTime { get; set; }

    public override float totalTime => stageTime + p_delayedTime;

    protected override void CreatVirtualCamera(SceneObject subject, Vector3 from, Vector3 to) =>
        SetStage(new AroundCameraAnimationControl(new SceneObject("CameraAnimation_Mode2", Object), subject, from, to, stageTime, FieldOfView));
}
