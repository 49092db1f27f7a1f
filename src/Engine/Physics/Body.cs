using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Continuous forces act for one fixed step; impulses and speed changes act at once.</summary>
public enum ForceMode : byte { Force, Impulse, VelocityChange }

/// <summary>Makes an object fall, fly and collide. Kinematic bodies go where the game puts them.</summary>
public sealed class Body : Component
{
    public float Mass { get; set; } = 1;
    public float Drag { get; set; }
    public float AngularDrag { get; set; } = 0.05f;
    public bool UseGravity { get; set; } = true;
    public bool IsKinematic { get; set; }
    [Hidden] public Vector3 Velocity { get; set; }

    /// <summary>Degrees a second about the world's axes.</summary>
    [Hidden] public Vector3 AngularVelocity { get; set; }

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) { }
    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force) { }
    public void AddForceAt(Vector3 force, Vector3 point, ForceMode mode = ForceMode.Force) { }

    /// <summary>A push away from the centre that fades to nothing at the radius; the upward part lifts the blast's origin.</summary>
    public void AddExplosion(float force, Vector3 center, float radius, float upward = 0, ForceMode mode = ForceMode.Force) { }
}
