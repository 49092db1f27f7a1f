namespace Windage.Config.Rows;

/// <summary>A level: what it pays, where the shooter stands, its wind, its targets and what may drop. Hunts are numbered from 10001.</summary>
public sealed class LevelDefine
{
    public int ID;

    /// <summary>Gold of the first star, and what the second and third add.</summary>
    [InRange(0, 1_000_000)] public int coinsStar1, coinsStar2, coinsStar3;

    /// <summary>What so many stars bring, three at most.</summary>
    public int CoinsFor(int stars) => (stars > 0 ? coinsStar1 : 0) + (stars > 1 ? coinsStar2 : 0) + (stars > 2 ? coinsStar3 : 0);

    /// <summary>What a hunt takes back for each animal that it hasn't asked for.</summary>
    public int WrongKillPrice => coinsStar3;

    /// <summary>What so many take back together: no more than the hunt pays.</summary>
    public int PriceOfWrongKills(int kills) => Math.Min(kills * WrongKillPrice, CoinsFor(3));

    public int coinsBullet, coinsCombo;
    [ValueOf(typeof(WeaponType))] public int fittedWeapon;

    /// <summary>Targets by round: "101&amp;102|103" puts two in the first round and one in the second.</summary>
    [RowOf("TargetData", "|&")] public string roundTargetIds = "";
    [Numbers(3, ':', Entries = "|")] public string timeTargetPrice = "";

    /// <summary>Prizes of a win, each "type:subType:num"; type 0 unlocks a weapon, 1 pays currency.</summary>
    [Numbers(3, ':', Entries = "|")] public string rewardedItems = "";
    public int crownPower;
    public float posX, posY, posZ, rotX, rotY, rotZ;
    [ValueOf(typeof(GameType))] public int gameType;

    /// <summary>The number that the player sees.</summary>
    public int realID;
    public float offsetX, offsetY, offsetZ;

    /// <summary>Opening moves; one is picked by chance.</summary>
    public string[] attendAnims = [];

    /// <summary>Camera field of view; 0 means 50.</summary>
    [InRange(0, 120)] public int fov;
    public float shadowPlane;
    [InRange(0, 100)] public float windMin, windMax;

    /// <summary>The wind turns every so many rounds.</summary>
    [InRange(0, 1000)] public int windChange;
    public int dungonCondition;
    [Numbers(3, ':')] public string[] dungonBattleRewards = [];
    public int rankTargetScore;

    /// <summary>What the weapon should be able to do: attribute types, and the value wished for each. Type 3 gives a hunt its bullets.</summary>
    [InRange(0, 4)] public int[] AttributeTypeData = [];
    [AsLongAs(nameof(AttributeTypeData))] public float[] AttributeValueData = [];
    [InRange(1, 9)] public int[] requireItems = [];
    public string DropItemFixed = "";

    /// <summary>Each "item#count".</summary>
    [Numbers(2, '#')] public string[] DropItemRandom = [];
    [RowOf("Route")] public int[] useRouteList = [];
    [Numbers(3)] public string[] escapePointList = [];

    /// <summary>Hunts draw so many animals from the pool by weight, unless the level assigns them.</summary>
    [RowOf("TargetData")] public int[] beastPool = [];
    [AsLongAs(nameof(beastPool)), InRange(0, 100_000)] public int[] beastWeight = [];
    [InRange(0, 30)] public int beastCount;
    [RowOf("TargetData")] public int[] birdPool = [];
    [AsLongAs(nameof(birdPool)), InRange(0, 100_000)] public int[] birdWeight = [];
    [InRange(0, 60)] public int birdCount;
    [RowOf("TargetData")] public int[] assignBeast = [];

    /// <summary>Factor on the life of the level's targets; a life that ends below 1 could be neither hit nor cleared.</summary>
    [InRange(0.01, 1000)] public float hpCoefficient;
    [RowOf("SceneObject")] public int[] obstacleList = [];
    [RowOf("TargetData")] public int[] fakeTargetList = [];
    [NamesSprite("AnimalIcon/{0}")] public string AnimalIcon = "";

    /// <summary>0 takes those of the field's shape.</summary>
    [RowOf("BirdFlock")] public int birdFlockID;
    [RowOf("CameraAniamtion")] public int CameraAnimationID;
    [Numbers(3)] public string HumanLocalPosition = "";
    [InRange(0, 1_000_000)] public int GuaranteedGold, FirstGold, FirstDiamond;
    public string[] openRigiBody = [], moveRigiBody = [];

    /// <summary>Below these a weapon is too weak to enter, one for each wished attribute.</summary>
    [AsLongAs(nameof(AttributeTypeData))] public float[] NoEntryAttributeValueData = [];

    /// <summary>Shots of a level against the clock; 0 gives as many as the weapon carries.</summary>
    [InRange(0, 60)] public int timeBullets;
}

/// <summary>What a hunt asks for besides its score: kills by kind and place, and time.</summary>
public sealed class LevelConditionDefine
{
    [RowOf("Level", Required = true)] public int ID;

    /// <summary>Seconds; 0 means no clock.</summary>
    [InRange(0, 3600)] public int TimeLimit;

    /// <summary>Entry i of the three lists together is one condition: how many, of which kind, hit where (1 to 3, else anywhere).</summary>
    [InRange(1, 1000)] public int[] NumberList = [];
    [RowOf("TargetType"), AsLongAs(nameof(NumberList))] public int[] TargetList = [];
    [InRange(0, 3), AsLongAs(nameof(NumberList))] public int[] LocationList = [];

    /// <summary>0 lets the game write the description from the conditions.</summary>
    [TextId] public int LevelInfo;
    [TextId] public int LevelTitle;
    /// <summary>How much calm the animals have: without it they leave for good. 0 means no bar.</summary>
    [InRange(0, 3600)] public float AlertTime;

    /// <summary>How much of that every miss costs. With 0 a second costs one instead.</summary>
    [InRange(0, 600)] public float MissAlarm;

    /// <summary>Seconds after which the next of them comes for the player by itself; 0 when they wait to be shot at.</summary>
    [InRange(0, 600)] public float ChargeEvery;

    /// <summary>The kind of animal whose death loses the hunt; 0 for none. Any other that it doesn't ask for costs gold.</summary>
    [RowOf("TargetType")] public int MustLive;
}

/// <summary>How the classic levels lead into the hunts. A won level without a row here repeats for ever.</summary>
public sealed class LevelLinkDefine
{
    [RowOf("Level", Required = true)] public int ID;

    /// <summary>Not read, and no column of the sheet: it would say the same as `AnimalLevelID`.</summary>
    public int LevelID;

    /// <summary>The hunt that is due from this level on.</summary>
    [RowOf("Level")] public int AnimalLevelID;
    [InRange(0, 1)] public int CanJump;
}

/// <summary>What opens a chapter of the map.</summary>
public sealed class ChapterDefine
{
    [InRange(1, 1000)] public int ID;
    [InRange(0, int.MaxValue)] public int StarNumber, medalNumber;

    /// <summary>A picture of its land, which promises it to who has won the chapter before; none where there is no such chapter yet.</summary>
    [NamesTemplate] public string Land = "";
}

/// <summary>How a level is entered and judged: its field, its limit and the scores of its medals.</summary>
public sealed class ChallengeDataDefine
{
    [RowOf("Level", Required = true)] public int ID;
    [RowOf("FieldData", Required = true)] public int FieldID;
    public int DecStaminaCnt;
    [ValueOf(typeof(Enum_ConstraintType))] public int ConstraintType;
    [InRange(1, 3600)] public int ConstraintValue;

    /// <summary>Scores for bronze, silver, gold and, where given, the crown.</summary>
    public int[] Condition = [];
    public int Reward_ID_1;

    /// <summary>Not read, and no column of the sheet: the level's `CameraAnimationID` and `HumanLocalPosition` say how it opens.</summary>
    public string CameraLocalPosition01 = "", CameraLocalRotation01 = "";
}
