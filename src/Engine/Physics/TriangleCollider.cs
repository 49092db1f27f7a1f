using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>A surface of triangles, solid from its front only: a line that starts behind a face passes through it.</summary>
public abstract class TriangleCollider : Collider
{
    private readonly Vector3[] corners = new Vector3[3];
    private Matrix4x4 inverse;
    private bool mirrored;

    private protected Matrix4x4 Frame { get; private set; }

    /// <summary>The box around all triangles in their own space.</summary>
    private protected abstract Bounds Extent { get; }

    /// <summary>Shows the search the triangles that it wants, the nearer first as far as that is cheap; all in the shape's own space.</summary>
    private protected abstract void Find(in Ray ray, ref TriangleSearch search);

    internal override Bounds Place()
    {
        Frame = Matrix4x4.CreateTranslation(Center) * Object.Matrix;
        if (!Matrix4x4.Invert(Frame, out inverse))
            inverse = default;
        mirrored = Frame.GetDeterminant() < 0;
        return Extent.Moved(Frame);
    }

    internal override bool Cast(in Ray ray, float distance, out float at, out Vector3 normal)
    {
        Ray own = ray.Into(inverse);
        TriangleSearch nearest = new(distance);
        Find(own, ref nearest);
        bool hit = nearest.Normal != default;
        (at, normal) = (nearest.Distance, hit ? BoxCollider.NormalToWorld(nearest.Normal, inverse) : default);
        return hit;
    }

    internal override bool Sweep(in Solid solid, Vector3 half, Vector3 direction, float distance, out float at, out Vector3 point, out Vector3 normal)
    {
        Ray own = new Ray(solid.Place, direction).Into(inverse);
        (at, point, normal) = (distance, default, default);
        bool hit = false;
        foreach (Triangle triangle in Near(own, distance, half))
        {
            if (Vector3.Dot(triangle.Normal, own.Direction) >= 0 || !solid.Sweep(Face(triangle), direction, out float there, out Vector3 on, out Vector3 n) || there > at)
                continue;
            (at, point, normal, hit) = (there, on, n, true);
        }
        return hit;
    }

    internal override bool Touches(in Solid solid, Vector3 half)
    {
        foreach (Triangle triangle in Near(new Ray(solid.Place, Vector3.UnitY).Into(inverse), 0, half))
            if (solid.Touches(Face(triangle)))
                return true;
        return false;
    }

    /// <summary>Holds up a falling solid wherever one of its points has sunk below a face.</summary>
    internal void Support(Simulation simulation, RigidShape shape, in Solid solid, in Bounds box)
    {
        // Somewhat beyond the edges too, or a point could slip through the crease between two faces.
        const float slack = 0.1f;
        float reach = box.Size.Length() / 2;
        foreach (Triangle near in Near(new Ray(box.Center, Vector3.UnitY).Into(inverse), 0, box.Size / 2))
        {
            Vector3 a = Vector3.Transform(near.A, Frame), b = Vector3.Transform(near.B, Frame), c = Vector3.Transform(near.C, Frame);
            Triangle face = mirrored ? new(a, c, b) : new(a, b, c);
            Vector3 normal = Vector3.Normalize(face.Normal);
            for (int i = 0; i < solid.PointCount; i++)
            {
                Vector3 point = solid.Point(i) - normal * solid.Radius;
                float depth = Vector3.Dot(a - point, normal);
                if (depth >= 0 && depth <= reach && face.Covers(point, normal, slack))
                    simulation.Press(shape, this, point, point + normal * depth, -normal);
            }
        }
    }

    private List<Triangle> Near(in Ray own, float distance, Vector3 half)
    {
        List<Triangle> near = Space.Triangles;
        near.Clear();
        TriangleSearch all = new(distance, Bounds.Around(default, half).Moved(inverse).Size / 2, near);
        Find(own, ref all);
        return near;
    }

    private Solid Face(in Triangle triangle)
    {
        (corners[0], corners[1], corners[2]) = (triangle.A, triangle.B, triangle.C);
        return new Solid(corners, Frame, 0);
    }
}
