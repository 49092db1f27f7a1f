using Windage.Engine.Animation;

namespace Windage.Battle.Shooter;

public enum AimParamType { Linear, InOutCubic }

/// <summary>How strongly something takes hold of the aim, by how far away the aim passes.</summary>
public interface IAiming
{
    /// <summary>From one ratio to the other, while the distance grows to so many radii.</summary>
    float getRadio(float minradio, float maxradio, float clamp, float radius, float distance);
}

public static class AimParamMgr
{
    private static readonly IAiming linear = new LinearAiming(), inOutCubic = new InOutCubicAiming();

    public static IAiming getParam(AimParamType type) => type == AimParamType.InOutCubic ? inOutCubic : linear;
}

public sealed class LinearAiming : IAiming
{
    public float getRadio(float minradio, float maxradio, float clamp, float radius, float distance)
    {
        float radii = distance / radius;
        return radii < 1 ? minradio : radii > clamp ? maxradio : clamp - 1 < 1e-6f ? 1 : float.Lerp(minradio, maxradio, (radii - 1) / (clamp - 1));
    }
}

public sealed class InOutCubicAiming : IAiming
{
    public float getRadio(float minradio, float maxradio, float clamp, float radius, float distance) =>
        float.Lerp(minradio, maxradio, Ease.InOutCubic.At(Math.Clamp(distance / (clamp * radius), 0, 1)));
}
