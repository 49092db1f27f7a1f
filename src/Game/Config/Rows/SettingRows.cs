namespace Windage.Config.Rows;

/// <summary>Constants of aiming and shooting; row 1 counts.</summary>
public sealed class GameConfigDefine
{
    public int id;
    [Numbers(3, Required = true)] public float[] CrosshairPosition = [], CrosshairRotation = [], CrosshairScale = [];
    [Numbers(2, Required = true), Rises] public float[] CameraHorizontalFreeRange = [], CameraVerticalFreeRange = [];
    [InRange(1, 120)] public float EyeCamReadyFOV;
    public float EyeCamReadyPosZ;
    [Numbers(2, Required = true)] public float[] HumanRotRatio = [];
    [InRange(0.001, 1000)] public float BulletFlyRatio, ShootingPreparationSpeed;
    [InRange(0, 10)] public float ShootingFocusDelay, ShootingFocusDuration;
    [InRange(1, 100)] public int ShotgunShrapnels;
    [InRange(0.001, 10_000)] public float ShotgunRange, ShotgunSensitivity, CsGunSensitivity;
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
