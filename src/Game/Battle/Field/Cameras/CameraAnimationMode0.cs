namespace Windage.Battle.Field.Cameras;

/// <summary>A shot whose template does all that is to be seen.</summary>
public sealed class CameraAnimationMode0 : CameraAnimationModeBase
{
    public float stageTime { get; set; }

    public override float totalTime => stageTime + p_delayedTime;
    public override float arrivalTime => stageTime;
}
