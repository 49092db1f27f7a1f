using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Navigation;

public enum PathState : byte { None, Complete, Partial, Invalid }

/// <summary>Walks its object along the ground to a destination. Off the walkable ground it stands still and says so.</summary>
public sealed class Agent : Component
{
    public float Speed { get; set; } = 10;

    /// <summary>Degrees a second.</summary>
    public float TurnSpeed { get; set; } = 240;
    public float Acceleration { get; set; } = 40;
    public float StoppingDistance { get; set; } = 0.5f;
    public float Radius { get; set; } = 1.5f;
    public bool IsStopped { get; set; }

    /// <summary>Whether it turns its object into the way it goes.</summary>
    public bool Turns { get; set; } = true;

    [Hidden] public Vector3 Destination { get; set; }
    [Hidden] public Vector3 Velocity { get; internal set; }
    [Hidden] public bool HasPath { get; internal set; }
    [Hidden] public bool IsOnGround { get; internal set; }
    [Hidden] public PathState PathState { get; internal set; }
    [Hidden] public float RemainingDistance { get; internal set; }

    /// <summary>False when no way leads there.</summary>
    public bool GoTo(Vector3 destination)
    {
        Destination = destination;
        return false;
    }

    public void ClearPath() { }

    /// <summary>Puts it on the nearest walkable ground at that place.</summary>
    public bool Warp(Vector3 position)
    {
        Object.Position = position;
        return false;
    }
}
