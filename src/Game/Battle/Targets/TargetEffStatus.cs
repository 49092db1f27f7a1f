namespace Windage.Battle.Targets;

/// <summary>The moment in a target's life that an effect or a sound belongs to.</summary>
public enum TargetEffStatus { Active, Hit, HitBase, Death }
