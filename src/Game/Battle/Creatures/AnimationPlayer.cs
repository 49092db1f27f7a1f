namespace Windage.Battle.Creatures;

/// <summary>The behaviour of a target's model: how it idles, is hit and dies.</summary>
public abstract class AnimationPlayer : Component
{
}
