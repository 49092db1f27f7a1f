/*
 * Steps a Jitter2 world that holds falling things as bodies, and hands it the contacts with
 * standing colliders, which it never gets as shapes. In a Step, anchors first take the speed of
 * the objects they stand for, then each awake body registers its contacts with what stands near;
 * only then does the solver run, after which fast bodies are pulled back out of walls. Begin and
 * End are called back by the solver and only note who met and who parted, in news and parted;
 * Report tells the components once the step is over.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>
/// Moves everything that falls. The solver knows only what moves; what stands is looked up in the tree of colliders, so that a field
/// full of props costs nothing until something drops on it.
/// </summary>
internal sealed class Simulation : IBroadPhaseFilter, IDisposable
{
    private const float Friction = 0.5f, Bounce = 0.15f;

    private readonly Jitter2.World solver = new() { SubstepCount = 2 };
    private readonly PhysicsWorld space;
    private readonly List<Rigid> rigids = [];
    private readonly List<Collider> near = [];
    private readonly List<Contact> news = [];
    private Arbiter? told;

    /// <summary>Who parted lately: what only trembles on its ground has not met it anew.</summary>
    private readonly List<(ArbiterKey Pair, int Step)> parted = [];
    private int step;

    /// <summary>What stands, in the solver's eyes: something without shape that can be leant on.</summary>
    private readonly Dictionary<Collider, RigidBody> anchors = [];

    public Simulation(PhysicsWorld space)
    {
        this.space = space;
        solver.BroadPhaseFilter = this;
    }

    public int Count => rigids.Count;

    public Rigid Add(List<Collider> colliders, Vector3 position, Quaternion rotation, float mass, Component owner)
    {
        RigidBody body = solver.CreateRigidBody();
        body.Friction = Friction;
        body.Restitution = Bounce;
        body.Damping = (0, 0);
        body.DeactivationThreshold = (0.5f, 0.5f);
        body.BeginCollide += Begin;
        body.EndCollide += End;
        Rigid rigid = new(body, colliders, position, rotation, mass, owner);
        rigids.Add(rigid);
        return rigid;
    }

    public void Remove(Rigid rigid)
    {
        // A collider may meanwhile follow another Rigid, whose constructor overwrote this link;
        // then it is left alone.
        foreach (RigidShape shape in rigid.Shapes)
            if (shape.Collider.Rigid == rigid)
                shape.Collider.Rigid = null;
        rigids.Remove(rigid);
        solver.Remove(rigid.Body);
    }

    public T Join<T>(Rigid a, Rigid b) where T : Jitter2.Dynamics.Constraints.Constraint, new() => solver.CreateConstraint<T>(a.Body, b.Body);

    /// <summary>A standing collider was taken away: what lay on it wakes.</summary>
    public void Forget(Collider collider)
    {
        if (!anchors.Remove(collider, out RigidBody? anchor))
            return;
        // Read before the anchor goes, for its connections are the only record here of what rests
        // on it.
        foreach (RigidBody resting in anchor.Connections)
            resting.SetActivationState(true);
        solver.Remove(anchor);
    }

    public void Step(float seconds)
    {
        solver.Gravity = space.Gravity;
        step++;
        // Entries are added in order of step, so the oldest stand in front. A parting at step 100
        // still counts at step 110 and is dropped at 111.
        while (parted.Count > 0 && parted[0].Step < step - 10)
            parted.RemoveAt(0);
        foreach (var (collider, anchor) in anchors)
            Follow(anchor, collider.Object, seconds);
        foreach (Rigid rigid in rigids)
        {
            // Sleeping ones too: one that wakes within the solver's step goes through StopAtWalls
            // afterwards, which needs this step's PlaceBefore, and Side needs its SpeedBefore.
            rigid.BeginStep();
            if (rigid.Body.IsActive)
                LeanOnWhatStands(rigid);
        }
        // On one thread, because Begin and End write to told, news and parted without a lock.
        solver.Step(seconds, multiThread: false);
        foreach (Rigid rigid in rigids)
            if (rigid.Body.IsActive)
                StopAtWalls(rigid);
        Report();
    }

    private void LeanOnWhatStands(Rigid rigid)
    {
        Matrix4x4 frame = rigid.Frame;
        foreach (RigidShape shape in rigid.Shapes)
        {
            Solid solid = shape.Solid.Moved(frame);
            Bounds box = solid.Box();
            space.FindStanding(new Ray(box.Center, Vector3.UnitY), 0, box.Size / 2, near);
            foreach (Collider other in near)
                if (other is TriangleCollider ground)
                    ground.Support(this, shape, solid, box);
                else
                    Press(shape, solid, (ConvexCollider)other);
        }
    }

    private void Press(RigidShape shape, in Solid solid, ConvexCollider other)
    {
        CollisionManifold contact = default;
        if (solid.Presses(other.Solid, ref contact, out Vector3 normal))
            solver.RegisterContact(shape.ShapeId, Anchor(other).RigidBodyId, shape.RigidBody!, Anchor(other), normal, ref contact);
    }

    public void Press(RigidShape shape, Collider other, Vector3 point, Vector3 ground, Vector3 normal) =>
        solver.RegisterContact(shape.ShapeId, Anchor(other).RigidBodyId, shape.RigidBody!, Anchor(other), point, ground, normal);

    /// <summary>
    /// Made at the first contact and kept until Forget. All contacts with one collider share it, so
    /// the one speed that Follow gives it carries whatever lies there.
    /// </summary>
    private RigidBody Anchor(Collider collider)
    {
        if (anchors.TryGetValue(collider, out RigidBody? anchor))
            return anchor;
        anchor = solver.CreateRigidBody();
        anchor.MotionType = MotionType.Static;
        anchor.Position = collider.Object.Position;
        anchor.Orientation = collider.Object.Rotation;
        anchor.Friction = Friction;
        anchor.Tag = collider;
        anchors.Add(collider, anchor);
        return anchor;
    }

    /// <summary>Gives it the speed that takes it to where the game has put its object, so that a lift carries what lies on it.</summary>
    private static void Follow(RigidBody anchor, SceneObject thing, float seconds)
    {
        const float leap = 5;
        Vector3 way = thing.Position - (Vector3)anchor.Position;
        Quaternion turn = thing.Rotation * Quaternion.Inverse(anchor.Orientation);
        // For a small turn, twice the quaternion's vector part is nearly the angle along its axis:
        // 0.1 radians about Y gives 2 × sin 0.05 = 0.09996. A negative W means the long way round,
        // so the sign is flipped to take the short one.
        Vector3 axis = new Vector3(turn.X, turn.Y, turn.Z) * (turn.W < 0 ? -2 : 2);
        // A jump of more than 5 units is made at once and without speed, which would otherwise
        // fling what lies there; the turn still goes over as speed.
        if (way.Length() > leap)
            (anchor.Position, way) = (thing.Position, default);
        bool moves = way.LengthSquared() >= 1e-8f || axis.LengthSquared() >= 1e-8f;
        // All that lies on a moving thing stays awake together; on what stands, each heap falls asleep by itself.
        if (moves != (anchor.MotionType == MotionType.Kinematic))
            anchor.MotionType = moves ? MotionType.Kinematic : MotionType.Static;
        if (!moves)
            return;
        if (anchor.Velocity != (JVector)(way / seconds))
            anchor.Velocity = way / seconds;
        if (anchor.AngularVelocity != (JVector)(axis / seconds))
            anchor.AngularVelocity = axis / seconds;
    }

    /// <summary>Fast things would be through a wall before they ever touched it.</summary>
    private void StopAtWalls(Rigid rigid)
    {
        Vector3 way = rigid.Middle - rigid.PlaceBefore;
        float length = way.Length();
        // Thickness is at least 0.1, so a body that has not moved returns here and the division
        // below never meets zero.
        if (length < rigid.Thickness / 2)
            return;
        Ray ray = new(rigid.PlaceBefore, way / length);
        space.FindStanding(ray, length, default, near);
        float nearest = length;
        foreach (Collider other in near)
            if (other.Cast(ray, nearest, out float at, out _))
                nearest = at;
        // The centre stops a quarter of the thickness short of the wall, but never behind its
        // start: 0.2 thick and meeting the wall at 0.6 along its way, it is put at 0.55. Only the
        // place is changed here, not the speed.
        if (nearest < length)
            rigid.Body.Position = ray.At(MathF.Max(nearest - rigid.Thickness / 4, 0));
    }

    /// <summary>
    /// True lets a pair collide. Only shapes of two Rigids can be refused: those of one owner, and
    /// those whose owners are both debris.
    /// </summary>
    bool IBroadPhaseFilter.Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
        a is not RigidShape { RigidBody.Tag: Rigid one } || b is not RigidShape { RigidBody.Tag: Rigid other }
        || one.Owner != other.Owner && (one.Owner, other.Owner) is not (Physics.Body { IsDebris: true }, Physics.Body { IsDebris: true });

    private void Begin(Arbiter meeting)
    {
        // Two moving things are both told of their meeting; once is enough here.
        if (ReferenceEquals(told, meeting))
        {
            told = null;
            return;
        }
        ref ContactData data = ref meeting.Handle.Data;
        // Set before the check of lately parted pairs, so that the second call is swallowed even
        // if this one ends there.
        if (meeting.Body2.Tag is Rigid)
            told = meeting;
        foreach (var (pair, _) in parted)
            if (pair == data.Key)
                return;
        ContactData.Contact contact = (data.UsageMask & ContactData.MaskContact0) != 0 ? data.Contact0
            : (data.UsageMask & ContactData.MaskContact1) != 0 ? data.Contact1
            : (data.UsageMask & ContactData.MaskContact2) != 0 ? data.Contact2 : data.Contact3;
        var (own, speed) = Side(meeting.Body1, data.Key.Key1);
        var (other, otherSpeed) = Side(meeting.Body2, data.Key.Key2);
        Vector3 point = meeting.Body1.Position + contact.RelativePosition1;
        // Normal and speed are as Own sees them: a crate falling at 5 onto a floor without a Body
        // gets an upward normal and a relative velocity of (0, 5, 0).
        news.Add(new Contact(own, other, point, -(Vector3)contact.Normal, otherSpeed - speed, BitOperations.PopCount(data.UsageMask & ContactData.MaskContactAll)));
    }

    private void End(Arbiter meeting) => parted.Add((meeting.Handle.Data.Key, step));

    private static (Collider, Vector3 Speed) Side(RigidBody body, ulong shape) => body.Tag is Rigid rigid
        ? (rigid.Shapes.Find(s => s.ShapeId == shape)!.Collider, rigid.SpeedBefore)
        : ((Collider)body.Tag!, ((Collider)body.Tag!).Body is { } carried ? carried.Velocity : default);

    private void Report()
    {
        // By index, with Count read anew: a contact queued while listeners run is told as well,
        // where an enumerator would throw.
        for (int i = 0; i < news.Count; i++)
        {
            Contact contact = news[i];
            Tell(contact);
            Tell(contact with { Own = contact.Other, Other = contact.Own, Normal = -contact.Normal, RelativeVelocity = -contact.RelativeVelocity });
        }
        news.Clear();
    }

    private static void Tell(Contact contact)
    {
        // Tested at each telling, since a listener called before may have done away with either
        // collider.
        if (!contact.Own || !contact.Other)
            return;
        SceneObject own = contact.Own.Object, carrier = contact.Own.Carrier;
        Tell(own, contact);
        if (!ReferenceEquals(carrier, own))
            Tell(carrier, contact);
    }

    private static void Tell(SceneObject listener, Contact contact)
    {
        for (int i = 0; i < listener.Components.Count; i++)
            if (listener.Components[i] is { IsRunning: true, Traits.SeesContacts: true } component)
                listener.World.Guard(component, c => c.OnContact(contact));
    }

    public void Dispose() => solver.Dispose();
}
