using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering;

namespace Windage.Engine.Animation;

/// <summary>How a model's bones stand at one moment: mixed from clips, adjusted, and turned into matrices. Its arrays are reused for ever.</summary>
public sealed class BonePose(Skeleton skeleton)
{
    private readonly Vector3[] positions = new Vector3[skeleton.Bones.Length], scales = new Vector3[skeleton.Bones.Length];

    /// <summary>Sums of turns while mixing; made unit length when the matrices are.</summary>
    private readonly Quaternion[] rotations = new Quaternion[skeleton.Bones.Length];
    private bool scaled;
    private float total;

    public Skeleton Skeleton { get; } = skeleton;

    /// <summary>Each bone in the model's space.</summary>
    public Matrix4x4[] Matrices { get; } = [.. skeleton.RestPoses];

    /// <summary>Begins a new mix; what is mixed in first counts whole.</summary>
    public void Begin() => (total, scaled) = (0, false);

    /// <summary>Adds a clip at a share of its length, 0 to 1, by weight.</summary>
    public void Mix(ModelClip clip, float at, float weight)
    {
        int bones = positions.Length;
        float frame = Math.Clamp(at, 0, 1) * (clip.FrameCount - 1);
        int first = Math.Min((int)frame, clip.FrameCount - 2);
        float between = frame - first;
        if (Share(weight) is not (> 0 and var share))
            return;
        ReadOnlySpan<Vector3> p = clip.Positions.AsSpan(first * bones, 2 * bones);
        ReadOnlySpan<Vector4> r = MemoryMarshal.Cast<Quaternion, Vector4>(clip.Rotations.AsSpan(first * bones, 2 * bones));
        Span<Vector4> turns = MemoryMarshal.Cast<Quaternion, Vector4>(rotations.AsSpan());
        for (int b = 0; b < bones; b++)
        {
            Vector3 place = p[b] + (p[b + bones] - p[b]) * between;
            Vector4 turn = r[b] + (r[b + bones] - r[b]) * between;
            if (share < 1)
            {
                place = positions[b] + (place - positions[b]) * share;
                turn = turns[b] + ((Vector4.Dot(turn, turns[b]) < 0 ? -turn : turn) - turns[b]) * share;
            }
            positions[b] = place;
            turns[b] = turn;
        }
        MixScales(clip, first * bones, between, share);
    }

    /// <summary>Adds a pose that was kept, such as the one a fade began with.</summary>
    public void Mix(BonePose kept, float weight)
    {
        if (Share(weight) is not (> 0 and var share))
            return;
        Span<Vector4> turns = MemoryMarshal.Cast<Quaternion, Vector4>(rotations.AsSpan()), theirs = MemoryMarshal.Cast<Quaternion, Vector4>(kept.rotations.AsSpan());
        for (int b = 0; b < positions.Length; b++)
        {
            positions[b] = share < 1 ? positions[b] + (kept.positions[b] - positions[b]) * share : kept.positions[b];
            turns[b] = share < 1 ? turns[b] + ((Vector4.Dot(theirs[b], turns[b]) < 0 ? -theirs[b] : theirs[b]) - turns[b]) * share : theirs[b];
        }
        if (!kept.scaled && !scaled)
            return;
        for (int b = 0; b < scales.Length; b++)
            scales[b] = Vector3.Lerp(ScaleOf(b), kept.ScaleOf(b), share);
        scaled = true;
    }

    private void MixScales(ModelClip clip, int first, float between, float share)
    {
        if (clip.Scales.Length == 0 && !scaled)
            return;
        for (int b = 0; b < scales.Length; b++)
        {
            Vector3 size = clip.Scales.Length == 0 ? Skeleton.Bones[b].Scale : Vector3.Lerp(clip.Scales[first + b], clip.Scales[first + b + scales.Length], between);
            scales[b] = Vector3.Lerp(ScaleOf(b), size, share);
        }
        scaled = true;
    }

    private Vector3 ScaleOf(int bone) => scaled ? scales[bone] : Skeleton.Bones[bone].Scale;

    /// <summary>Turns weights into the part that the newest one has in the sum so far.</summary>
    private float Share(float weight)
    {
        if (weight <= 0)
            return 0;
        total += weight;
        return weight / total;
    }

    /// <summary>Works out the matrices; with nothing mixed in, those at rest.</summary>
    public void Finish()
    {
        if (total <= 0)
        {
            for (int b = 0; b < positions.Length; b++)
                (positions[b], rotations[b]) = (Skeleton.Bones[b].Position, Skeleton.Bones[b].Rotation);
            scaled = false;
        }
        for (int b = 0; b < rotations.Length; b++)
            rotations[b] = Quaternion.Normalize(rotations[b]);
        Refresh(0);
    }

    /// <summary>The same on the other side, for bones that mirror each other. Call <see cref="Refresh"/> or <see cref="Finish"/> afterwards.</summary>
    public void Mirror()
    {
        ReadOnlySpan<int> twins = Skeleton.Twins;
        for (int b = 0; b < positions.Length; b++)
        {
            int twin = twins[b];
            if (twin < b)
                continue;
            (positions[b], positions[twin]) = (Flip(positions[twin]), Flip(positions[b]));
            (rotations[b], rotations[twin]) = (Turned(rotations[twin]), Turned(rotations[b]));
            (scales[b], scales[twin]) = (scales[twin], scales[b]);
        }

        static Vector3 Flip(Vector3 v) => v with { X = -v.X };
        static Quaternion Turned(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);
    }

    /// <summary>Works out the matrices anew from this bone on: parents stand before their children.</summary>
    public void Refresh(int from)
    {
        for (int b = from; b < positions.Length; b++)
        {
            Matrix4x4 own = Matrix4x4.CreateFromQuaternion(rotations[b]);
            Vector3 size = ScaleOf(b);
            if (size != Vector3.One)
                own = Matrix4x4.CreateScale(size) * own;
            own.Translation = positions[b];
            int parent = Skeleton.Bones[b].Parent;
            Matrices[b] = parent < 0 ? own : own * Matrices[parent];
        }
    }

    // ---- for additions on top of the clips

    public ref Vector3 Position(int bone) => ref positions[bone];

    /// <summary>Within its parent.</summary>
    public ref Quaternion Rotation(int bone) => ref rotations[bone];

    /// <summary>Turns a bone about its own place, the turn given in the model's space. Call <see cref="Refresh"/> afterwards.</summary>
    public void Turn(int bone, Quaternion turn)
    {
        int parent = Skeleton.Bones[bone].Parent;
        Quaternion above = parent < 0 ? Quaternion.Identity : Scene.Angles.RotationOf(Matrices[parent]);
        rotations[bone] = Quaternion.Normalize(Quaternion.Inverse(above) * turn * above * rotations[bone]);
    }

    /// <summary>Moves a bone by a way given in the model's space. Call <see cref="Refresh"/> afterwards.</summary>
    public void Shift(int bone, Vector3 way)
    {
        int parent = Skeleton.Bones[bone].Parent;
        positions[bone] += parent < 0 ? way : Vector3.Transform(way, Quaternion.Inverse(Scene.Angles.RotationOf(Matrices[parent])));
    }
}
