namespace Windage.Battle.Creatures;

/// <summary>A place to which frightened animals run, and the one that is on its way there.</summary>
public sealed class EscapePointData(Vector3 escapePoint)
{
    public Vector3 escapePoint { get; } = escapePoint;

    /// <summary>None while it is free.</summary>
    public TargetObject? targetObject { get; set; }
}
