namespace Windage.Services.Sound;

/// <summary>Lets the device shake.</summary>
public interface IVibrator
{
    void OnVibrate(long milliseconds);
}

/// <summary>Hands out the device's vibrator. A desktop has none.</summary>
public static class VibratorManager
{
    private sealed class VibratorDefault : IVibrator
    {
        public void OnVibrate(long milliseconds) { }
    }

    private static readonly VibratorDefault None = new();

    public static IVibrator obtain() => None;
}
