namespace Windage.Battle.Flow;

/// <summary>The state of the battle that the screen shows.</summary>
public sealed class BattleDataSource : Singleton<BattleDataSource>
{
    /// <summary>The opening show runs.</summary>
    public bool isCameraAnimation { get; set; }

    /// <summary>The target that the opening show looks at.</summary>
    public string lookObjectName { get; set; } = "";
    public string lookObjectScore { get; set; } = "";

    public void OpenBattleUI(int constraintType, int gameType) { }
}
