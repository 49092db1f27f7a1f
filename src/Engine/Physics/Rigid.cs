using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>A collider as the solver takes it: a solid in the space of the rigid thing that carries it.</summary>
internal sealed class RigidShape(Collider collider, Solid solid) : RigidBodyShape
{
    public readonly Collider Collider = collider;
    public readonly Solid Solid = solid;

    public override void SupportMap(in JVector direction, out JVector result)
    {
        Solid.SupportMap(direction, out result);
        result += (JVector)Solid.Place;
    }

    public override void GetCenter(out JVector point)
    {
        Solid.GetCenter(out point);
        point += (JVector)Solid.Place;
    }
}

/// <summary>One thing that the solver moves: an object with its colliders, or a bone of a falling body.</summary>
internal sealed class Rigid
{
    private readonly Vector3 middle;
    private Vector3 lastPosition;
    private Quaternion lastRotation;

    /// <param name="body">Fresh from the solver.</param>
    /// <param name="colliders">They follow this thing from now on.</param>
    /// <param name="owner">Things of one owner pass through each other.</param>
    public Rigid(RigidBody body, List<Collider> colliders, Vector3 position, Quaternion rotation, float mass, Component owner)
    {
        (Body, Owner) = (body, owner);
        body.Tag = this;
        Matrix4x4 pose = Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);
        Matrix4x4.Invert(pose, out Matrix4x4 inverse);
        Bounds extent = new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));
        List<Solid> solids = [];
        foreach (Collider collider in colliders)
        {
            Solid solid = collider.Whole()!.Value.From(inverse);
            solids.Add(solid);
            extent = extent.With(solid.Box());
        }
        if (solids.Count == 0)
            extent = Bounds.Around(default, new Vector3(0.5f));

        // The solver turns things about their centre of mass.
        middle = extent.Center;
        for (int i = 0; i < solids.Count; i++)
        {
            RigidShape shape = new(colliders[i], solids[i].From(Matrix4x4.CreateTranslation(-middle)));
            Shapes.Add(shape);
            body.AddShape(shape, MassInertiaUpdateMode.Preserve);
            colliders[i].Rigid = this;
        }
        Vector3 size = Vector3.Max(extent.Size, new Vector3(0.1f)), square = size * size * (mass / 12);
        body.SetMassInertia(new JSymmetricMatrix(square.Y + square.Z, 0, 0, square.X + square.Z, 0, square.X + square.Y), mass);
        Thickness = MathF.Min(size.X, MathF.Min(size.Y, size.Z));
        MoveTo(position, rotation);
    }

    public RigidBody Body { get; }
    public Component Owner { get; }
    public List<RigidShape> Shapes { get; } = [];

    /// <summary>Of its thinnest side.</summary>
    public float Thickness { get; }

    /// <summary>Before the present step: what others felt when it hit them.</summary>
    public Vector3 SpeedBefore { get; private set; }
    public Vector3 PlaceBefore { get; private set; }

    public Vector3 Position => Middle - Vector3.Transform(middle, Rotation);
    public Quaternion Rotation => Body.Orientation;

    /// <summary>The centre of mass in the world.</summary>
    public Vector3 Middle => Body.Position;

    public Matrix4x4 Frame => Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Middle);

    public Vector3 NearestPoint(Vector3 to)
    {
        Vector3 best = Middle;
        Matrix4x4 frame = Frame;
        foreach (RigidShape shape in Shapes)
        {
            Vector3 own = shape.Solid.Moved(frame).Nearest(to);
            if (Vector3.DistanceSquared(own, to) < Vector3.DistanceSquared(best, to))
                best = own;
        }
        return best;
    }

    public void MoveTo(Vector3 position, Quaternion rotation)
    {
        Body.Position = position + Vector3.Transform(middle, rotation);
        Body.Orientation = rotation;
        (lastPosition, lastRotation) = (position, rotation);
    }

    public void BeginStep()
    {
        (lastPosition, lastRotation) = (Position, Rotation);
        (SpeedBefore, PlaceBefore) = (Body.Velocity, Middle);
    }

    /// <summary>The pose between the last two steps, so that it moves smoothly however slowly time runs.</summary>
    public (Vector3 Position, Quaternion Rotation) Blend(float part) =>
        (Vector3.Lerp(lastPosition, Position, part), Quaternion.Slerp(lastRotation, Rotation, part));

    public void Turn(Vector3 by)
    {
        // An angular impulse works against the inertia as it is turned now.
        Quaternion back = Quaternion.Inverse(Rotation);
        JVector own = JVector.Transform((JVector)Vector3.Transform(by, back), Body.InverseInertia);
        Body.AngularVelocity += (JVector)Vector3.Transform(own, Rotation);
    }
}
