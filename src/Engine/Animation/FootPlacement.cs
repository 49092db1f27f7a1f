using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>
/// Lets each leg end on the ground below it, so that nobody hovers on a slope. Clips are made for level ground: the body leans with the
/// slope, and the legs bend and stretch for the rest.
/// </summary>
[Requires(typeof(Animator))]
public sealed class FootPlacement : Component, IPoseAddition
{
    private readonly record struct Leg(int Upper, int Lower, int End, int Toe, Vector3 Foot);

    private const float Highest = 3;

    /// <summary>The body leans less than the ground.</summary>
    private const float BodyShare = 0.75f;

    private Leg[] legs = [];
    private float[] heights = [];
    private Animator animator = null!;
    private Skeleton? skeleton;
    private float strength = 1;
    private int next;
    private bool seen;

    /// <summary>Bone names with a star for the numbers from the hip down.</summary>
    public string[] Legs { get; set; } = ["fore*.L", "hind*.R", "fore*.R", "hind*.L"];
    public string[] Ground { get; set; } = ["Ground"];

    /// <summary>States in which the legs are left alone.</summary>
    public string[] NotIn { get; set; } = [];

    protected internal override void OnStart() => animator = Require<Animator>();

    protected internal override void Tick()
    {
        // One leg a frame, and only while somebody looks.
        if (!seen || legs.Length == 0)
            return;
        seen = false;
        bool stands = true;
        foreach (string state in NotIn)
            stands &= !animator.IsIn(state);
        strength = Math.Clamp(strength + (stands ? Time.Delta : -Time.Delta) * 4, 0, 1);
        next = (next + 1) % legs.Length;
        Vector3 up = Object.Up, foot = Object.ToWorld(legs[next].Foot);
        float size = Object.LossyScale.Y;
        float height = Rays.Cast(foot + up * Highest * size, -up, out Hit hit, 2 * Highest * size, Layers.Mask(Ground)) ? Highest - hit.Distance / size : 0;
        heights[next] += (height - heights[next]) * 0.5f;
    }

    public void Adjust(BonePose pose)
    {
        seen = true;
        if (skeleton != pose.Skeleton)
            FindLegs(pose.Skeleton);
        if (strength <= 0 || legs.Length == 0)
            return;
        float most = 0, mean = 0;
        foreach (float height in heights)
            (most, mean) = (Math.Max(most, MathF.Abs(height)), mean + height / heights.Length);
        if (most < 0.02f)
            return;
        Vector2 slope = Slope(mean) * strength;
        Span<Vector3> goals = stackalloc Vector3[legs.Length];
        for (int i = 0; i < legs.Length; i++)
        {
            // The ground counts under the toe, wherever the rest of the leg is in its stride.
            Vector3 end = pose.Matrices[legs[i].End].Translation, step = pose.Matrices[legs[i].Toe].Translation - legs[i].Foot;
            goals[i] = end + new Vector3(0, heights[i] * strength + slope.X * step.X + slope.Y * step.Z, 0);
        }
        Quaternion lean = Angles.Turn(Vector3.UnitY, new Vector3(-slope.X, 1 / BodyShare, -slope.Y));
        for (int b = 0; b < skeleton!.Bones.Length; b++)
            if (skeleton.Bones[b].Parent < 0)
            {
                // A little lower, so that the downhill legs need not be longer than they are.
                pose.Position(b).Y += (mean - slope.Length() * 0.3f) * strength;
                pose.Turn(b, lean);
            }
        pose.Refresh(0);
        for (int i = 0; i < legs.Length; i++)
            Reach(pose, legs[i], goals[i], lean);
    }

    /// <summary>How much the ground rises to the right and ahead, by the heights at the feet.</summary>
    private Vector2 Slope(float mean)
    {
        Vector3 middle = Vector3.Zero;
        foreach (Leg leg in legs)
            middle += leg.Foot / legs.Length;
        Vector2 rise = Vector2.Zero, span = new(1e-3f);
        for (int i = 0; i < legs.Length; i++)
        {
            Vector2 from = new(legs[i].Foot.X - middle.X, legs[i].Foot.Z - middle.Z);
            rise += from * (heights[i] - mean);
            span += from * from;
        }
        return Vector2.Clamp(rise / span, new Vector2(-1), Vector2.One);
    }

    /// <summary>Bends a leg so that its end comes to a point, and gives the foot back the direction it had before the body leaned.</summary>
    private static void Reach(BonePose pose, in Leg leg, Vector3 goal, Quaternion lean)
    {
        Vector3 hip = pose.Matrices[leg.Upper].Translation, knee = pose.Matrices[leg.Lower].Translation, end = pose.Matrices[leg.End].Translation;
        Vector3 way = goal - hip;
        float upper = Vector3.Distance(hip, knee), lower = Vector3.Distance(knee, end);
        float length = Math.Clamp(way.Length(), MathF.Abs(upper - lower) * 1.02f + 1e-3f, (upper + lower) * 0.999f);
        way = Vector3.Normalize(way);
        Vector3 bend = knee - hip - way * Vector3.Dot(knee - hip, way);
        if (bend.LengthSquared() < 1e-6f)
            return;
        float cosine = Math.Clamp((upper * upper + length * length - lower * lower) / (2 * upper * length), -1, 1);
        Vector3 newKnee = hip + (way * cosine + Vector3.Normalize(bend) * MathF.Sqrt(1 - cosine * cosine)) * upper;
        Quaternion first = Angles.Turn(knee - hip, newKnee - hip);
        pose.Turn(leg.Upper, first);
        pose.Refresh(leg.Upper);
        Quaternion second = Angles.Turn(pose.Matrices[leg.End].Translation - newKnee, hip + way * length - newKnee);
        pose.Turn(leg.Lower, second);
        pose.Refresh(leg.Lower);
        pose.Turn(leg.End, Quaternion.Inverse(second * first * lean));
        pose.Refresh(leg.End);
    }

    private void FindLegs(Skeleton found)
    {
        skeleton = found;
        legs = [.. Legs.Select(name => new Leg(Bone(name, '1'), Bone(name, '2'), Bone(name, '3'), Math.Max(Bone(name, '4'), Bone(name, '3')), default)).Where(l => l.Upper >= 0 && l.Lower >= 0 && l.End >= 0)
            .Select(l => l with { Foot = found.RestPoses[l.Toe].Translation with { Y = 0 } })];
        heights = new float[legs.Length];

        int Bone(string name, char number) => found.IndexOf(name.Replace('*', number));
    }
}
