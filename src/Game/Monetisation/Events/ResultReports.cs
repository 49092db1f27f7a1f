/*
 * Hands the results' reports to GMS.instance and adds the fixed tag, reward type or placement that
 * the caller doesn't pass; it keeps no state.
 */
using Windage.Ui.Results;

namespace Windage.Monetisation.Events;

/// <summary>Passes on what the results report.</summary>
public sealed class ResultReports : IResultReports
{
    public void LogLevelEnd(int level, bool success) => GMS.instance.Log(GameEvent.LogLevelEnd, level, success);
    public void LogTripled() => GMS.instance.LogRewardedAd(GMSExt.REWARDEDAD_TAG_DoubleReward, RewardedAdType.DoubleReward);
    public void LogInterstitialAd() => GMS.instance.LogInterstitialAd(InterstitialAdType.LEVEL_END);
}
