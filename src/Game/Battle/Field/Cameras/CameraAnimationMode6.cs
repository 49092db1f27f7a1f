using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Goes from wherever the camera is back to the shooter's eye, looking at the target all the way.</summary>
public sealed class CameraAnimationMode6 : CameraAnimationModeBase
{
    private const float Interval = 0.001f;

    private PathCameraAnimationControl? control;

    /// <summary>Its view is known. Turned sooner, the shooter would swing the camera, which he carries, to a wrong place to start from.</summary>
    private bool isUnderWay;
    private SceneObject? look;

    public float oneStageTime { get; set; }

    /// <summary>What it looks at moves from the one place on its target to the other.</summary>
    [Hidden] public Vector3 localStartPos { get; set; }
    [Hidden] public Vector3 localEndPos { get; set; }
    [Hidden] public SceneObject? endTrans { get; set; }

    public override float totalTime => oneStageTime + p_delayedTime;

    public override void ResetUpdateTarget()
    {
        base.ResetUpdateTarget();
        if (showCamera && endTrans)
            showCamera.Object.Position = endTrans.Position;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!lookTarget || !endTrans)
        {
            Log.Warn($"'{Name}' has nothing to look at");
            return;
        }
        look = new SceneObject("lookTarget", lookTarget) { LocalPosition = localStartPos };
        SceneObject moving = look, target = lookTarget;
        float clear = CameraAnimationStages.ClearBefore(Vector3.Distance(showCamera!.Object.Position, target.Position));
        // Where it may turn meanwhile, the view is not to swing round with it.
        Vector3 from = target.ToWorld(localStartPos) - target.Position, to = target.ToWorld(localEndPos) - target.Position;
        TimerSystemManager.Instance.AddTimer(TimerSystemId.Alert_special, new SafeCallBackCountDown(oneStageTime, Interval,
            Turn, null) { executionObject = moving });
        p_cameraDriver!.Activated += ControlSwitch;
        SceneObject eye = showCamera.Object, end = endTrans;
        control = new PathCameraAnimationControl(Object, look, () => eye.Position, () => end.Position, oneStageTime, showCamera.FieldOfView);
        control.virtualCamera.Enabled = true;

        void Turn(float left)
        {
            float share = Math.Clamp(1 - left / oneStageTime, 0, 1);
            moving.Position = target.Position + Vector3.Lerp(from, to, share);
            // What had made way for the picture before comes back on the way: all at once it would hide the target.
            showCamera.ClearTo = float.Lerp(clear, Camera.LeastClear, share);
        }
    }

    protected override void Tick()
    {
        if (control is null || !isUnderWay)
            return;
        control.Tick(Time.UnscaledDelta);
        if (updateTarget)
            updateTarget.Rotation = control.virtualCamera.Object.Rotation;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (showCamera)
            showCamera.ClearTo = Camera.LeastClear;
        if (look)
            look.DestroyNow();
    }

    private void ControlSwitch(VirtualCamera activated, VirtualCamera? previous)
    {
        if (control?.virtualCamera != activated)
            return;
        control.Begin();
        isUnderWay = true;
    }
}
