using System.Numerics;
using Jitter2.Dynamics.Constraints;
using Jitter2.LinearMath;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>A skeleton taken apart for one fall: a rigid part for each bone that has room of its own, joined where the bones meet.</summary>
internal sealed class FallingBones
{
    private const float Swing = 32, Twist = 12;

    /// <summary>A body stays on the slope where it fell.</summary>
    private const float Friction = 1;

    private readonly Simulation simulation;
    private readonly List<Rigid> parts = [];
    private readonly List<List<Collider>> shapes = [];

    /// <summary>Which part carries each bone, and how the bone stands in it.</summary>
    private readonly int[] partOf;
    private readonly Matrix4x4[] within, frames, inModel;

    public FallingBones(Ragdoll owner, ModelRenderer body, Skeleton skeleton, Simulation simulation, string[] locked)
    {
        this.simulation = simulation;
        Matrix4x4 place = body.Object.Matrix;
        Matrix4x4[] poses = [.. (body.BonePoses.Length > 0 ? body.BonePoses : skeleton.RestPoses).Select(p => p * place)];
        partOf = new int[poses.Length];
        (within, inModel) = (new Matrix4x4[poses.Length], new Matrix4x4[poses.Length]);

        List<Collider>[] onBone = [.. poses.Select(_ => new List<Collider>())];
        foreach (Collider collider in body.Object.GetAllInChildren<Collider>(inactive: true))
            if (collider is ConvexCollider && collider.Object.BoneOf(body) is >= 0 and var bone)
            {
                collider.Place();
                onBone[bone].Add(collider);
            }

        List<int> roots = [];
        for (int b = 0; b < poses.Length; b++)
        {
            int above = skeleton.Bones[b].Parent is >= 0 and var parent ? partOf[parent] : -1;
            bool own = onBone[b].Count > 0 && (above < 0 || !Array.Exists(locked, skeleton.Bones[b].Name.Contains) && !Covers(shapes[above], onBone[b]));
            if (own)
            {
                roots.Add(b);
                shapes.Add([]);
            }
            partOf[b] = own ? shapes.Count - 1 : above;
            if (partOf[b] >= 0)
                shapes[partOf[b]].AddRange(onBone[b]);
        }
        if (roots.Count == 0)
        {
            roots.Add(0);
            shapes.Add([]);
        }

        float[] rooms = [.. shapes.Select(Room)];
        float all = rooms.Sum();
        for (int i = 0; i < roots.Count; i++)
        {
            Matrix4x4 pose = poses[roots[i]];
            // No part so light that the others throw it about.
            float mass = owner.Mass * MathF.Max(rooms[i] / all, 0.04f);
            parts.Add(simulation.Add(shapes[i], pose.Translation, Angles.RotationOf(pose), mass, owner));
            parts[^1].Body.Friction = Friction;
        }
        frames = new Matrix4x4[parts.Count];
        Blend(1);
        for (int b = 0; b < poses.Length; b++)
        {
            partOf[b] = Math.Max(partOf[b], 0);
            Matrix4x4.Invert(frames[partOf[b]], out Matrix4x4 inverse);
            within[b] = poses[b] * inverse;
        }
        for (int i = 1; i < roots.Count; i++)
            if (skeleton.Bones[roots[i]].Parent is >= 0 and var parent)
                Join(skeleton, roots, partOf[parent], i, poses);
    }

    public Rigid Trunk => parts[0];

    /// <summary>Below the trunk, as low as the lowest part.</summary>
    public Vector3 Foot
    {
        get
        {
            float lowest = float.PositiveInfinity;
            for (int i = 0; i < parts.Count; i++)
                foreach (RigidShape shape in parts[i].Shapes)
                    lowest = MathF.Min(lowest, shape.Solid.Moved(parts[i].Frame).Box().Min.Y);
            return Trunk.Middle with { Y = shapes[0].Count > 0 ? lowest : Trunk.Middle.Y };
        }
    }

    public void Push(Vector3 speed)
    {
        foreach (Rigid part in parts)
            part.Body.Velocity += (JVector)speed;
    }

    public void PushAt(Vector3 speed, Vector3 at)
    {
        if (speed == default)
            return;
        Rigid nearest = parts.MinBy(p => Vector3.DistanceSquared(p.NearestPoint(at), at))!;
        nearest.Body.Velocity += (JVector)speed;
        nearest.Turn(Vector3.Cross(nearest.NearestPoint(at) - nearest.Middle, speed * nearest.Body.Mass));
    }

    /// <summary>Flesh damps what bones would do.</summary>
    public void Slow(float drag)
    {
        foreach (Rigid part in parts)
            part.Body.Damping = (Math.Clamp(drag * Clock.FixedLength, 0, 1), Math.Clamp((drag + 3) * Clock.FixedLength, 0, 1));
    }

    public void Blend(float between)
    {
        for (int i = 0; i < parts.Count; i++)
        {
            var (position, rotation) = parts[i].Blend(between);
            frames[i] = Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);
        }
    }

    /// <summary>Each bone in the space of the model that stands there.</summary>
    public Matrix4x4[] InModel(in Matrix4x4 place)
    {
        Matrix4x4.Invert(place, out Matrix4x4 inverse);
        for (int b = 0; b < inModel.Length; b++)
            inModel[b] = within[b] * frames[partOf[b]] * inverse;
        return inModel;
    }

    public void Remove()
    {
        foreach (Rigid part in parts)
            simulation.Remove(part);
    }

    private void Join(Skeleton skeleton, List<int> roots, int above, int part, Matrix4x4[] poses)
    {
        int bone = roots[part], parent = roots[above];
        Vector3 joint = poses[bone].Translation, axis = parts[part].Middle - joint;
        simulation.Join<BallSocket>(parts[above], parts[part]).Initialize(joint);
        if (axis.LengthSquared() < 1e-4f)
            return;
        // It may swing about the way in which it points at rest, wherever the clip has it now.
        Matrix4x4.Invert(poses[bone], out Matrix4x4 toBone);
        Vector3 rest = Vector3.TransformNormal(Vector3.TransformNormal(axis, toBone), skeleton.RestPoses[bone]);
        rest = Vector3.TransformNormal(Vector3.TransformNormal(rest, skeleton.InverseBind[parent]), poses[parent]);
        simulation.Join<ConeLimit>(parts[above], parts[part]).Initialize(rest, axis, AngularLimit.FromDegree(0, Swing));
        simulation.Join<TwistAngle>(parts[above], parts[part]).Initialize(axis, axis, AngularLimit.FromDegree(-Twist, Twist));
    }

    /// <summary>Whether shapes lie wholly within others, as a heart in a chest: they are no part of their own.</summary>
    private static bool Covers(List<Collider> outer, List<Collider> inner)
    {
        foreach (Collider collider in inner)
        {
            Solid solid = ((ConvexCollider)collider).Solid;
            for (int i = 0; i < solid.PointCount; i++)
            {
                Vector3 point = solid.Point(i);
                if (!outer.Exists(o => Vector3.Distance(((ConvexCollider)o).Solid.Nearest(point), point) < 0.05f))
                    return false;
            }
        }
        return true;
    }

    private static float Room(List<Collider> colliders)
    {
        float sum = 0.01f;
        foreach (Collider collider in colliders)
        {
            Vector3 size = ((ConvexCollider)collider).Solid.Box().Size;
            sum = MathF.Max(sum, size.X * size.Y * size.Z);
        }
        return sum;
    }
}
