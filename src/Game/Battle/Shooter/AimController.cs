using Windage.Engine.Animation;

namespace Windage.Battle.Shooter;

/// <summary>Turns the rig to where the player aims.</summary>
public sealed class AimController : Component
{
    public Animator? armAnimator { get; set; }
    public SceneObject? rightHandleTransform { get; set; }
}
