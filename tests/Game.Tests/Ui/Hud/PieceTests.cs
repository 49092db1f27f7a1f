/*
 * Exercises the smaller pieces of a battle's screen: rewards, first words, banners, damage texts,
 * the guide and the ring. A test enters a level, fetches its piece from below Battle.view with
 * Piece, calls it or clicks its buttons, and runs the world until the effect must have come or
 * gone. Table rows, the advert service and the guide switch are set before the level is entered.
 * Several tests repeat a step within one battle or over two, to show that something happens once
 * or is used again.
 */
using Windage.Tests.Battle.Flow;
using Windage.Ui.Hud.Pieces;

namespace Windage.Tests.Ui.Hud;

/// <summary>What a battle's screen gives, counts and teaches.</summary>
public sealed class PieceTests : BattleTest
{
    private const int ShotgunWaves = 7, WindyHunt = 10014;

    public PieceTests() => UIMainController.Ensure();

    /// <summary>
    /// Many pieces are hidden until they are needed, so inactive ones are searched too. A missing
    /// piece comes back as null in spite of the type.
    /// </summary>
    private T Piece<T>() where T : class => Battle.view.Object.GetInChildren<T>(inactive: true)!;

    /// <summary>
    /// The advert answers within the click, so the battle is already paused on the next line. Only
    /// the receive button hands out the two bullets and, shortly after, lets the battle go on; by
    /// then both the reward and its button are gone.
    /// </summary>
    [Fact]
    public void AWatchedAdvertGivesBulletsAndTheBattleGoesOn()
    {
        StateLinks.Instance.Ads = new Watched();
        Enter(1);
        int before = State.initedArrowCnt;
        RewardInfoContrl rewards = Piece<RewardInfoContrl>();
        rewards.Offer();
        rewards.btnAD.Click();
        Assert.True(Battle.view.pauseCtrl!.Pause);
        World.Run(1);
        rewards.btn_receive.Click();
        Assert.True(Until(() => !Battle.view.pauseCtrl.Pause, 5));
        Assert.Equal((before + 2, false, false), (State.initedArrowCnt, rewards.rewardBG.Active, rewards.btnAD.Object.Active));
    }

    /// <summary>
    /// The two spreads multiply: 2 from the item and 3 from the advert make 6. Taking the item's
    /// share away leaves 3, and taking it away again changes nothing, since it is no longer there.
    /// </summary>
    [Fact]
    public void AWonSpreadAndThatOfAnItemGoTogetherAndEndWithTheBattle()
    {
        StateLinks.Instance.Ads = new Watched();
        Enter(ShotgunWaves);
        RewardInfoContrl rewards = Piece<RewardInfoContrl>();
        Assert.Equal(RewardInfoContrl.Enum_RewardItemType.AttackRange, rewards.Type);
        rewards.UseItemAddAttackRange(2);
        rewards.Offer();
        rewards.btnAD.Click();
        rewards.btn_receive.Click();
        Assert.True(Until(() => Player.instance.shotgunRangeRatio == 6, 5));
        rewards.UseItemReduceAttackRange();
        Assert.Equal(3, Player.instance.shotgunRangeRatio);
        rewards.UseItemReduceAttackRange();
        Assert.Equal(3, Player.instance.shotgunRangeRatio);
    }

    /// <summary>
    /// The battle is on level 1, so a promise for level 1 gives two bullets and one for level 2
    /// gives none. The promise is written again in the second round and still adds nothing. It is
    /// removed in both cases, even when it was meant for another level.
    /// </summary>
    [Theory, InlineData(1, 2), InlineData(2, 0)]
    public void WhatTheEntryPromisedIsHandedOutOnceAndInItsOwnLevel(int promised, int given)
    {
        Enter(1);
        int before = State.initedArrowCnt;
        for (int i = 0; i < 2; i++)
        {
            Global.awardDic.Value[promised] = 2;
            Piece<AwardInfo>().CheckCurrAward(Battle.view.proChallengData!);
            World.Run(3);
        }
        Assert.Equal(before + given, State.initedArrowCnt);
        Assert.Empty(Global.awardDic.Value);
    }

    [Fact]
    public void TheFirstWindIsExplainedOnce()
    {
        (Tables.GetLevelByID(1)!.windMin, Tables.GetLevelByID(1)!.windMax) = (3, 3);
        // The wind's lower and upper bound are equal, so chance can't leave the level without
        // wind. The first battle explains it, the second must not.
        foreach (bool isNew in (ReadOnlySpan<bool>)[true, false])
        {
            Enter(1);
            Assert.Equal(isNew, Piece<FirstWords>().Object.Active);
            World.Run(7);
            Assert.False(Piece<FirstWords>().Object.Active);
            // The whole battle is torn down, so the second round finds a new piece. What keeps it
            // silent must therefore be remembered outside the battle.
            Battle.view.Object.Root.DestroyNow();
        }
    }

    [Fact]
    public void WordsStepAsideWhileAShotIsWatched()
    {
        (Tables.GetLevelByID(1)!.windMin, Tables.GetLevelByID(1)!.windMax) = (3, 3);
        Enter(1);
        Camera flight = Battle.view.shooter!.camTrack.curCamera;
        SceneObject plate = Piece<FirstWords>().Object["Plate"];
        foreach (bool isWatched in (ReadOnlySpan<bool>)[true, false])
        {
            flight.Enabled = isWatched;
            // Seven seconds are enough to end the words in the test before this one. Here they
            // pass while the flight camera is on, and the plate is still there afterwards, so
            // watched time doesn't count against it.
            World.Run(isWatched ? 7 : 1);
            Assert.Equal(!isWatched, plate.ActiveInTree);
        }
    }

    /// <summary>
    /// The second head shot comes after four seconds and starts the banner's time again: it still
    /// stands 4.5 seconds later and is gone after 5.5. Because it was standing, the count went on
    /// to x2 and did not begin anew.
    /// </summary>
    [Fact]
    public void HeadShotsAreCountedWhileTheBannerStands()
    {
        Enter(1);
        HeadShotCtrl banner = Piece<HeadShotCtrl>();
        banner.OnHeadShot(State);
        World.Run(1);
        Assert.Equal("x1", banner.headShotCount.Text);
        World.Run(3);
        banner.OnHeadShot(State);
        Assert.Equal("x2", banner.headShotCount.Text);
        World.Run(4.5f);
        Assert.True(banner.point.Active);
        World.Run(1);
        Assert.False(banner.point.Active);
    }

    [Fact]
    public void ANewWindIsToldBetweenTheAlarmBarAndTheWordsForAShot()
    {
        Enter(WindyHunt);
        World.Run(1);
        UIWind_Indicator wind = Piece<UIWind_Indicator>();
        wind.showWindUI(Vector3.UnitX, Vector3.UnitX);
        World.Run(0.6f);
        SceneObject bar = UIBaseController.Instance!.GetLayerTransform(UILayer.Noraml)["BattleMainUIPanel(Clone)/View/parent/Stand_Guard"];
        // The upper edge of the wind has to lie on the screen and below the lower edge of the
        // alarm bar. The next line keeps its number above the words for a miss.
        Assert.InRange(Edge(wind.Object, 1), 0, Edge(bar, -1));
        Assert.True(Edge(wind.txt_WindNum.Object, -1) > Edge(Piece<UIShootResult>().txt_Miss_Result.Object, 1));

        // Half the height is scaled from canvas units to screen units before it is added to the
        // middle. A side of 1 gives the upper edge, -1 the lower: with a middle of 300, a height
        // of 100 and a scale of 0.5 these are 325 and 275.
        static float Edge(SceneObject thing, int side) => thing.Rect!.ScreenPoint.Y + side * thing.Rect.Size.Y / 2 * thing.Rect.OnCanvas!.Scale;
    }

    /// <summary>
    /// Angles above 180 count as turns the other way. A pitch of 349 is -11 and puts the mark above
    /// the middle, where 10 puts it below; a yaw of 350 is -10 and puts it to the left.
    /// </summary>
    [Theory, InlineData(10, 5, 60, 6, -6.67f), InlineData(349, 0, 30, 0, 6.5f), InlineData(0, 350, 10, -6, 0)]
    public void TheMarkOfACrownTargetStartsWhereTheTurnedViewShowsIt(float pitch, float yaw, float distance, float x, float y)
    {
        Vector3 place = FightFloatingWordContrl.LogoPlace(new Vector3(pitch, yaw, 0), distance, Vector3.Zero);
        Assert.Equal((x, y), (MathF.Round(place.X, 2), MathF.Round(place.Y, 2)));
    }

    /// <summary>
    /// What is left is ten less what was spent, kept between 0 and 10: 3 spent leave 7, and 12
    /// leave 0, not -2. With -2 spent, one shot makes it -1, which still leaves the full ten.
    /// </summary>
    [Theory, InlineData(3, 7, 6), InlineData(12, 0, 0), InlineData(-2, 10, 10)]
    public void ADungeonLendsTenBulletsForEachWeapon(int spent, int left, int afterOneShot)
    {
        Cell = 1;
        Player.instance.ResetDungonUsedGun();
        Enter(1);
        // Set after the level has been entered, so the count has to follow the player's record and
        // not a copy taken at the start.
        Player.instance.SetDungonBullet(State.weapon!.id, spent);
        Assert.Equal(left, Shown.remainingBulletCount);
        Shoot();
        Assert.Equal(afterOneShot, Shown.remainingBulletCount);
    }

    [Fact]
    public void ADungeonAsksForOneScore()
    {
        Cell = 1;
        Tables.GetLevelByID(1)!.dungonCondition = 400;
        Load(1);
        SceneObject line = UIBaseController.Instance!.GetLayerTransform(UILayer.Noraml)["BattleNormalPanel(Clone)/parent/Line/Line (1)"];
        Shown.currentScore = 100;
        // The bar glides to its place, so the test waits for 100 / 400 = 0.25. With a single goal
        // only the third star is kept, and it bears the 400.
        Assert.True(Until(() => line["Line (2)"].Require<Image>().Amount == 0.25f, 5));
        Assert.Equal(("100/400", "400"), (line["Image (1)/Content"].Require<Label>().Text, line["Star03/Content"].Require<Label>().Text));
        Assert.Equal([false, false, true], Enumerable.Range(1, 3).Select(i => line[$"Star0{i}"].Active));
    }

    /// <summary>
    /// The size jumps at 30 and at 70. The values between agree with distance / 70, held at 0.8: 30
    /// gives 0.43, 56 gives 0.8, and 69 gives no more than that.
    /// </summary>
    [Theory, InlineData(29, 0.3f), InlineData(30, 0.43f), InlineData(56, 0.8f), InlineData(69, 0.8f), InlineData(70, 1.2f)]
    public void FarDamageIsWrittenLarger(float distance, float size) => Assert.Equal(size, FloatDamageText.SizeAt(distance), 0.01f);

    [Fact]
    public void DamageTextsGoBackToBeUsedAgain()
    {
        Enter(1);
        TargetObject target = Target(101);
        ShootData shot = ShootData.GetData(default, default, default, default, 1, EnvMaterials.None, HitObjectType.None, 0);
        ShootResult hit = ShootResult.GetData(101, Vector3.UnitZ, default, 1, -1, 1, null, Vector2.One, Location.None);
        FloatDamageText? first = null;
        foreach (var (isCrit, isDodge, text) in new[] { (false, false, "120"), (true, false, "120"), (false, true, "miss") })
        {
            (shot.hitDamage, shot.isCrit, shot.isDodge) = (120, isCrit, isDodge);
            BattleLinks.Instance.ShowDamageText(hit, shot, target);
            FloatDamageText made = Piece<FloatDamageText>();
            Assert.Equal(text, made.damageText.Text);
            // The first round stores its text and compares it with itself. Later rounds must get
            // that same object back, at full alpha although it has faded before, and a dodge
            // writes "miss" in spite of the damage of 120.
            Assert.Same(first ??= made, made);
            Assert.Equal(1, made.Body.Require<UiGroup>().Alpha);
            World.Run(2);
            Assert.False(made.Object.ActiveInTree);
        }
    }

    [Fact]
    public void TheGuideIsHeardBeforeTheFirstShotAndOnlyOnce()
    {
        UIManager.isGuideVersion.Value = true;
        Load(1);
        foreach (string begin in (ReadOnlySpan<string>)["Welcome", "Press"])
        {
            // The guide may not exist yet, so the pattern accepts null and goes on waiting. The
            // word it should begin with is passed as the message, to tell which of the two rounds
            // failed.
            Assert.True(Until(() => Piece<UIGuidePanel>() is { btnClose.Object.ActiveInTree: true }, 60), begin);
            UIGuidePanel guide = Piece<UIGuidePanel>();
            Assert.StartsWith(begin, guide.words.Text);
            Assert.False(DragProcessor.IsActivated);
            guide.btnClose.Click();
            // Removed at once, or the search in the next round could find this guide instead of
            // the new one.
            guide.Object.DestroyNow();
            // The opening show is over.
            if (begin == "Welcome")
                Battle.view.shooter!.Set_Load_Status(Shoot_Res_Status.AttendAnim);
        }
        Assert.True(DragProcessor.IsActivated);
        Assert.Equal([1], Player.instance.guideLVs);
        Assert.False(UIManager.ExecuteGuideAni(1));
    }

    /// <summary>
    /// Outside the guide version nothing is shown. Within it, 0.98 of the 2 seconds light six parts
    /// of the ring, and breaking off empties and hides it within 0.3 seconds.
    /// </summary>
    [Fact]
    public void TheRingFillsWithTheRaisedRifleAndEmptiesWhenThatIsBrokenOff()
    {
        Enter(1);
        UIProgressTip ring = Piece<UIProgressTip>();
        ring.OnPrepareShoot(2);
        Assert.False(ring.parentTrans.Active);
        UIManager.isGuideVersion.Value = true;
        ring.OnPrepareShoot(2);
        World.Run(0.98f);
        Assert.Equal(6, ring.Lit);
        ring.OnCancelPrepare();
        World.Run(0.3f);
        Assert.Equal((0, false), (ring.Lit, ring.parentTrans.Active));
    }

    /// <summary>
    /// Stands for a player who watches to the end. The callback runs inside the call, so a test
    /// sees the outcome directly after the click, and the timeout plays no part.
    /// </summary>
    private sealed class Watched : IAds
    {
        public bool IsInitialized => true;
        public bool IsInterstitialLoaded => true;
        public bool isOverNoAdLevel => false;
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) => rewardCallback(true);
        public void CancelRewardedAdLoadAndPlay() { }
    }

    [Fact]
    public void PointsOfAPistolFloatUpAndAreGone()
    {
        Load(1);
        SceneObject words = Piece<FightFloatingWordContrl>().Object;
        BattleLinks.Instance.ShowScoreText("+30", Vector3.One);
        Assert.Equal("+30", words.GetInChildren<Label>()!.Text);
        World.Run(3);
        // The text must leave the tree and not just turn invisible, or used ones would pile up
        // below this object.
        Assert.Equal(0, words.ChildCount);
    }
}
