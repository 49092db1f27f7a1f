using Windage.Ui.Menus;

namespace Windage.Monetisation.Events;

/// <summary>Passes on what the menus report.</summary>
public sealed class MenuReports : IMenuReports
{
    public void LogFirstLogin() => GMS.instance.Log(GameEvent.LogFirstLogin);
    public void LogClickBtnReview(int level) => GMS.instance.Log(GameEvent.LogClickBtnReview, level);
    public void LogReview(int level, bool rates) => GMS.instance.Log(GameEvent.LogReview, level, rates);
    public void LogLevelReplay(int level) => GMS.instance.Log(GameEvent.LogLevelReplay, level);

    public void LogLevelInterrupted(int level)
    {
        AdjuestHelper.Instance.LogLevelEnd(level, LevelResult.interruption);
        AdjuestHelper.Instance.LogStageEnd(EventTable.TextOf(level), "", StageResult.quit);
    }
}
