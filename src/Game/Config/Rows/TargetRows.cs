namespace Windage.Config.Rows;

/// <summary>One target: an animal, a bird, a person or a thing to hit.</summary>
public sealed class TargetDataDefine
{
    public int ID;
    [NamesTemplate("Prefabs/Targets/Normal/{0}", When = "Type=-1"), NamesTemplate("Prefabs/Targets/Animal/{0}", When = "Type!=-1")]
    public string ResourceName = "";

    /// <summary>Multiplied by the level's `hpCoefficient`.</summary>
    [InRange(0, 1_000_000)] public int Life;
    public float PosX, PosY, PosZ;
    [NamesTemplate("Prefabs/AnimationClips/{0}")] public string CtrlAniFileName = "";

    /// <summary>How it takes hits and leaves: 0 and 8 refill, 2 stops the shot and stays lying, 4 lets it pass and is hidden later. 1 would remove it at once.</summary>
    [InRange(0, 8)] public int Attrib;
    [InRange(0, 600)] public float CtrlAniStartDelay;

    /// <summary>Targets that ride on this one, joined by "#", and the nodes they sit at.</summary>
    [RowOf("TargetData", "#")] public string Child = "";
    public string cNode = "";
    public int Material;
    public string Hit = "", Death = "";
    [InRange(0, 100)] public float CtrlAniSpeed, Scale;

    /// <summary>1 and 2 lead on to `ReID` after death, 0 and 4 end the chain.</summary>
    public int DieRule;
    [RowOf("TargetData")] public int ReID;
    public string Icon = "", Name = "";
    [TextId] public int Describe;

    /// <summary>How likely a hit makes it attack or flee.</summary>
    [InRange(0, 65535)] public int AttackWeight, EscapeWeight, ReturnWeight;
    public int RouteType;
    [InRange(0, 100)] public float MoveSpeed;

    /// <summary>Score of the kill.</summary>
    public int Value;
    [InRange(0, 1)] public int FindPath = 1;

    /// <summary>Where it stands in the world, and how large; a missing scale would make it vanish.</summary>
    [Numbers(3)] public string Position = "", Rotation = "", SelfScale = "";
    [RowOf("AnimalProfile")] public int boneProfileID;
    [InRange(0, 1000)] public float hitPower, deadPower, deadGlobalPower, runDeadGlobalPower;
    public float deadGlobalDirY;

    /// <summary>Not 0: a decoy that doesn't count.</summary>
    public int fakeTarget;
    public float HitMagnification;
    [RowOf("BirdInfo")] public int BirdID;
    public float[] LegFrontIndex = [], LegBackIndex = [], LegBigFrontIndex = [], LegBigBackIndex = [];

    /// <summary>-1 stands still before the shooter, placed by `TargetPos` and `TargetRot`; others live in the world.</summary>
    [InRange(-1, 100)] public int Type;
    [InRange(0, 1)] public int IsDelayedStart;
    [Numbers(3)] public float[] TargetPos = [], TargetRot = [];
}

/// <summary>A kind of target as the conditions of a hunt name it.</summary>
public sealed class TargetTypeDefine
{
    public int ID;
    [NamesSprite("AnimalIcon/{0}")] public string icon = "";
    [TextId] public int name;
}

/// <summary>Puts a target into a classic level.</summary>
public sealed class TargetGroupDefine
{
    public int ID;
    [RowOf("Level", Required = true)] public int GroupID;
    [RowOf("TargetData", Required = true)] public int TargetID;
}

/// <summary>Dust, splashes, feathers and voices of the target with the same id.</summary>
public sealed class TargetEffectConfigureDefine
{
    [RowOf("TargetData", Required = true)] public int ID;
    [RowOf("Effect")] public int RunEffectAsh, RunEffectWater, FallEffectAsh, FallEffectWater, WaterFlowerEffect;
    [NamesSound] public string hitSoundPath = "", deathSoundPath = "", FallEffectAshSoundPath = "", FallEffectWaterSoundPath = "";
    [NamesSound] public string WaterFlowerEffectSoundPath = "", WaterFlowerEffectSoundPath01 = "";
    [RowOf("Effect")] public int FeatherEffect;
    [NamesSound] public string FlySoundPath = "", HowlSoundPath = "";
}

/// <summary>Parts of bone names by which an animal's limbs are found for its fall.</summary>
public sealed class AnimalProfileDefine
{
    public int ID;
    public string animalName = "", pelvis = "", frontSpine = "", middleSpine = "", head = "";
    public string leftHips = "", leftKnee = "", rightHips = "", rightKnee = "";
    public string leftArm = "", leftElbow = "", rightArm = "", rightElbow = "";
    public string topNeck = "", downNeck = "", topNose = "", downNose = "", topTail = "", downTail = "";
}

/// <summary>How a bird flies. Pairs are the least and the greatest value.</summary>
public sealed class BirdInfoDefine
{
    public int ID;
    public int BirdInitType;
    [Numbers(2, Required = true), InRange(0, 100), Rises] public float[] Damping = [];
    [InRange(0, 1000)] public float DiveValue, DiveFrequency, GlideMaxTime, GlideFrequency;
    [Numbers(2, Required = true), InRange(0, 1000), Rises] public float[] AnimationSpeed = [], MoveSpeed = [];
    public float DeadUp, DeadPower, LandSpeedDownRate, LandDamping;
}

/// <summary>Kept for tables that list rounds apart; levels name their own.</summary>
public sealed class RoundTargetDefine
{
    public int ID;
    public string targetIds = "";
}
