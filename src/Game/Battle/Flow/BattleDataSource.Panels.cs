namespace Windage.Battle.Flow;

// The battle's panels, from the end of the opening show to the way out.
public sealed partial class BattleDataSource
{
    private static readonly UITag[] Panels =
        [UITag.BattleTimer, UITag.BattleNormal, UITag.AnimalMainBattle, UITag.FrisbeeUI, UITag.SwitchWeapon, UITag.FrisbeeUIChild];

    /// <summary>The opening show is over: the battle's panels come.</summary>
    public void OpenBattleUI(int constraintType, int gameType)
    {
        mainCamera = Camera.Main;
        CountAsLost();
        ChallengeDataDefine? challenge = Tables.GetChallengeDataByID(GlobalDataSource.Instance.currentLevelID);
        (Enum_ConstraintType limit, GameType kind) = ((Enum_ConstraintType)constraintType, (GameType)gameType);
        GiveBullets(limit, kind);
        s_isForcedEscape = s_scopeActive = false;
        (failReason, toldReason, afterReason) = (FailReason.None, FailReason.None, null);
        InitEscapePointDataArray();
        if (challenge is null)
            return;
        IBattleReports reports = BattleLinks.Instance.Reports;
        reports.LogLevelStart(challenge.ID);
        reports.MissionBegin($"{challenge.ID}");
        switch (limit, kind)
        {
            case (Enum_ConstraintType.Time, _):
                currentBattleTime = maxBattleTime = challenge.ConstraintValue;
                Open(UITag.BattleTimer);
                break;
            case (Enum_ConstraintType.Count, GameType.Common or GameType.DungeonExpedition):
                OpenClassicPanels();
                break;
            case (Enum_ConstraintType.Count, GameType.Animal):
                CreatOneBattery(isFree: true);
                Open(UITag.AnimalMainBattle);
                Open(UITag.FrisbeeUI);
                break;
        }
    }

    /// <summary>Only brings the panels back, in the midst of a battle whose bullets count.</summary>
    public void OpenBattleUI()
    {
        CountAsLost();
        if (curPlayer?.ConstraintType == Enum_ConstraintType.Count)
            OpenClassicPanels();
    }

    /// <summary>Until the end says otherwise.</summary>
    private void CountAsLost() => playerProxy.shootParam = playerProxy.shootParam with { winLose = WinOrLose.Lose, currlevel = 0 };

    private void OpenClassicPanels()
    {
        Open(UITag.BattleNormal);
        // Nobody looks in vain for an animal behind a house or a door at the picture's side, and who may be attacked sees from where.
        Open(UITag.FrisbeeUI);
        if (Level is not { } level || !((WeaponType)level.fittedWeapon).IsShotgun() || !level.roundTargetIds.Contains('|'))
            return;
        wave = 0;
        Open(UITag.FrisbeeUIChild);
    }

    private void GiveBullets(Enum_ConstraintType limit, GameType kind)
    {
        if (curPlayer is not { } player)
            return;
        if (kind == GameType.Animal)
        {
            // A hunt may be entered without the panel that asks for its wishes.
            WeaponAttributeData();
            player.initedArrowCnt = levelNeedBullet > 0 ? levelNeedBullet : player.initedArrowCnt;
        }
        else if (limit == Enum_ConstraintType.Time)
        {
            player.initedArrowCnt = Level is { timeBullets: > 0 and var given } ? given : player.weapon?.bulletLimit ?? player.initedArrowCnt;
        }
    }

    public void CloseBattleUI()
    {
        foreach (UITag panel in Panels)
            Close(panel);
        s_openThermal = false;
        SetThermal(false);
    }

    public static bool Open(UITag panel) => UIBaseController.Instance?.OpenController(panel) == true;
    public static void Close(UITag panel) => UIBaseController.Instance?.CloseController(panel);

    /// <summary>Opens a panel that leads out of a battle. Where there is none, the reward is paid and the lobby follows.</summary>
    public static void OpenResult(UITag panel)
    {
        if (Open(panel))
            return;
        Instance.ApplyRewardList(1);
        Instance.SwitchScene(SceneName.GameScene);
    }

    private FailReason toldReason;
    private Action? afterReason;

    /// <summary>Says for a moment what went wrong, but nothing twice, and goes on when that has been read.</summary>
    public void TellReason(Action next)
    {
        afterReason = next;
        if (failReason != toldReason)
        {
            toldReason = failReason;
            if (failReason != FailReason.None && Open(UITag.FailReason))
                return;
        }
        if (UIBaseController.Instance?.IsOpen(UITag.FailReason) != true)
            OnReasonRead();
    }

    public void OnReasonRead()
    {
        Action? next = afterReason;
        afterReason = null;
        next?.Invoke();
    }

    /// <summary>Tells the open panels.</summary>
    public static void Tell(UIMessageContent message) => UIBaseController.Instance?.SendControllerMessage(message);
    public static void Tell<T>(UIMessageContent message, T value) => UIBaseController.Instance?.SendControllerMessage(message, value);

    /// <summary>Leaves the battle for another scene, unless the player is on his way elsewhere.</summary>
    public void SwitchScene(string sceneName)
    {
        if (PrventMultipleCall.entry())
            return;
        StaticObjectManager.safeReuse();
        AppFacade.Instance.SendNotification(EventsEnum.FREE);
        Tween.CancelAll();
        ResLoaderMgr.Instance.LoadSceneAsync(sceneName, done: static _ => PrventMultipleCall.reset(), failed: static _ => PrventMultipleCall.reset());
    }
}
