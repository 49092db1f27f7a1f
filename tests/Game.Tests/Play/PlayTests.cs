/*
 * Plays battles through the real lobby, scenes and panels, and checks what is left in the game's
 * shared state: gold, progress, weapons and the running battle itself. A test brings the game to a
 * chosen moment with Enter, or with EnterLevel and then Await when something must be slipped in
 * before the battle loads. Win, Lose or Play carries the battle on, Press works the result panel,
 * and See or Until lets the game run until a condition holds. Levels above 10000 are hunts, the
 * low numbers classic levels, and several tests go from one kind to the other because both use the
 * same singletons.
 */
using System.Runtime.CompilerServices;
using Windage.Battle.Field.Rooms;
using Windage.DevTools;
using Windage.Engine.Input;
using Windage.Modes.Dungeon;
using Windage.Modes.Ranking;
using Windage.Rewards.Weapons;

namespace Windage.Tests.Play;

/// <summary>Whole levels, from the lobby to the result and back.</summary>
public sealed class PlayTests : GameTest
{
    /// <summary>
    /// Ends in a slash, so that a button's name can be put straight behind it.
    /// </summary>
    private const string Panel = "UIMainController/Popup/BattleBalanceUIPanel(Clone)/";

    private readonly AutoPlayer player;

    /// <summary>
    /// xUnit builds the class anew for each test case, so each case gets its own player, already
    /// started when the test body begins.
    /// </summary>
    public PlayTests()
    {
        player = new AutoPlayer(World);
        player.Start();
    }

    /// <summary>
    /// Looked up again at each use, so it tells of the latest battle only; read it before another
    /// one is entered.
    /// </summary>
    private static PlayerShootParam Result => PlayerProxy.Instance.shootParam;
    /// <summary>
    /// A reward waits in TempCoins before it is booked to dollars. The sum stays the same while
    /// coins pass from one to the other, so a test can compare it without knowing whether the
    /// booking is done.
    /// </summary>
    private static int Gold => Player.instance.dollars + UIManager.TempCoins;

    /// <summary>
    /// Level, the level that follows, and how many times the reward is paid: once by CLAIM, three
    /// times by way of the advert. With 1, 2, 3 the player must end with the old gold plus three
    /// rewards, and stand in level 2.
    /// </summary>
    [Theory, InlineData(1, 2, 1), InlineData(10001, 1, 1), InlineData(1, 2, 3)]
    public void AWinIsPaidOnceAndLeadsOn(int level, int next, int times)
    {
        int gold = Gold;
        player.Enter(level);
        player.Win();
        Assert.Equal(WinOrLose.Win, Result.winLose);
        Assert.True(PlayerProxy.Instance.getMedal(level) >= ShootPhase.Copper);
        int reward = Result.allCurrencies!.Find(static each => each.type == CurrencyType.Dollar)!.value;
        Assert.True(reward > 0);
        if (times == 1)
        {
            // The second tap follows at once, while the first is still being dealt with. If it
            // counted too, the sum at the end would be one reward too high.
            player.Press(Panel + "CLAIM");
            UiTouch.Tap(Panel + "CLAIM");
            World.Step(2);
            // What was shot is seen until the panel is gone.
            Assert.Equal(level > 10000, World.Scenes.Find(Panel + "Target_BG/AnimalHeadIconPos")!.Children.Any(static icon => icon.Active));
        }
        else
        {
            player.Press(Panel + "Btn_Next");
            player.WatchAdvert();
        }
        // Nothing enters the next level here; the button alone has to lead there.
        player.Await(next, Marksman.IsReady);
        // Dollars and waiting coins are compared apart, as Gold would hide a reward that was never
        // booked.
        Assert.Equal((gold + times * reward, 0), (Player.instance.dollars, UIManager.TempCoins));
    }

    /// <summary>The scope comes down though a finger still holds it to the eye.</summary>
    [Fact]
    public void WhoeverIsKilledWhileHeAimsSeesByWhom()
    {
        player.Enter(12);
        Shooter shooter = World.Scenes.FindComponent<Shooter>()!;
        // No Ended is ever fed, so the finger stays down through the whole test.
        World.Shared<TouchState>().Feed(0, new Vector2(Screen.Width, Screen.Height) * 0.4f, TouchPhase.Began);
        player.See(() => shooter.scope.IsOpen, "he never looks through the scope");
        NormalBehavior bear = TargetManager.Instance!.targets.Find(static target => target.normalBehavior)!.normalBehavior!;
        // He aims elsewhere.
        shooter.aimCtrl.m_parentTrans.LocalRotation = Angles.FromEuler(0, 40, 0);
        bear.Charge();
        player.See(static () => ShootMediator.isMatch, "the bear never strikes");
        // Leaves the camera time to turn to the bear before the angle is measured.
        World.Run(0.5f);
        Assert.False(shooter.scope.IsOpen);
        Camera eye = shooter.eyeCamera;
        // A quarter of the field of view to either side is well inside the picture: with a field
        // of 40 degrees the bear may be 10 off the middle. The aim was turned away before, so the
        // view has to be led to the bear.
        Assert.InRange(Angles.Between(eye.Object.Forward, bear.Face.Position - eye.Object.Position), 0, eye.FieldOfView / 4);
    }

    /// <summary>From cell to cell by touches: what is won there is paid, and the map goes on.</summary>
    [Fact]
    public void ADungeonIsFoughtFromItsMap()
    {
        Player.instance.SetWeaponOwn(7);
        DungonManager.Instance.BuildDungon(refresh: true);
        Resources.Load<Template>("Prefabs/UI/DungonCanvas")!.Instantiate();
        int gold = Player.instance.dollars;
        DungonCell cell = DungonManager.Instance.GetDungonDict().Values.First(static cell => cell is { state: DungonCellState.Select, dungonType: DungonType.Sniper });
        // Polled until it holds: as long as the cell has no view, or the tap doesn't land, the
        // next try looks and taps again.
        player.See(() => World.Scenes.FindComponents<DungonCellController>().Find(view => view.GetCell() == cell) is { } view && UiTouch.Tap(view.Object), "the cell can't be pressed");
        player.Press("DungonLeveLEnter(Clone)/Dialog/Card/btnPlay");
        player.Await(cell.levelID, Marksman.IsReady);
        player.Win();
        player.See(() => World.Scenes.FindComponent<DungonSettlePanel>() is { transWin.Active: true }, "no result comes");
        player.BackInTheLobby();
        // Being back in the lobby isn't enough; the player's place on the map must have moved to
        // the cell that was won.
        player.See(() => Player.instance.GetDungonStandInfoID() == cell.infoID, "the map never goes on");
        Assert.True(Player.instance.dollars > gold);
        Assert.True(Player.instance.GetDungonBullets().Values.Sum() > 0);
    }

    /// <summary>The last stage ends the run, with the player in the list.</summary>
    [Fact]
    public void ARankedRunIsWonStageByStage()
    {
        RankingManager.BeginRound(1);
        // One stage short of the end, so that a single win completes the run.
        Player.instance.SetRankingLv(RankingManager.Stages - 1);
        Player.instance.SetHp(3);
        Resources.Load<Template>("Prefabs/UI/RankingPanel")!.Instantiate();
        RankingManager.Instance.curLv = 1;
        player.See(() => World.Scenes.FindComponents<RankingLvItem>().Find(static item => item.curLv == RankingManager.Stages) is { } last && UiTouch.Tap(last.Object), "the stage can't be pressed");
        player.Press("RankingLeveLEnter(Clone)/Dialog/Card/btnPlay");
        player.Await(1, Marksman.IsReady);
        player.Win();
        player.BackInTheLobby();
        // Three hearts before and two after: a stage costs one even when it is won.
        Assert.Equal((RankingManager.Stages, 2), (Player.instance.RankingLv, Player.instance.hp));
        Assert.Contains(Player.instance.RankDatas, static entry => entry.RobotID == 0);
    }

    /// <summary>
    /// Winning only shows the rifle. It is owned and put in use after the touch on its own card,
    /// and only then does the way go on to the hunt 10001.
    /// </summary>
    [Fact]
    public void TheTenthLevelBringsARifleThatIsSeenAndTaken()
    {
        const int Fieldmark = 11;
        // Level 10 must be the next one in the player's progress, not one he has won before.
        PlayerProxy.Instance.maxlevel = 9;
        player.Enter(10);
        player.Win();
        player.Press(Panel + "CLAIM");
        player.See(() => World.Scenes.FindComponent<PurchaseSuccess>(), "the rifle is never shown");
        Assert.False(Player.instance.IsWeaponOwn(Fieldmark));
        player.Press("Gain_weaponNew(Clone)/Main/Card/purchase");
        player.See(static () => Global.currLevel == 10001, "the way never goes on");
        Assert.True(Player.instance.IsWeaponInUse(Fieldmark));
    }

    /// <summary>
    /// Leaves the result panel without touching CLAIM. The coins still wait then, and the lobby has
    /// to book them by itself, once.
    /// </summary>
    [Fact]
    public void ARewardThatWasNotTakenIsPaidInTheLobby()
    {
        int gold = Gold;
        player.Enter(1);
        player.Win();
        int reward = Result.allCurrencies!.Find(static each => each.type == CurrencyType.Dollar)!.value;
        player.Quit();
        World.Run(5);
        Assert.Equal((gold + reward, 0), (Player.instance.dollars, UIManager.TempCoins));
    }

    /// <summary>
    /// CLAIM starts the way to the next level, and Quit must call that off.
    /// </summary>
    [Fact]
    public void WhoLeavesAfterHisRewardIsNotTakenToTheNextLevel()
    {
        player.Enter(1);
        player.Win();
        player.Press(Panel + "CLAIM");
        // Taken after CLAIM, so the reward is already in it; leaving may neither add nor take
        // anything.
        int gold = Gold;
        player.Quit();
        // Here the wait is meant to run out: false says that the lobby was there the whole time.
        Assert.False(player.Until(static () => !AutoPlayer.IsInLobby, 8));
        Assert.Equal(gold, Gold);
    }

    [Fact]
    public void ALostHuntIsTriedAgainAtOnce()
    {
        player.Enter(10001);
        player.Lose();
        // The wait below also asks that isMatch is false, since it is true once a battle is
        // decided; a shooter left from the lost hunt can't be taken for the new one.
        player.Press(Panel + "Green_Btn");
        // Nobody presses anything on the way.
        player.See(() => !ShootMediator.isMatch && DevTools.Marksman.IsReady(World.Scenes.FindComponent<Shooter>()), "the hunt doesn't begin by itself");
    }

    /// <summary>
    /// Loses twice, to try both buttons: green starts the same level again, yellow goes back to the
    /// map. Neither loss may leave gold, progress or a medal behind.
    /// </summary>
    [Fact]
    public void ALossPaysNothingAndOffersToTryAgainOrTheMap()
    {
        int gold = Gold;
        player.Enter(1);
        player.Lose();
        Assert.Equal((WinOrLose.Lose, ShootPhase.Fail, 0, 6), (Result.winLose, Result.phase, Result.score, Result.arrowed));
        player.Press(Panel + "Green_Btn");
        player.Await(1, Marksman.IsReady);
        player.Lose();
        player.Press(Panel + "Yellow_Btn");
        player.BackInTheLobby();
        Assert.Equal((gold, 0, ShootPhase.None), (Gold, PlayerProxy.Instance.maxlevel, PlayerProxy.Instance.getMedal(1)));
    }

    [Fact]
    public void ABattleCanBeHeldLeftAndEnteredAgainAtEveryStage()
    {
        (string Name, int Level, Func<Shooter, bool> Reached)[] stages =
        [
            ("the show", 1, static _ => BattleDataSource.Instance.isCameraAnimation),
            ("ready", 10001, Marksman.IsReady),
            ("drawing", 1, static s => s.status == Shooter.Shoot_Status.Drawing),
            ("aiming", 10001, static s => s.aimStatus == Shooter.Aiming_Status.Aim_End),
            ("a shot in flight", 1, static s => s.bulletFlying),
            ("a hit that is shown", 1, static _ => StepWorkingClass.Instance is { canWork: false }),
            ("the next shot", 10001, static s => AutoPlayer.Player.curArrow == 1),
        ];
        // Each stage is paused, resumed and left in the same game, so whatever one round leaves
        // behind would disturb the next Enter.
        foreach (var (name, level, reached) in stages)
        {
            // Returns as soon as the stage is reached, which may be long before the player could
            // shoot.
            player.Enter(level, reached);
            player.Pause(true);
            TargetObject animal = TargetManager.Instance!.GetAllTargets()[0];
            // What was moving may come to rest first; the place is measured only after that, and
            // must then hold for the two that follow.
            World.Run(0.5f);
            System.Numerics.Vector3 place = animal.getWorldPos();
            World.Run(2);
            Assert.True(System.Numerics.Vector3.Distance(place, animal.getWorldPos()) < 0.01f && !StepWorkingClass.Instance!.canWork, $"{name}: an animal walks on");
            player.Pause(false);
            World.Run(0.5f);
            player.Quit();
            // Looks among inactive objects too, as a shooter that was only switched off would
            // still be a leftover.
            Assert.Null(World.Scenes.FindComponent<Shooter>(inactive: true));
            Assert.Null(AppFacade.Instance.RetrieveMediator(nameof(ShootMediator)));
        }
        // Won, though the bullets that are left still fly; then while the result is on its way.
        player.Enter(1, static _ => BattleDataSource.Instance.bulletScore > 0);
        player.Quit();
        // The win counts though the player left before its result, and the score is back at zero,
        // so it can't decide the next battle.
        Assert.Equal((1, 0), (PlayerProxy.Instance.maxlevel, BattleDataSource.Instance.bulletScore));
        player.Enter(2, static _ => ShootMediator.isMatch);
        player.Quit();
        Assert.Equal(2, PlayerProxy.Instance.maxlevel);
        // After all those broken-off battles, one is played to its end to show that nothing blocks
        // it.
        player.Enter(10001);
        player.Win();
        Assert.Equal(WinOrLose.Win, Result.winLose);
    }

    /// <summary>
    /// Five pass during the pause, and then at most one and three more. A count-down that ran on
    /// while paused would be over by the first check, where the weapon must still be disabled.
    /// </summary>
    [Fact]
    public void APauseDuringTheCountDownGivesNoEarlierShot()
    {
        player.Enter(8, static s => s.VisionOk);
        Shooter shooter = World.Scenes.FindComponent<Shooter>()!;
        player.Pause(true);
        World.Run(5);
        player.Pause(false);
        World.Run(1);
        Assert.Equal(Shooter.Shoot_Status.Disable, shooter.status);
        Assert.True(player.Until(() => shooter.status == Shooter.Shoot_Status.Idle, 3));
    }

    /// <summary>
    /// Leaves the classic level unfinished, so that its state is the last thing written before the
    /// hunt begins.
    /// </summary>
    [Fact]
    public void AHuntEndsAlsoAfterAClassicLevelThatWasLeft()
    {
        player.Enter(1);
        player.Quit();
        player.Enter(10001);
        player.Win();
        Assert.Equal(WinOrLose.Win, Result.winLose);
    }

    /// <summary>
    /// Items 7 and 8 each lend another weapon; both are tried in two classic levels and in a hunt,
    /// and in level 7 as well.
    /// </summary>
    [Theory, InlineData(7, 1), InlineData(8, 1), InlineData(7, 10001), InlineData(8, 10001), InlineData(7, 7), InlineData(8, 7), InlineData(7, 11), InlineData(8, 11)]
    public void AWeaponOfALevelItemIsLentForItsShotsOnly(int item, int level)
    {
        GlobalDataSource.Instance.EnterLevel(level);
        // Must come after EnterLevel, which sets up the level's parameters, and before Await lets
        // the battle load and read them.
        PlayerProxy.Instance.param.levelItemIDList!.Add(item);
        player.Await(level, static shooter => Marksman.IsReady(shooter) && ShootView.CurrUseWeapon > 0);
        // While a weapon is lent, CurrUseWeapon holds the id of the player's own one, and zero
        // otherwise. That is why the wait above asks for more than zero.
        int own = ShootView.CurrUseWeapon;
        Assert.Equal(LevelItemManager.GetLevelItemsByID(item).itemParam1, AutoPlayer.Player.weapon!.id);
        player.Win();
        Assert.Equal(WinOrLose.Win, Result.winLose);
        // Entered without the item this time, so the player's own weapon must be back.
        player.Enter(level);
        Assert.Equal(own, AutoPlayer.Player.weapon!.id);
    }

    /// <summary>
    /// Goes through both ways of changing: the button puts the pistol away with its rounds unspent,
    /// and the last rifle shot brings it out again.
    /// </summary>
    [Fact]
    public void APistolCanBePutAwayAndIsThereWhenTheRifleIsEmpty()
    {
        const int Item = 8, Pistol = 50, Rounds = 6;
        GlobalDataSource.Instance.EnterLevel(1);
        PlayerProxy.Instance.param.levelItemIDList!.Add(Item);
        player.Await(1, static shooter => Marksman.IsReady(shooter) && ShootView.CurrUseWeapon > 0);
        int own = ShootView.CurrUseWeapon;
        ShootView view = World.Scenes.FindComponent<ShootView>()!;
        Assert.Equal((true, own), (view.btn_weapon!.Active, view.OtherWeapon));
        view.btn_weapon.Require<Button>().Click();
        player.See(() => AutoPlayer.Player.weapon!.id == own, "the rifle doesn't come back");
        Assert.Equal((own, 0), (Player.instance.GetWeaponInUse(view.weaponType), ShootView.CurrUseWeapon));
        // Leaves one shot. With six to begin with the count is set to five, and the round started
        // below with costBullet takes the sixth.
        AutoPlayer.Player.curArrow = AutoPlayer.Player.initedArrowCnt - 1;
        // The rifle's id is set before the swap is over, so the end of the swap is waited for
        // separately.
        player.See(() => !StaticObjectManager.isSwaping, "the rifle is never there");
        view.mMediator.NextRoundStart(costBullet: true);
        player.See(() => AutoPlayer.Player.weapon!.id == Pistol, "the pistol isn't drawn");
        // All six rounds are still there, and OtherWeapon is zero: there is no way back to the
        // empty rifle.
        Assert.Equal((Rounds, own, 0), (AutoPlayer.Player.useItemCurShootCount, ShootView.CurrUseWeapon, view.OtherWeapon));
        player.Quit();
        Assert.Equal(own, Player.instance.GetWeaponInUse(view.weaponType));
    }

    [Fact]
    public void WhoLeavesWhileAWeaponIsLentToHimHasHisOwnAgain()
    {
        WeaponType type = (WeaponType)DataManager.Instance.csvData.GetLevelByID(1)!.fittedWeapon;
        int own = Player.instance.GetWeaponInUse(type);
        GlobalDataSource.Instance.EnterLevel(1);
        PlayerProxy.Instance.param.levelItemIDList!.Add(7);
        // Stops at the moment the lent weapon takes the place of his own, without waiting until it
        // is ready, so Quit falls in the middle of the loan.
        player.Await(1, _ => Player.instance.GetWeaponInUse(type) != own);
        player.Quit();
        Assert.Equal(own, Player.instance.GetWeaponInUse(type));
    }

    /// <summary>
    /// The change is made either while the grenade is still in hand or while it is in the air; both
    /// must end the loan and leave a battle that can be won.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoTakesAnotherWeaponGivesUpTheLentOne(bool isThrown)
    {
        const int Grenade = 7, Own = 11;
        GlobalDataSource.Instance.EnterLevel(1);
        PlayerProxy.Instance.param.levelItemIDList!.Add(Grenade);
        player.Await(1, shooter => ShootView.CurrUseWeapon > 0 && (isThrown ? shooter.bulletFlying : Marksman.IsReady(shooter)));
        // Stays null until the routine reports back. Either answer ends the wait; whether the swap
        // worked is judged by the weapon in hand.
        bool? done = null;
        Game.instance.StartRoutine(StaticObjectManager.SwapWeapon(Own, false, false, ok => done = ok));
        player.See(() => done is not null, "the weapon is never there");
        Assert.Equal((Own, TemporaryWeaponType.None), (AutoPlayer.Player.weapon!.id, AutoPlayer.Player.tempWeaponType));
        player.Win();
        Assert.Equal(WinOrLose.Win, Result.winLose);
    }

    [Fact]
    public void AWoundedWolfKillsAPlayerWhoWaitsForIt()
    {
        // With no weight on escape every animal turns to attack, and a life of 500 lets it outlive
        // the one shot it gets.
        foreach (TargetDataDefine row in DataManager.Instance.csvData.TargetData)
            (row.AttackWeight, row.EscapeWeight, row.Life) = (1, 0, 500);
        // Returns after the first shot, and no other follows: from here on the player only waits.
        player.Enter(5, static _ => AutoPlayer.Player.curArrow == 1);
        player.See(static () => ShootMediator.isMatch, "the wolf never comes", 120);
        Assert.Equal((FailReason.Death, ShootPhase.Fail), (BattleDataSource.Instance.failReason, Result.phase));
        player.Press(Panel + "Yellow_Btn");
        player.BackInTheLobby();
        Assert.Equal(0, UIManager.TempCoins);
    }

    /// <summary>
    /// The finger goes down once and stays. Two frames later nothing has happened yet, and still
    /// that same touch must lead to aiming.
    /// </summary>
    [Fact]
    public void ATouchThatComesBeforeTheWeaponIsReadyIsNotLost()
    {
        player.Enter(1, static s => s.status == Shooter.Shoot_Status.Idle);
        World.Shared<TouchState>().Feed(0, new(320, 420), TouchPhase.Began);
        World.Step(2);
        Shooter shooter = World.Scenes.FindComponent<Shooter>()!;
        Assert.Equal(Shooter.Shoot_Status.Idle, shooter.status);
        Assert.True(player.Until(() => shooter.status == Shooter.Shoot_Status.Aiming, 2));
    }

    [Fact]
    public void WhoAimsWhileBeesFellTheLastBearSeesItFall()
    {
        player.Enter(34);
        Shooter shooter = World.Scenes.FindComponent<Shooter>()!;
        // With the limit at zero Play doesn't shoot on to the end, so the battle still runs when
        // the bees set out. Its answer is of no use here and is dropped.
        player.MostShots = 0;
        player.Play(Marksman.Next);
        player.See(() => shooter.camTrack.curCamera.Enabled && shooter.targetMgr!.targets.Exists(static t => t.aniPlayer is { Pursuits.Count: > 1 }), "no bees set out");
        // He doesn't want to watch, and takes aim at once.
        Vector2 thumb = new(Screen.Width * 0.5f, Screen.Height * 0.37f);
        // Tap always gives false, so it is repeated until the eye's camera is on again.
        player.See(() => shooter.eyeCamera.Enabled || Tap(), "a touch doesn't lead back");
        player.See(() => Marksman.IsReady(shooter), "he never gets his weapon back");
        World.Shared<TouchState>().Feed(0, thumb, TouchPhase.Began);
        player.See(() => shooter.status == Shooter.Shoot_Status.Aiming, "he can't aim");
        player.See(() => shooter.isStopShoot, "the bears never fall", 10);
        // The fall takes the view away from him: the tracking camera is on, the eye's is off, and
        // his aiming is broken off though the finger is still down.
        Assert.Equal((true, false, false), (shooter.camTrack.curCamera.Enabled, shooter.eyeCamera.Enabled, shooter.status == Shooter.Shoot_Status.Aiming));

        bool Tap()
        {
            World.Shared<TouchState>().Feed(0, thumb, TouchPhase.Began);
            World.Run(0.1f);
            World.Shared<TouchState>().Feed(0, thumb, TouchPhase.Ended);
            return false;
        }
    }

    /// <summary>
    /// Each case spoils one table entry that level 2 needs, and all must end alike: one message,
    /// the lobby, the same gold and no shooter left behind.
    /// </summary>
    [Theory]
    [InlineData("target"), InlineData("weapon"), InlineData("field"), InlineData("scores"), InlineData("challenge")]
    public void ALevelThatLacksSomethingEndsInTheLobbyWithAMessageAndTheNextCanBeEntered(string lacking)
    {
        List<string> tips = [];
        StateLinks.Instance.ShowTips = tips.Add;
        TableData tables = DataManager.Instance.csvData;
        WeaponDefine weapon = tables.GetWeaponByid(Player.instance.GetWeaponInUse(WeaponType.Riflt_Range))!;
        (string source, int gold) = (weapon.srcName, Gold);
        switch (lacking)
        {
            case "target": tables.GetTargetDataByID(202)!.ResourceName = "nobody"; break;
            case "weapon": weapon.srcName = "nothing"; break;
            case "field": tables.GetFieldShapeDataByID(1)!.ResourceName = "nowhere"; break;
            case "scores": tables.GetChallengeDataByID(2)!.Condition = [1]; break;
            // The row stays in the table, but under another number, so a search for challenge 2
            // finds nothing.
            case "challenge": tables.GetChallengeDataByID(2)!.ID = 0; break;
        }
        GlobalDataSource.Instance.EnterLevel(2);
        player.See(() => tips.Count > 0, "nobody is told");
        player.See(() => World.Scenes.Active.Name == SceneName.GameScene, "the lobby never comes back");
        // Gives a second message time to come; the count of tips must still be one.
        World.Run(2);
        Assert.Equal((1, gold), (tips.Count, Gold));
        Assert.Null(World.Scenes.FindComponent<Shooter>(inactive: true));

        (weapon.srcName, tables.GetFieldShapeDataByID(1)!.ResourceName) = (source, "Bake_Grassmap");
        // Weapon and field have their names back, as this level needs them too. That it can be
        // entered at all is the check.
        player.Enter(1);
    }

    [Fact]
    public void TheSaloonBeginsInItsFirstRoomEveryTime()
    {
        player.Enter(70);
        // Puts the battle at its third round, which makes the player walk on into the room with
        // index 1. The index must not outlast the battle.
        AutoPlayer.Player.curRound = 3;
        player.See(static () => BattleRoomManager.Instance.curRoomIndex == 1, "nobody walks on into the second room");
        player.Quit();
        player.Enter(70);
        Assert.Equal(0, BattleRoomManager.Instance.curRoomIndex);
    }

    /// <summary>With a body that was still to be hidden.</summary>
    [Fact]
    public void ALeftBattleDoesNotStayInMemory()
    {
        WeakReference field = Fight();
        player.Enter(2);
        // The first collection may find objects that still have a finalizer to run; these are
        // freed only by a second one, after the finalizers are done.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(field.IsAlive);

        // Kept out of line so that no local or register of the test method holds the field while
        // it is being collected. Only the weak reference leaves the method, and that keeps nothing
        // alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Fight()
        {
            player.Enter(60);
            player.Play(Marksman.Next);
            return new WeakReference(World.Scenes.FindComponent<Engine.Rendering.Fields.Field>());
        }
    }
}
