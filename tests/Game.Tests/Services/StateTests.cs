/*
 * Checks the rules of GlobalDataSource on chapters, the next level, drawn rewards, ads and number
 * formats against small tables filled in by hand. The class itself stands in for the battle entry
 * and the ads, and the constructor links it to StateLinks together with a receiver for tips. What
 * the state asks of them lands in the shared calls list, in order, and most tests compare that
 * list. Tests that need chapters or levels add the rows before they call the state.
 */
namespace Windage.Tests.Services;

public sealed class StateTests : GameTest, IBattleEntry, IAds
{
    private readonly List<string> calls = [];

    private static GlobalDataSource state => GlobalDataSource.Instance;
    private static TableData tables => DataManager.Instance.csvData;

    public StateTests()
    {
        StateLinks links = StateLinks.Instance;
        (links.Battle, links.Ads, links.ShowTips) = (this, this, text => calls.Add(text));
        // These are the tips the ads tests expect; their texts carry the id so that the calls list
        // shows which one was given.
        foreach (int id in new[] { 60103, 60012, 60017 })
            tables.Language.Add(id, new LanguageDefine { id = id, en = $"tip {id}" });
    }

    void IBattleEntry.safeReuse() { }
    void IBattleEntry.SwitchScene(string sceneName) => calls.Add(sceneName);

    void IBattleEntry.LoadBattleField(int levelId, BattleType gametype)
    {
        calls.Add($"level {levelId}");
        // Releases the guard that EnterLevel respects, so that an entry which got this far doesn't
        // block the next one.
        PrventMultipleCall.reset();
    }

    private void Chapters(params (int Stars, int Medals)[] rows)
    {
        // A row's place gives its ID, counted from 1: the second pair passed in becomes chapter 2.
        for (int i = 0; i < rows.Length; i++)
            tables.Chapter.Add(i + 1, new ChapterDefine { ID = i + 1, StarNumber = rows[i].Stars, medalNumber = rows[i].Medals });
    }

    private void Level(int id, GameType kind, int canJump, int animalLevel)
    {
        tables.Level.Add(id, new LevelDefine { ID = id, gameType = (int)kind });
        // A link row goes in with each level, also where canJump and animalLevel are 0.
        tables.LevelLink.Add(id, new LevelLinkDefine { ID = id, CanJump = canJump, AnimalLevelID = animalLevel });
    }

    [Fact]
    public void ChaptersOpenWithStarsAndMedalsAndNeverClose()
    {
        Chapters((0, 0), (30, 0), (60, 5));
        // The amounts add up. 10 stars are short of 30; 25 more make 35 and open chapter 2; 30
        // more make 65, enough for the 60 of chapter 3, but its 5 medals are missing. The 5 medals
        // then open it, and with no further chapter nothing is lacking. Taking 60 stars away
        // leaves 5, yet chapter 3 stays open. The unlock flag holds for the latest update only, so
        // the third call clears it.
        state.UpdateUseProgress(10, 0);
        Assert.Equal((1, false, ChapterResources.Star), (state.chapter, state.isUnLockNewChapter, state.GetLackOfResources()));
        state.UpdateUseProgress(25, 0);
        Assert.Equal((2, true), (state.chapter, state.isUnLockNewChapter));
        state.UpdateUseProgress(30, 0);
        Assert.Equal((2, false, ChapterResources.Medal), (state.chapter, state.isUnLockNewChapter, state.GetLackOfResources()));
        state.UpdateUseProgress(0, 5);
        Assert.Equal((3, true, ChapterResources.None), (state.chapter, state.isUnLockNewChapter, state.GetLackOfResources()));
        state.UpdateUseProgress(-60, 0);
        Assert.Equal(3, state.chapter);
    }

    /// <summary>Levels 1 to 31, from 3 on linked with the hunts 10001 and 10002.</summary>
    [Theory]
    [InlineData(0, 0, 1, 1, "level 1")]
    [InlineData(1, 0, 1, 1, "level 2")]
    [InlineData(3, 0, 3, 1, "level 10001")]
    [InlineData(3, 10001, 3, 1, "level 4")]
    [InlineData(3, 10001, 10001, 1, "level 4")]
    [InlineData(29, 10002, 29, 1, "level 30")]
    [InlineData(30, 10002, 30, 1, "level 2")]
    [InlineData(30, 10002, 30, 2, "level 31")]
    [InlineData(31, 10002, 31, 2, "level 31")]
    [InlineData(5, 0, 99, 1, "level 99")]
    public void TheWayLeadsOnFromLevelToLevel(int won, int animalWon, int current, int chapter, string next)
    {
        Chapters((0, 0), (50, 0), (90, 0));
        // From level 3 on the links name hunt 10001. With level 3 won and no hunt won, the way
        // therefore leads to 10001 before level 4; once 10001 is won it leads to level 4, whether
        // the player stands on 3 or on the hunt.
        for (int id = 1; id <= 31; id++)
            Level(id, GameType.Common, id >= 3 ? 1 : 0, id >= 3 ? 10001 : 0);
        for (int id = 10001; id <= 10002; id++)
            Level(id, GameType.Animal, 1, id);
        PlayerProxy player = PlayerProxy.Instance;
        // Level 2 is won with copper and so is the one won level without gold. It is where the way
        // leads after level 30 while chapter 1 is the latest; with chapter 2 open it goes on to
        // 31. Both wins are saved before the row's values are assigned, so saving can't disturb
        // them.
        Win(1, ShootPhase.Gold);
        Win(2, ShootPhase.Copper);
        (player.maxlevel, player.maxlevelAnimal, state.chapter, Global.currLevel) = (won, animalWon, chapter, current);
        // Only levels 1 and 2 are won.
        Assert.Equal(next is "level 1" or "level 2", state.IsAtTheEnd);
        state.AutoLinkNextLevel();
        Assert.Equal([next], calls);

        void Win(int level, ShootPhase medal)
        {
            // The run is created first, then given its result, and Save comes last because it has
            // to find both.
            player.create(1, 1, 1, 1, level, Hand.RightHand, GameMode.Play, BattleType.TargetPractice);
            player.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = medal };
            player.Save();
        }
    }

    [Fact]
    public void ANewChapterLeadsToTheLobbyOnce()
    {
        state.isUnLockNewChapter = true;
        Global.currLevel = 7;
        // The first call uses up the unlock flag and switches to the lobby scene; the second finds
        // it cleared and enters the current level, 7.
        state.AutoLinkNextLevel();
        state.AutoLinkNextLevel();
        Assert.Equal(["Game", "level 7"], calls);
    }

    [Fact]
    public void ASecondTapEntersNothing()
    {
        // Takes the guard as a first tap would, so the entry that follows has to be dropped
        // without a trace in calls.
        PrventMultipleCall.entry();
        state.EnterLevel(1);
        Assert.Empty(calls);
        PrventMultipleCall.reset();
        state.EnterLevel(5);
        Assert.Equal((5, GameMode.Play), (PlayerProxy.Instance.param.choosenFieldID, PlayerProxy.Instance.param.mode));
    }

    [Theory]
    [InlineData("0", LotteryResults.RewardNone), InlineData("99", LotteryResults.RewardWeapon), InlineData("100", LotteryResults.RewardBuff)]
    [InlineData("thirty", LotteryResults.RewardNone)]
    public void ALevelKeepsWhatWasDrawnForItUntilItIsUsed(string stored, LotteryResults prize)
    {
        // The key is the level's id followed by REWARD, so level 1 has no entry here and reads as
        // none. A stored 0 or a text that is no number also means none, 99 is a weapon and 100 a
        // buff.
        Preferences.SetText("12REWARD", stored);
        Assert.Equal((prize, LotteryResults.RewardNone), (RewardRandomInfo.CheckReward(12), RewardRandomInfo.CheckReward(1)));
        Assert.Equal(prize != LotteryResults.RewardNone, UIManager.CheckReward(new ChallengeDataDefine { ID = 12 }));
        RewardRandomInfo.Reset(12);
        Assert.Equal(LotteryResults.RewardNone, RewardRandomInfo.CheckReward(12));
    }

    // ---- ads

    private Action<bool>? reward;
    /// <summary>
    /// Both start as true so that ads are available; a test turns one off before the call that
    /// should notice it.
    /// </summary>
    private bool isInitialized = true, isOverNoAdLevel = true;

    bool IAds.IsInitialized => isInitialized;
    bool IAds.IsInterstitialLoaded => true;
    bool IAds.isOverNoAdLevel => isOverNoAdLevel;
    /// <summary>
    /// Keeps the callback instead of calling it, which leaves the ad pending until the test reports
    /// its end.
    /// </summary>
    void IAds.LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) => reward = rewardCallback;
    void IAds.CancelRewardedAdLoadAndPlay() => reward = null;

    [Fact]
    public void OneRewardedAdIsAskedForAtATimeAndPaysOnce()
    {
        state.LoadAndShowRewardedAd(() => calls.Add("paid"));
        state.LoadAndShowRewardedAd(() => calls.Add("never"));
        state.ShowInterstitialAd(_ => calls.Add("never"));
        // The end is reported twice, but "paid" may appear once. Neither of the two calls made
        // while the ad was pending runs its callback, and the list holds two tips besides the
        // payment.
        reward!(true);
        reward(true);
        World.Run(5);
        Assert.Equal(["tip 60017", "tip 60017", "paid"], calls);
        state.ShowInterstitialAd(ready => calls.Add($"interstitial {ready}"));
        isOverNoAdLevel = false;
        state.ShowInterstitialAd(ready => calls.Add($"interstitial {ready}"));
        // The first three entries were checked above. An interstitial answers its callback in both
        // cases, with false when isOverNoAdLevel is false.
        Assert.Equal(["interstitial True", "interstitial False"], calls[3..]);
    }

    [Fact]
    public void WithoutAnAdThePlayerIsTold()
    {
        isInitialized = false;
        state.LoadAndShowRewardedAd(null);
        // The first request is left alone for 3.1 seconds; the second is cancelled twice and
        // followed by 5 more seconds. All of this may give just two tips, so a repeated cancel
        // isn't announced again. A null callback is accepted.
        World.Run(3.1f);
        state.LoadAndShowRewardedAd(null);
        state.CancelRewardedAdState();
        state.CancelRewardedAdState();
        World.Run(5);
        Assert.Equal(["tip 60012", "tip 60103"], calls);
    }

    /// <summary>
    /// Sums below 1000000 stay as they are, negative ones too. From there on they are divided by
    /// 1000 and keep seven digits at most: 1234567 gives 1234.567K, while 12345678 is rounded to
    /// 12345.68K.
    /// </summary>
    [Theory]
    [InlineData(999999, "999999"), InlineData(1000000, "1000K"), InlineData(1234567, "1234.567K"), InlineData(12345678, "12345.68K"), InlineData(-5, "-5")]
    public void LargeSumsAreWrittenShort(int count, string text) => Assert.Equal(text, Global.CurrencyScaleConversion(count));

    [Fact]
    public void DrawsHaveOddsForEachOfFiveAndGradesHavePictures()
    {
        GlobalDataSource state = GlobalDataSource.Instance;
        // The count is held within 1 to 5: 9 becomes 5 and 0 becomes 1.
        state.rollerCount = 9;
        Assert.Equal(5, state.rollerCount);
        state.rollerCount = 0;
        Assert.Equal(1, state.rollerCount);
        // The chances of one draw have to add up to 100; a difference of up to 2.1 is allowed for
        // the sum.
        foreach (RewardInfo odds in state.RandomInfoRifle.Values.Concat(state.RandomInfoShotGun.Values))
            Assert.Equal(100, odds.rewardInfoDic.Keys.Sum(type => GlobalDataSource.GetProbability(odds, type)), 2.1f);
        Assert.Equal([30, 31, 22], state.RandomInfoRifle[4].rewardInfoDic[RewardType.HighWeapon].rewardList);
        Assert.NotNull(GlobalDataSource.GetWeaponGrade(4));
        Assert.Null(GlobalDataSource.GetWeaponGrade(6));
    }
}
