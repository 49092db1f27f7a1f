/*
 * Checks the singleton bases, which differ in who creates the instance, what happens to a second
 * one and how long it lives. Small subclasses stand for each kind, and the tests add duplicates,
 * change scenes and start a second World to see which instance remains.
 */
namespace Windage.Tests.Core;

public sealed class SingletonTests : GameTest
{
    private sealed class Found : BehaviourSingleton<Found>
    {
        public int Woken;
        protected override void OnAwake() => Woken++;
    }

    private sealed class Placed : SingleClass<Placed>;

    private sealed class Lasting : PersistentSingleton<Lasting>;

    private sealed class Plain : SingleDataClass<Plain>
    {
        public int Number;
    }

    [Fact]
    public void ASecondOneIsDestroyedWithItsObjectBeforeItWakes()
    {
        Found first = Found.Instance;
        Assert.Equal(("_Found", 1), (first.Name, first.Woken));
        SceneObject second = new("second");
        Found extra = second.Add<Found>();
        // The duplicate takes its whole object with it, and OnAwake does not run on it, so set-up
        // work there cannot happen twice.
        Assert.Equal((false, 0), ((bool)second, extra.Woken));
        World.Scenes.Enter("next", null);
        // Instance_noneCreate only looks, so it shows that the scene change removed the instance;
        // Instance on the next line creates a new one.
        Assert.Null(Found.Instance_noneCreate);
        Assert.NotSame(first, Found.Instance);
    }

    [Fact]
    public void APlacedOneKeepsItsPlaceAndASecondLeavesOnlyItsObject()
    {
        // Unlike Found, this kind is not created on demand: Instance stays null until a component
        // is placed.
        Assert.Null(Placed.Instance);
        Placed first = new SceneObject().Add<Placed>();
        SceneObject second = new();
        Placed extra = second.Add<Placed>();
        World.Step();
        Assert.Same(first, Placed.Instance);
        // Only the extra component is removed, after a step; the object that carried it lives on
        // empty.
        Assert.Equal((true, false, 0), ((bool)second, (bool)extra, second.Components.Count));
        first.Object.DestroyNow();
        Assert.Null(Placed.Instance);
    }

    [Fact]
    public void SomeOutliveScenesAndNoneOutlivesTheGame()
    {
        Lasting lasting = Lasting.instance;
        Plain.Instance.Number = 7;
        World.Scenes.Enter("next", null);
        Assert.Same(lasting, Lasting.instance);
        Plain.Instance.Destroy();
        Assert.Equal(0, Plain.Instance.Number);
        // Set again after Destroy, so that the 0 read in the second World shows a fresh instance
        // and not the leftover of the reset above.
        Plain.Instance.Number = 7;
        using World next = new(seed: 2);
        Assert.Equal(0, Plain.Instance.Number);
        Assert.NotSame(lasting, Lasting.instance);
    }

    private sealed class Latest : VolatileBehaviourSingleton<Latest>
    {
        public static readonly PerGame<int> Gone = new(0);
        protected override void OnDestroyedInPlay() => Gone.Value++;
    }

    [Fact]
    public void TheLastToWakeCountsAndItsEndIsToldOnlyInPlay()
    {
        Latest first = new SceneObject().Add<Latest>(), second = new SceneObject().Add<Latest>();
        // The first was replaced as the instance when the second woke, so its end must not clear
        // the reference. It does count in Gone, being destroyed in play.
        first.Object.DestroyNow();
        Assert.Same(second, Latest.Instance_noneCreate);
        // After Quit the end of the second is no longer reported: Gone stays at 1, though the
        // reference is cleared.
        World.Quit();
        second.Object.DestroyNow();
        Assert.Equal((null, 1), (Latest.Instance_noneCreate, Latest.Gone.Value));
    }
}
