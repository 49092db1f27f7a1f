/*
 * Copies row 1 of the GameConfig table into plain fields that other code can read and overwrite.
 * DataManager must have loaded its tables before InitData runs. Calling InitData again puts the
 * table's values back over whatever was set since.
 */
namespace Windage.Config;

public readonly record struct FloatRange(float Min, float Max);

/// <summary>
/// Aiming and camera values in force now: first those of the table, then those of the last weapon taken in hand.
/// </summary>
public sealed class GamePredata
{
    /// <summary>
    /// The numbers are 0 until InitData has run.
    /// </summary>
    public TransformCross CrosshairTrans;
    public FloatRange CameraHorizontalFreeRange, CameraVerticalFreeRange;
    public float EyeCamReadyFOV, EyeCamReadyPosZ;
    public float ScopeFOVMax, ScopeFOVMin;
    public Vector2 HumanRotRatio;
    public float BulletFlyRatio, ShootingPreparationSpeed, ShootingFocusDelay, ShootingFocusDuration;
    public int ShotgunShrapnels;
    public float ShotgunRange, ShotgunSensitivity, CsGunSensitivity;

    public static GamePredata Instance => World.Current.Shared<GamePredata>();

    /// <summary>Called once the tables are there.</summary>
    public void InitData()
    {
        // A missing row stops here, before any field has changed.
        GameConfigDefine row = DataManager.Instance.csvData.GetGameConfigByid(1) ?? throw new InvalidDataException("the table GameConfig has no row 1");
        CrosshairTrans = new TransformCross(Triple(row.CrosshairPosition), Triple(row.CrosshairRotation), Triple(row.CrosshairScale));
        CameraHorizontalFreeRange = Range(row.CameraHorizontalFreeRange);
        CameraVerticalFreeRange = Range(row.CameraVerticalFreeRange);
        EyeCamReadyFOV = row.EyeCamReadyFOV;
        EyeCamReadyPosZ = row.EyeCamReadyPosZ;
        HumanRotRatio = new Vector2(row.HumanRotRatio[0], row.HumanRotRatio[1]);
        BulletFlyRatio = row.BulletFlyRatio;
        ShootingPreparationSpeed = row.ShootingPreparationSpeed;
        ShootingFocusDelay = row.ShootingFocusDelay;
        ShootingFocusDuration = row.ShootingFocusDuration;
        ShotgunShrapnels = row.ShotgunShrapnels;
        ShotgunRange = row.ShotgunRange;
        ShotgunSensitivity = row.ShotgunSensitivity;
        CsGunSensitivity = row.CsGunSensitivity;

        // The cell must hold at least three numbers, for Range two: a shorter one throws and
        // leaves the fields after it unset, while further numbers are ignored.
        static Vector3 Triple(float[] values) => new(values[0], values[1], values[2]);
        static FloatRange Range(float[] values) => new(values[0], values[1]);
    }
}
