namespace Windage.Services.State;

/// <summary>What the game's state asks of the ads.</summary>
public interface IAds
{
    bool IsInitialized { get; }
    bool IsInterstitialLoaded { get; }

    /// <summary>One covers the game, or is about to.</summary>
    bool IsShown => false;

    /// <summary>Closes it, once that can be done.</summary>
    void Close() { }

    /// <summary>One that can be shown for a reward, also to players who get only the ads that they ask for.</summary>
    bool HasLoadedFakeRwdAd => IsInterstitialLoaded;

    /// <summary>The player is past the levels without ads.</summary>
    bool isOverNoAdLevel { get; }

    /// <summary>Calls when the ad closes; not at all when none is loaded within the time.</summary>
    void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout);
    void CancelRewardedAdLoadAndPlay();

    /// <summary>The advert that would follow this level is left out.</summary>
    void SkipNextInterstitial() { }

    /// <summary>Reports what a rewarded ad was for, and whether it was watched.</summary>
    void LogRewardedAd(string tag, string type, bool watched) { }

    /// <summary>Shows the ad of a level's end, where one is due.</summary>
    void PlayInterstitialAd() { }

    /// <summary>A plain ad that pays like a rewarded one. Calls as that does.</summary>
    void LoadAndShowFakeRwdAd(Action<bool> rewardCallback, float timeout) => LoadAndShowRewardedAd(rewardCallback, timeout);
}
