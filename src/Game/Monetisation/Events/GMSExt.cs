namespace Windage.Monetisation.Events;

public enum RewardedAdType
{
    REWARD_BOX, SLOT_MACHINE, AD_2_WEAPON, BAG, STORE, CHAPTER_CD_PARACHUTE, REVIVE, HP, UnlimitFirePower, DungeonBullet, Lottry10AD, Lottry3AD,
    Ranking_Power, DoubleReward, Dungeon_Power, GetGold, DungonPower, DungonBullets, MainGetGold, LevelItem,
}

public enum InterstitialAdType { ROLLER, IN_BATTLE, LEVEL_END, APP_FOUCS }

/// <summary>Where the game says what the player did: <c>GMS.instance.Log(GameEvent.OnLottery3)</c>.</summary>
public static class GMSExt
{
    // What a rewarded ad was watched for.
    public const string REWARDEDAD_TAG_DOUBLE = "DOUBLE", REWARDEDAD_TAG_ENTER_BULLETS = "ENTER", REWARDEDAD_TAG_FAILURE_BULLETS = "FAILURE",
        REWARDEDAD_TAG_BATTLE_BULLETS = "BATTLE", REWARDEDAD_TAG_HP = "HP", REWARDEDAD_TAG_WEAPON = "WEAPON", REWARDEDAD_TAG_DUNGEON_BULLET = "DungeonBullet",
        REWARDEDAD_TAG_LOTTERY_3 = "Lottery_3", REWARDEDAD_TAG_LOTTERY_10 = "Lottery_10", REWARDEDAD_TAG_Gold = "GetGold",
        REWARDEDAD_TAG_DoubleReward = "DoubleReward", REWARDEDAD_TAG_USEITEM = "UseItem", REWARDEDAD_TAG_CS_DOUBLE_GOLD = "CS_DOUBLE_GOLD",
        REWARDEDAD_TAG_CS_LEVELUP = "CS_LEVELUP", REWARDEDAD_TAG_BATTLE_CS_DAILY_GOLD = "CS_DAILY_GOLD", REWARDEDAD_TAG_CS_RELIVE = "CS_RELIVE",
        INTER_TAG_CS_LEVLE_END = "CS_LEVEL_END";

    /// <summary>The player has just watched an ad for a larger reward: the one that would follow the level is left out, once.</summary>
    public static readonly PerGame<bool> IsSkipNextINTER_Ad = new(false);

    /// <summary>Tells all readers, in their order. Before the service has started there are none.</summary>
    public static void Log(this GMS gms, GameEvent what, params object[] arguments)
    {
        foreach (INetWorkEvent reader in gms.netWorkEventArray)
            reader.Log(what, arguments);
    }

    /// <summary>A rewarded ad has answered. One that wasn't watched counts as nothing but that.</summary>
    public static void LogRewardedAd(this GMS gms, string tag, RewardedAdType type, bool watched = true)
    {
        if (!watched)
        {
            gms.Log(GameEvent.LogRewardedAdFailed, tag, type.ToString(), EventTable.TextOf(GlobalDataSource.Instance.currentLevelID));
            return;
        }
        AdjuestHelper.Instance.LogAD(tag, ADType.rewardedAD);
        gms.Log(GameEvent.LogRewardedAd, tag, type.ToString(), EventTable.TextOf(GlobalDataSource.Instance.currentLevelID));
    }

    public static void LogRewardedAd(this GMS gms, string tag)
    {
        AdjuestHelper.Instance.LogAD(tag, ADType.rewardedAD);
        gms.Log(GameEvent.LogRewardedAdOfTag, tag);
    }

    public static void LogInterstitialAd(this GMS gms, InterstitialAdType type)
    {
        AdjuestHelper.Instance.LogAD(type.ToString(), ADType.interstitialAD);
        gms.Log(GameEvent.LogInterstitialAd, type.ToString());
    }

    public static void LogLevelStart(this GMS gms, int levelId)
    {
        AdjuestHelper.Instance.LogLevelStart(levelId);
        AdjuestHelper.Instance.LogStageStart(EventTable.TextOf(levelId));
        gms.Log(GameEvent.LogLevelStart, levelId);
    }
}
