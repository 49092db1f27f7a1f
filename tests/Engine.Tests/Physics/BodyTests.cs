/*
 * Tests bodies and colliders against figures that can be worked out by hand: falls, resting,
 * forces, contacts, triggers and motion between solver steps. Thing makes a body with one shape,
 * Floor a ground whose top lies at height zero, and Ears writes down the contacts and triggers its
 * object is told of. The tests set up the scene, run the world for some seconds and compare
 * positions and velocities. World.Run shows 60 pictures a second while the solver makes 50 steps,
 * which several tests depend on.
 */
using System.Numerics;
using Windage.Engine.Physics;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests.Physics;

public sealed class BodyTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Keeps what it is told in order; "+" stands before the name of what entered and "-" before
    /// what left.
    /// </summary>
    private sealed class Ears : Component
    {
        public readonly List<Contact> Contacts = [];
        public readonly List<string> Triggers = [];
        protected override void OnContact(in Contact contact) => Contacts.Add(contact);
        protected override void OnTriggerEnter(Collider other) => Triggers.Add($"+{other.Name}");
        protected override void OnTriggerExit(Collider other) => Triggers.Add($"-{other.Name}");
    }

    private static Body Thing(Collider shape, Vector3 at)
    {
        SceneObject thing = new("thing") { Position = at };
        thing.Add(shape);
        return thing.Add<Body>();
    }

    /// <summary>
    /// Makes the same flat floor from any of three collider types, with its top at height zero, so
    /// that a test can expect the same resting heights on each.
    /// </summary>
    private static SceneObject Floor(Type ground)
    {
        SceneObject floor = new("floor");
        switch (floor.Add(ground))
        {
            // Four high and centred at -2, so the top is at 0.
            case BoxCollider box: (box.Size, box.Center) = (new(100, 4, 100), new(0, -2, 0)); break;
            // The cube reaches one unit from its centre, so scaled by 2 and set at -2 it ends at
            // 0. The negative X scale mirrors it, which tests that the faces still look outwards.
            case MeshCollider mesh: (mesh.Model, floor.LocalScale, floor.Position) = (RayTests.Cube(), new(-50, 2, 50), new(0, -2, 0)); break;
            // 21 samples make 20 squares of 5, thus 100 units from the corner; the shift by -50
            // centres them. The heights stay at the array's zeros.
            case LandCollider land: land.SetHeights(new float[21 * 21], 21, 5); floor.Position = new(-50, 0, -50); break;
        }
        return floor;
    }

    private static void Near(Vector3 expected, Vector3 actual, float tolerance) => Assert.True(Vector3.Distance(expected, actual) < tolerance, $"expected {expected}, got {actual}");

    [Fact]
    public void AFallFollowsTheScenesGravityAndCanBeSwitchedOff()
    {
        Body falling = Thing(new SphereCollider(), new(0, 100, 0)), floating = Thing(new SphereCollider(), new(9, 100, 0)), held = Thing(new SphereCollider(), new(18, 100, 0));
        floating.UseGravity = false;
        held.IsKinematic = true;
        world.Run(1);
        // Gravity is about 49 units per second squared. A second's fall covers about 24.5, from
        // 100 to about 75.5; the ranges leave room for the solver's steps.
        Assert.Equal(-49, falling.Velocity.Y, 1.1f);
        Assert.InRange(falling.Object.Position.Y, 74.5f, 78);
        Near(new(9, 100, 0), floating.Object.Position, 1e-3f);
        Near(new(18, 100, 0), held.Object.Position, 1e-3f);
        held.IsKinematic = false;
        world.Run(0.5f);
        // Once released it falls about 6 units in half a second, to about 94.
        Assert.True(held.Object.Position.Y < 97);
    }

    /// <summary>Pictures come more often than the solver's steps.</summary>
    [Fact]
    public void WhatIsPutElsewhereStaysThereWhenNoStepComesBeforeTheNextPicture()
    {
        Body falling = Thing(new SphereCollider(), new(0, 100, 0));
        for (int i = 1; i <= 12; i++)
        {
            falling.Object.Position = new(10 * i, 100, 0);
            world.Step();
            // A fallback to the place before would be off by 10, while the fall itself stays well
            // within 2.
            Near(new(10 * i, 100, 0), falling.Object.Position, 2);
        }
    }

    [Theory]
    [InlineData(typeof(BoxCollider)), InlineData(typeof(MeshCollider)), InlineData(typeof(LandCollider))]
    public void ThingsComeToRestOnAnyGround(Type ground)
    {
        Floor(ground);
        // Each shape reaches one unit from its centre to its sides, so their centres should come
        // to rest at height 1. They stand far enough apart not to touch.
        Body[] things =
        [
            Thing(new SphereCollider { Radius = 1 }, new(-13, 9, 0)), Thing(new BoxCollider { Size = new(2) }, new(-3, 9, 0)),
            Thing(new CapsuleCollider { Radius = 1, Height = 2.2f }, new(3, 9, 0)), Thing(new HullCollider { Model = RayTests.Cube() }, new(13, 9, 0)),
            Thing(new MeshCollider { Model = RayTests.Cube() }, new(23, 9, 0)),
        ];
        // Dropped on an edge, the box has to topple onto a face; standing tilted, its centre would
        // stay higher than 1.
        things[1].Object.Euler = new(20, 30, 10);
        world.Run(5);
        foreach (Body thing in things)
        {
            Assert.Equal(1, thing.Object.Position.Y, 0.15f);
            Assert.True(thing.Velocity.Length() < 0.2f, $"{thing.Get<Collider>()} moves {thing.Velocity}");
        }
    }

    [Fact]
    public void AStackStandsUntilItIsStruck()
    {
        Floor(typeof(LandCollider));
        List<Body> bricks = [];
        for (int row = 0; row < 6; row++)
            for (int i = 0; i < 3; i++)
                bricks.Add(Thing(new BoxCollider { Size = new(4, 2, 2) }, new(i * 4.02f + row % 2, 1 + row * 2, 0)));
        Vector3[] places = [.. bricks.Select(b => b.Object.Position)];
        world.Run(6);
        for (int i = 0; i < places.Length; i++)
            Near(places[i], bricks[i].Object.Position, 0.3f);
        // The ball meets the wall after about 0.2 s, when it is near height 7 and so strikes the
        // fourth row.
        Thing(new SphereCollider { Radius = 2 }, new(4, 6, -20)).Velocity = new(0, 10, 80);
        world.Run(2);
        Assert.True(bricks.Count(b => b.Object.Position.Z > 3) > 3);
    }

    [Fact]
    public void WhatRestedFallsWhenItsGroundGoes()
    {
        SceneObject floor = Floor(typeof(BoxCollider));
        Body thing = Thing(new BoxCollider(), new(0, 1, 0));
        // Four seconds of lying still come first: a body that has come to rest must notice by
        // itself that its support is gone.
        world.Run(4);
        Assert.Equal(0.5f, thing.Object.Position.Y, 0.1f);
        floor.Active = false;
        world.Run(1);
        Assert.True(thing.Object.Position.Y < -10);
    }

    /// <summary>
    /// Three ways to reach 0.5 with a mass of 2. A force acts for one step, 50 * 0.02 / 2; an
    /// impulse is divided by the mass, 1 / 2; a change of velocity ignores it.
    /// </summary>
    [Theory]
    [InlineData(ForceMode.Force, 50, 0.5f), InlineData(ForceMode.Impulse, 1, 0.5f), InlineData(ForceMode.VelocityChange, 0.5f, 0.5f)]
    public void ForcesCountAsTheirModeSays(ForceMode mode, float force, float speed)
    {
        Body thing = Thing(new BoxCollider(), default);
        (thing.UseGravity, thing.Mass) = (false, 2);
        thing.AddForce(new(force, 0, 0), mode);
        world.Run(1);
        Near(new(speed, 0, 0), thing.Velocity, 1e-3f);
        Assert.Equal(speed, thing.Object.Position.X, 0.02f);
        // The push goes through the centre of mass, so nothing may start to turn.
        Near(default, thing.AngularVelocity, 1e-3f);
    }

    [Fact]
    public void FrozenAxesHoldAndTorqueTurnsRightAboutUp()
    {
        Body thing = Thing(new BoxCollider(), default);
        (thing.UseGravity, thing.AngularDrag, thing.Frozen) = (false, 0, Frozen.MoveX | Frozen.TurnZ);
        thing.AddForce(new(10, 0, 10), ForceMode.Impulse);
        thing.AddTorque(new(0, 1, 1), ForceMode.VelocityChange);
        world.Run(1);
        Assert.Equal(0, thing.Object.Position.X, 1e-4f);
        Assert.Equal(10, thing.Object.Position.Z, 0.3f);
        // One radian per second for one second is 57.3 degrees. The torque's Z part must be lost
        // to the frozen axis.
        Assert.Equal(57.3f, thing.Object.Euler.Y, 1.5f);
        Assert.Equal(0, thing.AngularVelocity.Z, 1e-3f);
        // Turning right brings the forward direction towards +X: sin 57.3° is about 0.84.
        Assert.True(thing.Object.Forward.X > 0.5f);
    }

    [Fact]
    public void AnExplosionPushesAwayUpwardsAndFadesWithDistance()
    {
        Body close = Thing(new SphereCollider(), new(2, 0, 0)), far = Thing(new SphereCollider(), new(-6, 0, 0)), beyond = Thing(new SphereCollider(), new(0, 0, 20));
        foreach (Body thing in (Body[])[close, far, beyond])
            thing.AddExplosion(20, default, 10, 1, ForceMode.Impulse);
        Assert.True(close.Velocity.X > 0 && close.Velocity.Y > 0 && far.Velocity.X < 0);
        Assert.True(close.Velocity.Length() > far.Velocity.Length() * 1.5f);
        Assert.Equal(default, beyond.Velocity);
    }

    [Fact]
    public void AContactIsToldOnceWithPointNormalAndSpeed()
    {
        SceneObject floor = Floor(typeof(BoxCollider));
        Ears ground = floor.Add<Ears>();
        Body thing = Thing(new SphereCollider { Radius = 1 }, new(3, 11, 4));
        Ears own = thing.Object.Add<Ears>();
        // The sphere's underside falls 10 units, which takes about 0.64 s, so 0.8 s is enough for
        // the impact.
        world.Run(0.8f);
        Contact contact = Assert.Single(own.Contacts);
        Assert.Same(floor, contact.Other.Object);
        Near(new(3, 0, 4), contact.Point, 0.7f);
        Near(Vector3.UnitY, contact.Normal, 0.01f);
        // sqrt(2 * 49 * 10) is about 31. The velocity is the other's minus one's own, so it is
        // positive for the falling thing and negative for the floor.
        Assert.Equal((31, 1), (MathF.Round(contact.RelativeVelocity.Y), contact.PointCount));
        Assert.Equal(-contact.RelativeVelocity.Y, Assert.Single(ground.Contacts).RelativeVelocity.Y);
    }

    [Fact]
    public void ALiftCarriesWhatLiesOnItWithoutTellingOfItAnew()
    {
        SceneObject lift = new() { Position = new(0, -1, 0) };
        lift.Add(new BoxCollider { Size = new(10, 2, 10) });
        Body thing = Thing(new BoxCollider(), new(0, 0.6f, 0));
        Ears ears = thing.Object.Add<Ears>();
        world.Run(1);
        for (int i = 0; i < 240; i++)
        {
            // Rises for two seconds at 3 units per second, then sinks as fast. The lift has no
            // body and is moved by its position alone.
            lift.Position += new Vector3(0, i < 120 ? 0.05f : -0.05f, 0);
            world.Step();
            // The lift's top is 1 above its centre and the box's centre half a unit above that.
            Assert.Equal(lift.Position.Y + 1.5f, thing.Object.Position.Y, 0.4f);
        }
        // Lasting contact may break for a moment when the lift turns round, but it mustn't be told
        // again with each step.
        Assert.True(ears.Contacts.Count < 4, $"told {ears.Contacts.Count} times");
    }

    [Fact]
    public void TwoFallingThingsMeetAndHearOfEachOther()
    {
        Body left = Thing(new SphereCollider(), new(-5, 0, 0)), right = Thing(new SphereCollider(), new(5, 0, 0));
        (left.UseGravity, right.UseGravity, left.Velocity) = (false, false, new(20, 0, 0));
        Ears a = left.Object.Add<Ears>(), b = right.Object.Add<Ears>();
        world.Run(1);
        Assert.True(right.Velocity.X > 5 && left.Velocity.X < 15);
        // The other one stands still, so the left one hears 0 - 20 = -20 and the right one hears
        // +20.
        Assert.Equal(-20, Assert.Single(a.Contacts).RelativeVelocity.X, 0.5f);
        Assert.Equal(20, Assert.Single(b.Contacts).RelativeVelocity.X, 0.5f);
        // The normal points from the other thing towards the one that is told.
        Near(-Vector3.UnitX, a.Contacts[0].Normal, 0.01f);
    }

    [Fact]
    public void FastThingsDoNotPassThroughWalls()
    {
        new SceneObject { Position = new(0, 0, 50) }.Add(new BoxCollider { Size = new(20, 20, 0.2f) });
        // At 900 a second the shard covers 18 units in a step of 0.02 s. Looked at only at the
        // ends of steps it would be at 36 and then at 54, never inside the thin wall at 50.
        Body shard = Thing(new BoxCollider { Size = new(0.4f) }, default);
        (shard.UseGravity, shard.Velocity) = (false, new(0, 0, 900));
        world.Run(1);
        Assert.True(shard.Object.Position.Z < 50.2f, $"{shard.Object.Position}");
    }

    [Fact]
    public void SlowMotionMovesAFallSmoothly()
    {
        Body thing = Thing(new SphereCollider(), new(0, 50, 0));
        thing.Velocity = new(0, -10, 0);
        world.Run(0.2f);
        Time.Scale = 0.1f;
        world.Run(0.5f);
        float last = thing.Object.Position.Y;
        for (int i = 0; i < 60; i++)
        {
            world.Step();
            // At a tenth of the speed a solver step lasts as long as about twelve pictures.
            // Without places in between, most pictures would show no movement and then one a jump
            // of over 0.4; smoothly it is about 0.04 each.
            Assert.InRange(last - thing.Object.Position.Y, 0.01f, 0.1f);
            last = thing.Object.Position.Y;
        }
    }

    [Fact]
    public void TriggersTellWhatEntersAndLeavesEvenWithoutBodies()
    {
        SceneObject zone = new("zone"), deer = new("deer") { Position = new(20, 0, 0) };
        zone.Add(new SphereCollider { Radius = 5, IsTrigger = true });
        Ears ears = zone.Add<Ears>(), own = deer.Add<Ears>();
        deer.Add<BoxCollider>();
        // Stays outside the zone throughout, so its name must never turn up in the list.
        new SceneObject("wall") { Position = new(20, 0, 0) }.Add<BoxCollider>();
        world.Step(5);
        Assert.Empty(ears.Triggers);
        // The zone's radius is 5 and the box reaches 0.5 from its centre, so they touch up to 5.5:
        // 5.4 is inside and 5.6 outside.
        deer.Position = new(5.4f, 0, 0);
        world.Step(5);
        Assert.Equal(["+deer"], ears.Triggers);
        Assert.Equal(["+zone"], own.Triggers);
        deer.Position = new(5.6f, 0, 0);
        world.Step(5);
        Assert.Equal(["+deer", "-deer"], ears.Triggers);
        deer.Position = default;
        world.Step(5);
        deer.Require<BoxCollider>().Enabled = false;
        world.Step(5);
        // Switching the collider off inside the zone counts as leaving, although nothing moved.
        Assert.Equal(["+deer", "-deer", "+deer", "-deer"], ears.Triggers);
    }
}
