namespace Windage.Battle.Targets.Breakables;

/// <summary>How loose pieces fly: each gets the push, and the strength ahead, with shares of it up and aside that chance draws.</summary>
/// <param name="Axes">What ahead, up and aside mean: mostly the target's shape.</param>
public readonly record struct Scatter(SceneObject Axes, float Strength)
{
    /// <summary>The same for all pieces.</summary>
    public Vector3 Push { get; init; }

    /// <summary>The least and the greatest share.</summary>
    public (float Least, float Most) Up { get; init; } = (0.4f, 0.8f);
    public (float Least, float Most) Aside { get; init; } = (-0.9f, 0.9f);

    /// <summary>Has an ahead of its own: a part of a target flies as the whole target looks.</summary>
    public SceneObject? Ahead { get; init; }

    /// <summary>Whirls each piece about its own axis, up to five times so hard; without it they tumble the way they fly.</summary>
    public float Whirl { get; init; }
}
