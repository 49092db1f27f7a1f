namespace Windage.Battle.Field.Cameras;

/// <summary>The opening as levels have it: its shots share what they look at.</summary>
public sealed class OpeningOfAShow_Animal(OpeningOfAShowStepBase[]? steps) : OpeningOfAShowBase(steps)
{
    /// <summary>Chosen by the first shot that needs one.</summary>
    public TargetObject? lookTarget { get; set; }

    /// <summary>How the shooter was turned before.</summary>
    public Quaternion resetRotation { get; set; } = Quaternion.Identity;
}
