/*
 * Checks how stamina points return as the game's clock moves and how a talent shortens the wait.
 * The constructor puts a settable time behind the world's clock and goes through the splash scene
 * into the game scene. After then moves that time, steps the world once and returns points and
 * countdown text together.
 */
using Windage.Rewards.Stamina;

namespace Windage.Tests.Rewards;

public sealed class StaminaTests : GameTest
{
    private static readonly DateTime Noon = new(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly PhysicalContrl clock;
    private DateTime now = Noon;

    public StaminaTests()
    {
        World.Clock.UtcNow = () => now;
        World.Scenes.Load(SceneName.SplashScene);
        Assert.True(Until(static () => Global.hasStartup));
        World.Scenes.Enter(SceneName.GameScene, null);
        clock = World.Scenes.FindTagged("Global")!.Require<PhysicalContrl>();
    }

    private (int, string) After(int seconds)
    {
        now += TimeSpan.FromSeconds(seconds);
        World.Step();
        return (PhysicalContrl.physicalVaule, clock.countDown_text);
    }

    [Fact]
    public void PointsComeBackByTheClockAndNotByPlayingOn()
    {
        Assert.Equal((5, ""), After(99999));
        PhysicalContrl.physicalVaule = 2;
        Assert.Equal((2, "30:00"), After(0));
        // 4000 s hold two waits of 1800 s, so 2 becomes 4; the 400 s left over leave 1400, shown
        // as 23:20.
        Assert.Equal((4, "23:20"), After(4000));
        Assert.Equal(4, Player.instance.hp);
        Assert.Equal((4, "00:05"), After(1395));
        Assert.Equal((5, ""), After(5));
    }

    [Fact]
    public void AClockSetBackTakesNothing()
    {
        PhysicalContrl.physicalVaule = 3;
        Assert.Equal((3, "30:00"), After(-7200));
        Assert.Equal((4, "30:00"), After(1800));
    }

    /// <summary>
    /// Level 2 at 10 per cent each takes a fifth off 1800 s, giving 1440; with the dungeon closed
    /// the levels count for nothing.
    /// </summary>
    [Theory]
    [InlineData(false, 2, 1800), InlineData(true, 0, 1800), InlineData(true, 2, 1440)]
    public void TheTalentShortensTheWait(bool isOpen, int level, int seconds)
    {
        ProfileLinks.Current.IsDungeonOpen = () => isOpen;
        for (int i = 0; i < level; i++)
            Player.instance.AddTalentSkills(4);
        DataManager.Instance.csvData.GetTalentByID(4)!.increaseParam = 10;
        Assert.Equal(seconds, PhysicalContrl.intervals);
    }
}
