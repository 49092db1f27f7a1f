using System.Numerics;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests.Physics;

public sealed class RayTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly List<Hit> hits = [];
    private readonly List<Collider> found = [];

    public void Dispose() => world.Dispose();

    /// <summary>A cube of side 2 as a model, as a mesh collider and a hull take it.</summary>
    internal static Model Cube()
    {
        List<Vector3> points = [];
        foreach (Vector3 face in (Vector3[])[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ])
        {
            Vector3 side = new(face.Y, face.Z, face.X), up = Vector3.Cross(side, face);
            points.AddRange([face - side - up, face - side + up, face + side + up, face - side - up, face + side + up, face + side - up]);
        }
        Mesh mesh = new() { Positions = [.. points], Normals = [.. points], Indices = [.. Enumerable.Range(0, points.Count).Select(i => (ushort)i)] };
        return new Model { Name = "cube", Meshes = [mesh] };
    }

    private static T At<T>(Vector3 position, int layer = 0) where T : Collider, new() => new SceneObject { Position = position, Layer = layer }.Add<T>();

    private static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");

    [Fact]
    public void TheNearestIsHitAndAllAreListedInOrder()
    {
        SphereCollider far = At<SphereCollider>(new(0, 0, 30), layer: 3), close = At<SphereCollider>(new(0, 0, 10));
        Assert.True(Rays.Cast(default, Vector3.UnitZ * 7, out Hit hit));
        Assert.Same(close, hit.Collider);
        Near(new(0, 0, 9.5f), hit.Point);
        Near(-Vector3.UnitZ, hit.Normal);
        Assert.Equal(9.5f, hit.Distance, 1e-4f);
        Assert.Equal(2, Rays.CastAll(default, Vector3.UnitZ, hits));
        Assert.Equal([close, far], hits.Select(h => h.Collider));
        Assert.True(Rays.Cast(default, Vector3.UnitZ, out hit, mask: 1 << 3) && hit.Layer == 3);
        Assert.False(Rays.Cast(default, Vector3.UnitZ, out _, distance: 9.4f));
    }

    [Fact]
    public void TriggersAreHitUnlessSwitchedOff()
    {
        At<BoxCollider>(new(0, 0, 5)).IsTrigger = true;
        Assert.True(Rays.Cast(default, Vector3.UnitZ, out _));
        world.Shared<PhysicsWorld>().TriggersAreHit = false;
        Assert.False(Rays.Cast(default, Vector3.UnitZ, out _));
    }

    [Fact]
    public void ASwitchedColliderCountsInTheNextQueryOfTheSameFrame()
    {
        BoxCollider box = At<BoxCollider>(new(0, 0, 5));
        Assert.True(Rays.Cast(default, Vector3.UnitZ, out _));
        box.Enabled = false;
        Assert.False(Rays.Cast(default, Vector3.UnitZ, out _));
        box.Enabled = true;
        Assert.True(Rays.Cast(default, Vector3.UnitZ, out _));
        box.Object.Position = new(50, 0, 5);
        Assert.False(Rays.Cast(default, Vector3.UnitZ, out _));
        box.Size = new(120);
        Assert.Equal(1, Rays.Overlap(new(0, 10, 0), 1, found));
        box.Object.DestroyNow();
        Assert.Equal(0, Rays.Overlap(new(0, 10, 0), 1, found));
    }

    [Fact]
    public void ALineDoesNotReportWhatItStartsIn()
    {
        SceneObject solid = new() { LocalScale = new(4) };
        Collider[] shapes = [solid.Add<SphereCollider>(), solid.Add<BoxCollider>(), solid.Add<CapsuleCollider>(), solid.Add(new HullCollider { Model = Cube() }), solid.Add(new MeshCollider { Model = Cube() })];
        Assert.Equal(0, Rays.CastAll(new(0, 0.1f, 0), Vector3.Normalize(new(1, 2, 3)), hits));
        Assert.False(Rays.CapsuleCast(new(-0.5f, 0, 0), new(0.5f, 0, 0), 0.2f, Vector3.UnitZ, out _));
        Assert.Equal(shapes.Length, Rays.CastAll(new(0.1f, 0.2f, -20), Vector3.UnitZ, hits));
    }

    private sealed class Bones : IPoseSource
    {
        public Matrix4x4 Pose = Matrix4x4.Identity;
        public Matrix4x4 MountPose(int index) => Pose;
    }

    [Fact]
    public void AColliderOnABoneFollowsThePose()
    {
        Bones bones = new();
        SceneObject animal = new("animal") { Position = new(0, 0, 20) }, zone = new("head", animal);
        zone.MountOn(bones);
        zone.Add<SphereCollider>();
        Assert.True(Rays.Cast(default, Vector3.UnitZ, out _));
        bones.Pose = Matrix4x4.CreateTranslation(0, 6, 0);
        animal.MarkMoved();
        Assert.False(Rays.Cast(default, Vector3.UnitZ, out _));
        Assert.True(Rays.Cast(new(0, 6, 0), Vector3.UnitZ, out Hit hit));
        Assert.Equal(19.5f, hit.Distance, 1e-4f);
    }

    [Theory]
    [InlineData(typeof(BoxCollider)), InlineData(typeof(MeshCollider)), InlineData(typeof(HullCollider))]
    public void MirroredAndStretchedShapesAreHitOnTheirOutside(Type shape)
    {
        SceneObject parent = new() { Position = new(0, 0, 10), Euler = new(0, 0, 90) }, thing = new("", parent) { LocalScale = new(-1, 3, 1) };
        Collider collider = (Collider)thing.Add(shape);
        if (collider is MeshCollider mesh)
            mesh.Model = Cube();
        else if (collider is HullCollider hull)
            hull.Model = Cube();
        else
            ((BoxCollider)collider).Size = new(2);
        Assert.True(Rays.Cast(new(-20, 0.2f, 10.1f), Vector3.UnitX, out Hit hit));
        Near(new(-3, 0.2f, 10.1f), hit.Point);
        Near(-Vector3.UnitX, hit.Normal);
        Near(new(-3, -1, 9), collider.Bounds.Min);
        Near(new(3, 1, 11), collider.Bounds.Max);
    }

    [Fact]
    public void RoundShapesStayRoundAndTakeTheLargerScale()
    {
        SceneObject thing = new() { LocalScale = new(1, -2, 3) };
        SphereCollider ball = thing.Add<SphereCollider>();
        CapsuleCollider capsule = thing.Add(new CapsuleCollider { Height = 4 });
        Near(new(3), ball.Bounds.Size);
        Near(new(3, 8, 3), capsule.Bounds.Size);
    }

    [Theory]
    [InlineData(typeof(BoxCollider)), InlineData(typeof(MeshCollider)), InlineData(typeof(HullCollider)), InlineData(typeof(SphereCollider))]
    public void ASweptCapsuleStopsWhereItTouches(Type shape)
    {
        Collider collider = (Collider)new SceneObject { Position = new(0, 0, 50) }.Add(shape);
        if (collider is MeshCollider mesh)
            mesh.Model = Cube();
        else if (collider is HullCollider hull)
            hull.Model = Cube();
        else if (collider is BoxCollider box)
            box.Size = new(2);
        else
            ((SphereCollider)collider).Radius = 1;
        Assert.True(Rays.CapsuleCast(new(-3, 0, 0), new(3, 0, 0), 0.5f, Vector3.UnitZ, out Hit hit));
        Assert.Equal(48.5f, hit.Distance, 0.01f);
        Assert.Equal(49, hit.Point.Z, 0.01f);
        Assert.True(hit.Normal.Z < -0.99f, $"{hit.Normal}");
        Assert.False(Rays.CapsuleCast(new(-3, 1.6f, 0), new(3, 1.6f, 0), 0.5f, Vector3.UnitZ, out _));
        Assert.Equal(1, Rays.CapsuleCastAll(new(-3, 1.4f, 0), new(3, 1.4f, 0), 0.5f, Vector3.UnitZ, hits));
    }

    [Fact]
    public void QueriesDoNotAllocate()
    {
        for (int i = 0; i < 100; i++)
            At<SphereCollider>(new(i % 10 * 3, 0, 5 + i / 10 * 3));
        Query();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 50; i++)
            Query();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Query()
        {
            Rays.Cast(default, new(0.1f, 0, 1), out _);
            Rays.CastAll(default, new(0.1f, 0, 1), hits);
            Rays.CapsuleCast(default, new(0, 3, 0), 1, Vector3.UnitZ, out _);
            Rays.Overlap(new(10, 0, 10), 5, found);
        }
    }
}
