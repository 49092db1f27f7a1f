using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Continuous forces act for one fixed step; impulses and speed changes act at once.</summary>
public enum ForceMode : byte { Force, Impulse, VelocityChange }

/// <summary>Ways along and turns about the world's axes that a body is kept from.</summary>
[Flags]
public enum Frozen : byte { None = 0, MoveX = 1, MoveY = 2, MoveZ = 4, TurnX = 8, TurnY = 16, TurnZ = 32, Move = 7, Turn = 56, All = 63 }

/// <summary>
/// Makes an object fall, fly and collide with the colliders on it and below it. Kinematic bodies go where the game puts them.
/// </summary>
public sealed class Body : Component, IFalls
{
    private PhysicsWorld space = null!;
    private Rigid? rigid;
    private Vector3 velocity, spin, builtScale;
    private int seenPose;
    private bool misfit;

    public float Mass { get; set => Change(ref field, MathF.Max(value, 1e-3f)); } = 1;
    public float Drag { get; set; }
    public float AngularDrag { get; set; } = 0.05f;
    public bool UseGravity { get; set; } = true;
    public bool IsKinematic { get; set => Change(ref field, value); }
    public Frozen Frozen { get; set => Change(ref field, value); }

    /// <summary>Splinters and the like: they pass through each other, so that a heap of them neither jams nor costs much.</summary>
    public bool IsDebris { get; set; }

    /// <summary>Degrees a second that it never turns faster than.</summary>
    public float MaxAngularSpeed { get; set; } = 2500;

    [Hidden]
    public Vector3 Velocity
    {
        get => rigid is null ? velocity : rigid.Body.Velocity;
        set
        {
            velocity = value;
            if (Live is { } live)
                live.Body.Velocity = value;
        }
    }

    /// <summary>Degrees a second about the world's axes.</summary>
    [Hidden]
    public Vector3 AngularVelocity
    {
        get => rigid is null ? spin : (Vector3)rigid.Body.AngularVelocity * Angles.ToDegrees;
        set
        {
            spin = value;
            if (Live is { } live)
                live.Body.AngularVelocity = value * Angles.ToRadians;
        }
    }

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force)
    {
        if (Live is { } live)
            live.Body.Velocity += (JVector)(force * Share(mode, Mass));
    }

    /// <summary>About the world's axes; in radians where it is a speed change.</summary>
    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force)
    {
        if (Live is not { } live)
            return;
        if (mode == ForceMode.VelocityChange)
            live.Body.AngularVelocity += (JVector)torque;
        else
            live.Turn(torque * Share(mode, 1));
    }

    public void AddForceAt(Vector3 force, Vector3 point, ForceMode mode = ForceMode.Force)
    {
        AddForce(force, mode);
        if (Live is { } live)
            live.Turn(Vector3.Cross(point - live.Middle, force * Share(mode, Mass) * Mass));
    }

    /// <summary>A push away from the centre that fades to nothing at the radius; the upward part lowers the blast's origin.</summary>
    public void AddExplosion(float force, Vector3 center, float radius, float upward = 0, ForceMode mode = ForceMode.Force)
    {
        if (Live is not { } live)
            return;
        Vector3 point = live.NearestPoint(center);
        float strength = radius > 0 ? 1 - Vector3.Distance(point, center) / radius : 1;
        Vector3 way = (point == center ? live.Middle : point) - center + new Vector3(0, upward, 0);
        if (strength > 0)
            AddForceAt((way.LengthSquared() > 1e-9f ? Vector3.Normalize(way) : Vector3.UnitY) * force * strength, point, mode);
    }

    protected internal override void OnEnabled()
    {
        space = Object.World.Shared<PhysicsWorld>();
        space.Add(this);
        Rehearsal.Begin();
    }

    protected internal override void OnDisabled()
    {
        Release();
        (velocity, spin) = (default, default);
        space.Remove(this);
    }

    // A force is what acts for one fixed step, whenever in the frame it is given.
    private static float Share(ForceMode mode, float mass) => mode switch
    {
        ForceMode.Force => Clock.FixedLength / mass,
        ForceMode.Impulse => 1 / mass,
        _ => 1,
    };

    /// <summary>What the solver moves; none while kinematic or switched off. Made when first asked for, when all colliders have woken.</summary>
    private Rigid? Live
    {
        get
        {
            if (IsKinematic || !Listening)
                return null;
            if (rigid is null || misfit)
                Build();
            return rigid;
        }
    }

    /// <summary>Its colliders are others now, or of another size.</summary>
    internal void Refit() => misfit = true;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        misfit = true;
        if (IsKinematic)
            Release();
    }

    private void Build()
    {
        Release();
        misfit = false;
        List<Collider> colliders = [];
        foreach (Collider collider in Object.GetAllInChildren<Collider>())
            if (collider is { IsTrigger: false, Listening: true } && ReferenceEquals(collider.Body, this) && collider.Whole() is not null)
                colliders.Add(collider);
        rigid = space.Simulation.Add(colliders, Object.Position, Object.Rotation, Mass, this);
        rigid.Body.AllowedMotion = MotionAxes.All & ~(MotionAxes)(int)Frozen;
        rigid.Body.Velocity = velocity;
        rigid.Body.AngularVelocity = spin * Angles.ToRadians;
        (builtScale, seenPose) = (Object.LossyScale, Object.PoseVersion);
    }

    private void Release()
    {
        if (rigid is null)
            return;
        (velocity, spin) = (Velocity, AngularVelocity);
        space.Simulation.Remove(rigid);
        rigid = null;
    }

    void IFalls.BeginStep()
    {
        if (Live is not { } live)
            return;
        if (seenPose != Object.PoseVersion)
        {
            // The game has put it elsewhere since it was last shown.
            if (Vector3.DistanceSquared(builtScale, Object.LossyScale) > 1e-6f)
                Build();
            else
                live.MoveTo(Object.Position, Object.Rotation);
            seenPose = Object.PoseVersion;
        }
        RigidBody body = rigid!.Body;
        body.AffectedByGravity = UseGravity;
        body.Damping = (Math.Clamp(Drag * Clock.FixedLength, 0, 1), Math.Clamp(AngularDrag * Clock.FixedLength, 0, 1));
        float turning = body.AngularVelocity.Length(), most = MaxAngularSpeed * Angles.ToRadians;
        if (turning > most)
            body.AngularVelocity *= most / turning;
    }

    void IFalls.ShowPose()
    {
        // Put elsewhere since the last step, it goes on from there with the next one.
        if (rigid is null || !rigid.Body.IsActive || seenPose != Object.PoseVersion)
            return;
        var (position, rotation) = rigid.Blend(Object.World.Clock.FixedPart);
        Object.SetPose(position, rotation);
        seenPose = Object.PoseVersion;
    }
}
