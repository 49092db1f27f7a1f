namespace Windage.Monetisation.Ads;

/// <summary>Gets ads from a service and shows them. Banners are up to the provider: without an override there are none.</summary>
public abstract class AdProvider
{
    /// <summary>Game time of the latest sign of an ad on the screen.</summary>
    public float LastAdClosedTime { get; protected set; }

    public abstract bool IsSdkInitialized { get; }

    /// <summary>Somebody waits for an ad, which comes by itself.</summary>
    public abstract bool IsOnItsWay { get; }

    public virtual AdState GetBannerState() => AdState.Nil;
    public virtual void CreateBanner(Action<string, float> loaded) { }
    public virtual void DestoryBanner() { }
    public virtual void SetBannerVisible(bool visible) { }

    public abstract AdState GetInterstitialAdState();
    public abstract void LoadInterstitialAd();
    public abstract void ShowInterstitialAd(Action? onClose);

    public abstract bool HasLoadedRewardedAd();

    /// <summary>Only for providers that don't fetch them by themselves.</summary>
    public virtual void LoadRewardedAd() { }

    /// <summary>Waits that long for an ad, then shows it. Calls when it closes, with false when it can't be shown, and not at all when none came.</summary>
    public abstract void LoadAndShowRewardedAd(Action<bool, string, int> callback, float timeout);
    public abstract void CancelRewardedAdLoadAndPlay();

    public abstract bool HasLoadedFakeRwdAd();
    public abstract void LoadFakeRwdAd();
    public abstract void LoadAndShowFakeRwdAd(Action<bool> callback, float timeout);
    public abstract void CancelFakeRwdAdLoadAndPlay();

    /// <summary>The program is held, or goes on.</summary>
    public virtual void OnPauseChanged(bool isPaused) { }

    /// <summary>Acts as if the service had reported this event, for trying out what follows.</summary>
    public abstract void InvokeEvent(string funcName);
}
