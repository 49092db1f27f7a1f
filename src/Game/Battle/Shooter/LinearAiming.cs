namespace Windage.Battle.Shooter;

/// <summary>The first ratio within one radius, from there evenly to the other.</summary>
public sealed class LinearAiming : IAiming
{
    public float getRadio(float minradio, float maxradio, float clamp, float radius, float distance)
    {
        float radii = distance / radius;
        return radii < 1 ? minradio : radii > clamp ? maxradio : clamp - 1 < 1e-6f ? 1 : float.Lerp(minradio, maxradio, (radii - 1) / (clamp - 1));
    }
}
