namespace Windage.Battle.Shooter;

/// <summary>The numbers by which shooting was tuned, gathered for whoever tunes it again.</summary>
public static class MagicNum
{
    // Flights.
    public const float WIND_FACTOR_IN_REALITY = 0.526f, TRACTOR_FACTOR = 0.1f, MISS_TARGET_OFSSET = 130, ARROW_FLIGHT_ROTATE_SPEED = 3,
        ARROW_FLY_MAXIMUM_SOUND = 50, Min_AUDIO_INVERVAL = 0.12f, ShootReadySpark = 3.5f;

    /// <summary>Frames from letting go to the arrow's start.</summary>
    public const int BOW_LOOSE_FRAME = 3;

    // The camera that follows them.
    public const float TRACT_CAMERA_OFFSET_HEIGHT = 2, TRACT_CAMERA_OFFSET_Z = -10, TRACK_DISTANCE = 30, TRACK_CAMERA_START_DELAY = 0.2f,
        TRACK_CAMERA_TRACK_DURATION = 1.5f, TRACK_CAMERA_MISS_TARGET_DURATION = 0.6f;

    // Aiming. A finger that comes so near to the crosshair covers it.
    public const float DRAW_CAMERA_FOV = 34, AIM_MAX_ROTATE_SPEED = 0.5f, CrossHair_Radius = 0.1f, Finger_AimCenter_Distance = 6,
        Render_Disappear_Radio_In = 1.5f, Render_Disappear_Radio_Out = 3.5f, Camera_Height = 0;
    public const int UI_ASSISTANT_MOVEX = 20;

    /// <summary>How the shooter looks at first, in degrees: straight ahead, and a little down in practice rooms.</summary>
    public static readonly Vector3 ShooterInitAngle = Vector3.Zero, ShooterInitAngleSpecial = new(6, 0, 0);
}
