namespace Windage.Tests.Play;

/// <summary>A level that the automatic player can't win has something wrong in its rows.</summary>
public sealed class EveryLevelTests : GameTest
{
    // Weak spots, waves, a clock, birds, herds to choose from.
    [Theory, InlineData(16), InlineData(7), InlineData(8), InlineData(11), InlineData(10002)]
    public void OneOfEachKindCanBeWon(int level) => Win(level);

    [Fact, Trait("Category", "Slow")]
    public void TheChapterCanBeWonFromAnEmptyPurse()
    {
        List<Campaign.Entry> all = [.. new Campaign(World, new Habit("steady", 0)).Play(1, int.MaxValue)];
        // Animals have a will of their own: now and then one turns as the bullet flies, and rarely twice in a row.
        Assert.All(all, static entry => Assert.True(entry is { Won: true, Tries: <= 3 }, $"{entry}"));
        Assert.True(all.Count(static entry => entry.Tries > 1) <= 3, string.Join('\n', all.Where(static entry => entry.Tries > 1)));
        Assert.Equal(DataManager.Instance.csvData.Level.Count(static row => row.gameType is (int)GameType.Common or (int)GameType.Animal), all.Count);
    }

    // Once only sure hands passed these.
    [Theory, Trait("Category", "Slow"), InlineData(17), InlineData(18), InlineData(37), InlineData(52), InlineData(59), InlineData(67), InlineData(71), InlineData(78)]
    public void WhoTremblesByADegreeWinsInTheEnd(int level)
    {
        Campaign.Entry entry = new Campaign(World, new Habit("a degree", 1)).Play(level, level).First(entry => entry.Level == level);
        Assert.True(entry.Won, $"{entry}");
    }

    // A shot that only makes noise, and one that goes wherever the aim rests.
    [Theory, Trait("Category", "Slow"), InlineData(true, false), InlineData(false, true)]
    public void WhoDoesNotAimLosesEveryHunt(bool moves, bool aims)
    {
        List<Campaign.Entry> all = [.. new Campaign(World, new Habit("careless", 0, moves, MostTries: 1, aims)).Play(1, int.MaxValue, Track.Hunts)];
        Assert.Equal(DataManager.Instance.csvData.LevelCondition.Count(static row => row.ID > 10000), all.Count);
        Assert.All(all, static entry => Assert.True(entry is { Won: false, Loss: not ("gave up" or "too weak") }, $"{entry}"));
    }

    private void Win(int level)
    {
        AutoPlayer player = new(World);
        player.Start();
        // From the second level on animals take alarm.
        PlayerProxy.Instance.maxlevel = 2;
        // Hunts ask for a good rifle.
        Player.instance.SetWeaponOwn(31);
        Player.instance.SetWeaponInUse(31);
        player.Enter(level);
        player.Win();
        Assert.Equal(WinOrLose.Win, PlayerProxy.Instance.shootParam.winLose);
    }
}
