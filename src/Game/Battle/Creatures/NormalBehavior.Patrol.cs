using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures;

public partial class NormalBehavior
{
    /// <summary>A place on its way, and the seconds that it stands there; 0 passes by.</summary>
    private readonly record struct PointData(Vector3 position, int timeLength);

    /// <summary>Degrees a second: one that strolls turns in a curve, one that is frightened on the spot.</summary>
    private const float StrollingTurn = 70, RunningTurn = 180;

    /// <summary>Places that it only passes count as reached this much earlier, so that it goes in curves.</summary>
    private const float PassingBy = 10;

    /// <summary>Degrees that are worth a glance, and how many seconds before it sets out it gives it.</summary>
    private const float Bend = 10, Glance = 0.8f;

    /// <summary>Height at which even a small animal must be seen.</summary>
    private const float Chest = 2;

    /// <summary>Levels set the player at the middle of the field.</summary>
    private static readonly Vector3 PlayersEye = new(0, 8.5f, 0);

    private readonly List<PointData> route = [];

    /// <summary>Made once: animals set out over and over.</summary>
    private Action? startWalk, startRun;
    private int m_index;
    private bool isMoving, isStop;
    private float restTime, leavesAt;

    public virtual void SetRoute(int routeID)
    {
        route.Clear();
        if (routeID < 0 || DataManager.Instance.csvData.GetRouteByID(routeID) is not { } row)
            return;
        for (int i = 0; i < row.pointList.Length; i++)
            route.Add(new PointData(Utils.ToVector3(row.pointList[i]), row.useTimeList[i]));
    }

    /// <summary>At the beginning of its way, looking along it. One without a way stays where it is set, and has a few places around to graze at.</summary>
    private void TakePlace()
    {
        if (!agent)
            return;
        agent.Warp(route.Count > 0 ? route[0].position : Object.Position, apart: true);
        if (route.Count == 0)
            FindMeadow();
        else if (route.Count > 1)
            Object.Forward = (route[1].position - Object.Position) with { Y = 0 };
    }

    private void FindMeadow()
    {
        Dice dice = World.Current.Dice;
        Vector3 home = Object.Position;
        route.Add(new PointData(home, dice.Range(8, 16)));
        for (int tries = 0; tries < 12 && route.Count < 4 && Ground.Current is { } ground; tries++)
        {
            Vector3 place = home + Vector3.Transform(new Vector3(0, 0, dice.Range(10f, 22f)), Angles.FromEuler(0, dice.Range(0f, 360f), 0));
            if (ground.IsWalkable(place.X, place.Z) && IsInSight(ground.At(place.X, place.Z)))
                route.Add(new PointData(ground.At(place.X, place.Z), dice.Range(8, 20)));
        }
        m_index = route.Count > 1 ? 1 : 0;
    }

    /// <summary>From where the player stands: nobody wants to wait for an animal that grazes behind a barn.</summary>
    private static bool IsInSight(Vector3 place)
    {
        Vector3 way = place + new Vector3(0, Chest, 0) - PlayersEye;
        return !Rays.Cast(PlayersEye, Vector3.Normalize(way), out _, way.Length(), Layers.Mask("Wall", "Ground"));
    }

    /// <summary>Goes its way, from wherever it is.</summary>
    public void NewXunLu()
    {
        StopNavWork();
        if (KeepsToMother() && !IsLeftBehind)
            Do(stay);
        else if (route.Count > 0)
            Do(patrol);
    }

    /// <summary>Sets out for the next place.</summary>
    private Act MoveToPoint01() => new(SetOut, _ => isMoving);

    /// <summary>Goes there, and past it where it doesn't want to stay.</summary>
    private Act MoveToPoint02() => new(LookAhead, _ => HasArrived());

    /// <summary>Stays for a while.</summary>
    private Act MoveToPoint03() => new(Rest, passed => passed >= restTime || IsLeftBehind, NewXunLu);

    private void SetOut()
    {
        if (animatorController)
            animatorController.Move(m_walk, startWalk ??= StartWalk);
    }

    private void StartWalk()
    {
        animatorController!.PlayEffect();
        if (!isMoving)
            GoTo(route[m_index].position);
        isMoving = true;
        SetSpeed(m_walk);
    }

    /// <summary>False when no way leads there: then it has arrived where it stands.</summary>
    private bool GoTo(Vector3 place)
    {
        if (!agent)
            return false;
        agent.StoppingDistance = stoppingDistance;
        return agent.GoTo(place);
    }

    private void LookAhead() => isStop = animatorController!.behaviorType != NormalAnimatorController.BehaviorType.Normal || route[m_index].timeLength > 0;

    private bool HasArrived()
    {
        if (!isMoving)
            return false;
        KeepUp();
        if (agent && Utils.GetDistance(agent.Destination, Object.Position) is var away
            && away >= MathF.Pow(agent.StoppingDistance + 0.01f + (isStop ? 0 : PassingBy), 2))
            return false;
        if (!isStop)
        {
            m_index = (m_index + 1) % route.Count;
            isStop = route[m_index].timeLength > 0;
            // What can't be reached is no place to hurry past.
            if (GoTo(route[m_index].position))
                return false;
        }
        StopNavWork();
        return true;
    }

    private void Rest()
    {
        restTime = Math.Max(route[m_index].timeLength, 1);
        leavesAt = Time.Now + restTime;
        m_index = (m_index + 1) % route.Count;
        animatorController!.Idle(restTime);
    }

    /// <summary>Its head turns before its body does: towards a bend of its way, or to where it will go in a moment.</summary>
    private Vector3? GlanceAt(float time)
    {
        Vector3 place;
        if (isMoving && agent)
            place = agent.NextCorner;
        else if (!isMoving && route.Count > 1 && MathF.Abs(leavesAt - time) < Glance)
            place = route[m_index].position;
        else
            return null;
        Vector3 way = (place - Object.Position) with { Y = 0 };
        return way.LengthSquared() > 4 && Angles.Between(Object.Forward, way) > Bend ? place : null;
    }

    /// <summary>Stands still and has no way any more.</summary>
    public void StopNavWork()
    {
        isMoving = false;
        if (!agent)
            return;
        agent.ClearPath();
        agent.Velocity = default;
    }

    /// <summary>As fast as its legs are seen to go: 0 walks, 1 runs.</summary>
    public void SetSpeed(float coefficient)
    {
        if (!agent || !animatorController)
            return;
        if (m_maxSpeed <= 0)
            (m_minSpeed, m_maxSpeed) = (Pace("walk"), Pace("run"));
        agent.Speed = (m_minSpeed + (m_maxSpeed - m_minSpeed) * coefficient) * animatorController.moveMultiplier * Object.LocalScale.X;
        agent.TurnSpeed = StrollingTurn + (RunningTurn - StrollingTurn) * coefficient;
    }

    private float Pace(string clip) => Object.GetInChildren<ModelRenderer>()?.Model?.Clip(clip)?.GroundSpeed ?? 1;
}
