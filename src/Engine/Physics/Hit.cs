using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Where a ray or a sweep met a collider.</summary>
public readonly record struct Hit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;
    public string Tag => Collider.Object.Tag;
    public int Layer => Collider.Object.Layer;

    public override string ToString() => Collider is null ? "nothing" : $"{Collider.GetType().Name} '{Object.Name}' at {Point}, {Distance} away";
}

/// <summary>
/// Two colliders that begin to touch, as one of them sees it: the normal leads from the other to it, the speed is the other's less its own
/// just before. Flat things meet in several points at once.
/// </summary>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity, int PointCount);
