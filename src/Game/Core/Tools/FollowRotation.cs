namespace Windage.Core.Tools;

/// <summary>Turns its object as another one is turned.</summary>
public sealed class FollowRotation : Component
{
    public SceneObject target { get; set; } = null!;

    protected override void Tick() => Object.Rotation = target.Rotation;
}
