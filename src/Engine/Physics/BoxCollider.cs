using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>A box that turns and stretches with its object.</summary>
[Tag("box")]
public sealed class BoxCollider : ConvexCollider
{
    private static readonly Vector3[] Corners =
        [new(-1, -1, -1), new(1, -1, -1), new(-1, 1, -1), new(1, 1, -1), new(-1, -1, 1), new(1, -1, 1), new(-1, 1, 1), new(1, 1, 1)];
    private static readonly Bounds Unit = new(-Vector3.One, Vector3.One);
    private Matrix4x4 inverse;

    public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;

    internal override Bounds Place()
    {
        // A side without thickness, as of a board, keeps a trace of it: nothing can be turned back into a flat space.
        Vector3 half = Vector3.Max(Vector3.Abs(Size) / 2, new Vector3(1e-4f));
        Matrix4x4 frame = Matrix4x4.CreateScale(half) * Matrix4x4.CreateTranslation(Center) * Object.Matrix;
        if (!Matrix4x4.Invert(frame, out inverse))
            inverse = default;
        Solid = new Solid(Corners, frame, 0);
        return Unit.Moved(frame);
    }

    internal override bool Cast(in Ray ray, float distance, out float at, out Vector3 normal)
    {
        Ray own = ray.Into(inverse);
        normal = default;
        if (!own.Crosses(Unit, out at, out _) || at <= 0 || at > distance)
            return false;
        Vector3 point = own.At(at), size = Vector3.Abs(point);
        Vector3 face = size.X >= size.Y && size.X >= size.Z ? new(point.X, 0, 0) : size.Y >= size.Z ? new(0, point.Y, 0) : new(0, 0, point.Z);
        normal = NormalToWorld(face, inverse);
        return true;
    }

    /// <summary>Normals of stretched shapes turn by the inverse, so that they stay upright on their faces.</summary>
    internal static Vector3 NormalToWorld(Vector3 normal, in Matrix4x4 inverse) => Vector3.Normalize(new Vector3(
        Vector3.Dot(normal, inverse.X.AsVector3()), Vector3.Dot(normal, inverse.Y.AsVector3()), Vector3.Dot(normal, inverse.Z.AsVector3())));
}
