using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>A collider without hollows: one solid is all of it.</summary>
public abstract class ConvexCollider : Collider
{
    internal Solid Solid { get; private protected set; }

    internal override Solid? Whole()
    {
        Place();
        return Solid;
    }

    internal override bool Cast(in Ray ray, float distance, out float at, out Vector3 normal) =>
        Solid.Cast(ray, out at, out normal) && at <= distance;

    internal override bool Sweep(in Solid solid, Vector3 half, Vector3 direction, float distance, out float at, out Vector3 point, out Vector3 normal) =>
        solid.Sweep(Solid, direction, out at, out point, out normal) && at <= distance;

    internal override bool Touches(in Solid solid, Vector3 half) => solid.Touches(Solid);
}
