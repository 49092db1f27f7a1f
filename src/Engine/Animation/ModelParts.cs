using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>
/// Lets the objects right below a model move its parts: each that has the name of a bone moves that bone by its own local pose. So clips of
/// a template work a bolt or a lid of a model that has no clips. An inactive one takes its part out of sight.
/// </summary>
[Requires(typeof(ModelRenderer))]
public sealed class ModelParts : Component
{
    private static readonly Vector3 OutOfSight = new(0, -20, 0);

    private ModelRenderer body = null!;
    private BonePose? pose;
    private (SceneObject Handle, int Bone)[] parts = [];
    private int seen = -1;

    protected internal override void OnCreated()
    {
        body = Object.Require<ModelRenderer>();
        if (body.Model?.Skeleton is not { } skeleton)
            return;
        pose = new BonePose(skeleton);
        parts = [.. Object.Children.Select(c => (c, c.Get<BoneMount>() is null ? skeleton.IndexOf(c.Name) : -1)).Where(p => p.Item2 >= 0)];
    }

    protected internal override void LateTick()
    {
        if (pose is null)
            return;
        int moved = 0;
        foreach (var (handle, _) in parts)
            moved = HashCode.Combine(moved, handle.Active, handle.LocalPosition, handle.LocalRotation);
        if (moved == seen)
            return;
        seen = moved;
        pose.Begin();
        pose.Finish();
        foreach (var (handle, bone) in parts)
        {
            pose.Position(bone) += Vector3.Transform(handle.Active ? handle.LocalPosition : OutOfSight, pose.Rotation(bone));
            pose.Rotation(bone) = Quaternion.Normalize(pose.Rotation(bone) * handle.LocalRotation);
        }
        pose.Refresh(0);
        body.BonePoses = pose.Matrices;
        body.MarkMountsMoved();
    }
}
