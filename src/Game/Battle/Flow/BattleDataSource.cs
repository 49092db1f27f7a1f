namespace Windage.Battle.Flow;

/// <summary>Why a battle was lost.</summary>
public enum FailReason { None, TargetEscaped, Death, WrongKillTarget, WrongPlace }

/// <summary>A text that floats over the battle, and the call that takes it away.</summary>
public readonly record struct CreatUIData(SceneObject target, Routine leaving);

/// <summary>The state of the battle that the screen shows. Who changes it tells the open panels.</summary>
public sealed partial class BattleDataSource : SingleDataClass<BattleDataSource>
{
    public const int FailText = 100300;
    private const int RestText = 100305;

    private static TableData Tables => DataManager.Instance.csvData;
    private static LevelDefine? Level => Tables.GetLevelByID(GlobalDataSource.Instance.currentLevelID);

    /// <summary>Another scene always begins with plain sight.</summary>
    public BattleDataSource() => ResLoaderMgr.Instance.SceneLeaving += () => s_openThermal = false;

    public BattlePlayerInfo? curPlayer { get; set; }
    public PlayerProxy playerProxy => PlayerProxy.Instance;
    public TargetManager? targetManager { get; set; }
    public Camera? mainCamera { get; private set; }

    /// <summary>Ends the match.</summary>
    public Action? matchEnd { get; set; }

    /// <summary>The screen shows how the bullets that are left join the score, then ends the match itself; none while no panel does.</summary>
    public Action? settlementBullet { get; set; }

    /// <summary>The part of the score that it has yet to show.</summary>
    public int bulletScore { get; set; }
    public FailReason failReason { get; set; }

    /// <summary>A target is getting away this very moment: what ends now, ends by that.</summary>
    public bool isLeaving { get; set; }

    /// <summary>A card lies before the field: nothing points to animals behind it.</summary>
    public bool isCovered { get; set; }

    /// <summary>The opening show runs.</summary>
    public bool isCameraAnimation { get; set; }

    /// <summary>The target that the crosshair or the opening show rests on.</summary>
    public string lookObjectName { get; private set; } = "";
    public string lookObjectScore { get; private set; } = "";

    /// <summary>Where no score counts, the name says enough.</summary>
    public void Name(TargetObject? target)
    {
        lookObjectName = target is null ? "" : Texts.GetLanguage(target.m_targetData.Describe);
        lookObjectScore = target is null || GlobalDataSource.Instance.gameType == GameType.Animal || curPlayer?.ConstraintType == Enum_ConstraintType.Time
            ? "" : Texts.Say("Score {0}", target.m_targetData.Value);
    }

    // ---- what the player has

    public int currentScore
    {
        get => curPlayer?.curScore ?? 0;
        set
        {
            if (curPlayer is { } player)
                player.curScore = value;
        }
    }

    /// <summary>Bullets used.</summary>
    public int curArrow
    {
        get => curPlayer?.curArrow ?? 0;
        set
        {
            if (curPlayer is { } player)
                player.curArrow = value;
            Tell(UIMessageContent.UpdateBattleButtle);
        }
    }

    /// <summary>Goes on after <see cref="ReplenishBulletAction"/>.</summary>
    public Action? newRoundStart { get; set; }

    /// <summary>An advert was watched for some of the used bullets.</summary>
    public void ReplenishBulletAction()
    {
        curArrow = Math.Max(curArrow - Global.returnOfBullet, 0);
        BattleLinks.Instance.Reports.LogAdToGoOn(watched: true);
        Close(UITag.ReplenishBullet);
        newRoundStart?.Invoke();
    }

    /// <summary>A dungeon keeps count for each weapon.</summary>
    public int remainingBulletCount => curPlayer is not { } player ? 0 : BattleMode.Current.Stock(player.weapon?.id ?? 0) ?? player.initedArrowCnt - player.curArrow;

    /// <summary>Those of a pistol that was taken along, while it is in hand.</summary>
    public int? pistolRounds => curPlayer is { tempWeaponType: TemporaryWeaponType.Pistol } player ? player.useItemCurShootCount : null;

    /// <summary>Of these, the ones in a shotgun's magazine. None for other weapons, whose bullets are all alike.</summary>
    public int? loadedBulletCount => curPlayer is { } player && player.weaponType.IsShotgun() ? Math.Clamp(player.bulletsInClip, 0, Math.Max(remainingBulletCount, 0)) : null;

    /// <summary>What the weapon has left for the whole dungeon.</summary>
    public static int DungeonStock(int weapon) => Math.Clamp(DungeonBullets - Player.instance.GetDungonBullet(weapon), 0, DungeonBullets);
    public const int DungeonBullets = 10;

    /// <summary>The scores that the medals ask for; modes of their own ask for one.</summary>
    public int[] starScoreArray => Level is { } level && BattleMode.Current.ScoreToWin(level) is { } score ? [score]
        : [.. Tables.GetChallengeDataByID(playerProxy.param.choosenFieldID)?.Condition ?? []];

    /// <summary>With a shotgun the crown wants so many shots that hit two or more.</summary>
    public bool lacksEnergy => curPlayer is { } player && player.weaponType.IsShotgun() && player.combo < (Level?.crownPower ?? 0);

    /// <summary>The points for the crown are there: only that keeps it from the player.</summary>
    public bool lacksOnlyEnergy => lacksEnergy && playerProxy.shootParam.phase == ShootPhase.Gold && starScoreArray is [_, _, _, var crown, ..] && currentScore >= crown;

    // ---- time levels

    private float maxBattleTime;

    /// <summary>Seconds left.</summary>
    public float currentBattleTime
    {
        get;
        set
        {
            field = value;
            Tell(UIMessageContent.UpdateBattleTimer);
            if (value <= 0)
                Tell(UIMessageContent.OpenEndTimerAnimation);
        }
    }

    public float remainingTimePercentage => currentBattleTime > 0 ? currentBattleTime / maxBattleTime : 0;

    /// <summary>By the clock of the battle itself.</summary>
    public float secondsLeft => targetManager?.mediator?.view is { } view && view ? view.mMediator.CurPlayer.initedSecord - view.elapsedTime : currentBattleTime;

    public void EndTimerGame() => matchEnd?.Invoke();

    // ---- what the level asks for

    public TimerStruct levelTimer => ConditionManager.Instance.timer;
    public TimerStruct alertTimer => ConditionManager.Instance.alertTimer;
    public KillConditionData[] killConditions => ConditionManager.Instance.GetKillConditions();

    public void GetKillCount(out int current, out int needed)
    {
        current = needed = 0;
        foreach (KillConditionData condition in killConditions)
        {
            current += condition.currentNumber;
            needed += condition.number;
        }
    }

    /// <summary>Why it ends. Nobody who has won a level hears that he lost his target.</summary>
    public string GetFailReasonToString() => failReason switch
    {
        FailReason.None => "",
        FailReason.TargetEscaped when !ConditionManager.Instance.isCanUse && starScoreArray is [var first, ..] && currentScore >= first => Texts.GetLanguage(RestText),
        _ => Texts.GetLanguage(FailText + (int)failReason),
    };

    // ---- waves

    /// <summary>The wave's animals.</summary>
    public List<TargetObject> frisbeeObjList { get; private set; } = [];
    public int residueTargetCount { get; private set; }
    public int currRoundTargetCount { get; private set; }

    public int wave
    {
        get;
        set
        {
            field = value;
            Tell(UIMessageContent.ShowWaveUI);
        }
    }

    /// <summary>The targets come in waves, which have a panel of their own.</summary>
    public bool hasWaves => targetManager?.mediator is { MaxRound: > 0 };

    public void OnWaveInit(int round)
    {
        frisbeeObjList = targetManager?.FoundAnimalTargetNoBird(round) ?? [];
        currRoundTargetCount = residueTargetCount = frisbeeObjList.Count;
        Tell(UIMessageContent.InitFrisbeeData);
    }

    /// <summary>A target is gone, perhaps one of the wave.</summary>
    public void UpdateFrisbeeObjListData()
    {
        residueTargetCount = frisbeeObjList.Count(static t => !t.s_isDead);
        Tell(UIMessageContent.UpdateFrisbeeData);
    }

    /// <summary>With its field the battle's animals go as well, and who hunted them: whoever still held one would hold all of them, and the land.</summary>
    public void ForgetTargets() => (targetManager, frisbeeObjList, mainCamera, matchEnd, settlementBullet) = (null, [], null, null, null);

    // ---- the way out for animals

    /// <summary>Where frightened animals run.</summary>
    public EscapePointData[] escapePointDataArray { get; set; } = [];

    private bool s_isForcedEscape;

    /// <summary>All animals have been made to flee; none turns back.</summary>
    public bool isForcedEscape
    {
        get => s_isForcedEscape;
        set
        {
            if (s_isForcedEscape == value)
                return;
            s_isForcedEscape = value;
            foreach (TargetObject animal in frisbeeObjList)
                // One that comes for the player has other things in mind.
                if (animal.normalBehavior is { IsAttacking: false } calm && calm)
                    calm.ForceRun();
        }
    }

    /// <summary>The nearest animal that dares comes for the player, unless one does already.</summary>
    public void SendNearest()
    {
        if (mainCamera is not { } eye || !eye || NormalAnimatorController.Attacker is not null)
            return;
        TargetObject? nearest = null;
        foreach (TargetObject animal in frisbeeObjList)
            if (animal is { s_isDead: false, m_targetData.AttackWeight: > 0 } && animal.normalBehavior
                && (nearest is null || Vector3.DistanceSquared(animal.getWorldPos(), eye.Object.Position) < Vector3.DistanceSquared(nearest.getWorldPos(), eye.Object.Position)))
                nearest = animal;
        nearest?.normalBehavior!.Charge();
    }

    public void InitEscapePointDataArray() =>
        escapePointDataArray = [.. (Level?.escapePointList ?? []).Select(static text => new EscapePointData(Utils.ToVector3(text)))];

    /// <summary>Frees the first point that this target runs to.</summary>
    public void UnbindEscapePoint(TargetObject target)
    {
        foreach (EscapePointData point in escapePointDataArray)
        {
            if (point.targetObject != target)
                continue;
            point.targetObject = null;
            return;
        }
    }

    // ---- marks on the screen

    /// <summary>The last hit: what it took, where in the world that is told, and whether it struck a weak spot.</summary>
    public int hitUIValue { get; private set; }
    public Vector3 hitUIPosition { get; private set; }
    public bool isHitHome { get; private set; }

    public int goldUIValue { get; private set; }
    public Vector3 goldUIPosition { get; private set; }

    public bool circleActive { get; private set; }
    public Vector3 circlePosition { get; private set; }
    public float circleScale { get; private set; }

    /// <summary>What the player looks through: the camera that goes along with a shot, while one does.</summary>
    public Camera? seenThrough => targetManager?.mediator?.view.shooter is { } shooter && shooter && shooter.camTrack.curCamera.Enabled ? shooter.camTrack.curCamera : mainCamera;

    /// <summary>A bullet's camera is on: no words may cover what it shows.</summary>
    public bool isWatchingShot => seenThrough != mainCamera;

    /// <summary>Where the player sees a point of the world, from the middle of the panels.</summary>
    public Vector3 PlaceOnPanels(Vector3 position) => UIBaseController.Instance is { } panels && seenThrough is { } eye && eye
        ? new Vector3(panels.GetLayerTransform(UILayer.Overlay).Require<Canvas>().FromWorld(position, eye), 0) : Vector3.Zero;

    /// <summary>Marks a hit on the screen.</summary>
    public void CreatHitUI(int value, Vector3 position, bool isHitHome, Location location)
    {
        hitUIValue = value;
        hitUIPosition = position;
        this.isHitHome = isHitHome;
        // Shots into the head have a banner of their own, but not a shotgun's.
        bool isPraised = location == Location.Head && curPlayer?.weaponType.IsShotgun() == false && targetManager?.mediator?.view.headShots is not null;
        Tell(UIMessageContent.AddHitUI, isPraised || !ConditionManager.Instance.IsWanted(location) ? "" : ConditionManager.GetLocationStr(location));
    }

    /// <summary>Gold comes out of a target.</summary>
    public void HitTarget(int value, Vector3 position)
    {
        goldUIValue = value;
        goldUIPosition = position;
        Tell(UIMessageContent.AddGoldUI);
    }

    public void SetCircle(bool active, Vector3 position, float scale)
    {
        (circleActive, circlePosition, circleScale) = (active, position, scale);
        Tell(UIMessageContent.UpdateShowCircle);
    }

    /// <summary>The scope is at the eye, or no longer.</summary>
    public void SetScope(bool raised) => Tell(UIMessageContent.SetScopeImage, raised);

    /// <summary>What "+10" takes up on the panels.</summary>
    private static readonly Vector2 WonRoom = new(84, 42);

    /// <summary>Says at a place of the world what something counts that no shot has hit. Where much bursts at once, one word stands above another.</summary>
    public void ShowWon(int score, Vector3 place)
    {
        if (UIBaseController.Instance is not { } panels || !panels || CreatTextUI($"+{score}") is not { target: var text })
            return;
        SceneObject layer = panels.GetLayerTransform(UILayer.Popup);
        Vector2 at = layer.Require<Canvas>().FromWorld(place, seenThrough);
        while (IsTaken(at))
            at.Y += WonRoom.Y;
        text.SetParent(layer, keepWorld: false);
        text.LocalPosition = new Vector3(at, 0);

        // Earlier ones have risen since.
        bool IsTaken(Vector2 wanted)
        {
            foreach (SceneObject other in layer.Children)
            {
                if (!other.Active || other.Name != text.Name)
                    continue;
                Vector2 apart = Vector2.Abs(new Vector2(other.LocalPosition.X, other.LocalPosition.Y) + other["Content"].Rect!.Anchored - text["Content"].Rect!.Anchored - wanted);
                if (apart.X < WonRoom.X && apart.Y < WonRoom.Y)
                    return true;
            }
            return false;
        }
    }

    /// <summary>A text that goes by itself once its clip is over; none without its template.</summary>
    public static CreatUIData? CreatTextUI(string text)
    {
        if (ObjectPool.Instance?.Pop(new PoolLabel(PoolType.UI_Game, nameof(UITag.TextUI)), GlobalConstans.uiPathDic[UITag.TextUI]) is not { } made)
            return null;
        made["Content"].Require<Label>().Text = text;
        return new CreatUIData(made, Game.DelayedCall(() => ObjectPool.Instance?.Push(made), AnimationPlay(made.Get<ClipPlayer>())));
    }

    /// <summary>Plays the default clip from its start; its length, or 0 when there is none.</summary>
    public static float AnimationPlay(ClipPlayer? clips)
    {
        if (!clips || clips.Length() <= 0)
            return 0;
        clips.Rewind();
        clips.Play();
        return clips.Length();
    }

    // ---- pictures

    public static Sprite? GetSprite(string name) =>
        ObjectPool.Instance?.GetAsset<Sprite>(new PoolLabel(PoolType.UI_Game, name), $"UISprite/{name}");

    /// <summary>Not won, and won.</summary>
    public Sprite?[] crownSpriteArray => field ??= [GetSprite("BattleIconCrownGray_UI"), GetSprite("CommonYellowCrown_ui")];

    /// <summary>A bullet for the weapon that the level asks for, or an arrow of the one in hand: left, and used.</summary>
    public static Sprite?[] GetBulletSpriteGroup() => GlobalDataSource.Instance.weaponType switch
    {
        _ when ArrowObject.IsRealArrow(Instance.curPlayer?.weapon?.id ?? 0) => [GetSprite("BattleArrow"), GetSprite("BattleArrow")],
        WeaponType.Shotgun or WeaponType.Shotgun_Range => [GetSprite("BattleBulletShotGun"), GetSprite("BattleBulletShotGun")],
        WeaponType.Machinegun => [null, null],
        _ => [GetSprite("BattleBullet"), GetSprite("CommonBulletIcon02_ui")],
    };
}
