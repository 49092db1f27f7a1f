/*
 * Loads a level into the battle's panel and ties shooter, targets, field and screen pieces
 * together until the panel goes. OnCreated finds the pieces and takes over the wind setting;
 * StartLoad checks the tables, creates the managers and calls LoadScene, then loadUI. LoadScene
 * queues SetPlayer, whose callback OnShootReady opens the play. OnStart connects the shooter's
 * status events, and OnDestroyed disconnects them and cancels pending starts. ForceQuitWork,
 * handed to the mediator, ends effects and sounds on the way out.
 */
namespace Windage.Battle.Flow;

/// <summary>
/// The battle's panel: brings in the level, starts its rounds, and leads out of it. The pieces on the screen are others'; it finds
/// those that are there.
/// </summary>
public sealed partial class ShootView : BaseShootView
{
    private const string SlowDownOver = "CANCEL_ANIM_SLOW_DOWN";
    private const int StageText = 50001, WindChances = 50, FirstCrownLevel = 4, LastCrownLevel = 500;

    /// <summary>Whether the next battle has wind. Who tries a level again has it as before.</summary>
    public static readonly PerGame<bool> IsOpenWindEnter = new(true);

    /// <summary>Whether this one has.</summary>
    public static readonly PerGame<bool> IsOpenWindScrene = new(true);

    // ---- what the template has

    [Child(Optional = true)] public Label? textStage { get; set; }
    /// <summary>
    /// Null means that the template lacks the piece: go through Show or test it before use.
    /// </summary>
    [Child(Optional = true)] public SceneObject? goHand { get; set; }
    [Child(Optional = true)] public SceneObject? gobuff { get; set; }
    [Child(Optional = true)] public SceneObject? rectTop { get; set; }
    [Child(Optional = true)] public SceneObject? TargetScoreStar { get; set; }
    [Child(Optional = true)] public SceneObject? btn_weapon { get; set; }
    [Child(Optional = true)] public SceneObject? useItemListTran { get; set; }
    [Child(Optional = true)] public SceneObject? itemEffect { get; set; }
    [Child(Optional = true)] public SceneObject? waveCount { get; set; }
    [Child(Optional = true)] public ClipPlayer? m_ScreenFragmentation { get; set; }
    [Child(Optional = true)] public ClipPlayer? m_Wound { get; set; }

    // ---- the pieces of others

    [Hidden] public IShotResult? ringUI { get; private set; }
    /// <summary>
    /// Like its neighbours, found by interface in OnCreated and null where the panel has no such
    /// piece, hence the ?. where it is used.
    /// </summary>
    [Hidden] public IScoreBar? scoreView { get; private set; }
    [Hidden] public IMagazineDisplay? clipController { get; private set; }
    [Hidden] public IWindIndicator? windUI { get; private set; }
    [Hidden] public ILevelClock? countDown { get; private set; }
    [Hidden] public IStartCountDown? countDownstart { get; private set; }
    [Hidden] public ITargetStrip? targetStateContrlUI { get; private set; }
    [Hidden] public IFloatingWords? floatingWordContrl { get; private set; }
    [Hidden] public IHeadShots? headShots { get; private set; }
    [Hidden] public IBattleRewards? rewardCtrl { get; private set; }
    [Hidden] public IContinueOffer? mResurrectPanel { get; set; }
    [Hidden] public IKeyDisplay? levelKeyInfo { get; private set; }
    [Hidden] public ITouchTips? tipsMgr { get; private set; }
    [Hidden] public IPrepareProgress? uiProgressTip { get; private set; }
    [Hidden] public IFirstWords? firstWords { get; private set; }
    [Hidden] public PauseCtrl? pauseCtrl { get; private set; }

    /// <summary>Bullets that the level gives.</summary>
    public int totalBullet => mMediator.CurPlayer.initedArrowCnt;

    /// <summary>The level can be won with a crown.</summary>
    [Hidden] public bool hasCrown { get; private set; }

    /// <summary>
    /// False until StartLoad has set proChallengData, because a missing one compares as unequal.
    /// </summary>
    public bool IsTimeLevel => proChallengData?.ConstraintType == (int)Enum_ConstraintType.Time;
    private static TableData Tables => DataManager.Instance.csvData;

    /// <summary>The last round of a level, from 0.</summary>
    public static int GetMaxRound(int levelID) => RoundTarget.GetRoundTargetDict(Tables.GetLevelByID(levelID)?.roundTargetIds ?? "").Values.DefaultIfEmpty(0).Max();

    protected override void OnCreated()
    {
        // Both listeners are taken off by hand in OnDestroyed; left on the bus, they would tie it
        // to a panel that is gone.
        EventBus.AddListener<float>(SlowDownOver, CancelSlowDown, permanent: true);
        EventBus.AddListener<int>(PickedUp, UsePickedUp, permanent: true);
        ringUI = Find<IShotResult>();
        scoreView = Find<IScoreBar>();
        clipController = Find<IMagazineDisplay>();
        windUI = Find<IWindIndicator>();
        countDown = Find<ILevelClock>();
        countDownstart = Find<IStartCountDown>();
        targetStateContrlUI = Find<ITargetStrip>();
        floatingWordContrl = Find<IFloatingWords>();
        headShots = Find<IHeadShots>();
        rewardCtrl = Find<IBattleRewards>();
        mResurrectPanel = Find<IContinueOffer>();
        levelKeyInfo = Find<IKeyDisplay>();
        tipsMgr = Find<ITouchTips>();
        uiProgressTip = Find<IPrepareProgress>();
        firstWords = Find<IFirstWords>();
        pauseCtrl = Find<PauseCtrl>();
        if (itemEffect)
            itemEffect.Require<UiGroup>().Alpha = 0;
        Show(useItemListTran, false);
        // The setting is handed over once and then put back to true, in this order. A false
        // written before the battle makes this one windless; the next has wind again unless false
        // is written anew.
        IsOpenWindScrene.Value = IsOpenWindEnter;
        IsOpenWindEnter.Value = true;

        // Looks among hidden children too, so a piece that starts inactive is found as well.
        T? Find<T>() where T : class => Object.GetInChildren<T>(inactive: true);
    }

    // ---- the level comes in

    public override string? StartLoad(Action done, ChallengeDataDefine challenge, FieldDataDefine field, FieldShapeDataDefine shape)
    {
        // A returned text is the reason for failure, null is success. Both table checks come
        // before anything is created, so their failures leave no half-built level.
        if (Tables.GetLevelByID(challenge.ID) is not { } level)
            return "it has no row in Level";
        // loadUI reads scores 0, 1 and 2 without a check of its own.
        if (challenge.Condition.Length < 3)
            return "its row in ChallengeData has fewer than three scores";
        // Set before LoadScene, which asks IsTimeLevel and so depends on it.
        proChallengData = challenge;
        fieldMgr = new FieldManager();
        WindManager.Instance.Init(WindChances);
        targetMgr = new TargetManager(mMediator);
        weaponType = (WeaponType)level.fittedWeapon;
        transTarget = new SceneObject(TargetManager.RootName);
        // Animal levels leave the root's pose alone. Elsewhere the offset is added to the place:
        // posX 10 with offsetX 2 gives 12.
        if (level.gameType != (int)GameType.Animal)
            transTarget.SetPose(new(level.posX + level.offsetX, level.posY + level.offsetY, level.posZ + level.offsetZ), Angles.FromEuler(level.rotX, level.rotY, level.rotZ));
        if (!LoadScene(field, shape, done))
            return "some of its targets are missing";
        loadUI(challenge, level);
        // The next battle may be entered.
        PrventMultipleCall.reset();
        return null;
    }

    /// <summary>
    /// False when the targets don't load; by then nothing is queued and done has not been called.
    /// The order counts: targetMgr.load takes the field that fieldMgr.Load has brought in, and
    /// RegisterUI needs the shooter found here.
    /// </summary>
    private bool LoadScene(FieldDataDefine field, FieldShapeDataDefine shape, Action done)
    {
        windUI?.OnInit();
        shooter = mTransShooter.Require<Shooter.Shooter>();
        shooter.adjustCamera(field);
        shooter.camTrack.CameraTrackFinished = trackCameraEvent;
        fieldMgr!.Load(field, shape, BattleType.TargetPractice);
        if (!targetMgr!.load(field.RoundFactorGroupID, field.Mark, fieldMgr.mField, (ShadowType)shape.ShaowType))
            return false;
        // The weapon is put into the shooter's hands within this frame: he can be made ready in the next.
        MainThreadTask.Instance.QueueOnMainThread(() =>
        {
            // This runs later, when the panel or the shooter may be gone. OnShootReady is then not
            // reached from here, and the level doesn't begin.
            if (this && shooter)
                shooter.SetPlayer(BattleType.TargetPractice, mMediator.CurPlayer, fieldMgr, this, shape, OnShootReady);
        });
        // Called before the later waves are hidden and before loadUI has filled the displays, so
        // whatever is passed as done must not count on either.
        done();
        // MaxRound is the number of the last round, counted from 0: a value of 2 hides rounds 1
        // and 2 and leaves round 0 in view. At 0 the loop does nothing.
        for (int round = 1; round <= mMediator.MaxRound; round++)
            foreach (TargetObject target in targetMgr.GetRoundTargets(round))
                target.m_objShape.Active = false;
        // These levels get their first RoundStart only after the countdown or the wave's
        // announcement, so what has to be there earlier is switched on here.
        if (mMediator.MaxRound > 0 || IsTimeLevel)
        {
            // ToArray takes a copy, so the loop doesn't depend on the round's list staying
            // unchanged while Activate runs.
            foreach (TargetObject target in targetMgr.GetRoundTargets(mMediator.CurPlayer.curRound).ToArray())
                if (!target.isRealTarget)
                    target.Activate();
            if (UIManager.isNewCrownSettle)
                targetMgr.ActiveCoadjutress(0);
            if (mMediator.MaxRound > 0)
                targetStateContrlUI?.SetTargetCount(targetMgr, mMediator.CurPlayer.curRound);
        }
        else
        {
            // The first start of such a level: its targets show while the shooter still waits for
            // SetPlayer, and InitWind draws nothing yet.
            RoundStart();
        }
        RegisterUI();
        BattleDataSource.Instance.targetManager = targetMgr;
        return true;
    }

    private void RegisterUI()
    {
        mMediator.doQuitWork = ForceQuitWork;
        if (tipsMgr is { } tips)
            shooter!.OnTouchStart = place =>
            {
                // One lesson at a time.
                if ((!goHand || !goHand.ActiveInTree) && firstWords is not { Object.ActiveInTree: true })
                    tips.tryShowTips(place);
            };
        // ForceQuitWork takes this handler off again; the status handlers added in OnStart go in
        // OnDestroyed.
        shooter!.OnAimStatusChanged += OnShooterAimStatusChanged;
    }

    private void loadUI(ChallengeDataDefine challenge, LevelDefine level)
    {
        int[] scores = challenge.Condition;
        clipController?.OnInit(challenge, weaponType, mMediator.CurPlayer);
        // Both bounds belong to the range: levels 4 and 500 have a crown, 3 and 501 have none. It
        // must be set before the score bar's Init, which receives it.
        hasCrown = challenge.ID is >= FirstCrownLevel and <= LastCrownLevel;
        // Time levels leave the score bar without Init; SetCountDown hides TargetScoreStar there
        // and shows the clock.
        if (!IsTimeLevel)
            scoreView?.Init(scores[0], scores[2], scores[0], scores[1], scores[2], challenge.ID, hasCrown);
        if (textStage)
            textStage.Text = $"{Texts.GetLanguage(StageText, "Stage")} {level.realID}";
        Global.currLevel = challenge.ID;
    }

    protected override void OnStart()
    {
        // StartLoad can fail before the shooter is found, and the subscriptions below need him.
        if (problem is not null)
            return;
        shooter!.OnStatusChanged += ShopDisableRiflt;
        shooter.OnStatusChanged += CancelBtnContrlRifle;
        s_oldBtn_weaponActive = BattleMode.Current.KeepsBullets;
        if (!s_oldBtn_weaponActive)
            SetWeaponSysEnable();
        // Puts up the full clock before the countdown: a limit of 60 reads 60, with a share of 1.
        if (IsTimeLevel)
            SetCountDown(0);
        UIManager.HandleTempCurrency();
        UIManager.UIGetItems.Value.Clear();
        Utils.CreatUICanvas();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventBus.RemoveListener<float>(SlowDownOver, CancelSlowDown);
        EventBus.RemoveListener<int>(PickedUp, UsePickedUp);
        // The shooter is missing after a load that failed early, and he may be destroyed before
        // this panel.
        if (shooter)
        {
            shooter.OnStatusChanged -= ShopDisableRiflt;
            shooter.OnStatusChanged -= CancelBtnContrlRifle;
        }
        // Cancelled before targetMgr.End, because their callbacks start rounds and use the
        // targets.
        foreach (Tween? waiting in (ReadOnlySpan<Tween?>)[ltdAniStart, m_ctrlDelayCall, m_ani, settling])
            waiting?.Cancel();
        targetMgr?.End();
        ConditionManager.Instance.StopTimers();
        // These dictionaries are static and outlive the panel; uncleared, they would carry this
        // battle's entries into the next.
        StaticObjectManager.muzzleEffectDic.Clear();
        StaticObjectManager.muzzleBulletEffectDic.Clear();
    }

    /// <summary>Ends what would go on into the next scene.</summary>
    private bool ForceQuitWork()
    {
        // Reached through mMediator.doQuitWork, which RegisterUI sets, so only a level whose
        // targets loaded gets this hook. The answer is true in every case.
        BattleDataSource.Instance.CloseBattleUI();
        GlobalDataSource.Instance.CancelRewardedAdState();
        tipsMgr?.Interrupt();
        if (shooter)
        {
            shooter.ClearAll();
            shooter.OnAimStatusChanged -= OnShooterAimStatusChanged;
        }
        SoundManager.Instance.StopAll();
        ArrowManager.SafeClearAll();
        return true;
    }

    /// <summary>
    /// Does nothing for a missing piece, so callers can pass optional ones without a test.
    /// </summary>
    private static void Show(SceneObject? thing, bool shown)
    {
        if (thing)
            thing.Active = shown;
    }
}
