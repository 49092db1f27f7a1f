namespace Windage.Battle.Shooter;

// What a shot will strike is worked out before it is seen to fly.
public sealed partial class Shooter
{
    private const int ShotgunSteps = 10, Steps = 50;

    /// <summary>How far behind the skin organs are looked for.</summary>
    private const float OrganDepth = 100, Overshoot = 1.01f;

    private static readonly int AimMask = ~Layers.Mask("JinJie", "JvJiao", "NavMesh"), OrganMask = Layers.Mask("Viscera");
    private static readonly int AlertLayer = Layers.Number("JinJie"), FocusLayer = Layers.Number("JvJiao");

    private readonly List<Hit> preAlloc = [];
    private readonly List<ShootResult> stepResults = [];
    private readonly List<TargetObject> s_alertList = [];

    /// <summary>The way of a shot with the wind in it. The longer the vector, the less the wind turns it.</summary>
    private ShootResult_Raycast roughlyGetTarget(Vector3 fireStartPos, Vector3 direction)
    {
        direction = Vector3.Normalize(direction + WindManager.Instance.WindWithRotation(Object.Parent ?? Object));
        float reach = Weapon.IsShotgun() ? 2000 : 1000;
        return Rays.Cast(fireStartPos, direction, out Hit hit, reach, AimMask)
            ? new ShootResult_Raycast(hit.Point, fireStartPos, hit.Collider)
            : new ShootResult_Raycast(fireStartPos + direction * reach, fireStartPos, null);
    }

    /// <summary>The target under the crosshair, wind or not; nothing else counts.</summary>
    private ShootResult_Raycast CheckHitTarget(bool interactive, Vector3 fireStartPos, Vector3 direction)
    {
        PhysicsWorld space = World.Current.Shared<PhysicsWorld>();
        bool before = space.TriggersAreHit;
        space.TriggersAreHit = false;
        if (interactive)
            targetMgr!.roundInteractiveCollision(Round, false);
        bool isHit = Rays.Cast(fireStartPos, direction, out Hit hit, Weapon.IsRifle() ? 1000 : 2000);
        if (interactive)
            targetMgr!.roundInteractiveCollision(Round, true);
        space.TriggersAreHit = before;
        return isHit && targetMgr?.foundTarget(Round, hit.Collider) is { } target && (target.targetCtrl || hit.Tag == GlobalConstans.AnimalTag)
            ? new ShootResult_Raycast(hit.Point, fireStartPos, hit.Collider)
            : default;
    }

    /// <summary>An organ behind the point where the shot goes in.</summary>
    private void RaySupplement(Vector3 from, Vector3 direction, ShootData shot)
    {
        if (Rays.Cast(from, direction, out Hit hit, OrganDepth, OrganMask) && targetMgr?.foundTarget(Round, hit.Collider) is { s_isDead: false } target)
            shot.listResults.Add(MakeResult(target, hit.Collider, hit.Point, direction, new Vector2(direction.X, direction.Y), shot.totalTime));
    }

    /// <summary>Follows the shot from its start to its end, step by step, and notes what it strikes.</summary>
    private void WalkPath(ShootData shot, Vector3 end)
    {
        int steps = shot.weaponType.IsShotgun() ? ShotgunSteps : Steps;
        float step = shot.totalTime / steps;
        Vector3 previous = shot.firePos;
        for (int i = 0; i < steps; i++)
        {
            Vector3 current = Vector3.Lerp(shot.firePos, end, (i + 1f) / steps);
            // What lies right at the end is struck too.
            if (i == steps - 1 && current != previous)
                current += Vector3.Normalize(current - previous) * Overshoot;
            if (CheckValidCollision(shot, current, previous, i * step, step))
            {
                shot.hitTime = shot.listResults[^1].hitTime;
                return;
            }
            previous = current;
        }
    }

    /// <summary>One step; true when something stopped the projectile.</summary>
    private bool CheckValidCollision(ShootData shot, Vector3 current, Vector3 previous, float time, float deltaTime)
    {
        Vector3 way = current - previous;
        float length = way.Length();
        if (length == 0)
            return false;
        way /= length;
        // The pellets spread with the distance from the muzzle.
        float radius = GamePredata.Instance.ShotgunRange * Player.instance.shotgunRangeRatio * Vector3.Distance(current, shot.firePos);
        if (shot.weaponType.IsShotgun())
            // A ball that begins behind the step: what a sweep starts in, it doesn't report.
            Rays.CapsuleCastAll(previous - way * radius, previous - way * radius, radius, way, preAlloc, length + radius);
        else
            Rays.CastAll(previous, way, preAlloc, length);
        stepResults.Clear();
        ShootResult? pending = null;
        bool stopped = false;
        foreach (Hit hit in preAlloc)
        {
            if (targetMgr?.foundTarget(Round, hit.Collider) is not { s_isDead: false } target)
                continue;
            if (hit.Layer == AlertLayer)
            {
                s_alertList.Add(target);
                continue;
            }
            if (hit.Layer == FocusLayer)
                continue;
            shot.collider = hit.Collider;
            int score = target.targetCtrl is { } zones && zones ? zones.GetScore(hit.Collider) : 1;
            if (pending?.targetObject == target)
            {
                if (score <= pending.hitScore)
                    continue;
            }
            else if (pending is not null)
            {
                if (pending.targetObject!.IsStopArrowMoving)
                {
                    shot.containUnPenetrative = stopped = true;
                    break;
                }
                stepResults.Add(pending);
            }
            pending = MakeResult(target, hit.Collider, hit.Point, way, SideOf(target, way), time + Vector3.Distance(previous, hit.Point) / length * deltaTime);
        }
        if (pending is not null)
        {
            stepResults.Add(pending);
            shot.fireDestPos = pending.hitRealPos;
        }
        return Merge(shot) || stopped;
    }

    /// <summary>Each target counts once, by its best zone. True when an earlier one had stopped the shot.</summary>
    private bool Merge(ShootData shot)
    {
        foreach (ShootResult found in stepResults)
        {
            int known = shot.listResults.FindIndex(r => r.targetObject == found.targetObject);
            if (known >= 0)
            {
                if (found.hitScore > shot.listResults[known].hitScore)
                    shot.listResults[known] = found;
                continue;
            }
            // An organ behind it was found first: what lies farther on can't have stopped the shot.
            int later = shot.listResults.FindIndex(r => Vector3.DistanceSquared(r.hitRealPos, shot.firePos) > Vector3.DistanceSquared(found.hitRealPos, shot.firePos));
            if (later >= 0)
            {
                shot.containPenetrative = true;
                shot.listResults.Insert(later, found);
                continue;
            }
            if (shot.listResults.Count > 0 && shot.listResults[^1].targetObject!.IsStopArrowMoving)
            {
                shot.containUnPenetrative = true;
                return true;
            }
            shot.containPenetrative |= shot.listResults.Count > 0;
            shot.listResults.Add(found);
        }
        return false;
    }

    private static ShootResult MakeResult(TargetObject target, Collider collider, Vector3 point, Vector3 way, Vector2 side, float time)
    {
        TargetController? zones = target.targetCtrl;
        ShootResult made = ShootResult.GetData(target.ID, way, point, time, -1, zones ? zones.GetScore(collider) : 1, collider, side, zones ? zones.GetLocation(collider) : Location.None);
        made.targetObject = target;
        return made;
    }

    /// <summary>From which side it comes, and whether from behind (1) or head on (−1).</summary>
    private static Vector2 SideOf(TargetObject target, Vector3 way)
    {
        Vector3 forward = (target.targetCtrl is { } zones && zones ? zones.Object : target.m_objShape).Forward;
        float share = Angles.Between(forward, way) / 180;
        return new Vector2(Vector3.Cross(forward, way).Y < 0 ? 1 - share : share - 1, 1 - 2 * share);
    }
}
