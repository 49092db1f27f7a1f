using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class SceneObjectTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    private sealed class Diary : Component
    {
        public static readonly List<string> Lines = [];
        public SceneObject? Friend { get; set; }
        public int Number;

        protected override void OnCreated() => Lines.Add($"created {Name}");
        protected override void OnEnabled() => Lines.Add($"enabled {Name}");
        protected override void OnStart() => Lines.Add($"started {Name} {Number}");
        protected override void FixedTick() => Lines.Add("fixed");
        protected override void Tick() => Lines.Add("tick");
        protected override void LateTick() => Lines.Add("late");
        protected override void OnDisabled() => Lines.Add($"disabled {Name}");
        protected override void OnDestroyed() => Lines.Add($"destroyed {Name}");
    }

    [Fact]
    public void AComponentLivesInTheStatedOrderAndStartsAfterItsOpenerHasFilledIt()
    {
        Diary.Lines.Clear();
        Diary diary = new SceneObject("a").Add<Diary>();
        diary.Number = 7;
        Assert.Equal(["created a", "enabled a"], Diary.Lines);
        world.Step(2);
        diary.Object.DestroyNow();
        Assert.Equal(["created a", "enabled a", "started a 7", "tick", "late", "fixed", "tick", "late", "disabled a", "destroyed a"], Diary.Lines);
    }

    [Fact]
    public void InactiveObjectsSleepUntilActivated()
    {
        Diary.Lines.Clear();
        SceneObject parent = new("p") { Active = false };
        new SceneObject("c", parent).Add<Diary>();
        world.Step(3);
        Assert.Empty(Diary.Lines);
        parent.Active = true;
        Assert.Equal(["created c", "enabled c"], Diary.Lines);
        parent.Active = false;
        world.Step();
        Assert.Equal(["created c", "enabled c", "disabled c"], Diary.Lines);
    }

    [Fact]
    public void ADestroyedObjectTestsAsNoneWhileReferencesRemain()
    {
        SceneObject thing = new("gone");
        Diary part = thing.Add<Diary>();
        thing.Destroy();
        Assert.True(thing);
        world.Step();
        Assert.False(thing);
        Assert.True(thing == null && part == null && !part);
        Assert.Equal(0, EngineObject.IdOf(thing));
    }

    [Fact]
    public void ACopyIsDeepAndPointsIntoItself()
    {
        SceneObject original = new("card"), child = new("child", original);
        Diary diary = original.Add<Diary>();
        (diary.Friend, diary.Number) = (child, 5);
        SceneObject copy = original.Instantiate();
        Diary twin = copy.Require<Diary>();
        Assert.Equal("card(Clone)", copy.Name);
        Assert.Equal(5, twin.Number);
        Assert.Same(copy.Child(0), twin.Friend);
    }

    [Fact]
    public void ANewParentKeepsTheWorldPoseOrTheLocalOne()
    {
        SceneObject parent = new("p") { Position = new(10, 0, 0), Euler = new(0, 90, 0), LocalScale = new(2) };
        SceneObject kept = new("kept") { Position = new(1, 2, 3), Euler = new(0, 30, 0) }, moved = new("moved") { Position = new(1, 0, 0) };
        kept.SetParent(parent);
        moved.SetParent(parent, keepWorld: false);
        Near(new(1, 2, 3), kept.Position);
        Assert.Equal(30, kept.Euler.Y, 0.01f);
        Near(Vector3.One, kept.LossyScale);
        Near(new(10, 0, -2), moved.Position);
    }

    [Fact]
    public void PathsLookThroughObjectsWithoutAName()
    {
        SceneObject card = new("Card"), row = new("", card), gold = new("Gold", row), icon = new("Icon", gold);
        Assert.Same(icon, card.Find("Gold/Icon"));
        Assert.Same(icon, card.Find("0/0/0"));
        Assert.Null(card.Find("Gold/Nothing"));
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");
}
