/*
 * Forwards what the modes report to GMS.instance, which hands it to its readers in turn. The
 * arguments go into an object array in the order of events.csv, so the compiler can't notice two
 * swapped numbers. Before GMS.Init has run there are no readers, and the events are lost without
 * an error.
 */
using Windage.Modes;

namespace Windage.Monetisation.Events;

/// <summary>Passes on what dungeon, ranking and the other modes report.</summary>
public sealed class ModeReports : IModeReports
{
    public void OnPassDungeonLevel(int rowNum, int periodNum, int snipers, int shotguns, int sniperBullets, int shotgunBullets, int adverts) =>
        GMS.instance.Log(GameEvent.OnPassDungeonLevel, rowNum, periodNum, snipers, shotguns, sniperBullets, shotgunBullets, adverts);

    /// <summary>
    /// The cast makes kind arrive as a number; as an enum, EventTable.TextOf would write its name.
    /// </summary>
    public void OnClickDungeonGrid(int periodNum, int rowNum, int infoID, DungonType kind) => GMS.instance.Log(GameEvent.OnClickDungeonGrid, periodNum, rowNum, infoID, (int)kind);
    public void OnResultDungeonLevel(int level, string result, int shots) => GMS.instance.Log(GameEvent.OnResultDungeonLevel, level, result, shots);

    /// <summary>
    /// The second number is the infoID, whereas OnClickDungeonGrid has the row there and the infoID
    /// third.
    /// </summary>
    public void OnFailDungeonLevel(int periodNum, int infoID, int level, int sniperBulletsLeft, int shotgunBulletsLeft) =>
        GMS.instance.Log(GameEvent.OnFailDungeonLevel, periodNum, infoID, level, sniperBulletsLeft, shotgunBulletsLeft);

    /// <summary>
    /// MenuReports sends the same event with the same two arguments, so a change to them concerns
    /// both classes.
    /// </summary>
    public void OnEnterDungeon(string enterMethod, int periodNum) => GMS.instance.Log(GameEvent.OnEnterDungeon, enterMethod, periodNum);
    public void OnMateEquiped(int mate) => GMS.instance.Log(GameEvent.OnMateEquiped, mate);
    public void OnTalentDrawCount(int draws, int talent) => GMS.instance.Log(GameEvent.OnTalentDrawCount, draws, talent);

    public void OnEnterRankLevel(int round, int stage) => GMS.instance.Log(GameEvent.OnEnterRankLevel, round, stage);
    public void OnRankingSuccess(int round, int stages) => GMS.instance.Log(GameEvent.OnRankingSuccess, round, stages);
    public void OnCurRankRoundComplete(int round, int time) => GMS.instance.Log(GameEvent.OnCurRankRoundComplete, round, time);
    public void OnClickTop50Btn() => GMS.instance.Log(GameEvent.OnClickTop50Btn);
    public void OnClickRankingReset() => GMS.instance.Log(GameEvent.OnClickRankingReset);
    public void OnClickRankingResetConfirm() => GMS.instance.Log(GameEvent.OnClickRankingResetConfirm);
    public void OnPopAddPowerPanel() => GMS.instance.Log(GameEvent.OnPopAddPowerPanel);
    /// <summary>
    /// LogRewardedAd adds the current level. Unwatched, it logs only LogRewardedAdFailed; watched,
    /// it tells AdjuestHelper as well.
    /// </summary>
    public void LogAdForHearts(bool watched) => GMS.instance.LogRewardedAd(GMSExt.REWARDEDAD_TAG_HP, RewardedAdType.Ranking_Power, watched);
}
