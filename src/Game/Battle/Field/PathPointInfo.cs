using System.Numerics;

namespace Windage.Battle.Field;

/// <summary>A place on the way of enemies that walk through rooms.</summary>
public sealed class PathPointInfo : Component
{
    public Vector3 postion => Object.Position;
}
