using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>All colliders and bodies of a world.</summary>
public sealed class PhysicsWorld : IFixedPhase, IAnimatePhase, IDisposable
{
    private readonly List<IFalls> falling = [];
    private readonly List<TriggerWatch> watches = [];
    private Simulation? simulation;

    private readonly BoxTree tree = new();
    private readonly List<Collider> stale = [], near = [];
    private readonly Vector3[] ends = new Vector3[2];

    /// <summary>Belongs to the scene: tuned by eye at five units to the metre.</summary>
    public Vector3 Gravity { get; set; } = new(0, -49, 0);

    /// <summary>Whether rays and sweeps meet triggers.</summary>
    public bool TriggersAreHit { get; set; } = true;

    internal List<Triangle> Triangles { get; } = [];

    /// <summary>Made when something falls for the first time.</summary>
    internal Simulation Simulation => simulation ??= new Simulation(this);

    /// <summary>This collider is new, has moved or has another size: the next query looks at it again.</summary>
    internal void Touch(Collider collider)
    {
        if (collider.IsStale)
            return;
        collider.IsStale = true;
        stale.Add(collider);
    }

    internal void Remove(Collider collider)
    {
        if (collider.Leaf >= 0)
            tree.Remove(collider.Leaf);
        collider.Leaf = -1;
        // Without a query nobody empties the lists, and what is gone would stay in memory with its whole scene.
        near.Clear();
        if (collider.IsStale)
            collider.IsStale = !stale.Remove(collider);
        simulation?.Forget(collider);
    }

    /// <summary>Tells the body that the collider stands on.</summary>
    internal void ShapesChanged(Collider collider)
    {
        if (falling.Count > 0 && collider.Body is { } body)
            body.Refit();
    }

    /// <summary>This component wants to hear of triggers.</summary>
    internal void Watch(Component listener)
    {
        if (!watches.Exists(w => w.Listener == listener))
            watches.Add(new TriggerWatch(listener));
    }

    internal void Add(IFalls thing) => falling.Add(thing);
    internal void Remove(IFalls thing) => falling.Remove(thing);
    internal List<IFalls> Falling => falling;

    private void Refresh()
    {
        foreach (Collider collider in stale)
        {
            collider.IsStale = false;
            if (!collider.Listening)
                continue;
            Bounds box = collider.Place();
            if (collider.Leaf < 0)
                collider.Leaf = tree.Add(collider, box);
            else
                tree.Move(collider.Leaf, box);
        }
        stale.Clear();
    }

    private List<Collider> Near(in Ray ray, float distance, Vector3 around, int mask)
    {
        Refresh();
        near.Clear();
        tree.Find(ray, distance, around, near);
        int kept = 0;
        for (int i = 0; i < near.Count; i++)
            if (Layers.Holds(mask, near[i].Object.Layer) && (TriggersAreHit || !near[i].IsTrigger))
                near[kept++] = near[i];
        near.RemoveRange(kept, near.Count - kept);
        return near;
    }

    public bool Cast(Vector3 origin, Vector3 direction, out Hit hit, float distance, int mask)
    {
        hit = default;
        if (!Aim(ref direction))
            return false;
        Ray ray = new(origin, direction);
        float nearest = distance;
        foreach (Collider collider in Near(ray, distance, default, mask))
            if (collider.Cast(ray, nearest, out float at, out Vector3 normal))
                hit = new Hit(collider, ray.At(at), normal, nearest = at);
        return hit.Collider is not null;
    }

    /// <summary>All hits, nearest first, into the caller's list, which is emptied first.</summary>
    public int CastAll(Vector3 origin, Vector3 direction, List<Hit> hits, float distance, int mask)
    {
        hits.Clear();
        if (!Aim(ref direction))
            return 0;
        Ray ray = new(origin, direction);
        foreach (Collider collider in Near(ray, distance, default, mask))
            if (collider.Cast(ray, distance, out float at, out Vector3 normal))
                hits.Add(new Hit(collider, ray.At(at), normal, at));
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits.Count;
    }

    public bool CapsuleCast(Vector3 from, Vector3 to, float radius, Vector3 direction, out Hit hit, float distance, int mask)
    {
        hit = default;
        if (!Aim(ref direction))
            return false;
        Solid capsule = Capsule(from, to, radius, out Vector3 half);
        float nearest = distance;
        foreach (Collider collider in Near(new Ray(capsule.Place, direction), distance, half, mask))
            if (collider.Sweep(capsule, half, direction, nearest, out float at, out Vector3 point, out Vector3 normal))
                hit = new Hit(collider, point, normal, nearest = at);
        return hit.Collider is not null;
    }

    /// <summary>Everything that the capsule meets on its way, nearest first, into the caller's list, which is emptied first.</summary>
    public int CapsuleCastAll(Vector3 from, Vector3 to, float radius, Vector3 direction, List<Hit> hits, float distance, int mask)
    {
        hits.Clear();
        if (!Aim(ref direction))
            return 0;
        Solid capsule = Capsule(from, to, radius, out Vector3 half);
        foreach (Collider collider in Near(new Ray(capsule.Place, direction), distance, half, mask))
            if (collider.Sweep(capsule, half, direction, distance, out float at, out Vector3 point, out Vector3 normal))
                hits.Add(new Hit(collider, point, normal, at));
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits.Count;
    }

    public int Overlap(Vector3 from, Vector3 to, float radius, List<Collider> found, int mask)
    {
        found.Clear();
        Solid capsule = Capsule(from, to, radius, out Vector3 half);
        foreach (Collider collider in Near(new Ray(capsule.Place, Vector3.UnitY), 0, half, mask))
            if (collider.Touches(capsule, half))
                found.Add(collider);
        return found.Count;
    }

    /// <summary>What a falling thing can lean on near a line: neither triggers nor other falling things.</summary>
    internal void FindStanding(in Ray ray, float distance, Vector3 around, List<Collider> found)
    {
        found.Clear();
        Refresh();
        tree.Find(ray, distance, around, found);
        int kept = 0;
        for (int i = 0; i < found.Count; i++)
            if (!found[i].IsTrigger && found[i].Rigid is null)
                found[kept++] = found[i];
        found.RemoveRange(kept, found.Count - kept);
    }

    /// <summary>Adds those that touch this collider, where either is a trigger and they don't belong together.</summary>
    internal void FindTouching(Collider own, List<Collider> found)
    {
        Bounds box = own.Place();
        Refresh();
        near.Clear();
        tree.Find(new Ray(box.Center, Vector3.UnitY), 0, box.Size / 2, near);
        foreach (Collider other in near)
        {
            if (!own.IsTrigger && !other.IsTrigger || ReferenceEquals(other.Carrier, own.Carrier) || found.Contains(other))
                continue;
            if (own is ConvexCollider mine ? other.Touches(mine.Solid, box.Size / 2) : other is ConvexCollider solid && own.Touches(solid.Solid, other.Place().Size / 2))
                found.Add(other);
        }
    }

    private void TellTriggers()
    {
        for (int i = watches.Count - 1; i >= 0; i--)
            if (!watches[i].Listener.Listening)
                watches.RemoveAt(i);
        for (int i = 0; i < watches.Count; i++)
            watches[i].Look(this);
    }

    public void FixedStep()
    {
        for (int i = 0; i < falling.Count; i++)
            falling[i].BeginStep();
        if (simulation is { Count: > 0 })
            simulation.Step(Clock.FixedLength);
        TellTriggers();
    }

    public void Animate()
    {
        for (int i = 0; i < falling.Count; i++)
            falling[i].ShowPose();
    }

    public void Dispose() => simulation?.Dispose();

    private Solid Capsule(Vector3 from, Vector3 to, float radius, out Vector3 half)
    {
        Vector3 reach = (to - from) / 2;
        (ends[0], ends[1]) = (-reach, reach);
        half = Vector3.Abs(reach) + new Vector3(radius);
        return new Solid(ends, Matrix4x4.CreateTranslation((from + to) / 2), radius);
    }

    private static bool Aim(ref Vector3 direction)
    {
        float length = direction.Length();
        if (!(length > 1e-12f) || float.IsInfinity(length))
            return false;
        direction /= length;
        return true;
    }
}
