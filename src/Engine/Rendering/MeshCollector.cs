using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Joins the many small meshes of a model file into few: one for all that bones bend, one a bone for rigid ones.</summary>
internal sealed class MeshCollector(GlbFile file, ModelReader reader)
{
    private const int MostVertices = ushort.MaxValue + 1, Triangles = 4;

    private readonly List<Batch> batches = [];

    public Mesh[] Collect()
    {
        foreach (GlbNode node in file.Nodes)
            if (node.Mesh >= 0)
                foreach (JsonElement part in file.Root.GetProperty("meshes")[node.Mesh].GetProperty("primitives").EnumerateArray())
                    if (GlbFile.Number(part, "mode", Triangles) == Triangles)
                        Append(node, part);
        return [.. batches.Select(b => b.ToMesh())];
    }

    private Batch Room(GlbNode node, int vertices)
    {
        if (vertices > MostVertices)
            throw new InvalidDataException($"mesh '{node.Name}' has {vertices} vertices, at most {MostVertices} are possible in one");
        bool skinned = node.Skin >= 0;
        int bone = skinned ? -1 : reader.BoneAbove(node);
        // What can be taken off stays by itself.
        string piece = node.Name.StartsWith(PartModel.Piece, StringComparison.Ordinal) ? node.Name : "";
        if (batches.FindLast(b => b.Skinned == skinned && b.Bone == bone && (piece.Length == 0 || b.Name == piece)) is { } last && last.Positions.Count + vertices <= MostVertices)
            return last;
        Batch batch = new(node.Name, bone, skinned);
        batches.Add(batch);
        return batch;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Append(GlbNode node, JsonElement part)
    {
        JsonElement attributes = part.GetProperty("attributes");
        int Find(string attribute) => GlbFile.Number(attributes, attribute, -1);

        Vector3[] points = file.Array<Vector3>(Find("POSITION"));
        Batch batch = Room(node, points.Length);
        int first = batch.Positions.Count;
        // Rigid vertices are brought to where they are in the model at rest; skinned ones are there already.
        Matrix4x4 place = node.Skin < 0 ? node.World : Matrix4x4.Identity;
        Matrix4x4.Invert(place, out Matrix4x4 turn);
        turn = Matrix4x4.Transpose(turn);
        foreach (Vector3 p in points)
            batch.Positions.Add(reader.Place(Vector3.Transform(p, place)));

        float[]? order = part.TryGetProperty("indices", out JsonElement indices) ? file.Numbers(indices.GetInt32()) : null;
        AddTriangles(batch.Indices, order);
        bool isCoarser = part.TryGetProperty("extras", out JsonElement extras) && extras.ValueKind == JsonValueKind.Object && extras.TryGetProperty("coarse", out indices);
        AddTriangles(batch.Coarse, isCoarser ? file.Numbers(indices.GetInt32()) : order);

        void AddTriangles(List<ushort> to, float[]? order)
        {
            int corners = order?.Length ?? points.Length;
            // The mirror turned the faces round; ours are clockwise.
            for (int i = 0; i + 2 < corners; i += 3)
                foreach (int corner in (ReadOnlySpan<int>)[i, i + 2, i + 1])
                {
                    int vertex = order is null ? corner : (int)order[corner];
                    if ((uint)vertex >= (uint)points.Length)
                        throw new InvalidDataException($"mesh '{node.Name}' has {points.Length} vertices and asks for number {vertex}");
                    to.Add((ushort)(first + vertex));
                }
        }

        if (Find("NORMAL") is not (>= 0 and var normals))
            throw new InvalidDataException($"mesh '{node.Name}' has no normals; export them");
        foreach (Vector3 n in file.Array<Vector3>(normals))
            batch.Normals.Add(ModelReader.Mirror(Vector3.Normalize(Vector3.TransformNormal(n, turn))));

        if (Find("COLOR_0") is >= 0 and var colors)
        {
            float[] parts = file.Numbers(colors);
            int step = points.Length > 0 ? parts.Length / points.Length : 4;
            if (step is not (3 or 4))
                throw new InvalidDataException($"mesh '{node.Name}' has more or fewer colours than vertices");
            for (int i = 0; i < parts.Length; i += step)
                batch.Colors.Add(new Color(parts[i], parts[i + 1], parts[i + 2], step > 3 ? parts[i + 3] : 1).ToBytes());
        }
        else
        {
            uint plain = PlainColor(part).ToBytes();
            for (int i = 0; i < points.Length; i++)
                batch.Colors.Add(plain);
        }

        if (Find("TEXCOORD_0") is >= 0 and var uvs)
        {
            batch.FillUvs(first);
            batch.Uvs.AddRange(file.Array<Vector2>(uvs));
        }

        int vertices = batch.Positions.Count;
        if (batch.Normals.Count != vertices || batch.Colors.Count != vertices)
            throw new InvalidDataException($"mesh '{node.Name}' has more or fewer normals or colours than vertices");
        if (!batch.Skinned)
            return;
        byte[] bones = [.. file.Root.GetProperty("skins")[node.Skin].GetProperty("joints").EnumerateArray().Select(j => (byte)reader.BoneOf(file.Nodes[j.GetInt32()]))];
        foreach (float joint in file.Numbers(Find("JOINTS_0")))
            batch.Bones.Add(bones[(int)joint]);
        batch.Weights.AddRange(file.Numbers(Find("WEIGHTS_0")));
        if (batch.Bones.Count != vertices * 4 || batch.Weights.Count != vertices * 4)
            throw new InvalidDataException($"mesh '{node.Name}' needs four bones and weights for each vertex");
    }

    private Color PlainColor(JsonElement part) =>
        part.TryGetProperty("material", out JsonElement index) && file.Root.GetProperty("materials")[index.GetInt32()].TryGetProperty("pbrMetallicRoughness", out JsonElement look)
            && look.TryGetProperty("baseColorFactor", out JsonElement c) ? new Color(c[0].GetSingle(), c[1].GetSingle(), c[2].GetSingle(), c[3].GetSingle()) : Color.White;

    private sealed class Batch(string name, int bone, bool skinned)
    {
        public string Name => name;
        public readonly int Bone = bone;
        public readonly bool Skinned = skinned;
        public readonly List<Vector3> Positions = [], Normals = [];
        public readonly List<ushort> Indices = [], Coarse = [];
        public readonly List<uint> Colors = [];
        public readonly List<Vector2> Uvs = [];
        public readonly List<byte> Bones = [];
        public readonly List<float> Weights = [];

        /// <summary>Parts without a picture lie beside others with one.</summary>
        public void FillUvs(int count)
        {
            while (Uvs.Count < count)
                Uvs.Add(Vector2.Zero);
        }

        public Mesh ToMesh()
        {
            if (Uvs.Count > 0)
                FillUvs(Positions.Count);
            return new Mesh
            {
                Name = name, Positions = [.. Positions], Normals = [.. Normals], Indices = [.. Indices], Coarse = Coarse.Count < Indices.Count ? [.. Coarse] : [], Colors = [.. Colors],
                Uvs = [.. Uvs], Bones = [.. Bones], Weights = [.. Weights], Bone = Bone,
            };
        }
    }
}
