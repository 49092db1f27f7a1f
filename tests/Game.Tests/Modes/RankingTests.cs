/*
 * Checks the timed ranking against a clock that the tests set themselves. The constructor makes
 * the world's clock read the field now and then begins round 1, so a test moves time by assigning
 * that field. Most tests put times into Player or let RankingManager refresh them, then read back
 * the order, the places, the lines of the list or the payment.
 */
using Windage.Modes.Ranking;
using Windage.Tests.Profile;

namespace Windage.Tests.Modes;

public sealed class RankingTests : ProfileTest
{
    private static readonly TableData Tables = DataManager.Instance.csvData;

    private DateTime now = DateTime.UtcNow;

    public RankingTests()
    {
        World.Clock.UtcNow = () => now;
        RankingManager.BeginRound(1);
    }

    [Fact]
    public void SixtyRivalsRunAndGetBetterUntilTheirBestTime()
    {
        Assert.Equal((60, 60), (Player.RankDatas.Count, Player.RankDatas.Select(static entry => entry.RobotID).Distinct().Count()));
        int[] first = Times();
        Assert.Equal(first.Order(), first);
        Assert.All(Player.RankDatas, static entry => Assert.InRange(entry.ConsumeTime - Tables.GetRankRobotByid(entry.RobotID)!.baseTime, -5, 4));
        // Twenty refreshes must bring all rivals to their best, since one more may change nothing.
        for (int i = 0; i < 20; i++)
            RankingManager.RefreshPlayerRobotTime();
        int[] best = Times();
        Assert.True(best.Sum() < first.Sum());
        RankingManager.RefreshPlayerRobotTime();
        Assert.Equal(best, Times());

        static int[] Times() => [.. Player.RankDatas.Select(static entry => entry.ConsumeTime)];
    }

    [Fact]
    public void RivalsImproveLessAndLessOften()
    {
        // Counted from the last improvement, 30 seconds are too few and 70 enough; after that 100
        // are too few and 130 enough, so the wait grows.
        bool[] improved = [.. ((int[])[0, 30, 40, 100, 30]).Select(seconds =>
        {
            now = now.AddSeconds(seconds);
            return RankingManager.Instance.BuildRanking();
        })];
        Assert.Equal([true, false, true, false, true], improved);
    }

    [Fact]
    public void WhoNeedsLongerThanTheRoundHasLastedHasNoPlaceYet()
    {
        // With the round 1000 seconds old, 400 and 900 get places 1 and 2; a time of exactly 1000
        // gets 0, as 1500 does.
        Player.SetRankActRefreshTime(Utils.timestamp - 1000);
        Player.RefreshRankDatas([.. ((int[])[400, 900, 1000, 1500]).Select(static time => new RankData { RobotID = 1, ConsumeTime = time })]);
        Assert.Equal([1, 2, 0, 0], RankingManager.Standings().Select(static line => line.Place));
    }

    [Fact]
    public void TheFasterOfTwoRunsStays()
    {
        Player.RefreshRankDatas([new RankData { RobotID = 1, ConsumeTime = 1000 }, new RankData { RobotID = 2, ConsumeTime = 2000 }]);
        foreach (int time in (int[])[1500, 2500])
        {
            // 1500 falls between 1000 and 2000 and takes place 2. The slower 2500 must neither
            // replace it, which would give place 3, nor add a fourth entry.
            RankingManager.AddPlayerRankToTop50(new RankData { ConsumeTime = time });
            Assert.Equal((2, 3), (Player.RankingOrder, Player.RankDatas.Count));
        }
    }

    [Fact]
    public void ThePlayersLinesTellHisBestTimeAndWhoHeIsNow()
    {
        Player.SetRankActRefreshTime(Utils.timestamp - 5000);
        Player.InitMRankData(new RankData { RankingSerNum = "ID:1", Country = "SE", ConsumeTime = 65 });
        RankingManager.AddPlayerRankToTop50(Player.MRankData!);
        Player.SetRankTime(95);
        RankingManager.AddPlayerRankToTop50(Player.MRankData!);
        // Name and country change after the runs are listed, so the lines must show the player as
        // he is now, but still the better time of 65 seconds.
        Player.SetRankName("Robin");
        Player.SetRankCountry("FR");
        Top50Controller list = Resources.Load<Template>("Prefabs/UI/Top50Canvas")!.Instantiate().Require<Top50Controller>();
        list.OpenRanking(null!);
        RankingCellController[] own = [list.Rows.Child(0).Require<RankingCellController>(), list.Me];
        Assert.All(own, static line => Assert.Equal(("Robin", "1min 05s", RankingManager.LoadNationalFlag("FR")), (line.Title.Text, line.Score.Text, line.Flag.Sprite)));
    }

    [Fact]
    public void ARoundThatEndsBehindTheListIsPaidAtOnce()
    {
        Player.SetRankOrder(2);
        Resources.Load<Template>("Prefabs/UI/RankingPanel")!.Instantiate().Require<RankingPanel>().LeaderBoard.Click();
        World.Step();
        int before = Player.dollars;
        // The clock passes the round's end while the list is open; place 2 pays 20,000 and the
        // place goes back to 0.
        now = now.AddDays(4);
        World.Step(2);
        Assert.Equal((2, 20_000, 0), (Player.RankActRound, Player.dollars - before, Player.RankingOrder));
    }

    [Theory, InlineData(1, 30000), InlineData(2, 20000), InlineData(3, 15000), InlineData(10, 15000), InlineData(50, 10000), InlineData(51, 0), InlineData(0, 0)]
    public void PlacesArePaid(int place, int gold) => Assert.Equal(gold, RankingManager.AwardOf(place));

    /// <summary>
    /// Without seconds the last unit shown is rounded up: 3599 seconds become 1h 00min, and
    /// 172,801, one second over two days, become 2d 01h.
    /// </summary>
    [Theory]
    [InlineData(3725, true, "1h 02min 05s"), InlineData(90_061, true, "1d 01h 01min 01s"), InlineData(65, true, "1min 05s"), InlineData(9, true, "9s"), InlineData(0, true, "Play the time trial")]
    [InlineData(259_200, false, "3d 00h"), InlineData(172_801, false, "2d 01h"), InlineData(5400, false, "1h 30min "), InlineData(3599, false, "1h 00min ")]
    public void TimesAreTold(int seconds, bool withSeconds, string text) => Assert.Equal(text, RankingManager.ParseTimeSeconds(seconds, withSeconds));
}
