namespace Windage.Config.Rows;

// Rows of companions, talents, the dungeon, treasure boxes, the ranking, tasks and the lottery.

/// <summary>A companion, complete once all its equipment is.</summary>
public sealed class GameMateDefine
{
    public int ID;
    [NamesTemplate("Prefabs/GameMate/{0}")] public string name = "";
    public int orderNum;
    [ValueOf(typeof(MateSkillType))] public int mateSkillType;
    public float skillResult;
    public string iconName = "";
    [RowOf("MateEquipment", Required = true)] public int[] equipments = [];
    [RowOf("Language", ",")] public string skillDescription = "";
    public string resourceName = "";
}

/// <summary>A piece of a companion's equipment, gathered in fragments.</summary>
public sealed class MateEquipmentDefine
{
    public int ID;
    public string equipMatName = "";
    [InRange(1, 10_000)] public int maxFragmentCount;
    [NamesSprite("MateIcon/{0}")] public string iconName = "";
    [RowOf("Language", ",")] public string name = "";
    public int orderNum;
    [InRange(0, 10_000)] public int rewardFragmentCount;
    [RowOf("Language", ",")] public string originDescription = "";
}

/// <summary>A talent: so many percent more a level.</summary>
public sealed class TalentDefine
{
    public int ID;
    [Phrase] public string talentName = "";
    public string talentInfo = "";
    public int talentType;
    public int increaseParam;
    [InRange(1, 1000)] public int maxLevel;
}

/// <summary>What a draw of talents costs and gives.</summary>
public sealed class TalentNumDefine
{
    public int ID;
    public int drawMinCount, drawMaxCount;
    public int costPoint;

    /// <summary>Each "talent:weight".</summary>
    [Numbers(2, ':'), RowOf("Talent", ":", Part = 0)] public string[] skillRates = [];
}

/// <summary>A map of the dungeon: the kind of each cell, 0 for none.</summary>
public sealed class DungonMapDefine
{
    public int ID;
    [RowOf("DungonKinds")] public int[] mapContent = [];
    public int backgroundHeight;
}

/// <summary>A cell's place in the dungeon and what passing it opens, breaks and shows.</summary>
public sealed class DungonInfoDefine
{
    public int ID;
    public int[] openNumber = [], brokenNumber = [], seeNumber = [];
    public float posX, posY, posZ;
    public int rowNum;
}

/// <summary>A kind of dungeon cell with its levels and awards.</summary>
public sealed class DungonKindsDefine
{
    public int ID;

    [ValueOf(typeof(DungonType))] public int dungonType;
    public int bossBox;
    [RowOf("Level")] public int[] dungonLevels = [];
    [Numbers(2, ':'), RowOf("Weapon", ":", Part = 0)] public string[] gunAwards = [];
    [Numbers(2, ':'), RowOf("MateEquipment", ":", Part = 0)] public string[] equipAwards = [];
    public int talentAward, fixedGoldAward;
}

/// <summary>Three boxes of fragments, each with its price.</summary>
public sealed class TreasureBoxDefine
{
    public int id;

    /// <summary>0 stars, else crowns.</summary>
    public int exchangeType;
    public int exchangeCount1, exchangeCount2, exchangeCount3;
    public int oldexchanageCount;
    public int fragmentCount1, fragmentCount2, fragmentCount3;
    public int gunID;
    public int orderIndex;
    public int treasureDropType;
}

/// <summary>The levels of one step of the ranking.</summary>
public sealed class RankingDataDefine
{
    public int ID;
    [RowOf("Level")] public int[] LeaderboardLevels = [];
}

/// <summary>A made-up rival, whose time gets better step by step.</summary>
public sealed class RankRobotDefine
{
    public int id;
    public string robotName = "", robotSerNum = "", robotCountry = "";
    public int robotstep, stepCount;
    public int periodNum;
    public int baseTime;
}

/// <summary>Times by rank for a span of ranking rounds.</summary>
public sealed class RankRoundDefine
{
    public int id;
    public int roundMin, roundMax;
    public int[] rankTimeLimit1 = [], rankTimeLimit2 = [], rankTimeLimit3 = [], rankTimeLimit4 = [], rankTimeLimit5 = [], rankTimeLimit6 = [];
}

public sealed class CountryDataDefine
{
    public int id;
    public string CountryCode = "", CountyName = "";
}

/// <summary>A daily or main task.</summary>
public sealed class TaskDefine
{
    public int ID;
    public int TaskType;

    /// <summary>{0} takes the name of the subject, {1} the amount.</summary>
    [TextId] public int TaskContent;
    [InRange(0, 18)] public int TaskCondition;
    public int ConditionParam1, ConditionParam2;
    public int TaskReward;
    public int TaskPoint;

    /// <summary>What opens it: 0 nothing, 1 a level, 2 a weapon, 3 another task; and which.</summary>
    [InRange(0, 3)] public int UnlockTask;
    public int UnlockParam1;
}

/// <summary>What task points are exchanged for.</summary>
public sealed class TaskAwardDefine
{
    public int ID;

    /// <summary>0 gold, 1 a weapon.</summary>
    [InRange(0, 1)] public int ExchangeType;
    [InRange(1, 100_000), Rises] public int ExchangePoint;

    /// <summary>The weapon, and the gold; who owns the weapon gets that in its place.</summary>
    public int ExchangeParam1, ExchangeParam2;
}

/// <summary>A prize of the lottery.</summary>
public sealed class RewardDatasDefine
{
    public int ID;
    public int RewardID;
    public string Name = "";
    public int RewardType, RewardCount;
    public string RewardIcon = "";
    [InRange(0, 1_000_000)] public int RewardWeights;
}
