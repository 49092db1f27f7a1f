namespace Windage.Services.State;

public sealed partial class GlobalDataSource
{
    private const int NoAdText = 60012, BusyText = 60017, CancelledText = 60103;

    // Set exactly while a rewarded ad is asked for.
    private Routine? waitingForAd;

    /// <summary>Calls when the player has earned the reward. Without an ad in time, a tip says so.</summary>
    public void LoadAndShowRewardedAd(Action? successCallback)
    {
        if (waitingForAd is not null)
        {
            Tell(BusyText);
            return;
        }
        IAds ads = StateLinks.Instance.Ads;
        Routine request = waitingForAd = Game.DelayedCall(() =>
        {
            ads.CancelRewardedAdLoadAndPlay();
            waitingForAd = null;
            Tell(NoAdText);
        }, GlobalConstans.waitRewardADTime);
        if (ads.IsInitialized)
            ads.LoadAndShowRewardedAd(Finish, GlobalConstans.waitRewardADTime);

        void Finish(bool earned)
        {
            if (waitingForAd != request)
                return;
            Game.CancelCall(request);
            waitingForAd = null;
            if (earned)
                successCallback?.Invoke();
            else
                Tell(NoAdText);
        }
    }

    /// <summary>The panel that asked closes.</summary>
    public void CancelRewardedAdState()
    {
        if (waitingForAd is null)
            return;
        StateLinks.Instance.Ads.CancelRewardedAdLoadAndPlay();
        Game.CancelCall(waitingForAd);
        waitingForAd = null;
        Tell(CancelledText);
    }

    /// <summary>Tells whether an interstitial will come at the level's end; the ads show it themselves.</summary>
    public void ShowInterstitialAd(Action<bool>? callback)
    {
        IAds ads = StateLinks.Instance.Ads;
        bool ready = ads.isOverNoAdLevel && ads.IsInterstitialLoaded;
        if (ready && waitingForAd is not null)
            Tell(BusyText);
        else
            callback?.Invoke(ready);
    }

    private static void Tell([TextId] int text) => StateLinks.Instance.ShowTips(Texts.GetLanguage(text));
}
