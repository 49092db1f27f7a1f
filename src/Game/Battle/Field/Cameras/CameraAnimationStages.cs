using System.Numerics;
using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>A shot that leads from stage to stage round what it looks at, and turns the shooter along.</summary>
public abstract class CameraAnimationStages : CameraAnimationModeBase
{
    private const float ShortestStage = 0.001f, Blend = 0.2f;

    private readonly List<CameraAnimationControlBase> controls = [];
    private CameraAnimationControlBase? current;

    [Hidden] public SceneObject? lookTarget { get; set; }

    /// <summary>Turned as the camera is turned.</summary>
    [Hidden] public SceneObject? updateTarget { get; set; }

    /// <summary>How that one was turned before, in the world.</summary>
    [Hidden] public Quaternion localUpdateTargetRotate { get; set; } = Quaternion.Identity;

    /// <summary>From what it looks at, on the shooter's side of it.</summary>
    public float distance { get; set; } = 20;

    /// <summary>Added to that, where it begins and where it ends going round.</summary>
    public Vector3 startOffset { get; set; }
    public Vector3 endOffset { get; set; }

    protected bool IsLast => controls.Count > 0 && current == controls[^1];
    protected float FieldOfView => showCamera!.FieldOfView;

    public override void ResetUpdateTarget()
    {
        if (updateTarget)
            updateTarget.Rotation = localUpdateTargetRotate;
    }

    /// <summary>Builds the stages, below the object that is given.</summary>
    protected abstract void CreatVirtualCamera(SceneObject subject, Vector3 from, Vector3 to);

    protected override void OnStart()
    {
        base.OnStart();
        p_cameraDriver!.Activated += ControlSwitch;
        if (!lookTarget)
        {
            Log.Warn($"'{Name}' has nothing to look at");
            return;
        }
        Vector3 subject = lookTarget.Position, way = showCamera!.Object.Position - subject;
        Vector3 towards = way.LengthSquared() > 0 ? Vector3.Normalize(way) * distance : default;
        // It ends on the side where the face is.
        float side = Vector3.Dot(lookTarget.Forward, endOffset with { Y = 0 }) < 0 ? -1 : 1;
        CreatVirtualCamera(lookTarget, Free(startOffset), Free(endOffset));

        // A tree may stand where the move was drawn: then it keeps to the other side, or goes higher.
        Vector3 Free(Vector3 offset)
        {
            offset.X *= side;
            return CameraPlace.Free(subject, towards + offset, towards + offset * new Vector3(-1, 1, 1), towards + offset * new Vector3(1, 2.5f, 1) + new Vector3(0, 6, 0));
        }
    }

    protected override void Tick()
    {
        if (current is null)
            return;
        current.Tick(Time.Delta);
        if (updateTarget)
            updateTarget.Rotation = current.virtualCamera.Object.Rotation;
    }

    /// <summary>A stage that takes no time is left out. The last one holds the camera until the shot ends, and is blended to.</summary>
    protected void AddStage(CameraSequence sequence, float seconds, bool isLast, Func<CameraAnimationControlBase> make)
    {
        if (seconds < ShortestStage)
            return;
        CameraAnimationControlBase control = make();
        controls.Add(control);
        sequence.Steps.Add(isLast ? new CameraStep(control.virtualCamera, 0, Blend) : new CameraStep(control.virtualCamera, seconds));
    }

    /// <summary>The only stage there is.</summary>
    protected void SetStage(CameraAnimationControlBase control)
    {
        controls.Add(control);
        control.virtualCamera.Enabled = true;
    }

    protected virtual void ControlSwitch(VirtualCamera activated, VirtualCamera? previous)
    {
        if (controls.Find(c => c.virtualCamera == activated) is not { } found)
            return;
        current = found;
        current.Begin();
    }
}
