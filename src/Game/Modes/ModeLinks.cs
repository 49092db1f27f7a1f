/*
 * Gives the modes one place to send reports to and to ask for the country. Until another receiver
 * is set, NoReports takes the calls, so that DungonWeaponPanel and GameMatePanel can use Reports
 * without a null check.
 */
namespace Windage.Modes;

/// <summary>Who reads what the modes report puts itself here.</summary>
public sealed class ModeLinks : Singleton<ModeLinks>
{
    public IModeReports Reports { get; set; } = new NoReports();

    /// <summary>The two letters of the player's country, where they are known.</summary>
    public Func<string> Country { get; set; } = static () => "";

    private sealed class NoReports : IModeReports;
}

/// <summary>
/// The empty bodies let a receiver implement just the reports it wants, and NoReports none. A new
/// report needs one too, or each receiver would have to add it.
/// </summary>
public interface IModeReports
{
    void OnPassDungeonLevel(int rowNum, int periodNum, int snipers, int shotguns, int sniperBullets, int shotgunBullets, int adverts) { }
    void OnClickDungeonGrid(int periodNum, int rowNum, int infoID, DungonType kind) { }
    void OnResultDungeonLevel(int level, string result, int shots) { }
    void OnFailDungeonLevel(int periodNum, int infoID, int level, int sniperBulletsLeft, int shotgunBulletsLeft) { }

    void OnEnterDungeon(string enterMethod, int periodNum) { }
    void OnMateEquiped(int mate) { }
    void OnTalentDrawCount(int draws, int talent) { }

    void OnEnterRankLevel(int round, int stage) { }
    void OnRankingSuccess(int round, int stages) { }
    void OnCurRankRoundComplete(int round, int time) { }
    void OnClickTop50Btn() { }
    void OnClickRankingReset() { }
    void OnClickRankingResetConfirm() { }
    void OnPopAddPowerPanel() { }
    void LogAdForHearts(bool watched) { }
}
