using Windage.Engine.Navigation;

namespace Windage.Battle.Shooter;

/// <summary>How a shot that hit nobody went past the target that it came nearest to.</summary>
/// <param name="Off">From the bullet to the target's middle as the shooter saw it, to the right and up, in units.</param>
/// <param name="Running">How fast the target went to the right, in units a second.</param>
/// <param name="IsWind">The crosshair lay on a target: without wind it would have been hit.</param>
/// <param name="IsBlocked">Something stood before it.</param>
public readonly record struct NearMiss(Vector2 Off, float Running, bool IsWind, bool IsBlocked)
{
    /// <summary>Half of a large animal.</summary>
    private const float Body = 3;

    /// <summary>None where there is no target before the shooter.</summary>
    public static NearMiss? Find(List<TargetObject> targets, Vector3 from, Vector3 end, bool isWind)
    {
        Vector3 way = Vector3.Normalize(end - from), right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way)), up = Vector3.Cross(way, right);
        float least = float.MaxValue;
        NearMiss? nearest = null;
        foreach (TargetObject target in targets)
        {
            if (!target.isRealTarget || target.s_isDead)
                continue;
            Vector3 middle = target.Middle - from;
            float far = Vector3.Dot(middle, way);
            Vector2 off = new(Vector3.Dot(middle, right), Vector3.Dot(middle, up));
            float angle = Gap(target, from + way * far, off.Length()) / far;
            if (far <= 0 || angle >= least)
                continue;
            least = angle;
            float running = target.m_objShape.GetInChildren<Agent>() is { } agent ? Vector3.Dot(agent.Velocity, right) : 0;
            nearest = new NearMiss(off, running, isWind, off.Length() < Body && Vector3.Distance(from, end) < far - Body);
        }
        return nearest;
    }

    /// <summary>From the bullet to the body: whoever just misses a deer's nose meant that deer, even where another one's middle is nearer.</summary>
    private static float Gap(TargetObject target, Vector3 bullet, float toMiddle)
    {
        float gap = toMiddle;
        if (target.targetCtrl)
            foreach (Bounds part in target.targetCtrl!.Body())
                gap = MathF.Min(gap, Vector3.Distance(bullet, Vector3.Clamp(bullet, part.Min, part.Max)));
        return gap;
    }
}
