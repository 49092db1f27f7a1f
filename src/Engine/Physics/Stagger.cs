using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Bones that were struck and swing back like springs, on top of whatever clip plays.</summary>
internal sealed class Stagger
{
    /// <summary>Degrees a second that strength 1 gives, and the most that a bone gives way.</summary>
    private const float Kick = 450, Most = 40;

    /// <summary>Back after half a second, having swung once past its place.</summary>
    private const float Stiffness = 190, Damping = 13;

    private record struct Swinging(int Bone, Vector3 Axis, float Angle, float Speed);

    private readonly List<Swinging> bones = [];

    public void Stop() => bones.Clear();

    public void Hit(ModelRenderer body, Vector3 at, Vector3 push)
    {
        Vector3 place = body.Object.ToLocal(at), way = Vector3.TransformNormal(push, body.Object.InverseMatrix);
        float strength = push.Length();
        if (strength < 1e-4f || body.Model?.Skeleton is not { } skeleton)
            return;
        int bone = 0;
        for (int b = 0; b < body.BonePoses.Length; b++)
            if (Vector3.DistanceSquared(body.BonePoses[b].Translation, place) < Vector3.DistanceSquared(body.BonePoses[bone].Translation, place))
                bone = b;
        // What carries the bone gives way too, each a little less.
        for (float share = 1; bone >= 0 && share > 0.2f; share *= 0.65f, bone = skeleton.Bones[bone].Parent)
        {
            Vector3 axis = Vector3.Cross(place - body.BonePoses[bone].Translation, way);
            if (axis.LengthSquared() > 1e-6f)
                bones.Add(new Swinging(bone, Vector3.Normalize(axis), 0, strength * Kick * share));
        }
    }

    /// <summary>False when nothing swings.</summary>
    public bool Swing(float time)
    {
        if (bones.Count == 0)
            return false;
        for (int i = bones.Count - 1; i >= 0; i--)
        {
            Swinging swing = bones[i];
            float speed = swing.Speed - (Stiffness * swing.Angle + Damping * swing.Speed) * time;
            bones[i] = swing with { Speed = speed, Angle = Math.Clamp(swing.Angle + speed * time, -Most, Most) };
            if (MathF.Abs(swing.Angle) < 0.1f && MathF.Abs(speed) < 2)
                bones.RemoveAt(i);
        }
        return true;
    }

    public void Adjust(BonePose pose)
    {
        int first = int.MaxValue;
        foreach (Swinging swing in bones)
        {
            pose.Turn(swing.Bone, Quaternion.CreateFromAxisAngle(swing.Axis, swing.Angle * Angles.ToRadians));
            first = Math.Min(first, swing.Bone);
        }
        if (bones.Count > 0)
            pose.Refresh(first);
    }
}
