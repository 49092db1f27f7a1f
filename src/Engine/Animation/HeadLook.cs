using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Turns neck and head towards something on top of whatever clip plays, and back when it is out of reach.</summary>
[Requires(typeof(Animator))]
public sealed class HeadLook : Component, IPoseAddition
{
    /// <summary>How far it turns aside for a mere glance.</summary>
    private const float Glance = 55;

    private int[] bones = [];
    private Animator animator = null!;
    private Skeleton? skeleton;
    private float strength, yaw, pitch;

    /// <summary>From the lowest to the head; they share the turn.</summary>
    public string[] Bones { get; set; } = ["neck1", "neck2", "head"];

    /// <summary>States in which it looks; none for always.</summary>
    public string[] In { get; set; } = [];

    /// <summary>Farthest turn to a side and up or down, in degrees.</summary>
    public float Yaw { get; set; } = 80;
    public float Pitch { get; set; } = 35;

    /// <summary>None looks at the main camera: the player's eye.</summary>
    [Hidden] public SceneObject? At { get; set; }

    /// <summary>Asked in all other states: a place that it glances at, such as one to which it is about to go.</summary>
    [Hidden] public Func<Vector3?>? Interest { get; set; }

    protected internal override void OnStart() => animator = Require<Animator>();

    protected internal override void LateTick()
    {
        bool stares = In.Length == 0;
        foreach (string state in In)
            stares |= animator.IsIn(state);
        bool looks = stares;
        Vector3 goal = default;
        if (!stares)
        {
            if (Interest?.Invoke() is { } place)
                (looks, goal) = (true, Object.ToLocal(place) with { Y = 0 });
        }
        else
        {
            if (!At)
                At = Camera.Main?.Object;
            looks = At;
            if (looks)
                goal = Object.ToLocal(At!.Position) - Height;
        }
        float wantedYaw = MathF.Atan2(goal.X, goal.Z) * Angles.ToDegrees;
        // What stands behind would wring the neck.
        looks &= MathF.Abs(wantedYaw) < Yaw + 50;
        float step = Time.Delta * (stares ? 8 : 3.5f), most = stares ? Yaw : Glance;
        strength = Math.Clamp(strength + (looks ? step : -step) * 0.6f, 0, 1);
        if (!looks)
            return;
        float wantedPitch = MathF.Atan2(goal.Y, new Vector2(goal.X, goal.Z).Length()) * Angles.ToDegrees;
        yaw += (Math.Clamp(wantedYaw, -most, most) - yaw) * Math.Min(step, 1);
        pitch += (Math.Clamp(wantedPitch, -Pitch, Pitch) - pitch) * Math.Min(step, 1);
    }

    private Vector3 Height => skeleton is not null && bones.Length > 0 ? skeleton.RestPoses[bones[^1]].Translation : Vector3.Zero;

    public void Adjust(BonePose pose)
    {
        if (skeleton != pose.Skeleton)
        {
            skeleton = pose.Skeleton;
            bones = [.. Bones.Select(skeleton.IndexOf).Where(b => b >= 0)];
        }
        if (strength <= 0 || bones.Length == 0)
            return;
        // Where the clip has the face look, measured from the way it looks at rest: straight ahead.
        int head = bones[^1];
        Matrix4x4.Invert(skeleton.RestPoses[head], out Matrix4x4 rest);
        Vector3 face = Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitZ, rest * pose.Matrices[head]));
        Quaternion wanted = Angles.Turn(face, Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(-pitch, yaw, 0)));
        float share = strength * strength * (3 - 2 * strength) / bones.Length;
        Quaternion part = Quaternion.Slerp(Quaternion.Identity, wanted, share);
        foreach (int bone in bones)
        {
            pose.Turn(bone, part);
            pose.Refresh(bone);
        }
    }
}
