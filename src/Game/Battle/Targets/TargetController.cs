namespace Windage.Battle.Targets;

/// <summary>The hit zones of a target's model, with their scores.</summary>
public sealed class TargetController : Component
{
}
