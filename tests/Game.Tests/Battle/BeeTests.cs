/*
 * Shoots down a bee nest and checks whom the bees sting, how much life that costs and when the
 * nest is done. The second test takes the repeating component by itself and checks its timing and
 * its end.
 */
namespace Windage.Tests.Battle;

/// <summary>Nests that bring down what no rifle can.</summary>
public sealed class BeeTests : TargetTest
{
    private static TargetDataDefine Nest(int id, Vector3 at) => new()
    {
        ID = id, ResourceName = "bee_tree", Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1, Scale = 1, fakeTarget = 1, TargetPos = [at.X, at.Y, at.Z], TargetRot = [0, 0, 0],
    };

    [Theory]
    [InlineData(1000, 2)]
    // A fifth of seven is one: it comes away with two.
    [InlineData(7, 0)]
    public void TheTwoNearestAnimalsAreStungFiveTimes(int life, int killed)
    {
        // The bears stand 18, 27 and 36 units from the nest, so the last of them, all[3], must go
        // unharmed.
        TargetDataDefine[] bears = [.. Enumerable.Range(2, 3).Select(id => Animal(id, new Vector3(id * 9, 0, 90), "bear"))];
        foreach (TargetDataDefine bear in bears)
            bear.Life = life;
        List<TargetObject> all = Begin([Nest(1, new Vector3(0, 0, 90)), .. bears]);
        Shoot(all[0], "body", 100);
        Assert.True(all[0].s_isDead);
        Assert.True(all[0].aniPlayer!.IsAtWork);
        World.Run(4.5f);
        Assert.Equal(killed, all.Skip(1).Count(static t => t is { s_isDead: true, HoneyAttackDead: true }));
        Assert.Equal(life, all[3].m_life);
        if (killed == 0)
            Assert.Equal([2, 2], all[1..3].Select(static t => t.m_life));
        World.Run(2);
        Assert.False(all[0].aniPlayer!.IsAtWork, "the battle waits for bees that are gone");
    }

    [Fact]
    public void SomethingRepeatedBeginsAtOnceAndGoesWithItsLastTime()
    {
        List<float> times = [];
        SceneObject thing = new("Stings");
        ContinuousAttackScript stings = thing.Add<ContinuousAttackScript>();
        stings.ResetData();
        stings.SetData(5, 0.6f, true, () => times.Add(Time.Now));
        float start = Time.Now;
        World.Run(4);
        Assert.Equal(5, times.Count);
        Assert.InRange(times[0] - start, 0, 0.05f);
        // Five calls have four gaps of 0.6 between them, 2.4 in all; the range leaves room for
        // whole frames.
        Assert.InRange(times[4] - start, 2.35f, 2.6f);
        Assert.True(thing.IsDestroyed);
    }
}
