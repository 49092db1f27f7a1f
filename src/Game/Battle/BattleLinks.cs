namespace Windage.Battle;

/// <summary>The parts above that a battle asks or tells. Each puts itself here; until then no such mode is played and nobody reads the reports.</summary>
public sealed class BattleLinks : Singleton<BattleLinks>
{
    /// <summary>The mode of ranked time trials is open.</summary>
    public bool IsOpenRanking { get; set; }

    /// <summary>Companions fight along.</summary>
    public bool AddGameMate { get; set; }

    /// <summary>Something happened that a task may count.</summary>
    public Action<TaskConditionType, int> UpdateTaskPrograss { get; set; } = static (_, _) => { };

    /// <summary>A score flies up from where it was made.</summary>
    public Action<string, Vector3> ShowScoreText { get; set; } = static (_, _) => { };

    /// <summary>The damage of a hit flies up from its target.</summary>
    public Action<ShootResult, ShootData, TargetObject> ShowDamageText { get; set; } = static (_, _, _) => { };

    /// <summary>Level items are taken into battles. Without them a weapon that was drawn has a show of its own.</summary>
    public bool IsUseLevelItem { get; set; } = true;

    /// <summary>Levels may have wind.</summary>
    public bool OpenWind { get; set; } = true;

    /// <summary>What the companion in use adds by that skill; 0 without one.</summary>
    public Func<MateSkillType, float> GetGameMateSkill { get; set; } = static _ => 0;

    /// <summary>Shots are shown shorter.</summary>
    public bool fastShooting { get; set; }

    /// <summary>Machine guns fire at whatever the crosshair finds.</summary>
    public bool crossHairShoot { get; set; }

    /// <summary>They fire while a button is held, whichever way the screen is turned.</summary>
    public bool touchBtnShoot { get; set; }
    public bool hengTouchBtnShoot { get; set; }

    /// <summary>A fresh model of the weapon shop.</summary>
    public Func<IWeaponShop>? MakeWeaponShop { get; set; }

    /// <summary>Opens the page of a weapon in the arsenal, from the panels before a level. Until there is one, they don't offer it.</summary>
    public Action<WeaponDefine>? GotoWeaponShop { get; set; }

    /// <summary>Chooses a weapon in the open shop, or a better one if the level (true) wishes for more than it can become, and tells the page for it.</summary>
    public Func<WeaponDefine, bool, PanelState>? ChooseInShop { get; set; }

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
    void AnimalAttackDeath(int levelId, int targetId) { }
    void LogLevelStart(int levelId) { }

    /// <summary>Missions are levels as the game's analytics count them.</summary>
    void MissionBegin(string mission) { }
    void MissionCompleted(string mission) { }
    void MissionFailed(string mission, string reason) { }

    void LogLevelLeftBullet(int levelId, int used) { }
    void OnConsumeLevelItem(int itemId, int levelId) { }

    /// <summary>A level item can be had for an advert; then, that one was shown.</summary>
    void OnOpenLevelItemViewAD(int itemId, int levelId) { }
    void OnWatchLevelItemAD(int itemId, int levelId) { }

    /// <summary>A level that offers items was entered without any: none was left, or none was wanted.</summary>
    void OnNoItemEnterLevel(int levelId) { }
    void OnUnuseItemEnterLevel(int levelId) { }

    /// <summary>An ad was shown for a reward within the battle.</summary>
    void LogAdInBattle() { }

    /// <summary>The ad for going on after the end has answered; it may have failed.</summary>
    void LogAdToGoOn(bool watched) { }

    /// <summary>An ad has filled a weapon of the dungeon.</summary>
    void LogAdForBullets() { }

    void LogWeaponPurchase(int weaponId) { }

    /// <summary>One of its attributes has reached that level.</summary>
    void OnWeaponPowerup(int weaponId, int level) { }
}
