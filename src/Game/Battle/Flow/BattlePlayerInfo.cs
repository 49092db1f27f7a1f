namespace Windage.Battle.Flow;

/// <summary>The player's state within one battle. (What is saved of the player is the profile's PlayerInfo.)</summary>
public sealed class BattlePlayerInfo
{
    /// <summary>Bullets that never run out. They are counted all the same: ask whether a number is very large, not whether it is this one.</summary>
    public const int Unlimited = int.MaxValue;
    public const int MaxHp = 100;

    private const int UnknownClip = 10;

    /// <summary>Level items taken along.</summary>
    public List<int>? levelItemIDList { get; set; }
    public int arm_id { get; set; }
    public int bow_id { get; set; }
    public int crosshair_id { get; set; }
    public int arrow_id { get; set; }

    /// <summary>The level of the battle.</summary>
    public int choosenFieldID { get; set; }
    public Hand curHand { get; set; }
    public GameMode mode { get; set; }
    public BattleType gameType { get; set; }
    public Enum_ConstraintType ConstraintType { get; set; }

    /// <summary>What the level gives: shots, or seconds.</summary>
    public int initedArrowCnt { get; set; }
    public int initedSecord { get; set; }

    /// <summary>From 0; the last is above 0 in levels of several rounds.</summary>
    public int curRound { get; set; }
    public int maxRoundIndex { get; set; }
    public Statistic roundRecorder { get; } = new();
    public Mistakes mistakes { get; } = new();

    /// <summary>Those of a pistol by the number that was left before each.</summary>
    public Dictionary<int, ShootData> curShootDataDict { get; } = [];

    /// <summary>Shots that hit two or more.</summary>
    public int combo { get; set; }
    public int headShot { get; set; }
    public int kill { get; set; }

    /// <summary>The target that dropped the level's key.</summary>
    public int keyTargetId { get; set; } = -1;
    public bool dropKey { get; set; }

    /// <summary>The weapon of a level item, and its shots left.</summary>
    public TemporaryWeaponType tempWeaponType { get; set; }
    public int useItemCurShootCount { get; set; }

    public int curHp { get; set; } = MaxHp;
    public int bulletsInClip { get; set; }
    public int currClipCapcity { get; set; }

    /// <summary>Of the projectile of the present shot.</summary>
    public float ArrowSpeedFactor { get; set; }

    /// <summary>The last shot; setting it adds one.</summary>
    public ShootData? curShoot
    {
        get => roundRecorder.getCurRound();
        set => roundRecorder.addRound(value!);
    }

    /// <summary>Shots used.</summary>
    public int curArrow
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            BattleDataSource.Tell(UIMessageContent.UpdateBattleButtle);
        }
    }

    public int curScore
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            BattleDataSource.Tell(UIMessageContent.UpdateBattleScore);
        }
    }

    public WeaponDefine? weapon
    {
        get;
        set
        {
            field = value;
            // Who takes another weapon in hand gives up the one that was lent to him.
            if (value is { isCommon: >= 1 })
                (tempWeaponType, useItemCurShootCount) = (TemporaryWeaponType.None, 0);
            OnWeaponChanged();
        }
    }

    public WeaponType weaponType => (WeaponType)(weapon?.weaponType ?? 0);
    public bool isDie => curHp < 1;
    public float DrawBowSpeed => 1.6f;
    public float ArrowSpeed => ArrowSpeedFactor;
    public float WindPowerRate => 1;

    /// <summary>The player as he enters a level.</summary>
    public static BattlePlayerInfo CreateSimulate(in PlayerParameter param, ChallengeDataDefine challenge, BattleType gameType, List<int>? itemIDList)
    {
        TableData tables = DataManager.Instance.csvData;
        BattleLinks links = BattleLinks.Instance;
        BattleMode battle = BattleMode.Of(param);
        WeaponType wanted = (WeaponType)(tables.GetLevelByID(challenge.ID)?.fittedWeapon ?? 0);
        int weaponID = battle.WeaponInHand(wanted);
        WeaponDefine? row = tables.GetWeaponByid(weaponID);
        bool isCombat = gameType == BattleType.ActualCombat;
        // Only this battle's clip is another one: the row belongs to all. The player may have had it enlarged.
        int clip = isCombat ? Math.Max(GetWeaponClipSpec(weaponID), (int)WeaponAttributeData.instance.GetWeaponAttributeValue(weaponID, AttributeType.Magazine)) : row?.clipCapcity ?? 0;
        BattlePlayerInfo player = new()
        {
            arm_id = param.arm_id, bow_id = param.bow_id, crosshair_id = param.crosshair_id, arrow_id = param.arrow_id,
            choosenFieldID = param.choosenFieldID, curHand = param.hand, mode = param.mode, gameType = gameType, levelItemIDList = itemIDList,
            weapon = row, currClipCapcity = clip, ConstraintType = (Enum_ConstraintType)challenge.ConstraintType,
        };
        player.bulletsInClip = clip < 1 ? Unlimited : isCombat ? clip : Math.Min(challenge.ConstraintValue, clip);
        if (isCombat)
        {
            player.initedArrowCnt = Unlimited;
            return player;
        }
        if (player.ConstraintType == Enum_ConstraintType.Count)
            player.initedArrowCnt = challenge.ConstraintValue + (int)links.GetGameMateSkill(MateSkillType.AddShootTimes);
        else
            player.initedSecord = challenge.ConstraintValue;
        if (battle.KeepsBullets)
            player.initedArrowCnt = Unlimited;
        return player;
    }

    /// <summary>Bullets in the clip of a weapon of the practice mode.</summary>
    public static int GetWeaponClipSpec(int weaponID)
    {
        if (DataManager.Instance.csvData.GetWeaponByid(weaponID) is { } row)
            return row.clip;
        Log.Error("can not found this weapon data");
        return UnknownClip;
    }

    /// <summary>The new weapon gets what the old clip held. Shotguns see to their own.</summary>
    public void OnWeaponChanged()
    {
        if (weaponType.IsShotgun())
            return;
        int left = ConstraintType == Enum_ConstraintType.Count ? initedArrowCnt - curArrow : Unlimited;
        bulletsInClip = currClipCapcity < 1 ? Unlimited : Math.Min(currClipCapcity, left);
    }

    public void ResetBulletsClip() => bulletsInClip = currClipCapcity;

    public void ModifyBulletsClip(int number) => bulletsInClip = currClipCapcity = number;

    /// <summary>A larger clip, full.</summary>
    public void AddBulletsClip(float percent) => ModifyBulletsClip(currClipCapcity + (int)MathF.Ceiling(currClipCapcity * percent * 0.01f));

    public void CostBullet()
    {
        // The clip first: the screen shows both when the shots change.
        bulletsInClip--;
        curArrow++;
        BattleLinks.Instance.UpdateTaskPrograss(TaskConditionType.CostBullet, 0);
    }

    public void AddHpValue(int number)
    {
        if (number >= 1)
            curHp = Math.Clamp(curHp + number, 0, MaxHp);
    }

    /// <summary>Tells how many points that was.</summary>
    public int AddHpPercent(float rate)
    {
        int number = (int)MathF.Ceiling(rate * 0.01f * MaxHp);
        AddHpValue(number);
        return number;
    }

    /// <summary>The last hit of the last shot.</summary>
    public ShootResult? getFinalShoot() => curShoot?.getFinalHitTarget();
}
