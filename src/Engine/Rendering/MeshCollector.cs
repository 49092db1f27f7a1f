using System.Numerics;
using SharpGLTF.Schema2;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Joins the many small meshes of a model file into few: one for all that bones bend, one a bone for rigid ones.</summary>
internal sealed class MeshCollector(ModelReader reader)
{
    private const int MostVertices = ushort.MaxValue + 1;

    private readonly List<Mesh> meshes = [];

    public Mesh[] Collect()
    {
        foreach (var group in reader.Parts
                     .Where(p => p.Part.DrawPrimitiveType is PrimitiveType.TRIANGLES)
                     .GroupBy(p => p.Node.Skin is null ? reader.BoneAbove(p.Node) : int.MaxValue))
        {
            Batch batch = new(group.Key == int.MaxValue ? -1 : group.Key, group.Key == int.MaxValue);
            foreach (var (node, part) in group)
            {
                int count = part.GetVertexAccessor("POSITION").Count;
                if (count > MostVertices)
                    throw new InvalidDataException($"mesh '{node.Mesh.Name}' has {count} vertices, at most {MostVertices} are possible in one");
                if (batch.Positions.Count + count > MostVertices)
                {
                    meshes.Add(batch.ToMesh());
                    batch = new Batch(batch.Bone, batch.Skinned);
                }
                Append(batch, node, part);
            }
            if (batch.Indices.Count > 0)
                meshes.Add(batch.ToMesh());
        }
        return [.. meshes];
    }

    private void Append(Batch batch, Node node, MeshPrimitive part)
    {
        int first = batch.Positions.Count;
        batch.Name ??= node.Name;
        // Rigid vertices are brought to where they are in the model at rest; skinned ones are there already.
        Matrix4x4 place = node.Skin is null ? node.WorldMatrix : Matrix4x4.Identity;
        Matrix4x4.Invert(place, out Matrix4x4 turn);
        turn = Matrix4x4.Transpose(turn);
        foreach (Vector3 p in part.GetVertexAccessor("POSITION").AsVector3Array())
            batch.Positions.Add(reader.Place(Vector3.Transform(p, place)));
        int count = batch.Positions.Count - first;

        foreach (uint index in part.GetIndices() ?? Enumerable.Range(0, count).Select(i => (uint)i))
            batch.Indices.Add((ushort)(first + index));
        // The mirror turned the faces round; ours are clockwise.
        for (int i = batch.FirstNewIndex; i + 2 < batch.Indices.Count; i += 3)
            (batch.Indices[i + 1], batch.Indices[i + 2]) = (batch.Indices[i + 2], batch.Indices[i + 1]);
        batch.FirstNewIndex = batch.Indices.Count;

        if (part.GetVertexAccessor("NORMAL") is not { } normals)
            throw new InvalidDataException($"mesh '{node.Mesh.Name}' has no normals; export them");
        foreach (Vector3 n in normals.AsVector3Array())
            batch.Normals.Add(ModelReader.Mirror(Vector3.Normalize(Vector3.TransformNormal(n, turn))));

        if (part.GetVertexAccessor("COLOR_0") is { } colors)
        {
            foreach (Vector4 c in colors.AsColorArray())
                batch.Colors.Add(new Color(c.X, c.Y, c.Z, c.W).ToBytes());
        }
        else
        {
            Vector4 c = part.Material?.FindChannel("BaseColor")?.Color ?? Vector4.One;
            batch.Colors.AddRange(Enumerable.Repeat(new Color(c.X, c.Y, c.Z, c.W).ToBytes(), count));
        }

        if (part.GetVertexAccessor("TEXCOORD_0") is { } uvs)
        {
            batch.Uvs.AddRange(Enumerable.Repeat(Vector2.Zero, first - batch.Uvs.Count));
            batch.Uvs.AddRange(uvs.AsVector2Array());
        }

        if (!batch.Skinned)
            return;
        byte[] bones = [.. node.Skin!.Joints.Select(j => (byte)reader.BoneOf(j))];
        foreach (Vector4 j in part.GetVertexAccessor("JOINTS_0").AsVector4Array())
            batch.Bones.AddRange([bones[(int)j.X], bones[(int)j.Y], bones[(int)j.Z], bones[(int)j.W]]);
        foreach (Vector4 w in part.GetVertexAccessor("WEIGHTS_0").AsVector4Array())
            batch.Weights.AddRange([w.X, w.Y, w.Z, w.W]);
    }

    private sealed class Batch(int bone, bool skinned)
    {
        public readonly int Bone = bone;
        public readonly bool Skinned = skinned;
        public readonly List<Vector3> Positions = [], Normals = [];
        public readonly List<ushort> Indices = [];
        public readonly List<uint> Colors = [];
        public readonly List<Vector2> Uvs = [];
        public readonly List<byte> Bones = [];
        public readonly List<float> Weights = [];
        public int FirstNewIndex;
        public string? Name;

        public Mesh ToMesh()
        {
            if (Uvs.Count > 0)
                Uvs.AddRange(Enumerable.Repeat(Vector2.Zero, Positions.Count - Uvs.Count));
            return new Mesh
            {
                Name = Name ?? "", Positions = [.. Positions], Normals = [.. Normals], Indices = [.. Indices], Colors = [.. Colors],
                Uvs = [.. Uvs], Bones = [.. Bones], Weights = [.. Weights], Bone = Bone,
            };
        }
    }
}
