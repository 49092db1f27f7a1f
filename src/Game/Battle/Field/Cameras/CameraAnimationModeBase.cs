using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>One shot of a level's opening: moves the show camera through its stages, until its object is destroyed.</summary>
public abstract class CameraAnimationModeBase : Component
{
    /// <summary>The main camera unless somebody sets another.</summary>
    [Hidden] public Camera? showCamera { get; set; }

    [Hidden] public SceneObject? lookTarget { get; set; }

    /// <summary>Turned as the camera is turned.</summary>
    [Hidden] public SceneObject? updateTarget { get; set; }

    /// <summary>How that one was turned before, in the world.</summary>
    [Hidden] public Quaternion localUpdateTargetRotate { get; set; } = Quaternion.Identity;

    /// <summary>Held at the end.</summary>
    public float p_delayedTime { get; set; } = 0.5f;

    [Hidden] protected CameraDriver? p_cameraDriver { get; private set; }

    /// <summary>Seconds of all stages.</summary>
    public abstract float totalTime { get; }

    /// <summary>Seconds until it has arrived at what it shows.</summary>
    public virtual float arrivalTime => 0;

    /// <summary>The player skips it: what it turned along goes back.</summary>
    public virtual void ResetUpdateTarget()
    {
        if (updateTarget)
            updateTarget.Rotation = localUpdateTargetRotate;
    }

    protected override void OnStart()
    {
        if (!showCamera)
            showCamera = Camera.Main;
        p_cameraDriver = showCamera!.Object.GetOrAdd<CameraDriver>();
    }

    protected override void OnDisabled()
    {
        if (p_cameraDriver)
            p_cameraDriver.Object.Remove(p_cameraDriver);
    }
}
