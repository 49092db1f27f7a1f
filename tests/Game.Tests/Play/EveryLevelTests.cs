namespace Windage.Tests.Play;

/// <summary>A level that the automatic player can't win with the weapons of a new player has something wrong in its rows.</summary>
public sealed class EveryLevelTests : GameTest
{
    public static TheoryData<int> Levels
    {
        get
        {
            using World world = new(seed: 1);
            DataManager.Instance.InitData();
            return [.. DataManager.Instance.csvData.Level.Select(static row => row.ID)];
        }
    }

    [Theory, MemberData(nameof(Levels))]
    public void ItCanBeWon(int level)
    {
        AutoPlayer player = new(World);
        player.Start();
        // From the second level on animals take alarm.
        PlayerProxy.Instance.maxlevel = 2;
        player.Enter(level);
        player.Win();
        Assert.Equal(WinOrLose.Win, PlayerProxy.Instance.shootParam.winLose);
    }
}
