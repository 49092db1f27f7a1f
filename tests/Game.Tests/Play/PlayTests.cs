namespace Windage.Tests.Play;

/// <summary>Whole levels, from the lobby to the result.</summary>
public sealed class PlayTests : GameTest
{
    private readonly AutoPlayer player;

    public PlayTests()
    {
        player = new AutoPlayer(World);
        player.Start();
    }

    [Theory, InlineData(1), InlineData(10001)]
    public void ALevelIsWonByShootingWell(int level)
    {
        player.Enter(level);
        player.Win();
        Assert.Equal(WinOrLose.Win, PlayerProxy.Instance.shootParam.winLose);
        Assert.True(player.Until(() => AutoPlayer.IsInLobby));
    }
}
