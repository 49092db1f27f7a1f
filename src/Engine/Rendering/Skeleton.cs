using System.Numerics;

namespace Windage.Engine.Rendering;

/// <summary>A bone at rest, within its parent. Parents stand before their children.</summary>
public readonly record struct Bone(string Name, int Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale);

/// <summary>The bones of a model at rest.</summary>
public sealed class Skeleton(Bone[] bones, Matrix4x4[] inverseBind)
{
    public Bone[] Bones { get; } = bones;

    /// <summary>It bends a skin; otherwise each bone carries a stiff part, and may lie far within it.</summary>
    public bool HasSkin { get; init; }

    /// <summary>From the model's space to each bone's, at rest.</summary>
    public Matrix4x4[] InverseBind { get; } = inverseBind;

    /// <summary>Each bone in the model's space, at rest.</summary>
    public Matrix4x4[] RestPoses { get; } = [.. inverseBind.Select(m => Matrix4x4.Invert(m, out Matrix4x4 pose) ? pose : Matrix4x4.Identity)];

    /// <summary>Of each bone the one on the other side, by names that end in ".L" and ".R"; those in the middle are their own.</summary>
    public int[] Twins => field ??= [.. Bones.Select((b, i) => b.Name switch
    {
        [.. var name, '.', 'L'] => IndexOf($"{name}.R"),
        [.. var name, '.', 'R'] => IndexOf($"{name}.L"),
        _ => i,
    })];

    /// <summary>−1 for an unknown name.</summary>
    public int IndexOf(string name) => Array.FindIndex(Bones, b => b.Name == name);
}
