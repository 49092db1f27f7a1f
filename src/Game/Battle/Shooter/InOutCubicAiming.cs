namespace Windage.Battle.Shooter;

/// <summary>Softly from one ratio to the other, beginning at the middle.</summary>
public sealed class InOutCubicAiming : IAiming
{
    public float getRadio(float minradio, float maxradio, float clamp, float radius, float distance) =>
        float.Lerp(minradio, maxradio, Ease.InOutCubic.At(Math.Clamp(distance / (clamp * radius), 0, 1)));
}
