using Windage.Ui.Hud;

namespace Windage.Rewards.Lottery;

/// <summary>Ten cards for an advert, twice a day: the button, or the time until it comes back.</summary>
public sealed class LotteryBtnContrl : Component
{
    /// <summary>Seconds from one free draw to the next.</summary>
    private const int interval = 43200;

    [Child] public RewardedAdButton btnAD10 { get; set; } = null!;
    [Child] public SceneObject goCountDown { get; set; } = null!;
    [Child("goCountDown/countDownText")] public Label countDownText { get; set; } = null!;

    /// <summary>The advert was watched.</summary>
    public event Action? Drawn;

    /// <summary>Seconds until ten cards are free again. A clock that was set back makes nobody wait.</summary>
    private static int Wait => Utils.timestamp - Player.instance.GetLastLottery10Time() is >= 0 and < interval and var since ? interval - since : 0;

    protected override void OnCreated() => btnAD10.Answered += watched =>
    {
        if (watched && Wait == 0)
            OnAdComplete();
    };

    private void OnAdComplete()
    {
        Player.instance.SetLottery10Time(Utils.timestamp);
        Drawn?.Invoke();
    }

    protected override void Tick() => CheckBtnState();

    private void CheckBtnState()
    {
        int wait = Wait;
        (goCountDown.Active, btnAD10.Object.Active) = (wait > 0, wait == 0);
        if (wait > 0)
            countDownText.Text = Utils.TimeFormat(wait);
    }
}
