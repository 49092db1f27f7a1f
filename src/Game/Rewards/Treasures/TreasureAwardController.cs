namespace Windage.Rewards.Treasures;

/// <summary>A treasure box opens: pieces of a weapon, which is the player's with the last of them.</summary>
public sealed class TreasureAwardController : CardsPanel
{
    [Child] public ClipPlayer Box { get; set; } = null!;

    public void OpenBox(TreasureBoxDefine row, int pieces, int index)
    {
        if (TreaseureManager.IsTaken(row, index))
            return;
        TreaseureManager.Take(row, index);
        WonPrizes won = new("treasure") { GivesWhole = true };
        won.Add(new RewardItemData(TreaseureManager.IsEquipment(row) ? RewardItemType.MateFragments : RewardItemType.WeaponFagments, pieces, row.gunID));
        Box.Play("RewardBoxViewAni");
        Tween.Delay(Box.Length("RewardBoxViewAni"), () => Deal(won), Object);
    }

    protected override void Leave()
    {
        base.Leave();
        PrizePage.ReloadMap();
    }
}
