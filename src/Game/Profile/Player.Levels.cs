namespace Windage.Profile;

// What happened on levels, which guides were shown, and the shop items bought for good.
public sealed partial class Player
{
    public int GetLevelRewardGainCount(int levelId) => info.LevelRewards.GetValueOrDefault(levelId);
    public void SetLevelRewardGainCount(int levelId, int count) => Save(info.LevelRewards[levelId] = count);

    public bool IsGetKey(int level) => info.LevelKeys.ContainsKey(level);
    public int GetLevelKey(int level) => info.LevelKeys.GetValueOrDefault(level);
    public void SetLevelKey(int level, int targetId) => Save(info.LevelKeys[level] = targetId);

    public bool IsFirstLogin => info.FirstLogin;

    /// <summary>Waits for the next save.</summary>
    public void OnFirstLogin() => info.FirstLogin = false;

    /// <summary>Levels whose guide was shown, in that order.</summary>
    public IList<int> guideLVs => info.GuideLVs;

    public void SetGuideInfo(int lv)
    {
        info.GuideLVs.Add(lv);
        SaveInfo();
    }

    public Guide GetGuideState => info.Guide;
    public void SetGuideState(Guide guide) => Save(info.Guide = guide);

    /// <summary>A guide is due until it is set otherwise.</summary>
    public bool HasNeedGuid(GuidType guidType)
    {
        if (!info.GuideDic.TryGetValue((int)guidType, out bool isNeeded))
            Save(info.GuideDic[(int)guidType] = isNeeded = true);
        return isNeeded;
    }

    public void SetGuid(GuidType guidType, bool isNeed) => Save(info.GuideDic[(int)guidType] = isNeed);

    public int GetLevelConditionValue(int levelID) => info.LevelConditionDic.GetValueOrDefault(levelID);

    /// <summary>Waits for the next save.</summary>
    public void SetLevelConditionValue(int levelID, int value) => info.LevelConditionDic[levelID] = value;

    public bool IapItem(int index) => index switch
    {
        1 => info.IapItem1,
        2 => info.IapItem2,
        3 => info.IapItem3,
        _ => false,
    };

    public void SetIapItem(int index, bool isGet)
    {
        switch (index)
        {
            case 1: info.IapItem1 = isGet; break;
            case 2: info.IapItem2 = isGet; break;
            case 3: info.IapItem3 = isGet; break;
            default: Log.Error($"can not found this iapItem{index}"); break;
        }
        SaveInfo();
    }
}
