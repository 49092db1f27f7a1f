namespace Windage.Battle.Shooter.Weapons;

/// <summary>The player's arms: the hands lie on the marks of the weapon, whatever it does, and the elbows follow.</summary>
[Requires(typeof(ModelRenderer))]
public sealed class GunHands : Component
{
    private readonly record struct Arm(int Upper, int Lower, int Hand, Vector3 Elbow);

    /// <summary>How straight an arm gets.</summary>
    private const float Stretch = 0.93f;

    private ModelRenderer body = null!;
    private BonePose? pose;
    private Arm right, left;
    private ModelClip? fingers;

    /// <summary>Bones from the shoulder down, with a star for their numbers.</summary>
    public string RightBones { get; set; } = "arm*.R";
    public string LeftBones { get; set; } = "arm*.L";

    /// <summary>Where the elbows point: to the side, up, ahead. Mirrored for the left one.</summary>
    public Vector3 Elbows { get; set; } = new(0.7f, -1, -0.2f);

    /// <summary>None leaves the arms as they were.</summary>
    [Hidden] public HeldWeapon? Weapon { get; set; }

    protected override void OnCreated()
    {
        body = Require<ModelRenderer>();
        if (body.Model?.Skeleton is not { } skeleton)
            return;
        pose = new BonePose(skeleton);
        right = Find(RightBones, Elbows);
        left = Find(LeftBones, Elbows with { X = -Elbows.X });

        Arm Find(string name, Vector3 elbow) => new(Bone(name, '1'), Bone(name, '2'), Bone(name, '3'), elbow);
        int Bone(string name, char number) => skeleton.IndexOf(name.Replace('*', number));
    }

    /// <summary>How the fingers close round it: a clip of the arms' model.</summary>
    public void TakeGrip(string clip) => fingers = clip.Length > 0 ? body.Model?.Clip(clip) : null;

    protected override void LateTick()
    {
        if (pose is null || Weapon is not { } held || !held)
            return;
        pose.Begin();
        if (fingers is not null)
            pose.Mix(fingers, 0, 1);
        pose.Finish();
        Reach(right, held.RightHand(Object.InverseMatrix));
        Reach(left, held.LeftHand(Object.InverseMatrix));
        body.BonePoses = pose.Matrices;
        body.MarkMountsMoved();
    }

    /// <summary>Two bones and a goal leave open only where the elbow goes.</summary>
    private void Reach(in Arm arm, in Matrix4x4 own)
    {
        if (arm.Upper < 0 || arm.Lower < 0 || arm.Hand < 0)
            return;
        Vector3 shoulder = pose!.Matrices[arm.Upper].Translation, elbow = pose.Matrices[arm.Lower].Translation, wrist = pose.Matrices[arm.Hand].Translation;
        float upper = Vector3.Distance(shoulder, elbow), lower = Vector3.Distance(elbow, wrist);
        Vector3 way = own.Translation - shoulder;
        float length = way.Length(), longest = (upper + lower) * Stretch;
        way /= length;
        if (length > longest)
        {
            // Nobody sees the shoulder, so it comes along.
            Vector3 nearer = way * (length - longest);
            pose.Shift(arm.Upper, nearer);
            pose.Refresh(arm.Upper);
            (shoulder, elbow, length) = (shoulder + nearer, elbow + nearer, longest);
        }
        length = Math.Max(length, MathF.Abs(upper - lower) + 1e-3f);
        Vector3 aside = Vector3.Normalize(arm.Elbow - way * Vector3.Dot(arm.Elbow, way));
        float cosine = Math.Clamp((upper * upper + length * length - lower * lower) / (2 * upper * length), -1, 1);
        Vector3 bend = shoulder + (way * cosine + aside * MathF.Sqrt(1 - cosine * cosine)) * upper;
        pose.Turn(arm.Upper, Angles.Turn(elbow - shoulder, bend - shoulder));
        pose.Refresh(arm.Upper);
        pose.Turn(arm.Lower, Angles.Turn(pose.Matrices[arm.Hand].Translation - bend, shoulder + way * length - bend));
        pose.Refresh(arm.Lower);
        pose.Turn(arm.Hand, Angles.RotationOf(own) * Quaternion.Inverse(Angles.RotationOf(pose.Matrices[arm.Hand])));
        pose.Refresh(arm.Hand);
    }
}
