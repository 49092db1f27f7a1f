/*
 * Turns the rewards' reports into GameEvents on GMS.instance, with the arguments in the order they
 * came in; a lottery draw makes two events, the others one.
 */
using Windage.Rewards;

namespace Windage.Monetisation.Events;

/// <summary>Passes on what the rewards report.</summary>
public sealed class RewardReports : IRewardReports
{
    public void OnEnterADGetGold() => GMS.instance.Log(GameEvent.OnEnterADGetGold);
    /// <summary>
    /// The count goes out as text made by EventTable.TextOf, while the item, task, companion and
    /// weapon numbers below are passed as they are.
    /// </summary>
    public void OnClickFreeGold(int used) => GMS.instance.Log(GameEvent.OnClickFreeGold, EventTable.TextOf(used));
    public void OnClickAdGold(int used) => GMS.instance.Log(GameEvent.OnClickAdGold, EventTable.TextOf(used));
    public void LogRewardBoxOpen() => GMS.instance.Log(GameEvent.LogRewardBoxOpen);
    public void LogRewardBoxAdRequest() => GMS.instance.Log(GameEvent.LogRewardBoxAdRequest);
    public void LogSlotMachineOpen() => GMS.instance.Log(GameEvent.LogSlotMachineOpen);
    public void LogSlotMachineAdRequest() => GMS.instance.Log(GameEvent.LogSlotMachineAdRequest);
    public void OnRandomLevelItemReward(int item) => GMS.instance.Log(GameEvent.OnRandomLevelItemReward, item);

    public void OnLottery(bool isThree)
    {
        // One draw sends two events: first that of its kind, OnLottery3 or OnLottery10, then
        // OnLottery, which therefore counts both kinds together.
        GMS.instance.Log(isThree ? GameEvent.OnLottery3 : GameEvent.OnLottery10);
        GMS.instance.Log(GameEvent.OnLottery);
    }

    public void TaskGetReward(int task, int type, int level) => GMS.instance.Log(GameEvent.TaskGetReward, task, type, level);
    public void TaskOnQuickJump(int task) => GMS.instance.Log(GameEvent.TaskOnQuickJump, task);
    public void OnMateUnlock(int mate) => GMS.instance.Log(GameEvent.OnMateUnlock, mate);
    public void LogWeaponPurchase(int weapon) => GMS.instance.Log(GameEvent.LogWeaponPurchase, weapon);
    public void LogAd2Weapon(int weapon, int watched, int all) => GMS.instance.Log(GameEvent.LogAd2Weapon, weapon, watched, all);
}
