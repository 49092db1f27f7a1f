using Windage.Engine.Animation;

namespace Windage.Battle.Shooter;

public enum AimParamType { Linear, InOutCubic }

/// <summary>How strongly something takes hold of the aim, by how far away the aim passes.</summary>
public static class AimParamMgr
{
    /// <summary>From one ratio to the other, while the distance grows to so many radii.</summary>
    public static float getRadio(AimParamType type, float minradio, float maxradio, float clamp, float radius, float distance)
    {
        if (type == AimParamType.InOutCubic)
            return float.Lerp(minradio, maxradio, Ease.InOutCubic.At(Math.Clamp(distance / (clamp * radius), 0, 1)));
        float radii = distance / radius;
        return radii < 1 ? minradio : radii > clamp ? maxradio : clamp - 1 < 1e-6f ? 1 : float.Lerp(minradio, maxradio, (radii - 1) / (clamp - 1));
    }
}
