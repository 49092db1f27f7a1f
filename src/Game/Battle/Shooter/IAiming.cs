namespace Windage.Battle.Shooter;

/// <summary>How strongly something takes hold of the aim, by how far away the aim passes.</summary>
public interface IAiming
{
    /// <summary>From one ratio to the other, while the distance grows to so many radii.</summary>
    float getRadio(float minradio, float maxradio, float clamp, float radius, float distance);
}
