namespace Windage.Battle.Field.Shading;

/// <summary>The shadow that goes with an arrow.</summary>
public sealed class ShadowProjector : Component
{
    public SceneObject? m_target { get; set; }

    /// <summary>Shows the shadow and follows from now on.</summary>
    public void trackMoving() { }
}
