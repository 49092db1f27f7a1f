using System.Numerics;
using SharpGLTF.Schema2;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Joins the many small meshes of a model file into few: one for all that bones bend, one a bone for rigid ones.</summary>
internal sealed class MeshCollector(ModelReader reader)
{
    private const int MostVertices = ushort.MaxValue + 1;

    private readonly List<Batch> batches = [];

    public Mesh[] Collect(IEnumerable<Node> nodes)
    {
        foreach (Node node in nodes)
            if (node.Mesh is { } mesh)
                foreach (MeshPrimitive part in mesh.Primitives)
                    if (part.DrawPrimitiveType == PrimitiveType.TRIANGLES)
                        Append(Room(node, part.GetVertexAccessor("POSITION").Count), node, part);
        return [.. batches.Select(b => b.ToMesh())];
    }

    private Batch Room(Node node, int vertices)
    {
        if (vertices > MostVertices)
            throw new InvalidDataException($"mesh '{node.Mesh.Name}' has {vertices} vertices, at most {MostVertices} are possible in one");
        bool skinned = node.Skin is not null;
        int bone = skinned ? -1 : reader.BoneAbove(node);
        if (batches.FindLast(b => b.Skinned == skinned && b.Bone == bone) is { } last && last.Positions.Count + vertices <= MostVertices)
            return last;
        Batch batch = new(node.Name ?? "", bone, skinned);
        batches.Add(batch);
        return batch;
    }

    private void Append(Batch batch, Node node, MeshPrimitive part)
    {
        int first = batch.Positions.Count;
        // Rigid vertices are brought to where they are in the model at rest; skinned ones are there already.
        Matrix4x4 place = node.Skin is null ? node.WorldMatrix : Matrix4x4.Identity;
        Matrix4x4.Invert(place, out Matrix4x4 turn);
        turn = Matrix4x4.Transpose(turn);
        ReadOnlySpan<Vector3> points = part.GetVertexAccessor("POSITION").Numbers().As<Vector3>();
        foreach (Vector3 p in points)
            batch.Positions.Add(reader.Place(Vector3.Transform(p, place)));

        float[]? order = part.IndexAccessor?.Numbers();
        int corners = order?.Length ?? points.Length;
        // The mirror turned the faces round; ours are clockwise.
        for (int i = 0; i + 2 < corners; i += 3)
            foreach (int corner in (ReadOnlySpan<int>)[i, i + 2, i + 1])
                batch.Indices.Add((ushort)(first + (order is null ? corner : (int)order[corner])));

        if (part.GetVertexAccessor("NORMAL") is not { } normals)
            throw new InvalidDataException($"mesh '{node.Mesh.Name}' has no normals; export them");
        foreach (Vector3 n in normals.Numbers().As<Vector3>())
            batch.Normals.Add(ModelReader.Mirror(Vector3.Normalize(Vector3.TransformNormal(n, turn))));

        Vector4 plain = part.Material?.FindChannel("BaseColor")?.Color ?? Vector4.One;
        if (part.GetVertexAccessor("COLOR_0") is { } colors)
        {
            float[] parts = colors.Numbers();
            int step = parts.Length / points.Length;
            for (int i = 0; i < parts.Length; i += step)
                batch.Colors.Add(new Color(parts[i], parts[i + 1], parts[i + 2], step > 3 ? parts[i + 3] : 1).ToBytes());
        }
        else
        {
            batch.Colors.AddRange(Enumerable.Repeat(new Color(plain.X, plain.Y, plain.Z, plain.W).ToBytes(), points.Length));
        }

        if (part.GetVertexAccessor("TEXCOORD_0") is { } uvs)
        {
            batch.Uvs.AddRange(Enumerable.Repeat(Vector2.Zero, first - batch.Uvs.Count));
            batch.Uvs.AddRange(uvs.Numbers().As<Vector2>());
        }

        if (!batch.Skinned)
            return;
        byte[] bones = [.. node.Skin!.Joints.Select(j => (byte)reader.BoneOf(j))];
        foreach (float joint in part.GetVertexAccessor("JOINTS_0").Numbers())
            batch.Bones.Add(bones[(int)joint]);
        batch.Weights.AddRange(part.GetVertexAccessor("WEIGHTS_0").Numbers());
    }

    private sealed class Batch(string name, int bone, bool skinned)
    {
        public readonly int Bone = bone;
        public readonly bool Skinned = skinned;
        public readonly List<Vector3> Positions = [], Normals = [];
        public readonly List<ushort> Indices = [];
        public readonly List<uint> Colors = [];
        public readonly List<Vector2> Uvs = [];
        public readonly List<byte> Bones = [];
        public readonly List<float> Weights = [];

        public Mesh ToMesh()
        {
            if (Uvs.Count > 0)
                Uvs.AddRange(Enumerable.Repeat(Vector2.Zero, Positions.Count - Uvs.Count));
            return new Mesh
            {
                Name = name, Positions = [.. Positions], Normals = [.. Normals], Indices = [.. Indices], Colors = [.. Colors],
                Uvs = [.. Uvs], Bones = [.. Bones], Weights = [.. Weights], Bone = Bone,
            };
        }
    }
}
