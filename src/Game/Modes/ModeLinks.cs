namespace Windage.Modes;

/// <summary>Who reads what the modes report puts itself here.</summary>
public sealed class ModeLinks : Singleton<ModeLinks>
{
    public IModeReports Reports { get; set; } = new NoReports();

    private sealed class NoReports : IModeReports;
}

public interface IModeReports
{
    void OnPassDungeonLevel(int rowNum, int periodNum, int snipers, int shotguns, int sniperBullets, int shotgunBullets, int adverts) { }
    void OnClickDungeonGrid(int periodNum, int rowNum, int infoID, DungonType kind) { }
    void OnResultDungeonLevel(int level, string result, int shots) { }
    void OnFailDungeonLevel(int periodNum, int infoID, int level, int sniperBulletsLeft, int shotgunBulletsLeft) { }
}
