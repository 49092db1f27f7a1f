namespace Windage.Services.State;

/// <summary>What the game's state asks of the battle.</summary>
public interface IBattleEntry
{
    /// <summary>Puts hands, bow and crosshair away before another scene comes.</summary>
    void safeReuse();

    /// <summary>Sets the current level and loads its field. Lets the next entry pass when that fails.</summary>
    void LoadBattleField(int levelId, BattleType gametype);

    /// <summary>Leaves a battle for another scene.</summary>
    void SwitchScene(string sceneName);
}
