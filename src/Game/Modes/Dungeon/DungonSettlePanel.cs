using Windage.Engine.Animation;
using Windage.Engine.Ui;

namespace Windage.Modes.Dungeon;

/// <summary>The result of a battle in the dungeon. What was won is paid before it shows.</summary>
public sealed class DungonSettlePanel : Component, IModeSettlement
{
    private const float Shows = 2, FailAfter = 0.2f;

    private Action? doJob;

    [Child("Win")] public SceneObject transWin { get; set; } = null!;
    [Child("Fail")] public SceneObject tranFail { get; set; } = null!;
    [Child("Win/Card/Score")] public Label score { get; set; } = null!;
    [Child("Win/Card/Rewards/Item")] public SceneObject goRewardItem { get; set; } = null!;
    [Child("Win/Card/Next")] public Button mButton { get; set; } = null!;
    [Child("Fail/Card/Quit")] public Button btnFailQuit { get; set; } = null!;

    private static Player Player => Player.instance;
    private static IModeReports Reports => ModeLinks.Instance.Reports;

    protected override void OnCreated()
    {
        transWin.Active = tranFail.Active = false;
        mButton.Clicked += Finish;
        btnFailQuit.Clicked += Finish;
    }

    public void Settle(BattlePlayerInfo player, bool won, Action done)
    {
        doJob = done;
        PlayerParameter entered = PlayerProxy.Instance.param;
        if (won)
            Win(player, entered);
        else
            Fail(entered);
        Reports.OnResultDungeonLevel(player.choosenFieldID, won ? Global.DUNGON_WIN : Global.DUNGON_FAIL, player.curArrow);
    }

    private void Win(BattlePlayerInfo player, in PlayerParameter entered)
    {
        SoundManager.Instance.Play("SE_CLASSIC_RESULT_WIN");
        transWin.Active = true;
        score.SetNumber(player.curScore);
        List<DungonLevelAward> awards = DungonLevelAward.Of(DataManager.Instance.csvData.GetLevelByID(entered.choosenFieldID));
        foreach (DungonLevelAward award in awards)
            award.Grant();
        DungonLevelAward.Show(awards, goRewardItem);
        // The map goes on from there when it opens.
        Player.SetLastDungonLevelCellInfoID(entered.cellIndex);
        Tween.Delay(transWin.Require<ClipPlayer>().Length("DungonSettleAni") + Shows, Finish, Object);
    }

    private void Fail(in PlayerParameter entered)
    {
        Tween.Delay(FailAfter, () => tranFail.Active = true, Object);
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

    private void Finish()
    {
        if (doJob is not { } job)
            return;
        doJob = null;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        job();
    }
}
