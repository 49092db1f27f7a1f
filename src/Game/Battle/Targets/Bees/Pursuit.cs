namespace Windage.Battle.Targets.Bees;

/// <summary>A swarm and the one that it goes for.</summary>
public sealed class Pursuit(TargetObject victim, SceneObject bees)
{
    public TargetObject Victim { get; } = victim;

    /// <summary>Destroyed once they have done what they came for.</summary>
    public SceneObject Bees { get; private set; } = bees;
    public bool IsOnTheWay { get; private set; } = true;

    /// <summary>They are about its head.</summary>
    public void Arrive(SceneObject stinging) => (Bees, IsOnTheWay) = (stinging, false);
}
