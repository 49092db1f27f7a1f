/*
 * Builds a shot of three stages round the subject: in from startPos, round it, then out to endPos.
 * The base class calls CreatVirtualCamera once at the start, and ticks whichever stage
 * ControlSwitch last made current.
 */
using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Flies to the target, goes round it and comes back to the shooter.</summary>
public sealed class CameraAnimationMode1 : CameraAnimationStages
{
    /// <summary>In the world.</summary>
    public Vector3 startPos { get; set; }
    public float oneStageTime { get; set; }
    public float secondStageTime { get; set; }
    public float threeStageTime { get; set; }

    /// <summary>Where it comes back to.</summary>
    [Hidden] public SceneObject? endPos { get; set; }

    public override float totalTime => oneStageTime + secondStageTime + threeStageTime + p_delayedTime;
    public override float arrivalTime => oneStageTime + p_delayedTime;

    protected override void CreatVirtualCamera(SceneObject subject, Vector3 from, Vector3 to)
    {
        CameraSequence sequence = new SceneObject("CameraAnimation_Mode1", Object).Add<CameraSequence>();
        SceneObject root = sequence.Object;
        AddStage(sequence, oneStageTime, false, () => new PathCameraAnimationControl(root, subject, () => startPos, () => subject.Position + from, oneStageTime, FieldOfView));
        AddStage(sequence, secondStageTime, false, () => new AroundCameraAnimationControl(root, subject, from, to, secondStageTime, FieldOfView));
        // endPos has to be set if this stage takes any time; when it is left out, the lambda is
        // not run and endPos is not read.
        AddStage(sequence, threeStageTime, true, () => new PathCameraAnimationControl(root, subject, () => subject.Position + to, () => endPos!.Position, threeStageTime, FieldOfView));
    }

    protected override void ControlSwitch(VirtualCamera activated, VirtualCamera? previous)
    {
        base.ControlSwitch(activated, previous);
        // The base call comes first because it sets the stage that IsLast compares. With a
        // threeStageTime of 0 the way round is the last stage, so the panel closes when that
        // begins.
        if (IsLast)
            BattleDataSource.Close(UITag.AnimalInformationUI);
    }
}
