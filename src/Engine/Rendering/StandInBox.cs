using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Plain boxes: what is seen in place of a model whose file is broken, and what test scenes are built of.</summary>
public static class StandInBox
{
    /// <summary>A loud one, one metre wide.</summary>
    public static Model Make() => Make(new Vector3(5), new Vector3(0, 2.5f, 0), new Color(1, 0, 0.8f), isStandIn: true);

    public static Model Make(Vector3 size, Vector3 middle, Color color, bool isStandIn = false)
    {
        List<Vector3> positions = [], normals = [];
        List<ushort> indices = [];
        foreach (Vector3 normal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            Vector3 a = new(normal.Y, normal.Z, normal.X), b = Vector3.Cross(normal, a);
            int first = positions.Count;
            // Clockwise as seen from outside, in left-handed space.
            foreach (Vector3 corner in (ReadOnlySpan<Vector3>)[-a - b, a - b, a + b, -a + b])
            {
                positions.Add(middle + (normal + corner) * size / 2);
                normals.Add(normal);
            }
            foreach (int i in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                indices.Add((ushort)(first + i));
        }
        return new Model
        {
            Name = "stand-in", IsStandIn = isStandIn, Min = middle - size / 2, Max = middle + size / 2,
            Meshes = [new Mesh { Positions = [.. positions], Normals = [.. normals], Indices = [.. indices], Colors = [.. positions.Select(_ => color.ToBytes())] }],
        };
    }
}
