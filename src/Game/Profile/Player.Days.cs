using System.Globalization;

namespace Windage.Profile;

// Watched ads, offers that come back every day, and the items that may be taken into a level.
public sealed partial class Player
{
    private const int UpgradesByAdPerDay = 999;

    /// <summary>Watched ads that count toward weapons and rewards priced in ads.</summary>
    public int rewardAdViews => info.RewardAdViews;
    public void SetRewardAdViews(int val) => Save(info.RewardAdViews = val);

    public int WatchedAdCount => info.WatchedAdCount;
    public void SetBpAdCount(int val) => Save(info.WatchedAdCount = val);

    /// <summary>The weapon that ads earn on that day, -1 before one is drawn.</summary>
    public int GetDayAdsWeapon(string dataTime) => info.DayAds.TryGetValue(dataTime, out int id) ? id : -1;
    public bool IsRandomComplete(string dataTime) => GetDayAdsWeapon(dataTime) != -1;

    public void SetDayAdWeapon(string dataTime, int weaponId)
    {
        if (!info.DayAds.ContainsKey(dataTime))
            info.DayAds.Clear();
        Save(info.DayAds[dataTime] = weaponId);
    }

    public string TodayTime => info.TodayTime;
    public int TodayCount => info.TodayCount;
    public int TodayUpgradeAdCount => info.TodayUpgradeAdCount;
    public void SetTodayTime(string todayTime) => Save(info.TodayTime = todayTime);
    public void SetTodayCount(int todayCount) => Save(info.TodayCount = todayCount);
    public void SetTodayUpgradeAdCount(int todayUpgradeAdCount) => Save(info.TodayUpgradeAdCount = todayUpgradeAdCount);

    /// <summary>Upgrades that ads may pay now: not twice in a second. A clock that was set back makes nobody wait.</summary>
    public int GetAdDayCount() => ProfileLinks.Current.IsAdReady() && Utils.timestamp != info.ViewAdTime ? info.AdDayCount : 0;

    /// <summary>Waits for the next save unless a new day has begun.</summary>
    public void ReduceAdDayCount()
    {
        info.AdDayCount = Math.Max(0, info.AdDayCount - 1);
        info.ViewAdTime = Utils.timestamp;
        ResetAdDayCount();
    }

    /// <summary>Refills the daily offers, once a day.</summary>
    public void ResetAdDayCount()
    {
        // Not only a later one: a clock that was set back makes nobody wait.
        if (Utils.timestampDay == info.RefreshAdTime)
            return;
        info.AdDayCount = UpgradesByAdPerDay;
        info.RefreshAdTime = Utils.timestampDay;
        ResetDayUseDic(DayTool.dayPlayCountArray);
        SaveInfo();
    }

    /// <summary>Waits for the next save.</summary>
    public void ResetDayUseDic(IReadOnlyDictionary<DayKey, byte> limits)
    {
        string yesterday = Time.UtcNow.ToLocalTime().AddDays(-1).ToString("yy:MM:dd", CultureInfo.InvariantCulture);
        ProfileLinks.Current.TellDailyGold(yesterday, Used(DayKey.GetGoldFree), Used(DayKey.GetGoldAD));
        info.DayUseDic.Clear();
        foreach (var (key, limit) in limits)
            info.DayUseDic[(int)key] = new DayUseItemData { Count = limit == DayTool.Unlimited ? int.MaxValue : limit };

        int Used(DayKey key) => DayTool.dayPlayCountArray[key] - GetAdsDayUse(key);
    }

    /// <summary>How often the offer can still be taken today.</summary>
    public int GetAdsDayUse(DayKey key) => info.DayUseDic.TryGetValue((int)key, out DayUseItemData? use) ? use.Count : 0;
    public int GetAdsDayTime(DayKey key) => info.DayUseDic.TryGetValue((int)key, out DayUseItemData? use) ? use.Time : 0;

    public void UseAds(DayKey key, int time)
    {
        if (!info.DayUseDic.TryGetValue((int)key, out DayUseItemData? use))
            return;
        use.Time = time;
        Save(use.Count = Math.Max(0, use.Count - 1));
    }

    public int GetLevelItemCountByID(int itemID) => info.MyLevelItems.GetValueOrDefault(itemID);

    public void AddLevelItem(int itemID, int add)
    {
        if (itemID > 0)
            Save(info.MyLevelItems[itemID] = GetLevelItemCountByID(itemID) + add);
    }

    public void ConsumeLevelItem(int itemID)
    {
        if (GetLevelItemCountByID(itemID) > 1)
            info.MyLevelItems[itemID]--;
        else
            info.MyLevelItems.Remove(itemID);
        SaveInfo();
    }

    public int GetLastLottery10Time() => info.Lottery10Time;
    public void SetLottery10Time(int curTime) => Save(info.Lottery10Time = curTime);
}
