using System.Numerics;
using Windage.Engine.Assets;

namespace Windage.Engine.Rendering;

/// <summary>
/// Gives one part of a model as a model of its own, for things that fly apart: "targets/melon#piece1" lies about its own place. Of a creature,
/// "creatures/zombie#arm2.L" is the limb from that bone on, closed where it came off; of a person, "people/scout#hat" is what she wears.
/// </summary>
internal static class PartModel
{
    /// <summary>Begins the names of meshes that can be taken off: "people/scout#hat".</summary>
    internal const string Piece = "piece_";

    /// <summary>So much of a corner has to belong to the limb for its faces to come along.</summary>
    private const float Belongs = 0.35f;

    /// <summary>None for other names.</summary>
    public static Model? Make(string name)
    {
        int mark = name.IndexOf('#');
        if (mark < 0 || !Resources.Exists<Model>(name[..mark]) || Resources.Load<Model>(name[..mark]) is not { Skeleton: { } skeleton } whole)
            return null;
        string part = name[(mark + 1)..];
        if (Array.FindAll(whole.Meshes, m => m.Name == Piece + part) is { Length: > 0 } worn)
            return Worn(name, whole, worn);
        int bone = skeleton.IndexOf(part);
        if (bone < 0)
            return null;
        Matrix4x4 home = skeleton.InverseBind[bone];
        Mesh[] meshes = [.. whole.Meshes.Where(m => m.Bone == bone).Select(m => Alone(m, home))];
        if (meshes.Length == 0)
            meshes = [.. whole.Meshes.Select(m => Limb(m, skeleton, bone)).OfType<Mesh>()];
        if (meshes.Length == 0)
            return null;
        IEnumerable<Vector3> places = meshes.SelectMany(m => m.Positions);
        return new Model
        {
            Name = name, Meshes = meshes, Min = places.Aggregate(Vector3.Min), Max = places.Aggregate(Vector3.Max),
            // A coat is painted on what bones bend, and be it a single one that never does.
            Skeleton = meshes[0].IsSkinned ? new Skeleton([new Bone("limb", -1, default, Quaternion.Identity, Vector3.One)], [Matrix4x4.Identity]) : null,
            Coat = whole.Coat, CoatFile = whole.CoatFile,
        };
    }

    /// <summary>Keeps all bones and clips, so that it moves with whoever wears it.</summary>
    private static Model Worn(string name, Model whole, Mesh[] meshes) => new()
    {
        Name = name, Meshes = meshes, Skeleton = whole.Skeleton, Clips = whole.Clips, Zones = whole.Zones, Coat = whole.Coat, CoatFile = whole.CoatFile,
        Min = whole.Min, Max = whole.Max,
    };

    private static Mesh Alone(Mesh mesh, Matrix4x4 home) => new()
    {
        Name = mesh.Name, Indices = mesh.Indices, Colors = mesh.Colors, Uvs = mesh.Uvs,
        Positions = [.. mesh.Positions.Select(p => Vector3.Transform(p, home))],
        Normals = [.. mesh.Normals.Select(n => Vector3.TransformNormal(n, home))],
    };

    /// <summary>What the body holds of a corner is drawn in to the joint: so the skin closes over it.</summary>
    private static Mesh? Limb(Mesh mesh, Skeleton skeleton, int bone)
    {
        if (!mesh.IsSkinned)
            return null;
        bool[] within = new bool[skeleton.Bones.Length];
        for (int b = bone; b < within.Length; b++)
            within[b] = b == bone || skeleton.Bones[b].Parent is >= 0 and var parent && within[parent];
        float[] share = new float[mesh.Positions.Length];
        for (int i = 0; i < mesh.Bones.Length; i++)
            if (within[mesh.Bones[i]])
                share[i / 4] += mesh.Weights[i];
        List<int> kept = [];
        Dictionary<int, ushort> places = [];
        List<ushort> indices = [];
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            ReadOnlySpan<ushort> face = mesh.Indices.AsSpan(i, 3);
            if (share[face[0]] < Belongs && share[face[1]] < Belongs && share[face[2]] < Belongs)
                continue;
            foreach (ushort corner in face)
            {
                if (!places.TryGetValue(corner, out ushort at))
                {
                    places.Add(corner, at = (ushort)kept.Count);
                    kept.Add(corner);
                }
                indices.Add(at);
            }
        }
        if (kept.Count == 0)
            return null;
        Matrix4x4 home = skeleton.InverseBind[bone];
        return new Mesh
        {
            Name = mesh.Name, Indices = [.. indices],
            Positions = [.. kept.Select(v => Vector3.Transform(mesh.Positions[v], home) * Math.Min(share[v], 1))],
            Normals = [.. kept.Select(v => Vector3.TransformNormal(mesh.Normals[v], home))],
            Colors = mesh.Colors.Length > 0 ? [.. kept.Select(v => mesh.Colors[v])] : [],
            Uvs = mesh.Uvs.Length > 0 ? [.. kept.Select(v => mesh.Uvs[v])] : [],
            Bones = new byte[kept.Count * 4],
            Weights = [.. Enumerable.Range(0, kept.Count * 4).Select(static i => i % 4 == 0 ? 1f : 0)],
        };
    }
}
