using System.Numerics;
using Windage.Engine.Physics;

namespace Windage.Battle.Shooter;

/// <summary>One hit of a shot.</summary>
public sealed class ShootResult
{
    public Vector3 hitNormal, hitRealPos;

    /// <summary>Seconds from the release.</summary>
    public float hitTime;

    /// <summary>The ring; −1 for none.</summary>
    public int hitScoreIndex = -1;
    public Collider? hitCollider;
    public TargetObject? targetObject;
}
