using Windage.Ui.Hud;

namespace Windage.Rewards.Offers;

/// <summary>Five adverts a day for gold on the practice range, each worth more than the one before.</summary>
public sealed class DailyGoldAdController : PrizePage
{
    private const float SliderStep = 0.25f;

    [Child("Page/Card/itemCtrls")] public SceneObject itemCtrls { get; set; } = null!;
    [Child("Page/Card/slider/Fill")] public Image slider { get; set; } = null!;
    [Child("Page/btnAd")] public RewardedAdButton btnAd { get; set; } = null!;

    /// <summary>Called when it closes; without it the lobby comes back.</summary>
    [Hidden] public Action? Closed { get; set; }

    protected override void OnStart()
    {
        base.OnStart();
        btnAd.Answered += PlayAds;
        RefreshDailyGold();
    }

    private void PlayAds(bool watched)
    {
        if (!watched || !CSAdManager.Instance.CanPlayTodayGoldAD)
            return;
        int gold = CSAdManager.Instance.GetDailyGold(Player.instance.TodayCount);
        CSAdManager.Instance.CountGoldAd();
        Currency.PlayCurrencyAni(btnAd.Object.Rect!.ScreenPoint, gold, "daily gold");
        RefreshDailyGold();
    }

    /// <summary>What was taken today is ticked, and the next stands out.</summary>
    public void RefreshDailyGold()
    {
        btnAd.Object.Active = CSAdManager.Instance.CanPlayTodayGoldAD;
        int taken = Player.instance.TodayCount;
        slider.Amount = Math.Min(taken * SliderStep, 1);
        for (int i = 0; i < itemCtrls.ChildCount; i++)
            itemCtrls.Child(i).Require<DailyGoldItemCtrl>().InitData(i, isCur: i == taken, isBefore: i < taken);
    }

    protected override void Leave()
    {
        if (Closed is null)
        {
            base.Leave();
            return;
        }
        Object.Destroy();
        Closed();
    }
}
