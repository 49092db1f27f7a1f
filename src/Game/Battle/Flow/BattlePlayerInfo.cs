namespace Windage.Battle.Flow;

/// <summary>The player's state within one battle. (What is saved of the player is the profile's PlayerInfo.)</summary>
public sealed class BattlePlayerInfo
{
    /// <summary>The level of the battle.</summary>
    public int choosenFieldID { get; set; }
    public BattleType gameType { get; set; }
    public TemporaryWeaponType tempWeaponType { get; set; }
    public WeaponDefine? weapon { get; set; }
    public WeaponType weaponType => (WeaponType)(weapon?.weaponType ?? 0);
    public Hand curHand { get; set; } = Hand.RightHand;
    public GameMode mode { get; set; } = GameMode.Play;
    public Enum_ConstraintType ConstraintType { get; set; } = Enum_ConstraintType.Count;
    public List<int>? levelItemIDList { get; set; }

    public int curRound { get; set; }

    /// <summary>Above 0 the level has several rounds.</summary>
    public int maxRoundIndex { get; set; }

    /// <summary>Shots that the battle allows, and those used.</summary>
    public int initedArrowCnt { get; set; }
    public int curArrow { get; set; }
    public int curScore { get; set; }

    /// <summary>Of the shot under way, in units a second.</summary>
    public float ArrowSpeedFactor { get; set; }

    /// <summary>The last shot; setting it adds one.</summary>
    public ShootData? curShoot { get; set; }

    /// <summary>Those of a pistol, by bullet.</summary>
    public Dictionary<int, ShootData> curShootDataDict { get; } = [];

    public ShootResult? getFinalShoot() => curShoot?.getFinalHitTarget();
}
