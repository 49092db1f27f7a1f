namespace Windage.Engine.Rendering.Effects;

/// <summary>What floats in the air and goes with the wind.</summary>
public interface IDrifts
{
    /// <summary>Units a second along the world's x axis, from now on.</summary>
    void Drift(float speed);
}
