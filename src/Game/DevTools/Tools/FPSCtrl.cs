namespace Windage.DevTools.Tools;

/// <summary>Tells how many pictures a second the game draws, and for how strong it takes the machine.</summary>
[Requires(typeof(Label))]
public sealed class FPSCtrl : Component
{
    private const float fpsMeasurePeriod = 0.5f;

    private int frames;
    private float period;

    protected override void Tick()
    {
        frames++;
        if ((period += Time.UnscaledDelta) < fpsMeasurePeriod)
            return;
        Require<Label>().Text = $"FPS:{frames / period:0} Hardware:{DetectHardware.Instance.performance}";
        (frames, period) = (0, 0);
    }
}
