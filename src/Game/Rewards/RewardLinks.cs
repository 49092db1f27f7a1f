namespace Windage.Rewards;

/// <summary>The part above that rewards tell what the player does. It puts itself here; until then nobody reads.</summary>
public sealed class RewardLinks : Singleton<RewardLinks>
{
    public IRewardReports Reports { get; set; } = new NoReports();

    private sealed class NoReports : IRewardReports;
}

public interface IRewardReports
{
    void OnEnterADGetGold() { }

    /// <summary>With how often it was taken today.</summary>
    void OnClickFreeGold(int used) { }
    void OnClickAdGold(int used) { }

    void LogRewardBoxOpen() { }
    void LogRewardBoxAdRequest() { }
    void LogSlotMachineOpen() { }
    void LogSlotMachineAdRequest() { }
    void OnRandomLevelItemReward(int item) { }

    /// <summary>Cards were bought: three, or ten.</summary>
    void OnLottery(bool isThree) { }

    void TaskGetReward(int task, int type, int level) { }
    void TaskOnQuickJump(int task) { }

    void OnMateUnlock(int mate) { }
    void LogWeaponPurchase(int weapon) { }

    /// <summary>An advert is asked for: the weapon it counts for, how many were watched for that, and how many it takes.</summary>
    void LogAd2Weapon(int weapon, int watched, int all) { }
}
