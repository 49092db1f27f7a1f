namespace Windage.Battle.Shooter.Arrows;

/// <summary>A projectile on its way.</summary>
public sealed class ArrowObject : Component
{
    /// <summary>The tip, which cameras look at.</summary>
    public SceneObject m_transHeader { get; set; } = null!;
    [Hidden] public TargetObject? final_to { get; set; }
    [Hidden] public ArrowEffectManager? arrowFx { get; set; }

    /// <summary>It may stay where it stuck.</summary>
    [Hidden] public bool bRef { get; set; }

    public void PlayHitAnimation(ShootData data) { }
    public void StopArrowRotate() { }
    public void ResetParent() { }
}
