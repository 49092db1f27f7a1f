namespace Windage.Monetisation.Ads;

/// <summary>
/// Everybody shows ads through this. Ask for <see cref="IsInitialized"/> first. When no rewarded ad is there in time, nobody is called back:
/// who waits for one needs a time limit of their own.
/// </summary>
public sealed class AdManager : Component
{
    private const string NoForcedKey = "NO_FORCED_ADS";

    private static readonly PerGame<AdManager?> Slot = new(() => null);
    private static readonly PerGame<bool> Enable = new(true);

    public static AdManager instance => Slot.Value ?? throw new InvalidOperationException("there are no ads yet: ask IsInitialized first");

    /// <summary>Whether ads come that the player did not ask for; those for a reward always do.</summary>
    public static bool AdEnable
    {
        get => Enable;
        set => Enable.Value = value;
    }

    public static bool IsInitialized => Slot.Value is { } ads && ads && ads.adProvider?.IsSdkInitialized == true;

    /// <summary>This player gets only the ads that they ask for.</summary>
    public static bool NoForcedAds
    {
        get => Preferences.GetInt(NoForcedKey) != 0;
        set => Preferences.SetInt(NoForcedKey, value ? 1 : 0);
    }

    /// <summary>None before the first frame.</summary>
    public AdProvider? adProvider { get; private set; }

    private AdProvider Provider => adProvider!;

    public AdState bannerState => NoForcedAds ? AdState.Request : adProvider?.GetBannerState() ?? AdState.Nil;
    public AdState interstitialAdState => NoForcedAds ? AdState.Nil : adProvider?.GetInterstitialAdState() ?? AdState.Nil;
    public bool HasLoadedRewardedAd => Provider.HasLoadedRewardedAd();
    public bool HasLoadedFakeRwdAd => Provider.HasLoadedFakeRwdAd();
    public bool IsOnItsWay => Provider.IsOnItsWay;
    public float LastAdClosedTime => Provider.LastAdClosedTime;

    protected override void OnCreated() => Slot.Value = this;

    protected override void OnStart() => adProvider = new IronsrcAdProvider(new LocalAds());

    public void CreateBanner(Action<string, float> loaded)
    {
        if (!NoForcedAds)
            Provider.CreateBanner(loaded);
    }

    public void DestoryBanner() => Provider.DestoryBanner();
    public void SetBannerVisible(bool visible) => Provider.SetBannerVisible(visible && !NoForcedAds);

    public void LoadInterstitialAd()
    {
        if (!NoForcedAds)
            Provider.LoadInterstitialAd();
    }

    /// <summary>At once: ask for <see cref="interstitialAdState"/> first.</summary>
    public void ShowInterstitialAd(Action? onClose)
    {
        if (!NoForcedAds)
            Provider.ShowInterstitialAd(onClose);
    }

    public void LoadRewardedAd() => Provider.LoadRewardedAd();
    public void LoadAndShowRewardedAd(Action<bool, string, int> callback, float timeout) => Provider.LoadAndShowRewardedAd(callback, timeout);
    public void CancelRewardedAdLoadAndPlay() => Provider.CancelRewardedAdLoadAndPlay();
    public void LoadFakeRwdAd() => Provider.LoadFakeRwdAd();

    /// <summary>An interstitial that pays like a rewarded ad.</summary>
    public void LoadAndShowFakeRwdAd(Action<bool> callback, float timeout) => Provider.LoadAndShowFakeRwdAd(callback, timeout);
    public void CancelFakeRwdAdLoadAndPlay() => Provider.CancelFakeRwdAdLoadAndPlay();
}
