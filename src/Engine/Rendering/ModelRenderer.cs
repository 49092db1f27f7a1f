using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Draws a model at its object's pose. With bones it is the pose source that hit zones and mounts hang on.</summary>
[Tag("model")]
public sealed class ModelRenderer : Component, IPoseSource
{
    [Short("m")] public Model? Model { get; set; }

    /// <summary>Shared with all who use the model, until <see cref="OwnMaterial"/> is asked for.</summary>
    public Material? Material { get; set; }
    public bool CastsShadow { get; set; } = true;

    [Hidden] public Material OwnMaterial => Material ??= new Material();

    /// <summary>Each bone in the model's space, as an animator left them; empty for rigid models.</summary>
    [Hidden] public Matrix4x4[] BonePoses { get; set; } = [];

    /// <summary>−1 for an unknown bone.</summary>
    public int BoneIndex(string bone) => Model?.Skeleton?.IndexOf(bone) ?? -1;

    public Matrix4x4 MountPose(int index)
    {
        Matrix4x4[] poses = BonePoses.Length > 0 ? BonePoses : Model?.Skeleton?.RestPoses ?? [];
        return (uint)index < (uint)poses.Length ? poses[index] : Matrix4x4.Identity;
    }
}
