namespace Windage.Tests.Battle.Flow;

/// <summary>From the score of a shot to the end of the match.</summary>
public sealed class MatchTests : BattleTest
{
    private const int Deadly = 1000;

    [Fact]
    public void AnAnimalCountsOnceItFallsAndTheLastOneWinsTheLevel()
    {
        Assert.Null(Enter(1));
        Shoot((101, 1));
        Assert.Equal((0, 1, false), (Player.curScore, Player.curArrow, ShootMediator.isMatch));
        Shoot((101, Deadly));
        Assert.Equal((100, false), (Player.curScore, ShootMediator.isMatch));
        Shoot((102, Deadly));
        Assert.True(ShootMediator.isMatch);
        Assert.Equal((200, 3, WinOrLose.Win, ShootPhase.Copper, 3), (Result.score, Result.arrowed, Result.winLose, Result.phase, Result.residueBullets));
        Assert.Equal((1, ShootPhase.Copper), (PlayerProxy.Instance.maxlevel, PlayerProxy.Instance.getMedal(1)));
    }
}
