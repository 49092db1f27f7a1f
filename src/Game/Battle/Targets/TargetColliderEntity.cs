namespace Windage.Battle.Targets;

/// <summary>The organ that a hit zone covers.</summary>
public enum Location { None, Heart, Lung, Head }

/// <summary>One hit zone of a target: a collider, what a hit on it counts, and what lies there.</summary>
public readonly record struct TargetColliderEntity(Collider collider, int score, Location location);
