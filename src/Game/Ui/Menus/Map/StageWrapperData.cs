namespace Windage.Ui.Menus.Map;

/// <summary>A level on its way from the map into a battle. Without a challenge it is a weapon's stage, which lies between two levels.</summary>
public sealed class StageWrapperData
{
    public ChallengeDataDefine? challengeData { get; init; }
    public int stageID { get; init; }

    /// <summary>The stage lies behind this level.</summary>
    public int stageInsertIndex { get; init; }

    /// <summary>What the player takes along.</summary>
    public List<int> levelItemList { get; set; } = [];

    /// <summary>0 for a stage.</summary>
    public int ID => challengeData?.ID ?? 0;
    public LevelDefine? level => DataManager.Instance.csvData.Level.Get(ID);
    public bool IsAnimal => level?.gameType == (int)GameType.Animal;
}
