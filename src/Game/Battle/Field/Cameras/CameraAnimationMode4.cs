using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Goes round the target, then the way that its template draws.</summary>
public sealed class CameraAnimationMode4 : CameraAnimationStages
{
    public float oneStageTime { get; set; }
    public float secondStageTime { get; set; }

    /// <summary>The drawn way begins where the first stage ends.</summary>
    public bool isAutoAddInitialPoint { get; set; }

    public override float totalTime => oneStageTime + secondStageTime + p_delayedTime;

    protected override void CreatVirtualCamera(SceneObject subject, Vector3 from, Vector3 to)
    {
        CameraSequence sequence = Object.Add<CameraSequence>();
        AddStage(sequence, oneStageTime, false, () => new AroundCameraAnimationControl(Object, subject, from, to, oneStageTime, FieldOfView));
        AddStage(sequence, secondStageTime, true, () => new PathCameraAnimationControlTemplate(Object, subject, () => subject.Position + to, secondStageTime, FieldOfView, isAutoAddInitialPoint));
    }
}
