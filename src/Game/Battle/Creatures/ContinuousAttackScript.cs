namespace Windage.Battle.Creatures;

/// <summary>Does the same thing some times, at once and then at equal pauses. With the last one its object goes.</summary>
public sealed class ContinuousAttackScript : Component
{
    private byte maxCount, s_currentCount;
    private float intervalTime, s_timer;
    private bool isApplyTimeScale = true;
    private Action? callAction;

    /// <param name="isApplyTimeScale">Otherwise it goes on while the game is slowed or held.</param>
    public void SetData(byte maxCount, float intervalTime, bool isApplyTimeScale, Action callAction) =>
        (this.maxCount, this.intervalTime, this.isApplyTimeScale, this.callAction) = (maxCount, intervalTime, isApplyTimeScale, callAction);

    public void ResetData() => (s_timer, s_currentCount, isApplyTimeScale) = (0, 0, true);

    protected override void Tick()
    {
        if (s_currentCount >= maxCount)
        {
            Object.Destroy();
            return;
        }
        s_timer -= isApplyTimeScale ? Time.Delta : Time.UnscaledDelta;
        if (s_timer > 0)
            return;
        s_currentCount++;
        s_timer = intervalTime;
        callAction?.Invoke();
    }
}
