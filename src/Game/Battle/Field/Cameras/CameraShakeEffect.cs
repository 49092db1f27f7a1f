namespace Windage.Battle.Field.Cameras;

/// <summary>Shakes a camera for a while, ever less. Clips begin and end it by event.</summary>
public sealed class CameraShakeEffect : Component
{
    private Vector3 originPos, thrown;
    private float currentTime, totalTime;

    /// <summary>The farthest it is thrown, along each axis.</summary>
    public Vector3 shakeDir { get; set; } = Vector3.One;
    public float shakeTime { get; set; } = 1;

    /// <summary>The main one unless it is given.</summary>
    public Camera? mainCamera { get; set; }

    public void Begin()
    {
        if (totalTime > 0)
            return;
        if (!mainCamera)
            mainCamera = Camera.Main;
        if (!mainCamera)
            return;
        originPos = mainCamera.Object.LocalPosition;
        currentTime = totalTime = shakeTime;
        thrown = default;
    }

    /// <summary>From the next frame on it is still.</summary>
    public void Stop() => currentTime = 0;

    protected override void LateTick()
    {
        if (totalTime <= 0 || !mainCamera)
            return;
        if (currentTime <= 0)
        {
            totalTime = 0;
            mainCamera.Object.LocalPosition = originPos;
            return;
        }
        Vector3 most = Vector3.Abs(shakeDir) * (currentTime / totalTime), before = thrown;
        Dice dice = World.Current.Dice;
        thrown = new Vector3(dice.Range(-most.X, most.X), dice.Range(-most.Y, most.Y), dice.Range(-most.Z, most.Z));
        mainCamera.Object.Position += thrown - before;
        currentTime -= Time.Delta;
    }
}
