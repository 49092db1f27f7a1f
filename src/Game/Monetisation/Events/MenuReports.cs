/*
 * Forwards the menus' calls to one of two places: plain events go to GMS.instance.Log, while level
 * results and interruptions go to AdjuestHelper alone. Arguments travel by position and get their
 * names from events.csv, so their number and order must match the line there. A wrong number is
 * logged and the event dropped; two swapped arguments go unnoticed.
 */
using Windage.Ui.Menus;

namespace Windage.Monetisation.Events;

/// <summary>Passes on what the menus report.</summary>
public sealed class MenuReports : IMenuReports
{
    public void LogFirstLogin() => GMS.instance.Log(GameEvent.LogFirstLogin);
    public void LogClickBtnReview(int level) => GMS.instance.Log(GameEvent.LogClickBtnReview, level);
    /// <summary>
    /// The flag stays a bool, so a line in events.csv can use it as its condition.
    /// </summary>
    public void LogReview(int level, bool rates) => GMS.instance.Log(GameEvent.LogReview, level, rates);
    public void LogLevelReplay(int level) => GMS.instance.Log(GameEvent.LogLevelReplay, level);
    public void UpdateTip(int level, bool selectUpdate) => GMS.instance.Log(GameEvent.UpdateTip, level, selectUpdate);

    public void OnMateFunctionUnlock() => GMS.instance.Log(GameEvent.OnMateFunctionUnlock);
    public void OnEnterMatePanel() => GMS.instance.Log(GameEvent.OnEnterMatePanel);
    public void OnUnLockRank() => GMS.instance.Log(GameEvent.OnUnLockRank);
    public void OnEnterRankingPanel() => GMS.instance.Log(GameEvent.OnEnterRankingPanel);
    public void OnEnterTalent(int point) => GMS.instance.Log(GameEvent.OnEnterTalent, point);
    public void OnEnterDungeon(string enterMethod, int periodNum) => GMS.instance.Log(GameEvent.OnEnterDungeon, enterMethod, periodNum);
    public void OnLottery10Unlock() => GMS.instance.Log(GameEvent.OnLottery10Unlock);
    public void OnEnterLottery10(int level) => GMS.instance.Log(GameEvent.OnEnterLottery10, level);
    public void TaskOnEnter(int level) => GMS.instance.Log(GameEvent.TaskOnEnter, level);

    public void LogResult(int level, ShootPhase medal)
    {
        // Only Fail is a failure here; the medal itself is told in the stage report below, where
        // any phase but Fail, Copper and Silver counts as three stars.
        AdjuestHelper.Instance.LogLevelEnd(level, medal == ShootPhase.Fail ? LevelResult.failure : LevelResult.success);
        AdjuestHelper.Instance.LogStageEnd(EventTable.TextOf(level), "", medal switch
        {
            ShootPhase.Fail => StageResult.fail,
            ShootPhase.Copper => StageResult.star1,
            ShootPhase.Silver => StageResult.star2,
            _ => StageResult.star3,
        });
    }

    /// <summary>
    /// Shares its event with ModeReports.OnResultDungeonLevel, so the order must stay level,
    /// result, shots.
    /// </summary>
    public void LogDungeonQuit(int level, int shots) => GMS.instance.Log(GameEvent.OnResultDungeonLevel, level, Global.DUNGON_QUIT, shots);

    public void LogLevelInterrupted(int level)
    {
        AdjuestHelper.Instance.LogLevelEnd(level, LevelResult.interruption);
        AdjuestHelper.Instance.LogStageEnd(EventTable.TextOf(level), "", StageResult.quit);
    }
}
