using System.Numerics;
using Windage.Engine.Physics;
using Windage.Engine.Scene;

namespace Windage.Engine.Navigation;

/// <summary>The land that creatures walk on: its height, and where it can be walked. A field's landscape provides it.</summary>
public abstract class Ground : Component
{
    private WalkMap? map;

    public static Ground? Current => World.Current.Shared<Crowd>().Ground;

    /// <summary>How far it reaches; nobody walks beyond.</summary>
    [Hidden] public virtual Bounds Area => Bounds.Around(default, new Vector3(500));

    /// <summary>World height of the land under a place.</summary>
    public abstract float HeightAt(float x, float z);
    public abstract bool IsWalkable(float x, float z);

    /// <summary>How much of the sun reaches the ground there, 0 to 1: trees and hills keep it off.</summary>
    public virtual float SunAt(float x, float z) => 1;

    /// <summary>Snow falls: breath is seen.</summary>
    [Hidden] public virtual bool IsCold => false;

    /// <summary>Adds the bushes near a place in which something that lies would be lost: where each stands, and its radius.</summary>
    internal virtual void FindBushes(Vector3 place, float near, List<Vector4> found) { }

    /// <summary>What stands on the land without being part of it.</summary>
    internal List<Bounds> Barriers { get; } = [];

    /// <summary>Whether one of them is in the way, or so near that a creature would touch it.</summary>
    protected bool IsBarred(float x, float z)
    {
        const float room = 2;
        foreach (Bounds place in Barriers)
            if (x > place.Min.X - room && x < place.Max.X + room && z > place.Min.Z - room && z < place.Max.Z + room)
                return true;
        return false;
    }

    public Vector3 At(float x, float z) => new(x, HeightAt(x, z), z);

    internal WalkMap Map => map ??= new WalkMap(this);

    /// <summary>Whether who stands at the one place can walk to the other.</summary>
    public bool CanReach(Vector3 from, Vector3 to) => Map.Find(from, to, []) == PathState.Complete;

    protected internal override void OnEnabled() => Object.World.Shared<Crowd>().Ground = this;

    protected internal override void OnDisabled()
    {
        Crowd crowd = Object.World.Shared<Crowd>();
        if (crowd.Ground == this)
            crowd.Ground = null;
    }
}
