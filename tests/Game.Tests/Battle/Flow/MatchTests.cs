/*
 * Drives battles through the helpers of the base class: `Enter` builds the level, `Shoot` books
 * hits or a miss and closes the round, and `World.Run` lets clocks and delays pass. Outcomes are
 * then read from the battle's state, the shoot result, the reward list and the player's medals and
 * currency. Table rows have to be changed before `Enter`, which builds the battle from them, while
 * scores, panels and callbacks are set after it, on the battle that it made. The wording of a
 * single miss is checked without a battle.
 */
namespace Windage.Tests.Battle.Flow;

/// <summary>From the score of a shot to the end of the match.</summary>
public sealed class MatchTests : BattleTest
{
    private sealed class Offer : Component, IContinueOffer
    {
        /// <summary>
        /// Holds the callbacks that the battle hands over, so that a test can press either button
        /// itself, and how often the offer was shown. Both methods replace the tuple by a copy with
        /// their own parts changed, so a new pair of callbacks keeps the count and a showing keeps
        /// the callbacks.
        /// </summary>
        public static readonly PerGame<(Action Watched, Action Closed, int Shown)> Made = new((static () => { }, static () => { }, 0));

        void IContinueOffer.OnFail(Action watched, Action closed) => Made.Value = Made.Value with { Watched = watched, Closed = closed };
        void IContinueOffer.OnShow() => Made.Value = Made.Value with { Shown = Made.Value.Shown + 1 };
    }

    /// <summary>
    /// `Shoot` without hits is a miss that uses a bullet and closes the round like any other shot.
    /// </summary>
    private void Miss(int times)
    {
        for (int i = 0; i < times; i++)
            Shoot();
    }

    [Fact]
    public void WhoOnlyWatchesTargetsLeaveWinsNothingForHisBullets()
    {
        Enter(1);
        // Ends the match as soon as the bullets are to be counted, in place of the counting on
        // screen. The targets are marked dead without a shot, so neither they nor the bullets left
        // over may bring points.
        Shown.settlementBullet = Battle.MatchEnd;
        foreach (TargetObject target in TargetManager.Instance!.GetAllTargets())
            target.IsDead = true;
        Battle.OnTargetAutoDestory();
        World.Run(6);
        Assert.True(ShootMediator.isMatch);
        Assert.Equal((0, 0, ShootPhase.Fail), (State.curScore, Shown.bulletScore, Result.phase));
    }

    [Fact]
    public void AnAnimalCountsOnceItFallsAndTheLastOneWinsTheLevel()
    {
        Enter(1);
        // One point of damage uses a bullet but brings no score; the kill brings 100. Three
        // bullets are used in the end and three are left, and 200 points just reach the first
        // medal.
        Shoot((101, 1));
        Assert.Equal((0, 1, false), (State.curScore, State.curArrow, ShootMediator.isMatch));
        Shoot((101, Deadly));
        Assert.Equal((100, false), (State.curScore, ShootMediator.isMatch));
        Shoot((102, Deadly));
        Assert.True(ShootMediator.isMatch);
        Assert.Equal((200, 3, WinOrLose.Win, ShootPhase.Copper, 3), (Result.score, Result.arrowed, Result.winLose, Result.phase, Result.residueBullets));
        Assert.Equal((1, ShootPhase.Copper), (PlayerProxy.Instance.maxlevel, PlayerProxy.Instance.getMedal(1)));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void TheKeyOfAPiggyBankIsKeptWithTheWinAndTheBankIsGoneFromThenOn(bool wins)
    {
        // The bank has to be in the tables before the level loads. With a life of 20 the first hit
        // of 10 leaves it standing and the second one drops the key.
        Tables.TargetData.Add(199, new TargetDataDefine { ID = 199, ResourceName = "RollDroid", Type = -1, Attrib = 2, Life = 20, Scale = 1, fakeTarget = 1, TargetPos = [0, 0, 60], TargetRot = [0, 180, 0] });
        Tables.TargetGroup.Add(199, new TargetGroupDefine { ID = 199, GroupID = 1, TargetID = 199 });
        Enter(1);
        Shoot((199, 10));
        Assert.False(State.dropKey);
        Shoot((199, 10));
        Assert.True(State.dropKey);
        State.curScore = wins ? 900 : 0;
        Battle.MatchEnd();
        Assert.Equal((wins, wins ? 1 : 0), (Player.instance.IsGetKey(1), Player.instance.Keys));
        // A second manager loads the same group as a later visit would. The bank is missing only
        // if the key was kept, which takes a win: 900 points do it, 0 don't.
        TargetManager again = new(Battle);
        again.load(1, "", null, ShadowType.NONE);
        Assert.Equal(!wins, again.GetAllTargets().Exists(static t => t.m_targetData.ID == 199));
    }

    /// <summary>
    /// The base class sets the limits to 200, 220 and 230. A limit counts as reached when it is met
    /// exactly, 199 is one short, and 900 still gives Gold because this level has no fourth limit.
    /// </summary>
    [Theory]
    [InlineData(199, ShootPhase.Fail), InlineData(200, ShootPhase.Copper), InlineData(220, ShootPhase.Silver), InlineData(230, ShootPhase.Gold), InlineData(900, ShootPhase.Gold)]
    public void TheScoreDecidesTheMedal(int score, ShootPhase medal)
    {
        Enter(1);
        State.curScore = score;
        Battle.MatchEnd();
        Assert.Equal(medal, Result.phase);
    }

    [Theory, InlineData(false, ShootPhase.Crown), InlineData(true, ShootPhase.Gold)]
    public void TheCrownIsNotForWhoHurtAFriend(bool isHurt, ShootPhase medal)
    {
        Enter(37);
        // Shoots until the friend is dead, however many shots that takes. The score is set
        // afterwards so that those shots can't change it; it meets the fourth limit exactly, and
        // the friend alone decides between Crown and Gold.
        while (isHurt && !Target(3701).s_isDead)
            Shoot((3701, Deadly));
        State.curScore = Tables.GetChallengeDataByID(37)!.Condition[3];
        Battle.MatchEnd();
        Assert.Equal(medal, Result.phase);
    }

    [Fact]
    public void AClearedLevelAlsoPaysWhatOneShotThroughTwoAnimalsEarns()
    {
        // Both animals fall to one bullet, so the 200 points come with one arrow used and one
        // combo.
        Enter(1);
        Shoot((101, Deadly), (102, Deadly));
        Assert.Equal((200, 1, 1), (Result.score, Result.combo, Result.arrowed));
    }

    [Fact]
    public void TheLastBulletOffersToGoOnAndNeverTakesBulletsAway()
    {
        Enter(1);
        // The panel belongs to the view, which exists only after `Enter`. All bullets are then
        // missed, and the offer waits for some time to pass before it shows.
        Battle.view.mResurrectPanel = Battle.view.Object.Add<Offer>();
        Miss(State.initedArrowCnt);
        // First he sees where it went.
        Assert.Equal(0, Offer.Made.Value.Shown);
        World.Run(2);
        Assert.Equal((1, false), (Offer.Made.Value.Shown, ShootMediator.isMatch));
        // Accepting gives three bullets. Once they are missed too the offer comes a second time,
        // and closing it ends the match as a loss.
        Offer.Made.Value.Watched();
        Assert.Equal(3, Shown.remainingBulletCount);
        Miss(3);
        World.Run(2);
        Assert.Equal(2, Offer.Made.Value.Shown);
        Offer.Made.Value.Closed();
        Assert.Equal((true, ShootPhase.Fail), (ShootMediator.isMatch, Result.phase));
    }

    [Theory]
    [InlineData("closes the window", 200, ShootPhase.Copper)]
    [InlineData("leaves", 200, ShootPhase.Copper)]
    [InlineData("leaves", 230, ShootPhase.Gold)]
    [InlineData("dies", 220, ShootPhase.Silver)]
    public void StarsThatTheOfferCallsHisStayHisAndArePaidOnce(string then, int inTheEnd, ShootPhase medal)
    {
        Enter(1);
        Battle.view.mResurrectPanel = Battle.view.Object.Add<Offer>();
        // 200 points are worth Copper when the bullets run out, so that medal is already his while
        // the offer is open. What he scores with the extra bullets may raise it, and neither
        // leaving nor dying takes it back.
        State.curScore = 200;
        Miss(State.initedArrowCnt);
        World.Run(2);
        Offer.Made.Value.Watched();
        State.curScore = inTheEnd;
        if (then == "leaves")
            AppFacade.Instance.SendNotification(EventsEnum.FREE);
        else if (then == "dies")
            Battle.FailAction();
        LevelDefine level = Tables.GetLevelByID(1)!;
        int[] stars = [level.coinsStar1, level.coinsStar2, level.coinsStar3];
        // The distance between the medal and Fail is the number of stars, so a medal two steps
        // above Fail adds the first two star prizes to the guaranteed and the first-time gold. A
        // second payment would make the pending coins exceed this sum.
        int won = level.GuaranteedGold + level.FirstGold + stars.Take(medal - ShootPhase.Fail).Sum();
        Assert.Equal((medal, won, level.FirstDiamond), (PlayerProxy.Instance.getMedal(1), UIManager.TempCoins, UIManager.TempDiamonds));
        Assert.Equal(medal - ShootPhase.Fail, GlobalDataSource.Instance.starNumber);
    }

    /// <summary>The advice is a text of the table.</summary>
    [Theory]
    [InlineData(0, 3, 0, FailReason.None, 50010)]
    [InlineData(3, 3, 1, FailReason.None, 50011)]
    [InlineData(3, 1, 2, FailReason.None, 50012)]
    [InlineData(0, 0, 0, FailReason.None, 50013)]
    [InlineData(3, 3, 0, FailReason.Death, 50022)]
    public void TheAdviceAfterALossFitsWhatWentWrong(int wind, int missed, int wounded, FailReason reason, int advice)
    {
        (Tables.GetLevelByID(1)!.windMin, Tables.GetLevelByID(1)!.windMax) = (wind, wind);
        Enter(1);
        Miss(missed);
        for (int i = 0; i < wounded; i++)
            Shoot((101, 1));
        Assert.Equal(Texts.GetLanguage(advice), State.mistakes.Advice(reason));
    }

    /// <summary>No bullet fells these animals: what does is named before, after a hit on one of them, and after the loss.</summary>
    [Theory]
    [InlineData(34, 3402, 3401, 50037, FailReason.None)]
    [InlineData(66, 6602, 6601, 50038, FailReason.Death)]
    public void WhoCantWinByBulletsAloneIsToldOfTheHiveOrDrum(int level, int animal, int way, int text, FailReason reason)
    {
        // The hint is there before the first shot, and the advice repeats it whatever the reason
        // of the loss. It goes to 0 once the hive or drum has been shot.
        Enter(level);
        Assert.Equal((text, Texts.GetLanguage(text)), (Mistakes.HelpText, State.mistakes.Advice(reason)));
        Shoot((animal, 1));
        Assert.Equal(Texts.GetLanguage(text), ((Windage.Ui.Hud.Pieces.UIShootResult)Battle.view.ringUI!).whyWords.Text);
        Shoot((way, Deadly));
        Assert.Equal(0, Mistakes.HelpText);
    }

    [Fact]
    public void WhoMissedUntilTheTimeWasUpIsToldToHurry()
    {
        Enter(10003);
        // Three misses alone would call for advice on aiming. The 91 seconds let the clock end the
        // match, and then the advice about time goes first.
        Miss(3);
        World.Run(91);
        Assert.True(ShootMediator.isMatch);
        Assert.Equal(Texts.GetLanguage(50014), State.mistakes.Advice(FailReason.None));
    }

    [Fact]
    public void ANewRoundFollowsEvenWhenItsLastBulletClearedIt()
    {
        Enter(7);
        Assert.Equal(1, Battle.MaxRound);
        World.Step(3);
        // One bullet is left, and it fells both animals of the round. Being out of bullets must
        // not end the match here, because a further round is due.
        Miss(State.initedArrowCnt - 1);
        Shoot((701, Deadly), (702, Deadly));
        Assert.Equal((1, false), (State.curRound, ShootMediator.isMatch));
        World.Step(3);
        // This clears the second round as well, but the points stay below the 480 that the first
        // medal needs, so the match ends as a loss.
        Shoot((703, Deadly));
        Assert.Equal((true, ShootPhase.Fail), (ShootMediator.isMatch, Result.phase));
    }

    [Fact]
    public void AHuntIsWonByItsKills()
    {
        Enter(10001);
        // The first kill leaves one animal to be shot, so the hunt goes on; the second completes
        // it and earns the Crown.
        Shoot((10000, Deadly));
        Assert.False(ShootMediator.isMatch);
        Shoot((10001, Deadly));
        Assert.Equal((true, ShootPhase.Crown), (ShootMediator.isMatch, Result.phase));
    }

    /// <summary>
    /// Kills here carry no location. If the heart is asked for, the first such kill can still be
    /// made good by the other animal, and only the second loses. If another kind is asked for, the
    /// first kill loses at once. The check before each shot shows that the hunt doesn't end early.
    /// </summary>
    [Theory]
    [InlineData(Location.Heart, 1, 2, FailReason.WrongPlace)]
    [InlineData(Location.None, 2, 1, FailReason.WrongKillTarget)]
    public void AHuntThatCanNotBeWonAnyMoreIsOver(Location place, int kind, int shots, FailReason why)
    {
        LevelConditionDefine wanted = Tables.GetLevelConditionByID(10001)!;
        (wanted.LocationList[0], wanted.TargetList[0]) = ((int)place, kind);
        Enter(10001);
        for (int shot = 0; shot < shots; shot++)
        {
            Assert.False(ShootMediator.isMatch);
            Shoot((10000 + shot, Deadly));
        }
        Assert.Equal((true, ShootPhase.Fail, why), (ShootMediator.isMatch, Result.phase, Shown.failReason));
    }

    [Fact]
    public void TheFirstEndOfABattleCounts()
    {
        Enter(1, 5, 5);
        // 500 points would be Gold, but the player fails first. The later endings, the shot and
        // the passing time must leave the result, the medal and the coins as they were.
        State.curScore = 500;
        Battle.FailAction();
        Assert.Equal((ShootPhase.Fail, 500), (Result.phase, Result.score));
        Assert.Empty(Shown.rewardList);
        Battle.MatchEnd();
        Shoot((101, Deadly));
        Battle.MatchEndForBottle();
        World.Run(5);
        Assert.Equal((ShootPhase.Fail, 500, ShootPhase.None), (Result.phase, Result.score, PlayerProxy.Instance.getMedal(1)));
        Assert.Equal(0, UIManager.TempCoins);
    }

    [Fact]
    public void WhoHasWonIsNotKilledWhileHisBulletsAreCounted()
    {
        Enter(1);
        World.Step();
        // A callback that does nothing holds the battle in the counting of bullets. The miss makes
        // it look at the 230 points, and the medal and the pending reward are booked before the
        // counting is over, so a failure in between changes nothing.
        Shown.settlementBullet = static () => { };
        State.curScore = 230;
        Shoot();
        Assert.Equal((ShootPhase.Gold, true), (PlayerProxy.Instance.getMedal(1), UIManager.HasTempCurrency));
        Battle.FailAction();
        Battle.MatchEnd();
        Assert.Equal(ShootPhase.Gold, Result.phase);
    }

    [Fact]
    public void ItemsAreUsedUpOnceAndAPlayerWhoLeavesBeforeHisRewardStillGetsIt()
    {
        Player me = Player.instance;
        // He owns three of the item and takes one along, so two remain although the match is ended
        // twice. With it a kill brings 200 points in place of 100.
        me.AddLevelItem(5, 3);
        int gold = me.dollars, diamonds = me.diamonds;
        Enter(1, 5);
        World.Run(1);
        Shoot((101, Deadly));
        Assert.Equal(200, State.curScore);
        Shoot((102, Deadly));
        Battle.MatchEnd();
        Assert.Equal((2, gold), (me.GetLevelItemCountByID(5), me.dollars));

        // Gone before the result was closed; the next screen pays once.
        LevelDefine level = Tables.GetLevelByID(1)!;
        int won = level.coinsStar1 + level.coinsStar2 + level.coinsStar3 + level.FirstGold;
        // The gold is still pending up to here. The first call pays it out and clears it, so the
        // second has nothing left to pay.
        UIManager.HandleTempCurrency();
        UIManager.HandleTempCurrency();
        Assert.Equal((gold + won, diamonds + level.FirstDiamond), (me.dollars, me.diamonds));
    }

    [Fact]
    public void TheRewardIsPaidAsOftenAsEarnedAndNothingStaysPending()
    {
        Enter(1);
        State.curScore = 200;
        Battle.MatchEnd();
        // The balance and the single reward are read before the payment. Tripling pays three times
        // that value and must also clear the pending amount, or the next screen would pay again.
        int gold = Player.instance.dollars, won = Shown.rewardList[0].value;
        Shown.ApplyRewardList(3);
        Assert.Equal((gold + 3 * won, false), (Player.instance.dollars, UIManager.HasTempCurrency));
    }

    [Fact]
    public void ATimeLevelPaysForItsTargetsAndEndsWithItsClock()
    {
        // The entries read target, kind and amount: 801 adds 20 to the first reward, the gold, and
        // 802 adds 3 to the second, the diamonds. Neither brings points.
        Tables.GetLevelByID(8)!.timeTargetPrice = "801:1:20|802:2:3";
        Enter(8);
        Assert.Equal((60, Tables.GetLevelByID(8)!.timeBullets), (State.initedSecord, State.initedArrowCnt));
        World.Run(1);
        Shoot((801, Deadly));
        Shoot((802, Deadly));
        Assert.Equal(0, State.curScore);
        // About 31 of the 60 seconds are gone at the pause. The 100 seconds in it don't count, and
        // the 35 after it take the clock past its end.
        World.Run(30);
        Battle.view.OnPause(true);
        Battle.view.timerEnable = false;
        World.Run(100);
        Assert.False(ShootMediator.isMatch);
        Battle.view.OnPause(false);
        Battle.view.timerEnable = true;
        World.Run(35);
        Assert.Equal((true, ShootPhase.Gold), (ShootMediator.isMatch, Result.phase));
        LevelDefine level = Tables.GetLevelByID(8)!;
        Assert.Equal((20 + level.coinsStar1 + level.coinsStar2 + level.coinsStar3 + level.FirstGold, 3 + level.FirstDiamond),
            (Shown.rewardList[0].value, Shown.rewardList[1].value));
    }

    [Fact]
    public void APauseHoldsTheClocksOfTheLevel()
    {
        Tables.GetLevelConditionByID(10001)!.TimeLimit = 10;
        (Tables.GetLevelConditionByID(10001)!.AlertTime, Tables.GetLevelConditionByID(10001)!.MissAlarm) = (5, 0);
        Enter(10001);
        World.Run(3);
        Battle.view.OnPause(true);
        World.Run(20);
        Assert.Equal((false, false), (ShootMediator.isMatch, Shown.isForcedEscape));
        Battle.view.OnPause(false);
        World.Run(3);
        Assert.Equal((false, true), (ShootMediator.isMatch, Shown.isForcedEscape));
        World.Run(5.1f);
        Assert.Equal((true, ShootPhase.Fail), (ShootMediator.isMatch, Result.phase));
        Assert.False(Shown.levelTimer.hasTimer);
    }

    [Fact]
    public void HittingAnObstacleLosesAfterItsDelay()
    {
        Enter(1);
        TargetObject hit = Target(101);
        hit.targetCtrl!.DelayMatchedTime = 2;
        new SceneObject().Add<Windage.Monetisation.MonetisationEntry>();
        GMSExt.IsSkipNextINTER_Ad.Value = true;
        // The target's own delay of 2 seconds decides, not the 0 or 0.5 passed in: the match is
        // open at 1.9 seconds and lost at 2.1.
        Battle.NextRoundStartCallBack(0, hit);
        Battle.NextRoundStartCallBack(0.5f, hit);
        World.Run(1.9f);
        Assert.False(ShootMediator.isMatch);
        World.Run(0.2f);
        Assert.False(GMSExt.IsSkipNextINTER_Ad, "the next advert would be left out as well");
        Assert.Equal((true, WinOrLose.Lose, ShootPhase.Fail), (ShootMediator.isMatch, Result.winLose, PlayerProxy.Instance.forBGPhase));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void ACrownTargetCountsOnlyWhereCrownsAreWonThatWay(bool isNew)
    {
        UIManager.isNewCrownSettle.Value = isNew;
        Enter(1);
        Target(101).targetCtrl!.IsCrownTarget = true;
        // One point of damage is enough, as the hit counts and not the kill. Only the marked
        // target gives the crown, and only with the new settlement.
        Shoot((102, 1));
        Assert.False(Battle.view.isGetCrown);
        Shoot((101, 1));
        Assert.Equal(isNew, Battle.view.isGetCrown);
    }

    /// <summary>
    /// Offsets point from the shot to the target in units of 0.2 m, so 5 down reads as 1.0 m too
    /// high. The larger axis is named. For a running target, equal signs of offset and speed mean
    /// the shot fell behind. An obstacle or the wind replaces that advice, and 40 units are too far
    /// for any.
    /// </summary>
    [Theory]
    [InlineData(0, -5, 0, false, false, "1.0 m too high")]
    [InlineData(-2, 1, 0, false, false, "0.4 m too far right")]
    [InlineData(6, 0, 20, false, false, "1.2 m behind it. Aim ahead.")]
    [InlineData(6, 0, -20, false, false, "1.2 m ahead of it")]
    [InlineData(6, 0, 20, true, false, "The wind took it 1.2 m. Aim against it.")]
    [InlineData(1, 0, 0, false, true, "Something stood in the way")]
    [InlineData(40, 0, 0, false, false, "")]
    public void AMissSaysWhatToDoOtherwise(float right, float up, float running, bool isWind, bool isBlocked, string told) =>
        Assert.Equal(told, Mistakes.Why(new NearMiss(new(right, up), running, isWind, isBlocked)));

    [Theory]
    [InlineData(0, -5, 4, 50015)]
    [InlineData(0, 5, 4, 50016)]
    [InlineData(5, 0, 4, 50017)]
    [InlineData(-5, 0, 4, 50018)]
    [InlineData(-5, 0, 2, 50010)]
    public void WhoseMissesGoToOneSideIsToldAfterTheLoss(float right, float up, int times, int advice)
    {
        Enter(1);
        Mistakes mistakes = new();
        // Five shots are booked, and those beyond `times` have no near miss. Four of five to one
        // side name that side; two of five give only the general advice.
        for (int i = 0; i < 5; i++)
            mistakes.Miss(i < times ? new NearMiss(new(right, up), 0, false, false) : null);
        Assert.Equal(Texts.GetLanguage(advice), mistakes.Advice(FailReason.None));
    }
}
