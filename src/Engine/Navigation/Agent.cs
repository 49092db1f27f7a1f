using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Navigation;

public enum PathState : byte { None, Complete, Partial, Invalid }

/// <summary>Walks its object along the ground to a destination, round what stands in the way and round others. Off the walkable ground it stands still and says so.</summary>
[Tag("agent")]
public sealed class Agent : Component
{
    /// <summary>Seconds for which it leaves others less room.</summary>
    private const float Shove = 2;

    /// <summary>So far from where it was held up before.</summary>
    private const float SamePlace = 4;

    private readonly List<Vector3> way = [];
    private Crowd crowd = null!;
    private int corner, shoves;
    private float nearest, waited, pushes;
    private Vector3 heldUp = new(float.MaxValue);

    /// <summary>In units a second, measured along the slope.</summary>
    public float Speed { get; set; } = 10;

    /// <summary>Degrees a second.</summary>
    public float TurnSpeed { get; set; } = 240;
    public float Acceleration { get; set; } = 40;
    public float StoppingDistance { get; set; } = 0.5f;

    /// <summary>How much room others leave it.</summary>
    public float Radius { get; set; } = 1.5f;

    /// <summary>Stands, and keeps its way for later.</summary>
    [Hidden] public bool IsStopped { get; set; }

    /// <summary>Whether it turns its object into the way it goes.</summary>
    public bool Turns { get; set; } = true;

    /// <summary>Where its way ends: the walkable place nearest to what was asked. Its own place while it has no way.</summary>
    [Hidden]
    public Vector3 Destination
    {
        get => HasPath ? way[^1] : Object.Position;
        set => GoTo(value);
    }

    /// <summary>The next bend of its way; its own place while it has no way.</summary>
    [Hidden] public Vector3 NextCorner => HasPath ? way[corner] : Object.Position;

    [Hidden] public Vector3 Velocity { get; set; }
    [Hidden] public bool HasPath => corner < way.Count;

    /// <summary>Whether it stands on ground that can be walked.</summary>
    [Hidden] public bool IsOnGround => Ground.Current is { } ground && IsOn(ground, Object.Position);
    [Hidden] public PathState PathState { get; private set; }

    /// <summary>Along its way; 0 without one.</summary>
    [Hidden]
    public float RemainingDistance
    {
        get
        {
            float sum = 0;
            Vector3 from = Object.Position;
            for (int i = corner; i < way.Count; i++)
            {
                sum += Flat(way[i] - from).Length();
                from = way[i];
            }
            return sum;
        }
    }

    /// <summary>Where it will be after so many units of its way.</summary>
    public Vector3 After(float units)
    {
        Vector3 from = Object.Position;
        for (int i = corner; i < way.Count; i++)
        {
            float length = Vector3.Distance(from, way[i]);
            if (length > units)
                return Vector3.Lerp(from, way[i], units / length);
            units -= length;
            from = way[i];
        }
        return from;
    }

    /// <summary>False when no way leads there, not even part of it.</summary>
    public bool GoTo(Vector3 destination)
    {
        ClearPath();
        if (Ground.Current is not { } ground || !IsOn(ground, Object.Position))
        {
            PathState = PathState.Invalid;
            return false;
        }
        PathState = ground.Map.Find(Object.Position, destination, way);
        (nearest, waited) = (float.PositiveInfinity, 0);
        return HasPath;
    }

    public void ClearPath()
    {
        way.Clear();
        (corner, PathState) = (0, PathState.None);
    }

    /// <summary>Puts it on the nearest walkable ground at that place, standing. False, and the place as asked, when there is none near.</summary>
    /// <param name="apart">Keeps off the room of others.</param>
    public bool Warp(Vector3 position, bool apart = false)
    {
        ClearPath();
        Velocity = default;
        bool found = false;
        if (Ground.Current is { } ground)
            found = ground.Map.Nearest(position, apart ? 40 : 15, out position, apart ? IsFree : null);
        Object.Position = position;
        return found;
    }

    private bool IsFree(Vector3 place)
    {
        foreach (Agent other in crowd.Agents)
            if (!ReferenceEquals(other, this) && Flat(other.Object.Position - place).Length() < Radius + other.Radius)
                return false;
        return true;
    }

    protected internal override void OnEnabled()
    {
        crowd = Object.World.Shared<Crowd>();
        crowd.Agents.Add(this);
    }

    protected internal override void OnDisabled()
    {
        crowd.Agents.Remove(this);
        ClearPath();
        Velocity = default;
    }

    protected internal override void Tick()
    {
        float time = Time.Delta;
        if (time <= 0)
            return;
        Vector3 place = Object.Position;
        if (!HasPath || IsStopped || Ground.Current is not { } ground || !IsOn(ground, place))
        {
            Velocity = default;
            return;
        }
        pushes -= time;
        float left = RemainingDistance;
        if (left <= StoppingDistance || !GetsNearer(left, time))
        {
            ClearPath();
            Velocity = default;
            return;
        }
        Vector3 wish = Aim(ground, place, left, out float most);
        Vector3 heading = Steer(place, wish, time);
        Step(ground, place, heading * MathF.Min(most, Velocity.Length() + Acceleration * time) * time, time);
    }

    /// <summary>False once it has been held up for long near its goal: others stand there, and this is as near as it gets.</summary>
    private bool GetsNearer(float left, float time)
    {
        waited += time;
        if (left < nearest - 0.5f)
            (nearest, waited) = (left, 0);
        if (waited < 1.5f)
            return true;
        if (left <= 25)
            return false;
        // Held up a second time at the same place it squeezes past; a third time it minds nobody: between a wall and one that stands there for ever
        // it would never get on.
        shoves = Flat(Object.Position - heldUp).Length() < SamePlace ? shoves + 1 : 0;
        if (shoves > 0)
            pushes = Shove;
        heldUp = Object.Position;
        return GoTo(Destination);
    }

    /// <summary>The way to the next corner, and how fast at most.</summary>
    private Vector3 Aim(Ground ground, Vector3 place, float left, out float most)
    {
        // A corner counts as passed when the next one lies open: it is cut in a curve.
        while (corner < way.Count - 1 && Flat(way[corner] - place) is var near && (near.Length() < 2 || near.Length() < 12 && ground.Map.IsClear(place, way[corner + 1])))
            corner++;
        Vector3 to = Flat(way[corner] - place);
        float length = to.Length();
        Vector3 wish = length > 1e-4f ? to / length : Object.Forward;
        most = MathF.Min(Speed, MathF.Sqrt(2 * Acceleration * MathF.Max(left - StoppingDistance, 0)) + 0.5f);
        if (Turns && length > 1e-4f)
        {
            // No faster than lets it turn in time: else it would circle the place for ever.
            float aside = MathF.Abs(MathF.Sin(Angles.Between(Object.Forward, wish) * Angles.ToRadians));
            bool behind = Vector3.Dot(Object.Forward, wish) < 0;
            most = MathF.Min(most, MathF.Max(TurnSpeed * Angles.ToRadians * length / (2 * MathF.Max(behind ? 1 : aside, 0.01f)), 0.2f));
        }
        return wish;
    }

    /// <summary>Turns towards the wish, aside from others that are about to be in the way.</summary>
    private Vector3 Steer(Vector3 place, Vector3 wish, float time)
    {
        Vector3 push = default;
        foreach (Agent other in crowd.Agents)
        {
            if (ReferenceEquals(other, this))
                continue;
            Vector3 off = Flat(other.Object.Position - place);
            float room = Radius + other.Radius, gap = off.Length();
            if (gap > room + 15 || gap < 1e-3f)
                continue;
            // Where the two will be nearest to each other within the next second.
            Vector3 closing = Velocity - other.Velocity;
            float when = Math.Clamp(Vector3.Dot(off, closing) / MathF.Max(closing.LengthSquared(), 1e-3f), 0, 1);
            Vector3 then = off - closing * when;
            float nearest = then.Length();
            if (nearest >= room)
                continue;
            // Dead ahead, both keep to their right.
            Vector3 aside = nearest > 0.1f ? -then / nearest : new Vector3(wish.Z, 0, -wish.X);
            push += aside * (1 - nearest / room) * (1.5f - when);
            if (gap < room)
                push -= off / gap * (1 - gap / room);
        }
        if (push != default)
            wish = Vector3.Normalize(wish + push + new Vector3(1e-5f, 0, 0));
        if (!Turns)
            return wish;
        Quaternion turned = Angles.TurnTowards(Angles.Look(Flat(Object.Forward)), Angles.Look(wish), TurnSpeed * time);
        Object.Rotation = turned;
        return Vector3.Transform(Vector3.UnitZ, turned);
    }

    private void Step(Ground ground, Vector3 place, Vector3 step, float time)
    {
        float length = step.Length();
        if (length < 1e-5f)
            return;
        float rise = ground.HeightAt(place.X + step.X, place.Z + step.Z) - place.Y;
        step *= length / MathF.Sqrt(length * length + MathF.Min(rise * rise, length * length * 4));
        // Along the edge of what bars the way, rather than into it.
        Vector3 next = place + step;
        for (int turn = 0; turn < 8 && !IsOpen(ground, place, next); turn++)
        {
            float angle = (turn / 2 + 1) * 25 * (turn % 2 == 0 ? 1 : -1);
            next = place + Vector3.Transform(step, Angles.FromEuler(0, angle, 0));
        }
        next = IsOpen(ground, place, next) ? ground.At(next.X, next.Z) : place;
        Velocity = (next - place) / time;
        Object.Position = next;
    }

    /// <summary>Land, and nobody there whom it would tread on.</summary>
    private bool IsOpen(Ground ground, Vector3 from, Vector3 to)
    {
        if (!ground.IsWalkable(to.X, to.Z))
            return false;
        float share = pushes <= 0 ? 0.9f : shoves == 1 ? 0.8f : 0;
        foreach (Agent other in crowd.Agents)
        {
            float room = (Radius + other.Radius) * share, gap = Flat(other.Object.Position - to).LengthSquared();
            if (gap < room * room && gap < Flat(other.Object.Position - from).LengthSquared() && !ReferenceEquals(other, this))
                return false;
        }
        return true;
    }

    private static bool IsOn(Ground ground, Vector3 place) => ground.IsWalkable(place.X, place.Z) && MathF.Abs(ground.HeightAt(place.X, place.Z) - place.Y) < 10;

    private static Vector3 Flat(Vector3 v) => v with { Y = 0 };
}
