/*
 * Plays the ad service with AdCard and reports each step through Happened, in the order a provider
 * expects. A rewarded ad becomes available by itself, after construction and after each close,
 * while an interstitial has to be loaded on request. Each ready flag is good for one showing.
 */
namespace Windage.Monetisation.Ads;

/// <summary>Ads without a network: a card of the game's own that stays for some seconds.</summary>
public sealed class LocalAds : IAdClient
{
    private const float LoadTime = 0.5f;

    public event Action<AdMoment>? Happened;

    public bool isInterstitialReady { get; private set; }
    public bool isRewardedVideoAvailable { get; private set; }

    /// <summary>
    /// The delay in Fetch lets the provider subscribe before the first event comes.
    /// </summary>
    public LocalAds() => Fetch();

    public void loadInterstitial() => Game.DelayedCall(() =>
    {
        isInterstitialReady = true;
        Tell(AdMoment.InterstitialReady);
    }, LoadTime);

    public void showInterstitial()
    {
        // Readiness is asked first, so no card opens without a loaded ad. If the card can't be
        // made, the ad stays ready.
        if (!isInterstitialReady || AdCard.Open("ads.interstitial.seconds") is not { } card)
        {
            Tell(AdMoment.InterstitialShowFailed);
            return;
        }
        isInterstitialReady = false;
        Tell(AdMoment.InterstitialShown);
        Tell(AdMoment.InterstitialOpened);
        card.Closed += () => Tell(AdMoment.InterstitialClosed);
    }

    public void showRewardedVideo()
    {
        if (!isRewardedVideoAvailable || AdCard.Open("ads.rewarded.seconds") is not { } card)
        {
            Tell(AdMoment.RewardedShowFailed);
            return;
        }
        isRewardedVideoAvailable = false;
        Tell(AdMoment.RewardedOpened);
        Tell(AdMoment.RewardedStarted);
        card.Ended += () =>
        {
            Tell(AdMoment.RewardedEnded);
            Tell(AdMoment.RewardedRewarded);
        };
        card.Closed += () =>
        {
            // The closing is reported before the next ad is fetched, so its Available can't be
            // overtaken.
            Tell(AdMoment.RewardedClosed);
            Fetch();
        };
    }

    private void Fetch() => Game.DelayedCall(() =>
    {
        isRewardedVideoAvailable = true;
        Tell(AdMoment.RewardedAvailable);
    }, LoadTime);

    private void Tell(AdMoment moment) => Happened?.Invoke(moment);
}
