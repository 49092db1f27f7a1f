using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Draws a model at its object's pose. With bones it is the pose source that hit zones and mounts hang on.</summary>
[Tag("model")]
public sealed class ModelRenderer : Component, IPoseSource
{
    private readonly List<SceneObject> mounts = [];

    private Past past;
    private PastBones? pastBones;
    private bool wasDrawn;

    [Short("m")] public Model? Model { get; set; }

    /// <summary>Shared with all who use the model, until <see cref="OwnMaterial"/> is asked for.</summary>
    public Material? Material { get; set; }
    public bool CastsShadow { get; set; } = true;

    /// <summary>Not drawn beyond this distance.</summary>
    public float Reach { get; set; } = float.PositiveInfinity;

    /// <summary>Drawn as if it were so many units nearer: it lies on the grass, and none of that before it.</summary>
    [Hidden] public float Lift { get; set; }

    /// <summary>What of it is lower, such as a head in a lake, stays where it is.</summary>
    [Hidden] public float LiftsAbove { get; set; }

    [Hidden] public Material OwnMaterial => Material ??= new Material();

    /// <summary>Each bone in the model's space; empty for rigid models and while nothing moves the bones.</summary>
    [Hidden]
    public Matrix4x4[] BonePoses
    {
        get => Twin ? Twin.BonePoses : Posing?.Matrices ?? field;
        set;
    } = [];

    /// <summary>Its bones stand as that one's do, as in a mirror.</summary>
    [Hidden] public ModelRenderer? Twin { get; set; }

    /// <summary>What moves the bones by clips, if anything does.</summary>
    internal Posing? Posing { get; private set; }

    /// <summary>Where it is drawn, and how its bones stand there.</summary>
    internal Matrix4x4 Place => past.Now(Object);
    internal Matrix4x4[] Bones
    {
        get
        {
            if (Twin)
                return Twin.Bones;
            wasDrawn = true;
            return Past.Share < 1 && pastBones is not null ? pastBones.Now(BonePoses) : BonePoses;
        }
    }

    internal void Remember()
    {
        past.Remember(Object);
        // Asking for the bones poses them: nobody needs those of a creature out of sight.
        if (!wasDrawn)
            pastBones?.Forget();
        else if (BonePoses.Length > 0)
            (pastBones ??= new PastBones()).Remember(BonePoses);
        wasDrawn = false;
    }

    protected internal override void OnEnabled() => Object.World.Shared<DrawList>().Add(this);
    protected internal override void OnDisabled() => Object.World.Shared<DrawList>().Remove(this);

    /// <summary>−1 for an unknown bone.</summary>
    public int BoneIndex(string bone) => Model?.Skeleton?.IndexOf(bone) ?? (Model is { IsStandIn: true } ? 0 : -1);

    /// <summary>Lets a bone carry an object that stands right below this one.</summary>
    public void Mount(SceneObject thing, int bone)
    {
        thing.MountOn(this, bone);
        if (!mounts.Contains(thing))
            mounts.Add(thing);
    }

    /// <summary>To be called when <see cref="BonePoses"/> changed, so that rays and cameras find hit zones and mounts where they are.</summary>
    public void MarkMountsMoved()
    {
        for (int i = mounts.Count - 1; i >= 0; i--)
        {
            if (mounts[i].IsDestroyed || !ReferenceEquals(mounts[i].Parent, Object))
                mounts.RemoveAt(i);
            else
                mounts[i].MarkMoved();
        }
    }

    /// <summary>None for a model without bones.</summary>
    internal Posing? LetMove(IBoneMover mover)
    {
        if (Model?.Skeleton is { } skeleton && (Posing?.Mover != mover || Posing.Pose.Skeleton != skeleton))
            Posing = new Posing(this, skeleton, mover);
        return Posing;
    }

    /// <summary>The bones stay as they are, free for others to move.</summary>
    internal void StopMoving(IBoneMover mover)
    {
        if (Posing?.Mover != mover)
            return;
        BonePoses = [.. Posing.Matrices];
        Posing = null;
    }

    /// <summary>Numbers after those of the bones stand for the hit zones, see <see cref="ZoneMount"/>.</summary>
    public Matrix4x4 MountPose(int index)
    {
        if (Model?.Skeleton is not { } skeleton || index < 0)
            return Matrix4x4.Identity;
        Matrix4x4[] poses = BonePoses.Length > 0 ? BonePoses : skeleton.RestPoses;
        if (index < poses.Length)
            return poses[index];
        index -= skeleton.Bones.Length;
        if ((uint)index >= (uint)Model.Zones.Length)
            return Matrix4x4.Identity;
        ModelZone zone = Model.Zones[index];
        Matrix4x4 middle = Matrix4x4.CreateScale(zone.Radius);
        middle.Translation = (zone.From + zone.To) / 2;
        return middle * skeleton.InverseBind[zone.Bone] * poses[zone.Bone];
    }

    /// <summary>Where something sits in the middle of a hit zone, its axes those of the model and one unit the zone's radius; −1 for an unknown zone.</summary>
    public int ZoneMount(string zone)
    {
        if (Model is { IsStandIn: true })
            return 0;
        int found = Model is null ? -1 : Array.FindIndex(Model.Zones, z => z.Name == zone);
        return found < 0 || Model!.Skeleton is null ? -1 : Model.Skeleton.Bones.Length + found;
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

    /// <param name="distance">Of its middle.</param>
    /// <param name="behind">Of its far end: what reaches far, such as a floor, is drawn after what stands on it.</param>
    internal bool IsSeenBy(View view, out float distance, out float behind)
    {
        Measure(out Vector3 centre, out float radius);
        distance = Vector3.Distance(centre, view.Eye);
        behind = distance + radius;
        return distance - radius < Reach && view.Sees(centre, radius);
    }
}
