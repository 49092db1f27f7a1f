using System.Numerics;
using System.Text.Json;

namespace Windage.Engine.Rendering;

/// <summary>A node of a model file, in the file's own space.</summary>
internal sealed class GlbNode(JsonElement json)
{
    /// <summary>Whoever walks deeper trees runs out of stack.</summary>
    private const int MostDepth = 200;

    public JsonElement Json { get; } = json;
    public string Name { get; } = json.TryGetProperty("name", out JsonElement name) ? name.GetString()! : "";

    /// <summary>−1 for none.</summary>
    public int Mesh { get; } = GlbFile.Number(json, "mesh", -1);
    public int Skin { get; } = GlbFile.Number(json, "skin", -1);
    public GlbNode? Parent { get; private set; }
    public List<GlbNode> Children { get; } = [];
    public Matrix4x4 Local { get; } = ReadPose(json);
    public Matrix4x4 World { get; private set; }

    public void Adopt(GlbNode child)
    {
        if (child.Parent is not null || child == this)
            throw new InvalidDataException($"node '{child.Name}' has two parents");
        child.Parent = this;
        Children.Add(child);
    }

    public void Place(in Matrix4x4 above, int depth = 0)
    {
        if (depth > MostDepth)
            throw new InvalidDataException($"nodes hang on each other more than {MostDepth} deep");
        World = Local * above;
        foreach (GlbNode child in Children)
            child.Place(World, depth + 1);
    }

    private static Matrix4x4 ReadPose(JsonElement json)
    {
        if (json.TryGetProperty("matrix", out JsonElement whole))
        {
            Matrix4x4 matrix = default;
            for (int i = 0; i < 16; i++)
                matrix[i / 4, i % 4] = whole[i].GetSingle();
            return matrix;
        }
        Matrix4x4 pose = Matrix4x4.Identity;
        if (json.TryGetProperty("scale", out JsonElement s))
            pose = Matrix4x4.CreateScale(s[0].GetSingle(), s[1].GetSingle(), s[2].GetSingle());
        if (json.TryGetProperty("rotation", out JsonElement r))
            pose *= Matrix4x4.CreateFromQuaternion(new Quaternion(r[0].GetSingle(), r[1].GetSingle(), r[2].GetSingle(), r[3].GetSingle()));
        if (json.TryGetProperty("translation", out JsonElement t))
            pose.Translation = new Vector3(t[0].GetSingle(), t[1].GetSingle(), t[2].GetSingle());
        return pose;
    }
}
