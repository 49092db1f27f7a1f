namespace Windage.Ui.Menus.Map;

/// <summary>A level as the map shows it.</summary>
public sealed record StageWrapperData(ChallengeDataDefine challengeData, LevelDefine level)
{
    public bool IsAnimal => level.gameType == (int)GameType.Animal;
}
