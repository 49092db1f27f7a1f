using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>A surface of triangles, solid from its front only: a line that starts behind a face passes through it.</summary>
public abstract class TriangleCollider : Collider
{
    private readonly Vector3[] corners = new Vector3[3];
    private Matrix4x4 frame, inverse;

    /// <summary>The box around all triangles in their own space.</summary>
    private protected abstract Bounds Extent { get; }

    /// <summary>Adds the triangles whose box, made larger by <paramref name="around"/>, the line crosses; all in the shape's own space.</summary>
    private protected abstract void Find(in Ray ray, float distance, Vector3 around, List<Triangle> found);

    internal override Bounds Place()
    {
        frame = Matrix4x4.CreateTranslation(Center) * Object.Matrix;
        if (!Matrix4x4.Invert(frame, out inverse))
            inverse = default;
        return Extent.Moved(frame);
    }

    internal override bool Cast(in Ray ray, float distance, out float at, out Vector3 normal)
    {
        Ray own = ray.Into(inverse);
        List<Triangle> near = Near(own, distance, default);
        (at, normal) = (distance, default);
        foreach (Triangle triangle in near)
            if (triangle.Cast(own, out float there) && there <= at)
                (at, normal) = (there, triangle.Normal);
        if (normal == default)
            return false;
        normal = BoxCollider.NormalToWorld(normal, inverse);
        return true;
    }

    internal override bool Sweep(in Solid solid, Vector3 half, Vector3 direction, float distance, out float at, out Vector3 point, out Vector3 normal)
    {
        Ray own = new Ray(solid.Place, direction).Into(inverse);
        (at, point, normal) = (distance, default, default);
        bool hit = false;
        foreach (Triangle triangle in Near(own, distance, half))
        {
            if (Vector3.Dot(triangle.Normal, own.Direction) >= 0 || !solid.Sweep(Whole(triangle), direction, out float there, out Vector3 on, out Vector3 n) || there > at)
                continue;
            (at, point, normal, hit) = (there, on, n, true);
        }
        return hit;
    }

    internal override bool Touches(in Solid solid, Vector3 half)
    {
        foreach (Triangle triangle in Near(new Ray(solid.Place, Vector3.UnitY).Into(inverse), 0, half))
            if (solid.Touches(Whole(triangle)))
                return true;
        return false;
    }

    private List<Triangle> Near(in Ray own, float distance, Vector3 half)
    {
        List<Triangle> near = Space.Triangles;
        near.Clear();
        Find(own, distance, half == default ? default : Bounds.Around(default, half).Moved(inverse).Size / 2, near);
        return near;
    }

    private Solid Whole(in Triangle triangle)
    {
        (corners[0], corners[1], corners[2]) = (triangle.A, triangle.B, triangle.C);
        return new Solid(corners, frame, 0);
    }
}
