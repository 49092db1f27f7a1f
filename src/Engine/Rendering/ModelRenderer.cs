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

    /// <summary>Not drawn beyond this distance.</summary>
    public float Reach { get; set; } = float.PositiveInfinity;

    [Hidden] public Material OwnMaterial => Material ??= new Material();

    /// <summary>Each bone in the model's space, as an animator left them; empty for rigid models.</summary>
    [Hidden] public Matrix4x4[] BonePoses { get; set; } = [];

    protected internal override void OnEnabled() => Object.World.Shared<DrawList>().Add(this);
    protected internal override void OnDisabled() => Object.World.Shared<DrawList>().Remove(this);

    /// <summary>−1 for an unknown bone.</summary>
    public int BoneIndex(string bone) => Model?.Skeleton?.IndexOf(bone) ?? -1;

    public Matrix4x4 MountPose(int index)
    {
        Matrix4x4[] poses = BonePoses.Length > 0 ? BonePoses : Model?.Skeleton?.RestPoses ?? [];
        return (uint)index < (uint)poses.Length ? poses[index] : Matrix4x4.Identity;
    }

    /// <summary>A ball round it in the world, wherever its bones may carry it.</summary>
    internal void Measure(out Vector3 centre, out float radius)
    {
        Matrix4x4 place = Object.Matrix;
        centre = Vector3.Transform((Model!.Min + Model.Max) / 2, place);
        float x = new Vector3(place.M11, place.M12, place.M13).LengthSquared(), y = new Vector3(place.M21, place.M22, place.M23).LengthSquared(),
            z = new Vector3(place.M31, place.M32, place.M33).LengthSquared();
        radius = (Model.Max - Model.Min).Length() * (Model.Skeleton is null ? 0.5f : 0.8f) * MathF.Sqrt(Math.Max(x, Math.Max(y, z)));
    }

    internal bool IsSeenBy(View view, out float distance)
    {
        Measure(out Vector3 centre, out float radius);
        distance = Vector3.Distance(centre, view.Eye);
        return distance - radius < Reach && view.Sees(centre, radius);
    }
}
