namespace Windage.Config.Rows;

/// <summary>Constants of aiming and shooting; row 1 counts.</summary>
public sealed class GameConfigDefine
{
    public int id;
    [Numbers(3, Required = true)] public float[] CrosshairPosition = [], CrosshairRotation = [], CrosshairScale = [];
    [Numbers(2, Required = true), Rises] public float[] CameraHorizontalFreeRange = [], CameraVerticalFreeRange = [];
    public float EyeCamReadyPosZ;
    [Numbers(2, Required = true)] public float[] HumanRotRatio = [];
    [InRange(0.001, 1000)] public float ShootingPreparationSpeed;
    [InRange(0, 10)] public float ShootingFocusDelay;
    [InRange(0.001, 10_000)] public float ShotgunRange, CsGunSensitivity;

    /// <summary>
    /// No columns of the sheet, since nothing goes by them: zoom, flight and focus are the weapon's, a shotgun hits all within its spread, and the
    /// view turns by how far the finger lies from where it landed.
    /// </summary>
    public float EyeCamReadyFOV, ShotgunSensitivity, BulletFlyRatio, ShootingFocusDuration;
    public int ShotgunShrapnels;
}

/// <summary>A text for the player, one column a language. Empty columns are filled with English when the tables are built.</summary>
public sealed class LanguageDefine
{
    [InRange(1, int.MaxValue)] public int id;
    public string cnzh = "", en = "", ar = "", pl = "", de = "", cntw = "", ru = "", kr = "", jp = "", fr = "", fil = "", fi = "", nl = "", ro = "";
    public string my = "", no = "", br = "", pt = "", se = "", sk = "", th = "", tr = "", es = "", hu = "", it = "", idn = "", vi = "";
}

/// <summary>How fast a known device is.</summary>
public sealed class MobileInfoDefine
{
    public int ID;
    public int mobilePlatform;
    public string mobileName = "", model = "", cpuName = "", gpuName = "";
    public int score;
}
