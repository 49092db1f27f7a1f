using System.Numerics;

namespace Windage.Battle;

/// <summary>The parts above that a battle asks or tells. Each puts itself here; until then no such mode is played and nobody reads the reports.</summary>
public sealed class BattleLinks : Singleton<BattleLinks>
{
    /// <summary>A dungeon battle is being played.</summary>
    public Func<bool> IsDungon { get; set; } = static () => false;

    /// <summary>A ranked time trial is being played.</summary>
    public Func<bool> IsRanking { get; set; } = static () => false;

    /// <summary>The mode of ranked time trials is open.</summary>
    public bool IsOpenRanking { get; set; }

    /// <summary>Companions fight along.</summary>
    public bool AddGameMate { get; set; }

    /// <summary>Something happened that a task may count.</summary>
    public Action<TaskConditionType, int> UpdateTaskPrograss { get; set; } = static (_, _) => { };

    /// <summary>A score flies up from where it was made.</summary>
    public Action<string, Vector3> ShowScoreText { get; set; } = static (_, _) => { };

    /// <summary>Shots are shown shorter.</summary>
    public bool fastShooting { get; set; }

    public IBattleReports Reports { get; set; } = new NoReports();

    private sealed class NoReports : IBattleReports;
}

/// <summary>What tasks count.</summary>
public enum TaskConditionType
{
    Kill, HitHeart, HitHoney, WeaponLevelUp, PassLevel, GetGoldNum, StarNum, CrownNum, StarPassLevel, CrownPassLevel, KillWithBullet,
    HitAnimalPart, WatchRollerAD, CostBullet, UseGoldNum, OwnWeaponNum, KillAnyone, HitAnyoneHeart, PassAnyLevel,
}

/// <summary>What battles tell about how they are played.</summary>
public interface IBattleReports
{
    void LogWeaponUse(int weaponId) { }
    void LogChangeWeapon(int level, int weaponId) { }
    void HitVulnerability(string animal, int levelId) { }
    void HitNormal(string animal, int levelId) { }
    void Horsehoney(int levelId, bool killed) { }
}
