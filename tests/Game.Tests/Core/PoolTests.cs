/*
 * Checks the two object pools. ObjectPools hands out copies of a template and takes them back
 * through its own Destroy, while ObjectPool stores objects that are pushed and popped by label.
 * The tests follow one object through both ways and watch what happens when it is returned twice,
 * destroyed outside the pool or prepared in advance.
 */
namespace Windage.Tests.Core;

public sealed class PoolTests : GameTest
{
    [Fact]
    public void ACopyThatCameBackIsTheNextOneUnlessItIsGone()
    {
        SceneObject shell = new("shell"), gun = new("gun");
        SceneObject first = ObjectPools.GetObject(shell);
        ObjectPools.Destroy(first);
        Assert.False(first.Active);
        // The copy is already back, so a second return is refused with a log line and cannot put
        // it in the pool twice.
        Assert.Contains(Log.During(() => ObjectPools.Destroy(first)), l => l.Text.StartsWith("Unable to pool shell", StringComparison.Ordinal));
        Assert.Same(first, ObjectPools.GetObject(shell, new(1, 2, 3), System.Numerics.Quaternion.Identity, gun));
        Assert.Equal((true, gun, new(1, 2, 3)), (first.Active, first.Parent, first.LocalPosition));
        ObjectPools.Destroy(first);
        // Destroyed behind the pool's back while it waits there; the next GetObject must skip it
        // and deliver a living copy.
        first.DestroyNow();
        Assert.True(ObjectPools.GetObject(shell));
    }

    [Fact]
    public void WhatIsPutAwayTwiceGoesToOneUser()
    {
        ObjectPool pool = new SceneObject("pool").Add<ObjectPool>();
        SceneObject panel = new("panel");
        pool.Push(panel);
        // Pushed twice but stored once, otherwise two users would get the same panel. The label
        // finds it by the object's name.
        pool.Push(panel);
        PoolLabel label = new(PoolType.Normal, "panel");
        Assert.Same(panel, pool.Pop(label, ""));
        Assert.Null(pool.Pop(label, ""));
    }

    [Fact]
    public void APoolThatTheSceneBringsMakesItsCopiesAhead()
    {
        SceneObject number = new("number");
        ObjectPools pool = new SceneObject("pool").Add<ObjectPools>();
        // Entries without a template or with a negative count are passed over, so 3 inactive
        // children remain from the three entries.
        pool.PreloadedTemplates.AddRange([new(number, 3), new(null, 5), new(number, -1)]);
        ObjectPools.InitPreloadObj();
        Assert.Same(pool, ObjectPools.Instance);
        Assert.Equal((3, 0), (pool.Object.ChildCount, pool.Object.Children.Count(static c => c.Active)));
        World.Scenes.Enter("next", null);
        Assert.NotSame(pool, ObjectPools.Instance);
    }
}
