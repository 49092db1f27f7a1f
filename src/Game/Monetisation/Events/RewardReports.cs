using Windage.Rewards;

namespace Windage.Monetisation.Events;

/// <summary>Passes on what the rewards report.</summary>
public sealed class RewardReports : IRewardReports
{
    public void OnEnterADGetGold() => GMS.instance.Log(GameEvent.OnEnterADGetGold);
    public void OnClickFreeGold(int used) => GMS.instance.Log(GameEvent.OnClickFreeGold, EventTable.TextOf(used));
    public void OnClickAdGold(int used) => GMS.instance.Log(GameEvent.OnClickAdGold, EventTable.TextOf(used));
    public void OnMateUnlock(int mate) => GMS.instance.Log(GameEvent.OnMateUnlock, mate);
    public void LogWeaponPurchase(int weapon) => GMS.instance.Log(GameEvent.LogWeaponPurchase, weapon);
    public void LogAd2Weapon(int weapon, int watched, int all) => GMS.instance.Log(GameEvent.LogAd2Weapon, weapon, watched, all);
}
