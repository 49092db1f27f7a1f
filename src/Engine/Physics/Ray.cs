using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>A line to test boxes and shapes against; distances count in directions, whose length is 1 for all but boxes and triangles.</summary>
internal readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public readonly Vector3 Origin = origin, Direction = direction;
    private readonly Vector3 inverse = new(Over(direction.X), Over(direction.Y), Over(direction.Z));

    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>The same line in the space that the matrix leads to; distances along it stay the same.</summary>
    public Ray Into(in Matrix4x4 space) => new(Vector3.Transform(Origin, space), Vector3.TransformNormal(Direction, space));

    /// <summary>Where the line enters a box and leaves it; entering may lie behind the origin.</summary>
    public bool Crosses(in Bounds box, out float enter, out float leave)
    {
        Vector3 a = (box.Min - Origin) * inverse, b = (box.Max - Origin) * inverse;
        // The plain kind: this is asked a hundred times a line, and no number here is missing.
        Vector3 near = Vector3.MinNative(a, b), far = Vector3.MaxNative(a, b);
        enter = float.MaxNative(near.X, float.MaxNative(near.Y, near.Z));
        leave = float.MinNative(far.X, float.MinNative(far.Y, far.Z));
        return enter <= leave && leave >= 0;
    }

    // A large number stands for infinity: zero times infinity would be no number at all.
    private static float Over(float v) => MathF.Abs(v) < 1e-20f ? 1e20f : 1 / v;
}
