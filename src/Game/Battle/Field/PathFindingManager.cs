using Windage.Engine.Navigation;

namespace Windage.Battle.Field;

/// <summary>The way of somebody who walks from place to place.</summary>
public sealed class PathFindingManager
{
    /// <summary>A place is reached from here on.</summary>
    public const float minDistance = 2;

    public List<PathPointInfo> mPathPoints { get; } = [];

    /// <summary>Who walks, and whether he does so now.</summary>
    public Agent? navMeshAgent { get; set; }
    public bool isPathFinding { get; set; }

    /// <summary>The place that is walked to.</summary>
    public int index { get; set; }
    public int maxIndex => mPathPoints.Count - 1;
}
