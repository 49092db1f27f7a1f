namespace Windage.Rewards.Boxes;

/// <summary>What a series of the slot machine has brought.</summary>
public sealed class SlotMachineReward : CardsPanel
{
    public void OnShow(WonPrizes won) => Deal(won);
}
