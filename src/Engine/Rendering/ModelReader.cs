using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;
using Windage.Engine.Animation;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>
/// Reads .glb files. They come in metres and right-handed; x is negated here and nowhere else, and one metre becomes five units,
/// except for what lies in models/weapons, which the weapon rig enlarges itself.
/// </summary>
public sealed class ModelReader
{
    private const float UnitsPerMetre = 5;

    private readonly ModelRoot file;
    private readonly JsonObject extras = [];
    private readonly float scale;

    /// <summary>The nodes that became bones, parents first.</summary>
    private readonly List<Node> joints = [];
    private readonly Dictionary<int, int> boneOf = [];

    private ModelReader(ModelRoot file, float scale) => (this.file, this.scale) = (file, scale);

    public static Model Read(string name, string path)
    {
        ModelRoot root;
        try
        {
            root = ModelRoot.Load(path, new ReadSettings { Validation = ValidationMode.Skip });
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            throw new InvalidDataException($"no readable .glb file ({e.Message.ReplaceLineEndings(" ")})", e);
        }
        bool inMetres = name.StartsWith("weapons/", StringComparison.OrdinalIgnoreCase);
        return new ModelReader(root, inMetres ? 1 : UnitsPerMetre).Read(name);
    }

    private Model Read(string name)
    {
        foreach (Node node in file.LogicalNodes)
            Gather(node.Extras);
        FindJoints();
        Skeleton? skeleton = joints.Count > 0 ? ReadSkeleton() : null;
        Mesh[] meshes = new MeshCollector(this).Collect(file.LogicalNodes);
        if (meshes.Length == 0)
            throw new InvalidDataException("the file holds no triangles");
        Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (Mesh mesh in meshes)
            foreach (Vector3 p in mesh.Positions)
                (min, max) = (Vector3.Min(min, p), Vector3.Max(max, p));
        return new Model
        {
            Name = name,
            Meshes = meshes,
            Skeleton = skeleton,
            Clips = skeleton is null ? [] : new ClipReader(extras["clips"], skeleton, joints, scale).Read(file.LogicalAnimations),
            Zones = skeleton is null ? [] : ReadZones(skeleton),
            Extras = JsonDocument.Parse(extras.ToJsonString()).RootElement,
            Min = min,
            Max = max,
        };
    }

    /// <summary>Blender writes nested data as text, so a text that holds an object is opened.</summary>
    private void Gather(JsonNode? from)
    {
        if (from is not JsonObject found)
            return;
        foreach (var (key, value) in found)
        {
            if (value is JsonValue text && text.TryGetValue(out string? inner) && inner.StartsWith('{'))
                Gather(JsonNode.Parse(inner));
            else
                extras[key] = value?.DeepClone();
        }
    }

    /// <summary>A skin's joints; without a skin all nodes, when clips move them or empty ones mark places.</summary>
    private void FindJoints()
    {
        HashSet<Node> wanted = [];
        foreach (Skin skin in file.LogicalSkins)
            wanted.UnionWith(skin.Joints);
        if (wanted.Count == 0 && (file.LogicalAnimations.Count > 0 || file.LogicalNodes.Any(n => n.Mesh is null && !n.VisualChildren.Any())))
            wanted = [.. file.LogicalNodes];
        foreach (Node node in file.DefaultScene.VisualChildren)
            Walk(node);
        if (joints.Count > byte.MaxValue)
            throw new InvalidDataException($"{joints.Count} bones, at most {byte.MaxValue} are possible");

        void Walk(Node node)
        {
            if (wanted.Contains(node))
            {
                boneOf[node.LogicalIndex] = joints.Count;
                joints.Add(node);
            }
            foreach (Node child in node.VisualChildren)
                Walk(child);
        }
    }

    private Skeleton ReadSkeleton()
    {
        Bone[] bones = new Bone[joints.Count];
        Matrix4x4[] inverse = new Matrix4x4[joints.Count];
        for (int i = 0; i < bones.Length; i++)
        {
            Node node = joints[i];
            int parent = node.VisualParent is { } above && boneOf.TryGetValue(above.LogicalIndex, out int index) ? index : -1;
            // What stands above the bones, such as an armature that was moved, goes into the topmost one.
            Matrix4x4 rest = parent < 0 ? node.WorldMatrix : node.LocalMatrix;
            if (!Matrix4x4.Decompose(rest, out Vector3 size, out Quaternion turn, out Vector3 at))
                throw new InvalidDataException($"bone '{node.Name}' is skewed; apply its parents' scale");
            bones[i] = new Bone(node.Name ?? "", parent, Place(at), Turn(turn), size);
            Matrix4x4.Invert(Convert(node.WorldMatrix), out inverse[i]);
        }
        foreach (Skin skin in file.LogicalSkins)
            for (int i = 0; i < skin.Joints.Count; i++)
                inverse[boneOf[skin.Joints[i].LogicalIndex]] = Convert(skin.InverseBindMatrices[i]);
        return new Skeleton(bones, inverse);
    }

    private ModelZone[] ReadZones(Skeleton skeleton)
    {
        if (extras["zones"] is not JsonArray list)
            return [];
        return [.. list.Select(zone =>
        {
            string bone = (string?)zone!["bone"] ?? "";
            int index = skeleton.IndexOf(bone);
            if (index < 0)
                throw new InvalidDataException($"hit zone '{zone["name"]}' hangs on an unknown bone '{bone}'");
            return new ModelZone((string?)zone["name"] ?? "", index, Point(zone["a"]), Point(zone["b"]), (float)zone["r"]! * scale);
        })];

        Vector3 Point(JsonNode? p) => Place(new Vector3((float)p![0]!, (float)p[1]!, (float)p[2]!));
    }

    /// <summary>The nearest bone at or above a node; −1 for none.</summary>
    internal int BoneAbove(Node? node)
    {
        for (; node is not null; node = node.VisualParent)
            if (boneOf.TryGetValue(node.LogicalIndex, out int bone))
                return bone;
        return -1;
    }

    internal int BoneOf(Node node) => boneOf[node.LogicalIndex];

    internal Vector3 Place(Vector3 p) => new Vector3(-p.X, p.Y, p.Z) * scale;

    internal static Vector3 Mirror(Vector3 v) => v with { X = -v.X };

    internal static Quaternion Turn(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    private Matrix4x4 Convert(Matrix4x4 m)
    {
        (m.M12, m.M13, m.M21, m.M31) = (-m.M12, -m.M13, -m.M21, -m.M31);
        m.Translation = Place(m.Translation);
        return m;
    }
}
