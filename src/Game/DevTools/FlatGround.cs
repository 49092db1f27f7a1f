/*
 * Gives the same answer at all coordinates: height zero, a normal straight up, and walkable,
 * without any edge.
 */
using System.Numerics;
using Windage.Engine.Navigation;

namespace Windage.DevTools;

/// <summary>Land without hills, for test scenes.</summary>
public sealed class FlatGround : Ground
{
    public override float HeightAt(float x, float z) => 0;
    public override Vector3 NormalAt(float x, float z) => Vector3.UnitY;
    public override bool IsWalkable(float x, float z) => true;
}
