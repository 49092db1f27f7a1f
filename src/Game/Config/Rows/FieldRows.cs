namespace Windage.Config.Rows;

/// <summary>A battle field as levels name it: a landscape, and the level whose targets stand in it.</summary>
public sealed class FieldDataDefine
{
    public int ID;

    /// <summary>Mostly the level's own number; that of another borrows its targets, waves and obstacles.</summary>
    [RowOf("Level", Required = true)] public int RoundFactorGroupID;
    [RowOf("FieldShapeData", Required = true)] public int FieldShapeID;
    public int[] DefaultPlayerPos = [];
    public string Mark = "";
}

/// <summary>A landscape: its scene, sounds and music, and how far one may turn in it.</summary>
public sealed class FieldShapeDataDefine
{
    public int ID;
    [NamesScene(When = "LoadMethod=1")] public string ResourceName = "";
    [NamesSound] public string EnvSoundName = "";
    [NamesTemplate("Prefabs/Effect/{0}")] public string EnvParticleName = "";
    public string[] AttendAnim = [];

    /// <summary>0 a template under "UnPack/", 2 an asset under "BG/", else the scene of that name.</summary>
    [InRange(0, 2)] public int LoadMethod;
    public int ShaowType;
    [Numbers(2, Required = true), Rises] public float[] HumanHorizontalFreeArea = [], HumanVerticalFreeArea = [];
    [RowOf("BirdFlock")] public int birdFlockID;
    [RowOf("CameraAniamtion")] public int CameraAnimationID;
    [NamesSound] public string BGMusic = "";
}

/// <summary>An opening camera move.</summary>
public sealed class CameraAniamtionDefine
{
    public int ID;
    [NamesTemplate] public string assetPath = "";

    /// <summary>0, 1, 3, 4 or 6; any other gives no move.</summary>
    [InRange(0, 6)] public int AnimationMode;

    /// <summary>-1 also turns the view back after the move.</summary>
    [RowOf("TargetData")] public int LookAnimalID;
}

/// <summary>An obstacle that levels place.</summary>
public sealed class SceneObjectDefine
{
    public int ID;
    [NamesTemplate("Prefabs/Obstacle/{0}")] public string ResourceName = "";
    [Numbers(3, Required = true)] public string Position = "", Rotation = "", Scale = "";
}

/// <summary>A placed effect.</summary>
public sealed class EffectDefine
{
    public int ID;
    [NamesTemplate("Prefabs/Effect/{0}")] public string assetPath = "";
    [Numbers(3)] public string localPosition = "", localRotation = "";
}

/// <summary>Where a flock flies and how it keeps together.</summary>
public sealed class BirdFlockDefine
{
    public int ID;

    /// <summary>Width, height and depth; without it there is no flock.</summary>
    [Numbers(3), InRange(0, 10_000)] public float[] BirdFlyArea = [];
    [Numbers(3, Required = true)] public float[] BirdFlyOffset = [];
    [Numbers(3)] public string[] BirdTakeOffPos = [];
    [Numbers(3, Required = true)] public float[] SpawnWayPoint = [];
    [InRange(0, 1)] public float RandomSphereRatio;

    /// <summary>Seconds between new places for all groups; 0 means never.</summary>
    [InRange(0, 3600)] public float RandomPositionTimer;
    [InRange(0, 1)] public int ForceChildWaypoints;
    [InRange(1, 60)] public int birdNumInGroup;

    /// <summary>0 none, 1 left and right, 2 front and back.</summary>
    [InRange(0, 2)] public int spawnPosType;
    [Numbers(2, Required = true), InRange(0.1, 3600), Rises] public float[] checkSoundTime = [];
}

/// <summary>A path that hunted animals walk.</summary>
public sealed class RouteDefine
{
    public int ID;

    /// <summary>Taken by targets of the same `RouteType`.</summary>
    public int type;
    [Numbers(3)] public string[] pointList = [];
    [AsLongAs(nameof(pointList)), InRange(0, 3600)] public int[] useTimeList = [];
}
