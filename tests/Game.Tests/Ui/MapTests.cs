/*
 * Fills the shared tables with three chapters, eight levels and two hunts, lets MapPages lay them
 * out and compares the outcome as one line of text. The constructor fills the tables, Win writes a
 * won level into the player's profile, and Pages builds a new map from what tables and profile
 * hold at that moment. A test therefore changes the state first and calls Pages again to see the
 * effect.
 */
using Windage.Ui.Menus.Map;

namespace Windage.Tests.Ui;

/// <summary>How levels come onto the pages of the chapter map, and what they show there.</summary>
public sealed class MapTests : GameTest
{
    private const int FirstHunt = 10001;

    /// <summary>Two layout pages: two classic levels and one hunt, then one of each.</summary>
    private static readonly Vector2[][][] Layout = [[[new(1, 10), new(2, 20)], [new(3, 30)]], [[new(4, 40)], [new(5, 50)]]];

    private readonly TableData tables;

    public MapTests()
    {
        tables = DataManager.Instance.csvData;
        tables.Chapter.Add(1, new ChapterDefine { ID = 1 });
        tables.Chapter.Add(2, new ChapterDefine { ID = 2, StarNumber = 4, medalNumber = 1 });
        tables.Chapter.Add(3, new ChapterDefine { ID = 3, StarNumber = 99 });
        for (int i = 1; i <= 8; i++)
            Add(i, GameType.Common);
        for (int i = FirstHunt; i < FirstHunt + 2; i++)
            Add(i, GameType.Animal);
    }

    private void Add(int id, GameType type)
    {
        // The remainder gives hunt 10001 the realID 1, which level 1 has too; ID and gameType tell
        // the two apart.
        tables.Level.Add(id, new LevelDefine { ID = id, realID = id % 10000, gameType = (int)type });
        tables.ChallengeData.Add(id, new ChallengeDataDefine { ID = id });
    }

    /// <summary>
    /// The outcome has to be in shootParam before Save is called, as Save takes no arguments.
    /// </summary>
    private static void Win(int level, ShootPhase medal)
    {
        PlayerProxy player = PlayerProxy.Instance;
        player.create(1, 100, 100, 100, level, player.curHand, GameMode.Play, BattleType.TargetPractice);
        player.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = medal };
        player.Save();
    }

    private MapPages Pages(Vector2[][][]? layout = null) =>
        new(layout ?? Layout, 100, ["a", "b", "c"], MapView1.HandleStageWrapperData([.. tables.ChallengeData.Select(c => new StageWrapperData { challengeData = c })]));

    /// <summary>
    /// A page reads as chapter, background, an exclamation mark where the road shows, then the
    /// level IDs and, if it is locked, the stars and medals needed, as in "2a 6 needs 99/0".
    /// </summary>
    private static string Describe(MapPages pages) =>
        string.Join(" | ", pages.All.Select(p => $"{p.Chapter}{p.Bg}{(p.ShowRoad ? "!" : "")} {string.Join(",", p.ItemsData.Select(i => i.Cfg.ID))}{(p.isLock ? $" needs {p.needStarNumber}/{p.needMedalNumer}" : "")}"));

    [Fact]
    public void TheMapEndsAtTheFirstChapterThatIsClosedAndGoesOnOnceItOpens()
    {
        Assert.Equal("1a! 1,2,10001 | 1b 3,10002 needs 4/1", Describe(Pages()));
        Assert.Equal(new Vector2(1, 10), Pages().Next);

        Win(1, ShootPhase.Crown);
        Win(2, ShootPhase.Copper);
        Assert.Equal((4, 0), (Pages().Stars, Pages().Medals));
        // The two wins make four stars, but chapter 2 asks for a medal as well, so the map still
        // stops on the last page of chapter 1.
        Assert.Equal("1a! 1,2,10001 | 1b 3,10002 needs 4/1", Describe(Pages()));

        Win(FirstHunt, ShootPhase.Copper);
        MapPages open = Pages();
        Assert.Equal((4, 1), (open.Stars, open.Medals));
        // Backgrounds go round after the third, so the fourth page has "a" again, and both hunts
        // are used up before chapter 2.
        Assert.Equal("1a! 1,2,10001 | 1b 3,10002 | 2c! 4,5 | 2a 6 needs 99/0", Describe(open));
        // Level 3 stands at (4, 40) on the second page; one page height of 100 makes that (4,
        // 140).
        Assert.Equal((new Vector2(4, 140), new Vector2(2, 20)), (open.Next, open.Last));

        // A hunt that comes after the fourth level stands beside it, not where there is room before.
        tables.LevelLink.Add(4, new LevelLinkDefine { ID = 4, AnimalLevelID = FirstHunt + 1 });
        Assert.Equal("1a! 1,2,10001 | 1b 3 | 2c! 4,5,10002 | 2a 6 needs 99/0", Describe(Pages()));
    }

    [Fact]
    public void AMapWithoutChaptersOrSpotsStillEnds()
    {
        tables.Chapter.Clear();
        // With no chapter rows the layout is gone through once, so levels 4 to 8 find no spot.
        Assert.Equal("1a! 1,2,10001 | 1b 3,10002", Describe(Pages()));
        Assert.Equal("1a! 1", Describe(Pages([[[Vector2.One], []]])));
        Assert.Empty(Pages([[[], []]]).All);
    }
}
