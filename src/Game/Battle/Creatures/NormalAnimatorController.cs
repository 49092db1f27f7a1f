namespace Windage.Battle.Creatures;

/// <summary>Shows what a walking animal does: turns its behaviour into states of the animator, and its hits and death into movement.</summary>
public sealed class NormalAnimatorController : AnimationPlayer
{
    public enum BehaviorType { Normal, Attack, Escape, Captured }

    /// <summary>A choice and how likely it is.</summary>
    public readonly record struct StateData(byte stateID, ushort weight);

    [Hidden] public BehaviorType behaviorType { get; set; }
}
