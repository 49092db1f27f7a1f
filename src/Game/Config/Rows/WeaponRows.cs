namespace Windage.Config.Rows;

/// <summary>A weapon, or a variant of one.</summary>
public sealed class WeaponDefine
{
    [InRange(1, 2000)] public int id;

    /// <summary>Variants of one weapon share this.</summary>
    [RowOf("Weapon")] public int originalId;
    public string name = "";
    [InRange(0, 10_000_000)] public int price;
    [NamesTemplate("Prefabs/{0}")] public string srcName = "";

    /// <summary>Not read, and no column of the sheet: a weapon's template and its rows of WeaponProperty say how it shoots.</summary>
    public float attack, speed, reload, scopeFOV, bulletFlySpeed, shootingPreparationRatio, eyeCamReadyFOV, eyeCamReadyPosZ;
    public string skin = "";

    /// <summary>1 and more: every player's list holds it.</summary>
    [InRange(0, 10)] public int isCommon;
    [ValueOf(typeof(WeaponGrade))] public int grade;

    /// <summary>The chapter that offers it.</summary>
    [InRange(0, 1000)] public int unlockLevel;
    public float displayPrepareSpeed;
    public int displayBulletSpeed, displayScopeFOV;
    [ValueOf(typeof(WeaponType))] public int weaponType;

    /// <summary>0 and 1 gold, 2 diamonds, 3 watched ads, counted by `price`.</summary>
    [InRange(0, 3)] public int currentcyType;
    [InRange(1, 255)] public int clipCapcity;
    public int orderNum;
    [InRange(0, 10_000)] public int rewardFragmentCount, maxFragmentCount;
    [InRange(1, 255)] public int clip;
    [InRange(1, 1000)] public int bulletLimit;
    [InRange(0.001, 100_000)] public float restoreSpeed;
    public int resolvingPower;
    public string sceneOffset = "";
    [NamesTemplate("Prefabs/{0}")] public string BulletName = "", ShellName = "";
    [RowOf("WeaponProperty")] public int[] muzzleProperties = [], triggerProperties = [], scopeProperties = [], magazineProperties = [];
    [InRange(0, 1_000_000)] public int BuyCostDiamond;
    public float actualProportion;
    [TextId] public int Describe;
}

/// <summary>A part that shows on a weapon once its upgrades add up to `equipLevel`.</summary>
public sealed class WeaponPartDefine
{
    public int id;
    [RowOf("Weapon", Required = true)] public int weaponID;

    /// <summary>The place on the model; 3 is the muzzle.</summary>
    [InRange(0, 4)] public int partType;
    [Numbers(3)] public float[] muzzlePos = [];
    public int equipLevel;
    [NamesTemplate("Prefabs/PartsOfGun/{0}")] public string gameObjectName = "";
}

/// <summary>An attribute of a weapon: its value and its prices, level by level.</summary>
public sealed class WeaponPropertyDefine
{
    public int ID;

    /// <summary>0 damage, 1 speed, 2 range, 3 magazine, 4 reload.</summary>
    [InRange(0, 4)] public int propertyType;
    [InRange(0.001, 1_000_000)] public float[] ValueList = [];
    [AsLongAs(nameof(ValueList)), InRange(1, 10_000_000), Rises] public int[] CostCoinList = [], CostDiamondList = [];
}

/// <summary>The sounds of the weapon with the same id.</summary>
public sealed class GunAudioTypeDefine
{
    [RowOf("Weapon", Required = true)] public int ID;
    [NamesSound] public string Fire = "", Reload1 = "", Reload2 = "", Shell = "", Fill1 = "", Fill2 = "";
    [NamesSound] public string Ready = "", Relax = "", switchover = "", Show1 = "", Show2 = "";
}
