/*
 * Makes its shot with the given function on entering and destroys it on leaving, whether the step
 * ends normally or is aborted.
 */
namespace Windage.Battle.Field.Cameras;

/// <summary>A shot that goes on until somebody ends it.</summary>
public class OpeningOfAShowStep_Ainmal02(Func<CameraAnimationModeBase?>? CreatCameraAnimationModeFunc, Action? OnEnterEvent) : OpeningOfAShowStepBase(OnEnterEvent)
{
    protected CameraAnimationModeBase? s_VirtualCameraMode { get; private set; }

    public override void InitializationData() { }

    public override void OnEnter() => s_VirtualCameraMode = CreatCameraAnimationModeFunc?.Invoke();

    public override void OnExit() => DestroyVirtualCamera();

    /// <summary>
    /// The sequence calls this before it exits the step, so the shot still exists here.
    /// </summary>
    public override void Skip()
    {
        if (s_VirtualCameraMode)
            s_VirtualCameraMode.ResetUpdateTarget();
    }

    public void DestroyVirtualCamera()
    {
        if (s_VirtualCameraMode)
            s_VirtualCameraMode.Object.DestroyNow();
        // Calling this again then finds nothing to destroy.
        s_VirtualCameraMode = null;
    }
}
