namespace Windage.Core.Messaging;

/// <summary>A change of state, as listeners get it.</summary>
public sealed class StateParam<T> where T : struct, Enum
{
    public T prevGameState { get; set; }
    public T NowGameState { get; set; }

    /// <summary>What the state carries, such as a <see cref="LevelChanged"/>.</summary>
    public object? obj { get; set; }
}

/// <summary>The scene being left and the one being entered.</summary>
public sealed record LevelChanged(string curLevel, string targetLevel);
