namespace Windage.Battle.Creatures;

/// <summary>The behaviour of animals that walk.</summary>
public class NormalBehavior : AnimationPlayer
{
    /// <summary>How far before its victim an attacking animal stops.</summary>
    public float GetOffset() => 0;
}
