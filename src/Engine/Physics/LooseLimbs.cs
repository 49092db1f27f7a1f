using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Lets limbs of the model beside it come off: the body goes on without them, and each falls as a thing of its own. Stands after whatever else moves the bones.</summary>
[Requires(typeof(ModelRenderer))]
public sealed class LooseLimbs : Component, IPoseAddition
{
    /// <summary>Nothing of it is seen, yet no face loses its direction.</summary>
    private const float Gone = 1e-3f;

    private readonly List<int> lost = [];
    private ModelRenderer body = null!;

    /// <summary>What is seen where a limb was, on the body and on the limb: a model as large as the joint is wide.</summary>
    public Model? Stump { get; set; }
    public float StumpSize { get; set; } = 1;

    /// <summary>Bones from which a limb may come off at any moment: they are made ready while nobody waits for them.</summary>
    public string[] Likely { get; set; } = ["head", "arm1.L", "arm1.R", "arm2.L", "arm2.R", "leg2.L", "leg2.R"];

    /// <summary>Of a fallen limb.</summary>
    public float Mass { get; set; } = 0.6f;

    /// <summary>Whether the bone, or one that carries it, has come off.</summary>
    public bool HasLost(string bone)
    {
        if (body?.Model?.Skeleton is not { } skeleton)
            return false;
        for (int b = skeleton.IndexOf(bone); b >= 0; b = skeleton.Bones[b].Parent)
            if (lost.Contains(b))
                return true;
        return false;
    }

    /// <summary>Takes the limb off from this bone on and gives it, with a body that falls; none when it is off already, or there is no such bone.</summary>
    /// <param name="speed">In units a second; the spin in degrees.</param>
    public SceneObject? Drop(string bone, Vector3 speed, Vector3 spin)
    {
        if (body.Model is not { Skeleton: { } skeleton } model || skeleton.IndexOf(bone) is var at && at < 0 || HasLost(bone)
            || Resources.Load<Model>($"{model.Name}#{bone}") is not { } limb)
            return null;
        Matrix4x4 place = body.MountPose(at) * body.Object.Matrix;
        SceneObject fallen = new(bone) { LocalScale = body.Object.LossyScale };
        fallen.SetPose(place.Translation, Angles.RotationOf(place));
        ModelRenderer shown = fallen.Add<ModelRenderer>();
        (shown.Model, shown.Material) = (limb, body.Material);
        fallen.Add<HullCollider>();
        Body falls = fallen.Add(new Body { Mass = Mass, AngularDrag = 1.5f, IsDebris = true });
        (falls.Velocity, falls.AngularVelocity) = (speed, spin);
        Close(fallen, null, default);
        int above = skeleton.Bones[at].Parent;
        if (above >= 0)
            Close(body.Object, skeleton.Bones[above].Name, Vector3.Transform(skeleton.RestPoses[at].Translation, skeleton.InverseBind[above]));
        foreach (SceneObject zone in body.Object.Children.ToArray())
            if (zone.Get<BoneMount>() is { Bone.Length: > 0 } mount && IsBelow(skeleton, skeleton.IndexOf(mount.Bone), at))
                zone.Active = false;
        lost.Add(at);
        body.Posing?.Changed();
        return fallen;
    }

    private void Close(SceneObject thing, string? bone, Vector3 at)
    {
        if (Stump is null)
            return;
        SceneObject cap = new("Stump", thing);
        if (bone is not null)
            cap.Add(new BoneMount { Bone = bone });
        (cap.LocalPosition, cap.LocalScale) = (at, new Vector3(StumpSize));
        cap.Add<ModelRenderer>().Model = Stump;
    }

    private static bool IsBelow(Skeleton skeleton, int bone, int above)
    {
        while (bone >= 0 && bone != above)
            bone = skeleton.Bones[bone].Parent;
        return bone >= 0;
    }

    protected internal override void OnCreated()
    {
        body = Object.Require<ModelRenderer>();
        if (body.Model is not { Skeleton: { } skeleton, IsStandIn: false } model)
            return;
        foreach (string bone in Likely)
            if (skeleton.IndexOf(bone) >= 0)
                Resources.LoadAsync<Model>($"{model.Name}#{bone}");
    }

    void IPoseAddition.Adjust(BonePose pose)
    {
        foreach (int limb in lost)
        {
            Matrix4x4 joint = pose.Matrices[limb], none = Matrix4x4.CreateScale(Gone);
            none.Translation = joint.Translation;
            for (int b = limb; b < pose.Matrices.Length; b++)
                if (IsBelow(pose.Skeleton, b, limb))
                    pose.Matrices[b] = none;
        }
    }
}
