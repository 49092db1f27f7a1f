namespace Windage.Battle.Targets;

/// <summary>Marks a model that only ever stands in the way.</summary>
public sealed class AddObstacleExclusive : Component;
