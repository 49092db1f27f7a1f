/*
 * Plays levels in a simulated world and compares what the battle panels show with what the battle
 * has counted. A test gets into a level through Begin, which also opens the battle panels, or
 * through Enter where a battle alone will do. It then shoots or changes State, Shown or
 * Battle.view directly, and lets time pass with World.Step, World.Run or Until. Only then are the
 * panels read, since several values follow in a later frame or by an animation. The order of shot,
 * wait and reading therefore decides what a test proves.
 */
using Windage.Tests.Battle.Flow;
using Windage.Ui.Hud;
using Windage.Ui.Hud.Pieces;

namespace Windage.Tests.Ui.Hud;

/// <summary>What a battle's panels show while it is played.</summary>
public sealed class HudTests : BattleTest
{
    /// <summary>
    /// xUnit builds a new instance for each case, so this runs before each Begin or Enter and not
    /// once for the class.
    /// </summary>
    public HudTests() => UIMainController.Ensure();

    /// <summary>To where the panel before the level has led on.</summary>
    private void Begin(int level)
    {
        // Too weak a weapon brings that panel.
        Tables.GetLevelByID(level)!.AttributeValueData[0] = 5000;
        Load(level);
        // Either of the two panels may stand before the level. The battle UI is then opened by a
        // direct call and not by a button of that panel, and the view is told by hand that
        // shooting may start.
        Assert.True(Until(static () => UIBaseController.Instance!.IsOpen(UITag.WeaponChoose) || UIBaseController.Instance.IsOpen(UITag.WeaponWarn)));
        Shown.OpenBattleUI((int)State.ConstraintType, Tables.GetLevelByID(level)!.gameType);
        Battle.view.OnShootReady();
    }

    /// <summary>
    /// Opened panels are instances of templates, hence "(Clone)" behind the name. The panel must be
    /// open already: it is looked up by its exact name, and the result is used unchecked.
    /// </summary>
    private static SceneObject Panel(UILayer layer, string name) => UIBaseController.Instance!.GetLayerTransform(layer)[$"{name}(Clone)"];
    private static string TextOf(SceneObject panel, string path) => panel[path].Require<Label>().Text;

    /// <summary>
    /// Two deadly shots bring 100 points each, so the line reads 200/230 and one star is lit. The
    /// 40 points that lift the result to 240 come after the last shot, from bullets that were not
    /// fired, and they carry it past 230 to Gold and three stars.
    /// </summary>
    [Fact]
    public void BulletsThatAreLeftFlyIntoTheScoreBeforeTheMedalIsJudged()
    {
        Begin(1);
        SceneObject line = Panel(UILayer.Noraml, "BattleNormalPanel")["parent/Line/Line (1)"];
        Assert.Equal("0/230", TextOf(line, "Image (1)/Content"));
        Shoot((101, Deadly));
        Shoot((102, Deadly));
        Assert.Equal("200/230", TextOf(line, "Image (1)/Content"));
        // Both shots have been counted, yet the match must still be open here. Were it closed at
        // once, the result would be judged at 200.
        Assert.False(ShootMediator.isMatch);
        World.Run(0.7f);
        Assert.Equal([true, false, false], Stars());
        Assert.True(Until(() => ShootMediator.isMatch, 8));
        Assert.Equal((240, ShootPhase.Gold), (Result.score, Result.phase));
        Assert.Equal([true, true, true], Stars());

        IEnumerable<bool> Stars() => Enumerable.Range(1, 3).Select(i => line[$"Star0{i}/Img"].Active);
    }

    /// <summary>
    /// One hit gives 100 points. With nothing added the panel tells text 100301; with 100 more, 200
    /// points in the score, it tells 100305. So the reason depends on the score reached before the
    /// bullets are added.
    /// </summary>
    [Theory, InlineData(0, 100301), InlineData(100, 100305)]
    public void WhoGotAwayIsToldOnceAndBeforeTheBulletsAreCounted(int scored, int text)
    {
        Begin(1);
        SceneObject line = Panel(UILayer.Noraml, "BattleNormalPanel")["parent/Line/Line (1)"];
        Shoot((101, Deadly));
        // Points are added to the state itself, so that the second case reaches its score while
        // target 102 is still there to escape.
        State.curScore += scored;
        World.Run(2);
        Target(102).normalBehavior!.Escape();
        World.Run(1.5f);
        Assert.Equal(Texts.GetLanguage(text), TextOf(Panel(UILayer.Tip, "FailReasonPanel"), "Image/Text"));
        // The reason is already on the screen while the line still shows the bare score. Only
        // after this may the bullets raise curScore, and the balance panel comes last.
        Assert.Equal($"{100 + scored}/230", TextOf(line, "Image (1)/Content"));
        Assert.True(Until(static () => ShootMediator.isMatch, 8));
        Assert.True(State.curScore > 100 + scored);
        Assert.True(Until(static () => UIBaseController.Instance!.IsOpen(UITag.BattleBalancePanel), 1.5f));
    }

    /// <summary>
    /// Eight bullets at most are drawn. Of twelve, seven fly off as one each and the eighth carries
    /// the remaining five, so the arrivals add up to 12 again. Three bullets need no number, and
    /// with none the end callback must still come, or the wait below would fail.
    /// </summary>
    [Theory, InlineData(12, 8, "x12", new[] { 1, 1, 1, 1, 1, 1, 1, 5 }), InlineData(3, 3, null, new[] { 1, 1, 1 }), InlineData(0, 0, null, new int[0])]
    public void TheStackShowsEightBulletsAndCountsThemAll(int bullets, int shown, string? number, int[] arrivals)
    {
        Enter(1);
        // The stack is given only this root, so the three children are made first, under the names
        // by which the test reads them again.
        SceneObject root = new SceneObject("stack");
        foreach (string child in (ReadOnlySpan<string>)["BulletsBgPoint", "BulletsPoint"])
            new SceneObject(child, root).Add<UiRect>();
        Label text = new SceneObject("BulletNumberText", root).Add<Label>();
        BulletShowClass stack = new(root, null);
        stack.SetBullet(bullets, isplayAnimation: false);
        Assert.Equal((shown, number), (root["BulletsPoint"].ChildCount, text.Object.Active ? text.Text : null));
        List<int> arrived = [];
        bool over = false;
        stack.PlayEndAnimation(() => over = true, arrived.Add);
        Assert.True(Until(() => over, 10));
        Assert.Equal(arrivals, arrived);
        Assert.Equal(0, root["BulletsPoint"].ChildCount);
    }

    /// <summary>
    /// The number is the total, loaded shells included, and it is hidden when the shown shells are
    /// the whole stock. Eight with six loaded read "x8"; after six shots none is shown and "x2" is
    /// left; once those two are loaded the number goes; three more as a reward make "x5".
    /// </summary>
    [Fact]
    public void AShotgunShowsWhatIsLoadedAndCountsTheRest()
    {
        Begin(7);
        SceneObject stack = Panel(UILayer.Noraml, "BattleNormalPanel")["parent/BulletPoint"];
        Assert.Equal((6, "x8"), Bullets());
        for (int i = 0; i < 6; i++)
            Shoot();
        World.Run(1);
        Assert.Equal((0, "x2"), Bullets());
        ((IShooterView)Battle.view).OnFillBulletsEnd(6);
        // The fill is reported with 6, but no more than the two remaining shells may appear.
        Assert.Equal((2, null), Bullets());
        Battle.view.OnRewardBulltes(3);
        Assert.Equal((2, "x5"), Bullets());

        (int, string?) Bullets() => (stack["BulletsPoint"].ChildCount, stack["BulletNumberText"] is { Active: true } rest ? rest.Require<Label>().Text : null);
    }

    /// <summary>
    /// Six shots empty the magazine and leave two shells outside it. The score is set to 520 by
    /// hand and ends at 540, so those two must have brought the last 20 points even though nothing
    /// was loaded.
    /// </summary>
    [Fact]
    public void SpareShellsBehindAnEmptyMagazineCountToo()
    {
        Begin(7);
        for (int i = 0; i < 6; i++)
            Shoot();
        (State.curScore, State.combo) = (480, 1);
        // The end is reported twice with the score raised in between. The result has to build on
        // the later 520, not on 480.
        Battle.MatchEndForBottle();
        State.curScore = 520;
        Battle.MatchEndForBottle();
        Assert.True(Until(() => ShootMediator.isMatch, 8));
        Assert.Equal((540, ShootPhase.Crown), (Result.score, Result.phase));
    }

    [Fact]
    public void AHuntCountsItsAnimalsAndPointsToThoseOutOfSight()
    {
        Begin(10001);
        SceneObject heads = Panel(UILayer.Noraml, "BattleMainUIPanel")["View/parent/bg_BattleScore/AnimalHeadPos"];
        Assert.Equal("0/2", TextOf(heads.Child(0), "Text"));
        List<TargetObject> animals = Shown.frisbeeObjList;
        LookAway();
        // All of them stand in one direction: one arrow says so.
        SceneObject arrow = Assert.Single(Arrows("EnterArrow"));
        // A negative X puts the arrow on the left half of the screen, and a scale of 1 means that
        // it isn't mirrored.
        Assert.Equal((-305, 1), (arrow.LocalPosition.X, arrow.LocalScale.X));
        Shoot((animals[0].m_targetData.ID, Deadly));
        Assert.Equal("1/2", TextOf(heads.Child(0), "Text"));
        LookAway();
        Assert.Single(Arrows("EnterArrow"));
        // Who comes for the player has the only one, and words.
        NormalAnimatorController beast = animals[1].normalBehavior!.animatorController!;
        // Both are set for an attack: the shared holder of the attacking animal and the animal's
        // own behavior type. In the next frame the danger arrow must have replaced the plain one,
        // not joined it.
        NormalAnimatorController.attackingTarget.Value = beast;
        beast.behaviorType = NormalAnimatorController.BehaviorType.Attack;
        LookAway();
        Assert.Empty(Arrows("EnterArrow"));
        Assert.Single(Arrows("DangerArrow"));
        Assert.Equal(Texts.GetLanguage(50065), ((UIShootResult)Battle.view.ringUI!).whyWords.Text);

        // Arrows are found by the start of their name, because instances carry a suffix. Inactive
        // ones may remain as children, so they are filtered out before counting.
        List<SceneObject> Arrows(string name) => [.. Panel(UILayer.Overlay, "FrisbeeUIPanel").Children.Where(c => c.Name.StartsWith(name, StringComparison.Ordinal) && c.Active)];

        void LookAway()
        {
            // Faces almost along X, away from the animals. The pose is set anew before each
            // reading, and the single step lets the arrows be worked out from it.
            Camera.Main!.Object.SetPose(new Vector3(0, 8.5f, 0), Angles.Look(new Vector3(100, 0, -1)));
            World.Step();
        }
    }

    /// <summary>
    /// The animals attack one after another. Each turns to Escape and gets a second to leave before
    /// the next one is made the attacker, so a warning that could be given only once would fail in
    /// the second round.
    /// </summary>
    [Fact]
    public void WhenOneHasTurnedBackTheNextThatComesIsToldOfToo()
    {
        Begin(10001);
        Label words = ((UIShootResult)Battle.view.ringUI!).whyWords;
        foreach (TargetObject animal in Shown.frisbeeObjList)
        {
            NormalAnimatorController beast = animal.normalBehavior!.animatorController!;
            (NormalAnimatorController.attackingTarget.Value, beast.behaviorType) = (beast, NormalAnimatorController.BehaviorType.Attack);
            World.Step();
            Assert.Equal(Texts.GetLanguage(50065), words.Text);
            beast.behaviorType = NormalAnimatorController.BehaviorType.Escape;
            World.Run(1);
            // Emptied so that the words of this round can't satisfy the check of the next.
            words.Text = "";
        }
    }

    [Fact]
    public void AWaveWarnsOfWhoComesForThePlayer()
    {
        Begin(7);
        // The animals of a wave aren't there at the start. Without this wait the list could still
        // be empty when its first entry is taken.
        Assert.True(Until(() => Shown.currRoundTargetCount > 0, 8));
        NormalAnimatorController beast = Shown.frisbeeObjList[0].normalBehavior!.animatorController!;
        NormalAnimatorController.attackingTarget.Value = beast;
        beast.behaviorType = NormalAnimatorController.BehaviorType.Attack;
        World.Step();
        Assert.Single(Panel(UILayer.Overlay, "FrisbeeUIPanel").Children, static c => c.Active && c.Name.StartsWith("DangerArrow", StringComparison.Ordinal));
        Assert.Equal(Texts.GetLanguage(50065), ((UIShootResult)Battle.view.ringUI!).whyWords.Text);
    }

    /// <summary>
    /// The turn is about Z: a wind along positive X turns the arrow to 90 degrees, negative X to
    /// 270, positive Y to 180 and negative Y leaves it at 0.
    /// </summary>
    [Theory, InlineData(1, 0, 90), InlineData(-1, 0, 270), InlineData(0, 1, 180), InlineData(0, -1, 0)]
    public void TheArrowPointsWithTheWind(float x, float y, float turn)
    {
        Enter(1);
        UIWind_Indicator wind = (UIWind_Indicator)Battle.view.windUI!;
        Vector3 force = new(x * 3, y * 3, 0);
        // The first force is the old wind and the second the new one. With a length of 3 before
        // and 3 * 0.8 = 2.4 now, the number reads 2.4 and the change 2.4 - 3 = -0.6.
        wind.showWindUI(force, force * 0.8f);
        Assert.Equal(("2.4", "-0.6"), (wind.txt_WindNum.Text, wind.windChange.Text));
        // The signed difference is compared, because an angle just below 360 is as good as one
        // just above 0.
        Assert.Equal(0, Angles.Signed(wind.img_Indicator.LocalEuler.Z - turn), 0.1f);
        Assert.True(wind.windBuff.Active);
        World.Run(3);
        Assert.False(wind.windBuff.Active);
        wind.DisableWind();
        World.Run(1);
        Assert.Equal(0, wind.Object.Require<UiGroup>().Alpha);
        wind.ComeBack();
        Assert.Equal(1, wind.Object.Require<UiGroup>().Alpha);
        // ComeBack restores the plate at once, as shown above. Here a new wind must do the same
        // after a finished fade, and a wind of zero then hides the whole object.
        wind.DisableWind();
        World.Run(1);
        wind.showWindUI(force, force);
        World.Run(1);
        Assert.Equal(1, wind.Object.Require<UiGroup>().Alpha);
        wind.showWindUI(default, default);
        Assert.False(wind.Object.Active);
    }

    /// <summary>
    /// One spare battery is given before the level begins. The sight runs down only in unpaused
    /// time, then switches itself off. The next attempt takes the spare and fills the gauge but
    /// leaves the switch off, so a further one is needed to see through the sight again.
    /// </summary>
    [Fact]
    public void ABatteryLastsThroughAPauseAndIsReplacedOnceByASpareOne()
    {
        Player.instance.AddLevelItem(9, 1);
        Begin(10001);
        SceneObject infrared = Panel(UILayer.Noraml, "BattleMainUIPanel")["Infrared"];
        Toggle sight = infrared.Require<Toggle>();
        sight.IsOn = true;
        Shown.scopeActive = true;
        World.Run(1);
        float left = Shown.thermalTime;
        Battle.view.pauseCtrl!.PauseOrStart(true);
        World.Run(20);
        Assert.Equal(left, Shown.thermalTime);
        Battle.view.pauseCtrl.PauseOrStart(false);
        Assert.True(Until(() => !sight.IsOn, 20));
        Assert.False(Shown.openThermal);
        sight.IsOn = true;
        Assert.Equal((false, 0, 1), (sight.IsOn, Player.instance.GetLevelItemCountByID(9), infrared["electric_quantity/Image/Image"].Require<Image>().Amount));
        sight.IsOn = true;
        Assert.True(Shown.openThermal);
    }

    /// <summary>
    /// The pause falls into the time before the clock starts. Neither the five paused seconds nor
    /// the lifting of the pause may set it going; it has to start by itself within the following
    /// three.
    /// </summary>
    [Fact]
    public void APauseBeforeTheStartDoesNotStartTheClock()
    {
        Begin(8);
        World.Run(1);
        Battle.view.pauseCtrl!.PauseOrStart(true);
        World.Run(5);
        Battle.view.pauseCtrl.PauseOrStart(false);
        World.Run(1);
        Assert.Equal(0, Battle.view.elapsedTime);
        Assert.True(Until(() => Battle.view.elapsedTime > 0, 3));
    }

    [Fact]
    public void TheClockWaitsWhileMoreBulletsAreOffered()
    {
        Begin(31);
        Assert.True(Until(() => Battle.view.elapsedTime > 1, 20));
        // The offer is inactive until it is shown, so the search has to include inactive objects.
        ResurrectionPanel offer = Battle.view.Object.GetInChildren<ResurrectionPanel>(inactive: true)!;
        offer.OnShow();
        // One frame passes before the time is noted, so that the clock has seen the offer. Hiding
        // the object later is enough to let it run on.
        World.Step();
        float shown = Battle.view.elapsedTime;
        World.Run(3);
        Assert.Equal(shown, Battle.view.elapsedTime);
        offer.Object.Active = false;
        World.Run(1);
        Assert.True(Battle.view.elapsedTime > shown + 0.5f);
    }

    /// <summary>
    /// Of 60 seconds a little over 10.5 are gone, which leaves about 49.5, written without the
    /// fraction as 49. Waiting for the half keeps the reading clear of the next change. The reward
    /// of 15 gives about 64.5 seconds, which is 00:01:04, although the clock itself stands still.
    /// </summary>
    [Fact]
    public void ATimeLevelShowsTheBattlesOwnClockWhichStandsStillWithIt()
    {
        Begin(8);
        SceneObject head = Panel(UILayer.Noraml, "BattleTimerPanel")["HeadUI"];
        Assert.Equal("00:01:00", TextOf(head, "Content"));
        Assert.True(Until(() => Battle.view.elapsedTime > 10.5f, 20));
        Assert.Equal("00:00:49", TextOf(head, "Content"));
        Battle.view.timerEnable = false;
        World.Run(5);
        Assert.Equal("00:00:49", TextOf(head, "Content"));
        Battle.view.OnRewardTime(15);
        World.Step();
        Assert.Equal("00:01:04", TextOf(head, "Content"));
    }
}
