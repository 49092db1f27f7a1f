namespace Windage.Monetisation.Ads;

/// <summary>What becomes of an ad, in the order in which it happens.</summary>
public enum AdMoment
{
    BannerLoaded, BannerLoadFailed,
    InterstitialReady, InterstitialLoadFailed, InterstitialShown, InterstitialOpened, InterstitialShowFailed, InterstitialClosed,
    RewardedAvailable, RewardedOpened, RewardedStarted, RewardedEnded, RewardedRewarded, RewardedShowFailed, RewardedClosed,
}

/// <summary>Brings the ads: the one service that <see cref="IronsrcAdProvider"/> works with.</summary>
public interface IAdClient
{
    event Action<AdMoment>? Happened;

    bool isInterstitialReady { get; }
    bool isRewardedVideoAvailable { get; }
    void loadInterstitial();
    void showInterstitial();
    void showRewardedVideo();
    void destroyBanner() { }

    /// <summary>The program is held, or goes on.</summary>
    void onApplicationPause(bool isPaused) { }
}
