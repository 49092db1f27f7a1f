namespace Windage.Engine.Navigation;

/// <summary>The ground of a world and all who walk on it.</summary>
internal sealed class Crowd
{
    public Ground? Ground;
    public readonly List<Agent> Agents = [];
}
