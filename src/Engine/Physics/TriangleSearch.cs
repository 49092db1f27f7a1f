using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>What a line looks for among triangles: the nearest that it enters, or, given a list, all whose box comes near it.</summary>
internal struct TriangleSearch(float distance, Vector3 around = default, List<Triangle>? all = null)
{
    /// <summary>Shrinks with every nearer hit, so that what lies behind is passed over.</summary>
    public float Distance { get; private set; } = distance;
    public Vector3 Normal { get; private set; }

    public readonly bool Wants(in Ray ray, in Bounds box) => ray.Crosses(box.Grown(around), out float enter, out _) && enter <= Distance;

    public void Take(in Ray ray, in Triangle triangle)
    {
        if (all is not null)
            all.Add(triangle);
        else if (triangle.Cast(ray, out float at) && at <= Distance)
            (Distance, Normal) = (at, triangle.Normal);
    }
}
