/*
 * Turns the events of an IAdClient into ad states, held game time and callbacks. Requests go out
 * through the client's methods, and what becomes of them returns through Follow, which alone
 * settles how a showing ended. LoadAndShow calls first wait for an ad through WhenLoaded, then
 * store the caller's callback and show; Finish later calls it once. Interstitials and fake
 * rewarded ads share one state, one callback and the same client ad.
 */
namespace Windage.Monetisation.Ads;

/// <summary>Interstitials and rewarded ads of one service. The game is held and silent while one is open.</summary>
public sealed class IronsrcAdProvider : AdProvider
{
    private readonly IAdClient client;
    private AdState bannerState, interstitialState;

    // Each belongs to the ad on the screen, or about to be: taken away before it is called.
    private Action<bool>? interstitialDone, rewardedDone;
    /// <summary>
    /// Waits for an ad that is not yet on the screen. They are emptied on showing or cancelling,
    /// but not when time runs out.
    /// </summary>
    private Routine? interstitialWait, rewardedWait;

    public IronsrcAdProvider(IAdClient client)
    {
        this.client = client;
        // On such a machine the client's events are not followed and IsSdkInitialized stays false,
        // which keeps AdManager.IsInitialized false as well.
        if (Blacklist.Has())
        {
            Log.Error("Device in blacklist.");
            return;
        }
        client.Happened += Follow;
        IsSdkInitialized = true;
    }

    public override bool IsSdkInitialized { get; }
    /// <summary>
    /// A wait that ran out is still in its field, so a null check would not do; IsDone tells the
    /// two apart.
    /// </summary>
    public override bool IsOnItsWay => rewardedWait is { IsDone: false } || interstitialWait is { IsDone: false };

    /// <summary>What became of the latest rewarded ad.</summary>
    public AdState rewardedState { get; private set; }

    public override AdState GetBannerState() => bannerState;
    public override void DestoryBanner() => client.destroyBanner();

    public override AdState GetInterstitialAdState() => interstitialState;

    public override void LoadInterstitialAd()
    {
        // One load at a time. After a failure, a showing or a close the state is another one, and
        // a new load may start.
        if (interstitialState is AdState.Request or AdState.Loaded)
            return;
        interstitialState = AdState.Request;
        client.loadInterstitial();
    }

    /// <summary>
    /// The result is dropped, so onClose also runs when the ad could not be shown.
    /// </summary>
    public override void ShowInterstitialAd(Action? onClose) => ShowInterstitial(_ => onClose?.Invoke());

    public override bool HasLoadedRewardedAd() => client.isRewardedVideoAvailable;

    public override void LoadAndShowRewardedAd(Action<bool, string, int> callback, float timeout)
    {
        // A newer request replaces a wait still running, whose callback is then not called.
        CancelRewardedAdLoadAndPlay();
        rewardedWait = WhenLoaded(HasLoadedRewardedAd, timeout, () =>
        {
            rewardedWait = null;
            // Stored before showing, because the client may report a failed showing while
            // showRewardedVideo is still running, as LocalAds does. Item and amount are fixed.
            rewardedDone = earned => callback(earned, "someitem", 1);
            client.showRewardedVideo();
        });
    }

    public override void CancelRewardedAdLoadAndPlay() => Cancel(ref rewardedWait);

    public override bool HasLoadedFakeRwdAd() => client.isInterstitialReady;
    public override void LoadFakeRwdAd() => LoadInterstitialAd();

    /// <summary>
    /// This only waits. The load has to be asked for through LoadFakeRwdAd or LoadInterstitialAd,
    /// or the time simply runs out.
    /// </summary>
    public override void LoadAndShowFakeRwdAd(Action<bool> callback, float timeout)
    {
        CancelFakeRwdAdLoadAndPlay();
        interstitialWait = WhenLoaded(HasLoadedFakeRwdAd, timeout, () =>
        {
            interstitialWait = null;
            ShowInterstitial(callback);
        });
    }

    public override void CancelFakeRwdAdLoadAndPlay() => Cancel(ref interstitialWait);

    public override void OnPauseChanged(bool isPaused) => client.onApplicationPause(isPaused);

    public override void InvokeEvent(string funcName)
    {
        if (Enum.TryParse(funcName, out AdMoment moment))
            Follow(moment);
        else
            Log.Error($"ads know no event '{funcName}'");
    }

    private void ShowInterstitial(Action<bool> done)
    {
        // Set first, for a failure can be reported from within showInterstitial.
        interstitialDone = done;
        client.showInterstitial();
    }

    /// <summary>
    /// Runs show once an ad is loaded. Called at 20 with a timeout of 5, it gives up after 25, and
    /// then show is left out and nobody hears of it.
    /// </summary>
    private static Routine WhenLoaded(Func<bool> isLoaded, float timeout, Action show)
    {
        float expiry = Time.Now + timeout;
        return Game.WaitCallUntil(() => isLoaded() || Time.Now > expiry, () =>
        {
            if (isLoaded())
                show();
        });
    }

    /// <summary>
    /// Emptying the caller's field makes IsOnItsWay false at once.
    /// </summary>
    private static void Cancel(ref Routine? wait)
    {
        Game.CancelCall(wait);
        wait = null;
    }

    private void Follow(AdMoment moment)
    {
        switch (moment)
        {
            case AdMoment.BannerLoaded:
                bannerState = AdState.Loaded;
                break;
            case AdMoment.BannerLoadFailed:
                bannerState = AdState.Failure;
                break;
            case AdMoment.InterstitialReady:
                interstitialState = AdState.Loaded;
                break;
            case AdMoment.InterstitialLoadFailed:
                interstitialState = AdState.Failure;
                break;
            case AdMoment.InterstitialShown:
                // The time moves on at showing already, not just at closing, so checks on the gap
                // since the last ad also hold while one is open.
                LastAdClosedTime = Time.Now;
                interstitialState = AdState.Shown;
                break;
            case AdMoment.InterstitialOpened or AdMoment.RewardedOpened:
                // AdCard counts down in unscaled time, so its seconds still run while the game
                // stands.
                Time.Scale = 0;
                GlobalDataSource.Instance.PauseSound();
                break;
            case AdMoment.InterstitialShowFailed:
                interstitialState = AdState.Failure;
                // No GoOn here: LocalAds reports a failed showing before any opening, so nothing
                // has been held.
                Finish(ref interstitialDone, false);
                break;
            case AdMoment.InterstitialClosed:
                interstitialState = AdState.Close;
                // Time and sound go on before the callback, which may then start things that need
                // running time.
                GoOn();
                Finish(ref interstitialDone, true);
                break;
            case AdMoment.RewardedAvailable:
                rewardedState = AdState.Loaded;
                break;
            case AdMoment.RewardedStarted or AdMoment.RewardedEnded:
                LastAdClosedTime = Time.Now;
                break;
            case AdMoment.RewardedRewarded:
                LastAdClosedTime = Time.Now;
                rewardedState = AdState.Shown;
                break;
            case AdMoment.RewardedShowFailed:
                rewardedState = AdState.Failure;
                Finish(ref rewardedDone, false);
                break;
            case AdMoment.RewardedClosed:
                rewardedState = AdState.Close;
                GoOn();
                Finish(ref rewardedDone, true);
                break;
        }
    }

    private void GoOn()
    {
        LastAdClosedTime = Time.Now;
        Time.Scale = 1;
        GlobalDataSource.Instance.PlaySound();
    }

    private static void Finish(ref Action<bool>? done, bool shown)
    {
        // Emptied before the call: a callback that starts another ad keeps its new entry, and a
        // repeated event does not pay twice.
        Action<bool>? call = done;
        done = null;
        call?.Invoke(shown);
    }
}
