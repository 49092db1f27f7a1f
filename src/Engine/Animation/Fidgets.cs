using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Ears that turn and twitch each by itself and a tail that flicks now and then, on top of whatever clip plays: no two of a herd move alike.</summary>
[Requires(typeof(Animator))]
public sealed class Fidgets : Component, IPoseAddition
{
    private const int Tail = 2;

    /// <summary>Degrees: how far an ear turns to listen, how far it twitches, how far a tail swings.</summary>
    private const float Listens = 32, Twitches = 30, Swings = 24;

    /// <summary>Where a part has been turned to, what it turns towards, and when it thinks of something else.</summary>
    private struct Part
    {
        public int Bone, Next;
        public float Angle, Wanted, Until, Busy;
    }

    private readonly Part[] parts = new Part[Tail + 1];
    private Animator animator = null!;
    private Skeleton? skeleton;
    private Dice dice = null!;
    private bool seen;

    /// <summary>The ears, then the tail from its root.</summary>
    public string[] Bones { get; set; } = ["ear.L", "ear.R", "tail1", "tail2"];

    /// <summary>States in which it holds still: all of it listens.</summary>
    public string[] NotIn { get; set; } = [];

    protected internal override void OnStart()
    {
        animator = Require<Animator>();
        dice = Object.World.Shared<Animators>().Dice;
    }

    protected internal override void Tick()
    {
        if (!seen)
            return;
        seen = false;
        bool still = false;
        foreach (string state in NotIn)
            still |= animator.IsIn(state);
        for (int i = 0; i < parts.Length; i++)
        {
            ref Part part = ref parts[i];
            if (part.Bone < 0)
                continue;
            if (Time.Now >= part.Until)
                Think(ref part, i == Tail);
            float wanted = part.Wanted, quick = 9;
            if (Time.Now < part.Busy)
            {
                wanted = MathF.Sin((part.Busy - Time.Now) * (i == Tail ? 16 : 34)) * (i == Tail ? Swings : Twitches);
                quick = 30;
            }
            part.Angle += ((still ? 0 : wanted) - part.Angle) * Math.Min(quick * Time.Delta, 1);
        }
    }

    private void Think(ref Part part, bool isTail)
    {
        part.Until = Time.Now + dice.Range(0.7f, isTail ? 6f : 3.5f);
        if (dice.Chance(isTail ? 0.6f : 0.35f))
            part.Busy = Time.Now + (isTail ? dice.Range(0.4f, 1.2f) : 0.19f);
        else
            part.Wanted = isTail ? 0 : dice.Range(-0.4f, 1f) * Listens;
    }

    public void Adjust(BonePose pose)
    {
        seen = true;
        if (skeleton != pose.Skeleton)
            FindBones(pose.Skeleton);
        int first = int.MaxValue;
        for (int i = 0; i < parts.Length; i++)
        {
            Part part = parts[i];
            if (part.Bone < 0 || MathF.Abs(part.Angle) < 0.5f)
                continue;
            // About what is up for the part that carries it.
            int parent = pose.Skeleton.Bones[part.Bone].Parent;
            Vector3 up = Vector3.TransformNormal(Vector3.TransformNormal(Vector3.UnitY, pose.Skeleton.InverseBind[parent]), pose.Matrices[parent]);
            Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(up), part.Angle * (i == 1 ? -1 : 1) * Angles.ToRadians);
            pose.Turn(part.Bone, turn);
            if (part.Next >= 0)
                pose.Turn(part.Next, Quaternion.Slerp(Quaternion.Identity, turn, 0.7f));
            first = Math.Min(first, part.Bone);
        }
        if (first < int.MaxValue)
            pose.Refresh(first);
    }

    private void FindBones(Skeleton found)
    {
        skeleton = found;
        for (int i = 0; i < parts.Length; i++)
            (parts[i].Bone, parts[i].Next) = (Find(i), i == Tail ? Find(i + 1) : -1);

        int Find(int at) => at < Bones.Length ? found.IndexOf(Bones[at]) : -1;
    }
}
