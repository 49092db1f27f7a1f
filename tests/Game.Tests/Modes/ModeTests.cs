using Windage.Tests.Play;

namespace Windage.Tests.Modes;

public sealed class ModeTests : GameTest
{
    /// <summary>The first cells of the dungeon, the first stage of the ranking, and a house full of robbers.</summary>
    [Fact]
    public void EveryModeIsWonByWhoShootsWell()
    {
        ModePlayer player = new(World);
        Assert.All(player.ClearDungeon(cells: 2), static line => Assert.True(line is { Won: true, Pay: > 0 }, $"{line}"));
        Assert.True(player.Climb(round: 1, stages: 1).Won);
        Assert.True(player.Storm().Won);
    }
}
