using Windage.Rewards;

namespace Windage.Monetisation.Events;

/// <summary>Passes on what the rewards report.</summary>
public sealed class RewardReports : IRewardReports
{
    public void OnEnterADGetGold() => GMS.instance.Log(GameEvent.OnEnterADGetGold);
    public void OnClickFreeGold(int used) => GMS.instance.Log(GameEvent.OnClickFreeGold, EventTable.TextOf(used));
    public void OnClickAdGold(int used) => GMS.instance.Log(GameEvent.OnClickAdGold, EventTable.TextOf(used));
}
