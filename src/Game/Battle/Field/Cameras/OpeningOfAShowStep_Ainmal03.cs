/*
 * Enters a camera shot, waits for the mode's totalTime and then broadcasts ShowPlay, on which
 * FieldManager moves the show on.
 */
namespace Windage.Battle.Field.Cameras;

/// <summary>A shot that leads on by itself when its time is over.</summary>
public sealed class OpeningOfAShowStep_Ainmal03(Func<CameraAnimationModeBase?>? CreatCameraAnimationModeFunc, Action? OnEnterEvent)
    : OpeningOfAShowStep_Ainmal02(CreatCameraAnimationModeFunc, OnEnterEvent)
{
    private Routine? end;

    public override void OnEnter()
    {
        base.OnEnter();
        Game.CancelCall(end);
        // Without a mode there is no time to wait for, so the show is led on at once.
        if (s_VirtualCameraMode)
            end = Game.DelayedCall(EndCallBack, s_VirtualCameraMode.totalTime);
        else
            EndCallBack();
    }

    public override void OnExit()
    {
        Game.CancelCall(end);
        base.OnExit();
    }

    public void EndCallBack()
    {
        if (EventBus.IsPermanent(FieldManager.ShowPlay))
            EventBus.Broadcast(FieldManager.ShowPlay);
    }
}
