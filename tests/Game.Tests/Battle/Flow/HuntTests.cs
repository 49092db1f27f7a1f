/*
 * Plays whole hunts from the level tables and checks the alert clock, the gold lost on wrong kills
 * and the loss after a forbidden kill. Table rows are changed before `Enter`, which builds the
 * battle from them.
 */
namespace Windage.Tests.Battle.Flow;

/// <summary>What a hunt forgives, and what it doesn't.</summary>
public sealed class HuntTests : BattleTest
{
    private const int Boars = 10002, OldMoose = 10015;

    [Fact]
    public void MissesCostTheCalmOfTheHerd()
    {
        (Tables.GetLevelConditionByID(Boars)!.AlertTime, Tables.GetLevelConditionByID(Boars)!.MissAlarm) = (30, 12);
        Enter(Boars);
        Shoot((10010, 1));
        // 40 seconds outlast the AlertTime of 30, yet the timer still reads 1: a hit alone uses
        // nothing up. Two misses then take 24 of the 30, and the third makes 36.
        World.Run(40);
        Assert.Equal(1, Shown.alertTimer.timer);
        Shoot();
        Shoot();
        World.Run(1);
        Assert.False(Shown.isForcedEscape);
        Shoot();
        World.Run(1);
        Assert.True(Shown.isForcedEscape);
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2)]
    public void AnimalsThatNobodyAskedForCostGold(int deer)
    {
        LevelDefine level = Tables.GetLevelByID(Boars)!;
        if (deer > 1)
            level.assignBeast = [.. level.assignBeast, 10000];
        Enter(Boars);
        // Wrong kills come first, since the two wanted ones end the hunt.
        foreach (int wrong in ((int[])[10013, 10000])[..deer])
            Shoot((wrong, Deadly));
        Shoot((10010, Deadly));
        Shoot((10011, Deadly));
        World.Run(3);
        Assert.Equal((true, ShootPhase.Crown), (ShootMediator.isMatch, Result.phase));
        Assert.Equal(level.CoinsFor(3) + level.FirstGold - deer * level.WrongKillPrice, Shown.rewardList[0].value);
    }

    [Fact]
    public void WhoShootsTheOldFriendHasLost()
    {
        Enter(OldMoose);
        Shoot((10140, Deadly));
        Shoot((10142, 9999));
        World.Run(3);
        Assert.Equal((true, ShootPhase.Fail, FailReason.WrongKillTarget), (ShootMediator.isMatch, Result.phase, Shown.failReason));
    }
}
