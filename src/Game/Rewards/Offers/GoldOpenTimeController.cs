namespace Windage.Rewards.Offers;

/// <summary>Counts down to the moment at which an offer of the day can be taken again; then it hides and says so.</summary>
public sealed class GoldOpenTimeController : Component
{
    private const int Day = 86400;

    private int shown = -1;

    [Child] public Label expiredTime { get; set; } = null!;
    public DayKey timerType { get; set; }

    /// <summary>Raised with true.</summary>
    public AdGetGoldPanel.TimerEventType eventType { get; set; }

    /// <summary>Seconds; 0 when the offer stands. A clock that was set back makes nobody wait.</summary>
    public static int Left(DayKey key)
    {
        Player player = Player.instance;
        int left = player.GetAdsDayUse(key);
        if (left == 0)
            return Day - Utils.timestamp % Day;
        ushort[] spaces = DayTool.spaceTimeArray[key];
        int since = Utils.GetCurrentTimeUnix() - player.GetAdsDayTime(key), space = spaces[Math.Clamp(DayTool.dayPlayCountArray[key] - left - 1, 0, spaces.Length - 1)];
        return since < 0 ? 0 : Math.Max(space - since, 0);
    }

    protected override void OnEnabled() => shown = -1;

    protected override void Tick()
    {
        // What was used up comes back with the new day.
        Player.instance.ResetAdDayCount();
        int left = Left(timerType);
        if (left == shown)
            return;
        shown = left;
        expiredTime.Text = Utils.ParseTimeSeconds(left, hasSecond: true);
        if (left > 0)
            return;
        Object.Active = false;
        EventBus.Broadcast($"{eventType}", true);
    }
}
