using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>The camera move that its template draws, from where the shooter or a target stands.</summary>
public sealed class CameraAnimationMode3 : CameraAnimationModeBase
{
    public float stageTime { get; set; }
    public VirtualCamera virtualCamera { get; set; } = null!;

    /// <summary>The template's places count from the lock target.</summary>
    public bool isLock { get; set; }
    [Hidden] public SceneObject? lockTarget { get; set; }

    /// <summary>How far from there the template begins: some levels put the shooter nearer.</summary>
    [Hidden] public Vector3 ahead { get; set; }

    /// <summary>In the world, where it looks without a target of its own; otherwise where its template says.</summary>
    [Hidden] public Vector3? goal { get; set; }

    public override float totalTime => stageTime + p_delayedTime;
    public override float arrivalTime => stageTime;

    protected override void OnStart()
    {
        base.OnStart();
        if (lookTarget)
            (virtualCamera.Target, virtualCamera.FieldOfView) = (lookTarget, showCamera!.FieldOfView);
        if (isLock && lockTarget)
            Object.SetPose(lockTarget.Position + ahead, lockTarget.Rotation);
        if (goal is { } place && !lookTarget && virtualCamera.Target is { } subject)
            subject.Position = place;
    }

    protected override void Tick()
    {
        if (updateTarget)
            updateTarget.Rotation = virtualCamera.Object.Rotation;
    }
}
