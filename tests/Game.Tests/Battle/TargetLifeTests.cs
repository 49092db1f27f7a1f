using System.Numerics;

namespace Windage.Tests.Battle;

/// <summary>Whole lives of targets: built from rows, shown, hit by body part, dead, scored, their round cleared.</summary>
public sealed class TargetLifeTests : TargetTest
{
    [Fact]
    public void AnAnimalLivesThroughAWoundAndDiesOfTheNext()
    {
        TargetObject deer = Begin(Animal(1, new(0, 0, 100)))[0];
        Assert.False(Targets.checkRoundTarget(0));
        Shoot(deer, "leg", 60);
        Assert.Equal((40, false), (deer.m_life, deer.s_isDead));
        ShootResult last = Shoot(deer, "heart", 60);
        Assert.Equal((true, 120, Location.Heart), (deer.s_isDead, last.hitScore, last.location));
        Assert.True(Targets.checkRoundTarget(0));
        World.Run(12);
        Assert.False(deer.m_objShape.Active);
    }
}
