using System.Numerics;
using Windage.Engine.Assets;

namespace Windage.Engine.Rendering;

/// <summary>Gives one part of a model as a model of its own, for things that fly apart: "targets/melon#piece1" lies about its own place.</summary>
internal static class PartModel
{
    /// <summary>None for other names.</summary>
    public static Model? Make(string name)
    {
        int mark = name.IndexOf('#');
        if (mark < 0 || !Resources.Exists<Model>(name[..mark]) || Resources.Load<Model>(name[..mark]) is not { Skeleton: { } skeleton } whole)
            return null;
        int bone = skeleton.IndexOf(name[(mark + 1)..]);
        Mesh[] meshes = [.. whole.Meshes.Where(m => bone >= 0 && m.Bone == bone).Select(m => Alone(m, skeleton.InverseBind[bone]))];
        if (meshes.Length == 0)
            return null;
        IEnumerable<Vector3> places = meshes.SelectMany(m => m.Positions);
        return new Model { Name = name, Meshes = meshes, Min = places.Aggregate(Vector3.Min), Max = places.Aggregate(Vector3.Max) };
    }

    private static Mesh Alone(Mesh mesh, Matrix4x4 home) => new()
    {
        Name = mesh.Name, Indices = mesh.Indices, Colors = mesh.Colors, Uvs = mesh.Uvs,
        Positions = [.. mesh.Positions.Select(p => Vector3.Transform(p, home))],
        Normals = [.. mesh.Normals.Select(n => Vector3.TransformNormal(n, home))],
    };
}
