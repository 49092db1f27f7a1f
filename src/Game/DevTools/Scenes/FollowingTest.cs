namespace Windage.DevTools.Scenes;

/// <summary>Goes along with a thing, as a marker over a target does: only its place follows.</summary>
public sealed class FollowingTest : Component
{
    private Vector3 m_localTargetPosition;

    [Hidden] public SceneObject m_target { get; set; } = null!;

    protected override void OnStart() => m_localTargetPosition = Object.ToLocal(m_target.Position);

    protected override void LateTick() => Object.Position += m_target.Position - Object.ToWorld(m_localTargetPosition);
}
