using System.Globalization;

namespace Windage.Rewards.Offers;

/// <summary>Which adverts the practice range offers: so many of each kind a day, from the levels on that a player has won there.</summary>
public sealed class CSAdManager : Singleton<CSAdManager>
{
    private const int dayGetGoldADCount = 5, dayGetLevelUpADCount = 10, FirstLevel = 3, FirstLevelOfAll = 4, FirstLevelOfShop = 5;

    private static readonly int[] dayGetGoldADRates = [20, 25, 30, 35, 40];

    private static Player Player => Player.instance;
    private static int Level => PlayerProxy.Instance.maxLevelPractice;
    private static string Today => Time.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public bool CanPlayAllAD => Level >= FirstLevelOfAll;
    public bool CanPlayLevelUpAD => Level >= FirstLevel;
    public bool CanPlayDailyGoldAD => Level >= FirstLevel;
    public bool CanShowShop => Level >= FirstLevelOfShop;

    /// <summary>Everything that was once for sale is the player's.</summary>
    public bool IsIapOver => Player.IapItem(1) && Player.IapItem(2) && Player.IapItem(3);

    public bool CanPlayTodayGoldAD => Level >= FirstLevel && OfToday(static () => Player.TodayCount) < dayGetGoldADCount;
    public bool CanPlayUpgradeAD => Level >= FirstLevel && OfToday(static () => Player.TodayUpgradeAdCount) < dayGetLevelUpADCount;

    /// <summary>For the first advert of a day, the second, and so on.</summary>
    public int GetDailyGold(int number) => dayGetGoldADRates[Math.Clamp(number, 0, dayGetGoldADRates.Length - 1)];

    /// <summary>One was watched for gold.</summary>
    public void CountGoldAd()
    {
        Player.SetTodayCount(OfToday(static () => Player.TodayCount) + 1);
        Player.SetTodayTime(Today);
    }

    /// <summary>One was watched for an upgrade.</summary>
    public void CountUpgradeAd()
    {
        Player.SetTodayUpgradeAdCount(OfToday(static () => Player.TodayUpgradeAdCount) + 1);
        Player.SetTodayTime(Today);
    }

    /// <summary>Both counts begin anew with the day.</summary>
    private static int OfToday(Func<int> count)
    {
        if (Player.TodayTime.Length > 0 && Player.TodayTime != Today)
        {
            Player.SetTodayCount(0);
            Player.SetTodayUpgradeAdCount(0);
            Player.SetTodayTime(Today);
        }
        return count();
    }
}
