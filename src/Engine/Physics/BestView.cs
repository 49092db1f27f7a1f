using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>
/// How to look at an animal that fell. With its feet straight towards one it would seem to run, from behind it would be a sack: one sees its
/// face and each of its legs from past its head.
/// </summary>
/// <param name="From">The level way to where one stands; from there on, away from the head, come its feet, and then its tail.</param>
/// <param name="Head">From its trunk to its head, over the ground.</param>
/// <param name="Middle">From its trunk to the middle of all that lies there, antlers and legs too.</param>
/// <param name="Width">From its one end to the other, as one sees it from there.</param>
public readonly record struct BestView(Vector3 From, Vector3 Head, Vector3 Middle, float Width)
{
    /// <summary>Degrees from its head towards its feet.</summary>
    private const float Aside = 34;

    /// <summary>Antlers aren't widest at their top.</summary>
    private const float Branching = 0.95f;

    /// <summary>How the names of legs' bones begin.</summary>
    private static readonly string[] Legs = ["fore", "hind", "leg"];

    /// <summary>Of a model that lies in this pose, or in its mirror image; none for one without a head.</summary>
    internal static BestView? Of(BonePose pose, Model model, bool mirrored)
    {
        if (pose.Skeleton.IndexOf("head") is not (>= 0 and var bone))
            return null;
        Vector3 trunk = pose.Matrices[0].Translation, head = (pose.Matrices[bone].Translation - trunk) with { Y = 0 };
        float heading = Angles.Heading(head);
        Quaternion turn = Angles.FromEuler(0, heading + MathF.CopySign(Aside, Angles.Between(heading, Angles.Heading(Feet(pose)))), 0);
        Vector3 from = Vector3.Transform(Vector3.UnitZ, turn), side = Vector3.Transform(Vector3.UnitX, turn);
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (Matrix4x4 part in pose.Matrices)
            Reach(part.Translation);
        // A muzzle and antlers have no bones of their own.
        Matrix4x4 stood = pose.Skeleton.RestPoses[bone];
        Matrix4x4.Invert(stood, out Matrix4x4 back);
        Vector3 end = Vector3.Lerp(stood.Translation, model.Max, Branching);
        foreach (Vector3 tip in (ReadOnlySpan<Vector3>)[new(0, stood.M42, model.Max.Z), new(end.X, end.Y, stood.M43), new(-end.X, end.Y, stood.M43)])
            Reach(Vector3.Transform(tip, back * pose.Matrices[bone]));
        Vector2 centre = (least + most) / 2;
        Vector3 middle = side * centre.X + from * centre.Y;
        return mirrored ? new(Mirror(from), Mirror(head), Mirror(middle), most.X - least.X) : new(from, head, middle, most.X - least.X);

        void Reach(Vector3 at)
        {
            Vector2 seen = new(Vector3.Dot(at - trunk, side), Vector3.Dot(at - trunk, from));
            (least, most) = (Vector2.Min(least, seen), Vector2.Max(most, seen));
        }

        static Vector3 Mirror(Vector3 way) => way with { X = -way.X };
    }

    /// <summary>Where its legs lie, from its trunk.</summary>
    internal static Vector3 Feet(BonePose pose)
    {
        Vector3 feet = default;
        for (int b = 0; b < pose.Matrices.Length; b++)
            if (Legs.Any(leg => pose.Skeleton.Bones[b].Name.StartsWith(leg, StringComparison.Ordinal)))
                feet += pose.Matrices[b].Translation - pose.Matrices[0].Translation;
        return feet;
    }

    /// <summary>The same of a body that is turned and larger.</summary>
    internal BestView In(Quaternion turn, float scale) =>
        new(Vector3.Transform(From, turn), Vector3.Transform(Head, turn) * scale, Vector3.Transform(Middle, turn) * scale, Width * scale);
}
