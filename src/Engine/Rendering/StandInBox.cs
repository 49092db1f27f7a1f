using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>What is seen in place of a model whose file is broken: a loud box, one metre wide.</summary>
internal static class StandInBox
{
    public static Model Make()
    {
        const float half = 2.5f;
        List<Vector3> positions = [], normals = [];
        List<ushort> indices = [];
        foreach (Vector3 normal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            Vector3 a = new(normal.Y, normal.Z, normal.X), b = Vector3.Cross(normal, a);
            int first = positions.Count;
            // Clockwise as seen from outside, in left-handed space.
            foreach (Vector3 corner in (ReadOnlySpan<Vector3>)[-a - b, a - b, a + b, -a + b])
            {
                positions.Add((normal + corner + Vector3.UnitY) * half);
                normals.Add(normal);
            }
            foreach (int i in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                indices.Add((ushort)(first + i));
        }
        return new Model
        {
            Name = "stand-in", Min = new Vector3(-half, 0, -half), Max = new Vector3(half, 2 * half, half),
            Meshes = [new Mesh { Positions = [.. positions], Normals = [.. normals], Indices = [.. indices], Colors = [.. positions.Select(_ => new Color(1, 0, 0.8f).ToBytes())] }],
        };
    }
}
