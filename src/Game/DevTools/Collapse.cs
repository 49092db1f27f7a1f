namespace Windage.DevTools;

/// <summary>What a clever player sees in a pile of things: what comes down when one of them is shot away.</summary>
internal static class Collapse
{
    /// <summary>Units between two things that lie on each other, and those that fruit has to fall to burst.</summary>
    private const float Gap = 0.5f, Deep = 3;

    [ThreadStatic] private static List<TargetObject>? list;

    /// <summary>What all counts that a shot at this block brings down; 0 unless it is more than one thing.</summary>
    public static int Promise(TargetObject block, List<TargetObject> all)
    {
        if (block.aniPlayer is not PhysicPlayBreakCtrl { IsWhole: true } part || block.FatherObj is null && !part.IsExplosive)
            return 0;
        List<TargetObject> falling = list ??= [];
        falling.Add(block);
        for (int i = 0; i < falling.Count; i++)
            foreach (TargetObject other in all)
                if (!other.s_isDead && !falling.Contains(other)
                    && (other.FatherObj == block.FatherObj && LiesOn(BoundsOf(other), BoundsOf(falling[i])) || part.IsExplosive && Vector3.Distance(BoundsOf(other).Center, BoundsOf(block).Center) < part.boomRange))
                    falling.Add(other);
        int sum = 0, count = 0;
        float ground = (block.FatherObj ?? block).getWorldPos().Y;
        foreach (TargetObject thing in falling)
        {
            if (!thing.isRealTarget || thing.targetCtrl is not { colliders: [var body, ..] } || !part.IsExplosive && body.collider.Bounds.Min.Y - ground < Deep)
                continue;
            sum += body.score;
            count++;
        }
        falling.Clear();
        return count > 1 ? sum : 0;
    }

    private static bool LiesOn(in Bounds upper, in Bounds lower) => MathF.Abs(upper.Min.Y - lower.Max.Y) < Gap
        && upper.Min.X < lower.Max.X && upper.Max.X > lower.Min.X && upper.Min.Z < lower.Max.Z && upper.Max.Z > lower.Min.Z;

    private static Bounds BoundsOf(TargetObject thing) => thing.targetCtrl is { colliders: [var body, ..] } ? body.collider.Bounds : default;
}
