using System.Collections;

namespace Windage.Battle.Flow;

/// <summary>Runs a battle: scores its shots, moves the rounds on, and ends it. Lives as long as the battle's panel.</summary>
public sealed partial class ShootMediator : Mediator
{
    public ShootMediator(string mediatorName, SceneObject viewComponent) : base(mediatorName, viewComponent)
    {
        playerProxy = PlayerProxy.Instance;
        PlayerParameter param = playerProxy.param;
        challenge = Tables.GetChallengeDataByID(param.choosenFieldID, new ChallengeDataDefine())!;
        gameType = param.gameType;
        CurPlayer = BattlePlayerInfo.CreateSimulate(param, challenge, gameType, param.levelItemIDList);
        BattleDataSource.Instance.curPlayer = CurPlayer;
        view = viewComponent.Require<ShootView>();
        view.RegPlugin(this, RoundFinish);
        view.OnElapsedTimeUpdate = OnElapsedTimeUpdate;
        BattleDataSource.Instance.matchEnd = EndOnceSeen;
        isMatch = false;
    }

    /// <summary>The match is over: touches shoot no more.</summary>
    public static bool isMatch { get => DragProcessor.IsMatchEnded; private set => DragProcessor.IsMatchEnded = value; }

    private static TableData Tables => DataManager.Instance.csvData;

    private readonly PlayerProxy playerProxy;

    public ShootView view { get; }
    public BaseShootView baseView => view;
    public ChallengeDataDefine challenge { get; }
    public BattlePlayerInfo CurPlayer { get; }
    public BattleType gameType { get; }

    /// <summary>The last round, from 0.</summary>
    public int MaxRound { get; private set; }

    /// <summary>Somebody has died who was not to be shot.</summary>
    public bool isBelleDie { get; private set; }

    /// <summary>It was a person: the heart beside the crown breaks, and with it the crown is lost.</summary>
    public bool isFriendHurt { get; private set; }

    /// <summary>Ends what the view has running; true once it has.</summary>
    public Func<bool>? doQuitWork { get; set; }

    /// <summary>Found by hitting priced targets in time levels.</summary>
    public List<Currency> acquireCurrency { get; } = [];

    /// <summary>Level items in force: more score for each hit, more gold at the end.</summary>
    public bool useTargetScoreItem { get; set; }
    public int useGoldItemRate { get; set; }

    private LevelDefine Level => field ??= Tables.GetLevelByID(challenge.ID) ?? new LevelDefine();
    private static BattleMode Mode => BattleMode.Current;
    private bool IsTimeLevel => challenge.ConstraintType == (int)Enum_ConstraintType.Time;

    public override string[] ListNotificationInterests() => [EventsEnum.SREADY, EventsEnum.FREE];

    public override void HandleNotification(Notification notification)
    {
        if (notification.Name == EventsEnum.FREE)
        {
            KeepResult();
            doQuitWork?.Invoke();
        }
        else
            view.problem = OnInit();
    }

    private string? OnInit()
    {
        if (challenge.ID == 0)
            return "it has no row in ChallengeData";
        if (Tables.GetFieldDataByID(challenge.ID) is not { } field || Tables.GetFieldShapeDataByID(field.FieldShapeID) is not { } shape)
            return "its rows in FieldData and FieldShapeData are not complete";
        return view.StartLoad(OnSceneLoadFinished, challenge, field, shape);
    }

    private void OnSceneLoadFinished()
    {
        CurPlayer.curRound = 0;
        CurPlayer.maxRoundIndex = MaxRound = ShootView.GetMaxRound(challenge.ID);
    }

    /// <summary>More bullets for this battle: so many in all.</summary>
    public void OnReceiveAward(int bullets) => CurPlayer.initedArrowCnt = bullets;

    public void OnReceiveTime(int seconds) => CurPlayer.initedSecord += seconds;

    // ---- the way out

    /// <summary>Back to the lobby.</summary>
    public void OnGameOver() => Quit(null);

    /// <summary>The same after a defeat: the lobby opens as at the start of the game.</summary>
    public void OnFailToQuit() => Quit(static _ => Global.preScene.Value = SceneName.SplashScene);

    /// <summary>The same, to do something else there. False when the player is on his way elsewhere.</summary>
    public bool OnReplay(Action<string>? followUp)
    {
        if (!Quit(followUp))
            return false;
        ShootView.IsOpenWindEnter.Value = ShootView.IsOpenWindScrene;
        return true;
    }

    /// <summary>A match whose end is decided counts, also when the player doesn't wait until the screen has said so. So does one whose stars are his already.</summary>
    private void KeepResult()
    {
        // Nobody gets a bullet back by leaving while it flies.
        if (Mode.KeepsBullets && CurPlayer.curShoot is { } last && last != spentShot)
        {
            spentShot = last;
            OnBulletCost();
        }
        if (isMatchEnd || medalBefore is not null)
            MatchEnd();
    }

    private bool Quit(Action<string>? followUp)
    {
        if (PrventMultipleCall.entry())
            return false;
        KeepResult();
        Tween.CancelAll();
        MainThreadTask.Instance.addRoutine(QuitRoutine(followUp));
        return true;
    }

    private IEnumerator QuitRoutine(Action<string>? followUp)
    {
        while (doQuitWork?.Invoke() != true)
            yield return 1f;
        Resources.ReleaseUnused();
        StaticObjectManager.safeReuse();
        ResLoaderMgr.Instance.LoadSceneAsync(SceneName.GameScene, done: scene =>
        {
            PrventMultipleCall.reset();
            followUp?.Invoke(scene);
        }, failed: static _ => PrventMultipleCall.reset());
    }
}
