namespace Windage.Battle.Field.Rooms;

/// <summary>A door by which enemies come: opens for them, and closes by itself after a while.</summary>
public sealed class BattleRoomDoorCtrl : Component
{
    public enum DoorState { Closed, Opened, Playing }

    private const string Sound = "tiemen";

    private ClipPlayer mAnim = null!;
    private float mCloseDoorTimeDelta, mDoorOpenDuring;

    /// <summary>Seconds that it stays open when its room doesn't say.</summary>
    public float OpenFor { get; set; } = 3;

    /// <summary>The same for each wave of the battle, from the first.</summary>
    public float[] OpenInWaves { get; set; } = [];

    [Hidden] public DoorState mDoorState { get; private set; }

    protected override void OnCreated() => mAnim = Object.GetInChildren<ClipPlayer>(inactive: true)!;

    /// <summary>Seconds until it is open; 0 unless it was closed.</summary>
    /// <param name="round">Below 0 it stays open.</param>
    public float OnOpenTheDoor(int round)
    {
        if (mDoorState != DoorState.Closed)
            return 0;
        return Turn(0, 1, () =>
        {
            if (round < 0)
                return;
            mDoorState = DoorState.Opened;
            mCloseDoorTimeDelta = 0;
            mDoorOpenDuring = BattleRoomManager.Instance.GetDoorDuring(round, Object.Id) is > 0 and var told ? told : OpenFor;
        });
    }

    public void OnCloseTheDoor()
    {
        if (mDoorState == DoorState.Opened)
            Turn(mAnim.Length(), -1, () => mDoorState = DoorState.Closed);
    }

    private float Turn(float from, float speed, Action done)
    {
        mDoorState = DoorState.Playing;
        string clip = mAnim.Clips[0];
        mAnim.SetSpeed(clip, speed);
        mAnim.SetTime(clip, from);
        mAnim.Play(clip);
        PlaySound();
        Tween.Delay(mAnim.Length(clip), done, Object);
        return mAnim.Length(clip);
    }

    public void PlaySound() => SoundManager.Instance.Play(Sound);

    protected override void Tick()
    {
        if (mDoorState != DoorState.Opened || (mCloseDoorTimeDelta += Time.Delta) <= mDoorOpenDuring)
            return;
        mCloseDoorTimeDelta = 0;
        OnCloseTheDoor();
    }
}
