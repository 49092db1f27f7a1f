using Windage.Engine.Rendering;

namespace Windage.Engine.Tests;

public sealed class TickClockTests
{
    /// <summary>Describes pictures that take this long, and tells which of them there was time to finish before the next.</summary>
    private static string Play(TickClock clock, params int[] milliseconds)
    {
        string finished = "";
        foreach (int time in milliseconds)
        {
            while (clock.Take() == 0)
                clock.Pass(0.001);
            clock.Pass(time / 1000.0);
            finished += clock.IsBehind ? '-' : '+';
        }
        return finished;
    }

    [Theory]
    [InlineData("+++++++", 13, 13, 20, 13, 13, 20, 13)] // single late ones are shown at once
    [InlineData("+----++", 13, 32, 12, 12, 12, 12, 12)] // after a long one all goes together until there is time again
    [InlineData("+------", 22, 22, 22, 22, 22, 22, 22)] // who is always too slow soon stops waiting
    public void APictureIsFinishedBeforeTheNextBeginsUnlessThereIsNoTime(string expected, params int[] milliseconds) =>
        Assert.Equal(expected, Play(new TickClock(isFast: false), milliseconds));

    [Fact]
    public void AScreenNearSixtyShowsOneTickWithEachPicture()
    {
        TickClock clock = new(isFast: false);
        for (int i = 0; i < 600; i++)
        {
            clock.Pass(1 / 60.0 + (i % 2 == 0 ? -0.003 : 0.003));
            Assert.Equal(1, clock.Take());
        }
    }

    [Fact]
    public void AFastScreenTakesNoTickEarly()
    {
        TickClock clock = new(isFast: true);
        clock.Pass(0.9 / 60);
        Assert.Equal(0, clock.Take());
        Assert.Equal(0.9, clock.Due, 6);
        clock.Pass(0.2 / 60);
        Assert.Equal(1, clock.Take());
    }

    [Fact]
    public void NoTimeIsLostNorJumpedOver()
    {
        TickClock clock = new(isFast: false);
        int ticks = 0;
        for (int i = 0; i < 600; i++)
        {
            clock.Pass(1 / 59.0);
            ticks += clock.Take();
        }
        Assert.InRange(ticks, 609, 611);
        clock.Pass(3);
        Assert.Equal(6, clock.Take());
        Assert.Equal(0, clock.Take());
    }
}
