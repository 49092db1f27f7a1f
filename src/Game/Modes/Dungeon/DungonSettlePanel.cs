namespace Windage.Modes.Dungeon;

/// <summary>The result of a battle in the dungeon.</summary>
public sealed class DungonSettlePanel : ModeSettlement
{
    [Child("Win/Card/Rewards/Item")] public SceneObject goRewardItem { get; set; } = null!;

    private static Player Player => Player.instance;
    private static IModeReports Reports => ModeLinks.Instance.Reports;

    protected override void Count(BattlePlayerInfo player, bool won)
    {
        PlayerParameter entered = PlayerProxy.Instance.param;
        if (won)
            Win(entered);
        else
            FailureStatistics(entered);
        Reports.OnResultDungeonLevel(player.choosenFieldID, won ? Global.DUNGON_WIN : Global.DUNGON_FAIL, player.curArrow);
    }

    private void Win(in PlayerParameter entered)
    {
        List<DungonLevelAward> awards = DungonLevelAward.ParseLevelAward(DataManager.Instance.csvData.GetLevelByID(entered.choosenFieldID));
        foreach (DungonLevelAward award in awards)
            award.Grant();
        DungonLevelAward.Show(awards, goRewardItem);
        // The map goes on from there when it opens.
        Player.SetLastDungonLevelCellInfoID(entered.cellIndex);
    }

    private static void FailureStatistics(in PlayerParameter entered)
    {
        int rifles = 0, shotguns = 0;
        foreach (int id in Player.GetDungonBullets().Keys)
            if (DataManager.Instance.csvData.GetWeaponByid(id) is { } weapon)
            {
                if (((WeaponType)weapon.weaponType).IsShotgun())
                    shotguns += BattleDataSource.DungeonStock(id);
                else
                    rifles += BattleDataSource.DungeonStock(id);
            }
        Reports.OnFailDungeonLevel(Player.GetDungonRound(), entered.cellIndex, entered.choosenFieldID, rifles, shotguns);
    }
}
