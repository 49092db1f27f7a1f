using Windage.Engine.Navigation;

namespace Windage.Battle.Field.Cameras;

/// <summary>Finds places and ways for a camera from which it sees what it is to show: not in a hill, a tree or a bush.</summary>
public static class CameraPlace
{
    /// <summary>Units that a camera keeps above the ground, and to each side.</summary>
    public const float LowestEye = 2.5f, Room = 3;

    // What is looked at stands on the ground, and may lean on something.
    private const float Middle = 4, Nearby = 4;

    // Over water the eye keeps so much higher: from too near one looks through its surface.
    private const float OverWater = 5;

    // The picture also shows what is below the line of sight, and others who stand near it.
    private const float Below = 4, Aside = 4, Foreground = 0.6f;

    /// <summary>Units from an animal's middle to where it ends.</summary>
    internal const float Body = 6.5f;

    /// <summary>Half of a tall picture's width, for each unit ahead.</summary>
    private const float HalfPicture = 0.26f;

    /// <summary>What it costs to see only the back of one, or only its forehead.</summary>
    private const float FromBehind = 6, HeadOn = 15, WellSeen = 0.92f;

    /// <summary>What it costs to see half of another one, and up to where one would notice.</summary>
    private const float Halved = 1.5f, SeenWell = 80;

    private static readonly float[] Turns = [0, 20, -20, 40, -40, 65, -65, 90, -90], Lifts = [0, 5, 11];

    private static int Solid => Layers.Mask("Ground", "Wall");
    internal static Engine.Rendering.Fields.Landscape? Land => (Ground.Current as Engine.Rendering.Fields.Field)?.Landscape;

    /// <summary>An offset from what is looked at, turned and raised as little as a free view asks for.</summary>
    /// <param name="from">Where the camera comes from: that way is to be free too.</param>
    /// <param name="isPortrait">It is to be looked at for a while: not from above, and without others before it.</param>
    /// <param name="face">Where it looks, if it isn't to be seen from behind.</param>
    public static Vector3 Around(Vector3 subject, Vector3 offset, Vector3? from = null, bool isPortrait = false, Vector3? face = null)
    {
        Vector3 best = offset;
        float least = float.MaxValue;
        foreach (float lift in Lifts)
            foreach (float turn in Turns)
            {
                float cost = MathF.Abs(turn) / 60 + lift / 8;
                if (cost >= least)
                    continue;
                Vector3 tried = Vector3.Transform(offset, Angles.FromEuler(0, turn, 0)) + new Vector3(0, lift, 0), eye = AboveGround(subject + tried);
                // Rays are slow, so they come last: most places are out before.
                if (isPortrait)
                    cost += 2 * CountBefore(subject, eye) + lift / 4;
                if (cost < least)
                    cost += Crowding(subject, eye);
                if (cost >= least)
                    continue;
                cost += 3 * Hiding(subject + new Vector3(0, Middle, 0), eye);
                if (face is { } front)
                {
                    float towards = Vector3.Dot(Vector3.Normalize(tried), front);
                    Vector3 up = new(0, Middle, 0), half = front * Middle;
                    cost += FromBehind * MathF.Max(-towards, 0) + HeadOn * MathF.Max(towards - WellSeen, 0) + 2 * Hiding(subject + half + up, eye, 1) + Hiding(subject - half + up, eye, 1);
                    cost += Halved * CountCut(subject, eye);
                }
                if (cost < least && from is { } start)
                    cost += Land?.CountBetween(start, eye, Room) ?? 0;
                if (cost < least)
                    (best, least) = (eye - subject, cost);
            }
        return best;
    }

    /// <summary>Nor under water.</summary>
    public static Vector3 AboveGround(Vector3 place)
    {
        if (Ground.Current is not { } ground)
            return place;
        float height = ground.HeightAt(place.X, place.Z);
        if (Land?.WaterLevel is { } water && water > height)
            height = water + Math.Min(water - height, OverWater);
        return place with { Y = Math.Max(place.Y, height + LowestEye) };
    }

    /// <summary>Whether a camera gets from one place to the other without touching anything.</summary>
    public static bool IsFreeWay(Vector3 from, Vector3 to)
    {
        Vector3 way = to - from;
        return way.LengthSquared() == 0 || !Rays.CapsuleCast(from, from, Room / 2, way, out _, way.Length(), Layers.Mask("Wall")) && Land?.CountBetween(from, to, Room / 2) is null or 0;
    }

    /// <summary>Plants and other things that a camera passes so closely that they are at the picture's foot.</summary>
    public static int CountBelow(Vector3 from, Vector3 to) => Land?.CountBetween(from - new Vector3(0, Below, 0), to - new Vector3(0, Below, 0), Aside) ?? 0;

    /// <summary>Whether the line of sight passes closely by a post or wall, which a camera that goes along it would have right before it.</summary>
    public static bool IsNarrow(Vector3 eye, Vector3 subject)
    {
        Vector3 way = subject - eye;
        float far = way.Length() - Nearby;
        return far > 0 && Rays.CapsuleCast(eye, eye, Room / 2, way, out _, far, Layers.Mask("Wall"));
    }

    /// <summary>Nothing stands between, nor round the eye.</summary>
    public static bool Sees(Vector3 eye, Vector3 subject) => Hiding(subject, eye) == 0;

    /// <summary>How much stands before the subject without hiding it: plants at the eye's feet, and other animals, also those that seem to stand on its back.</summary>
    public static int Crowding(Vector3 subject, Vector3 eye)
    {
        Vector3 way = subject - eye;
        int count = CountBelow(eye, eye + way * Foreground);
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
        {
            if (!target.IsAnimalInField)
                continue;
            Vector3 away = target.Middle - eye;
            float share = Vector3.Dot(away, way) / MathF.Max(way.LengthSquared(), 1);
            if (share is > 0 and < 0.8f && (away - way * share).Length() < Body)
                count += 2;
        }
        return count + CountBehind(subject, eye);
    }

    /// <summary>Animals that stand so near behind the subject that they seem to stand on its back.</summary>
    public static int CountBehind(Vector3 subject, Vector3 eye)
    {
        Vector3 way = subject - eye;
        int count = 0;
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
        {
            if (!target.IsAnimalInField)
                continue;
            Vector3 away = target.Middle - eye;
            float share = Vector3.Dot(away, way) / MathF.Max(way.LengthSquared(), 1);
            if (share is > 1.2f and < 5 && (away - way * share).Length() < Body * share)
                count++;
        }
        return count;
    }

    /// <summary>Animals that stand in the picture nearer than what it shows, however far from its middle.</summary>
    public static int CountBefore(Vector3 subject, Vector3 eye)
    {
        float nearer = Vector3.Distance(subject, eye) - Body / 2;
        int count = 0;
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
            if (IsBefore(target, subject, eye, nearer))
                count++;
        return count;
    }

    /// <summary>Other animals of which the picture's edge would leave half.</summary>
    private static int CountCut(Vector3 subject, Vector3 eye)
    {
        Vector3 way = Vector3.Normalize((subject - eye) with { Y = 0 }), right = Vector3.Cross(Vector3.UnitY, way);
        int count = 0;
        foreach (TargetObject target in TargetManager.Instance?.targets ?? [])
        {
            if (!target.IsAnimalInField)
                continue;
            Vector3 away = target.Middle - eye;
            float ahead = Vector3.Dot(away, way), half = 1 + Body * MathF.Abs(Vector3.Dot(target.normalBehavior!.Object.Forward, right));
            if (ahead > 0 && ahead < SeenWell && MathF.Abs(MathF.Abs(Vector3.Dot(away, right)) - HalfPicture * ahead) < half)
                count++;
        }
        return count;
    }

    /// <summary>Whether it is an animal in the picture, and nearer than this.</summary>
    /// <param name="reach">How far from its middle it may still be seen.</param>
    public static bool IsBefore(TargetObject target, Vector3 subject, Vector3 eye, float nearer, float reach = Body)
    {
        if (!target.IsAnimalInField)
            return false;
        Vector3 away = target.Middle - eye, way = Vector3.Normalize(subject - eye);
        float ahead = Vector3.Dot(away, way);
        return ahead > -reach && ahead < nearer && (away - way * ahead).Length() < reach + HalfPicture * MathF.Max(ahead, 0);
    }

    /// <summary>How much hides the subject. What the eye stands inside of would not be met from there, so the way back is asked too.</summary>
    private static int Hiding(Vector3 subject, Vector3 eye, float nearby = Nearby)
    {
        Vector3 way = subject - eye;
        float far = way.Length() - nearby;
        if (far <= 0)
            return 0;
        Vector3 end = eye + way * (far / way.Length());
        bool blocked = Rays.Cast(eye, way, out _, far, Solid) || Rays.Cast(end, -way, out _, far, Solid);
        return (blocked ? 3 : 0) + (Land?.CountBetween(eye, end, 1) ?? 0);
    }
}
