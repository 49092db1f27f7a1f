using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Lobby;

/// <summary>Gives the lobby its levels whenever the player comes back to it, and leads from there into battles.</summary>
public sealed partial class GameMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent)
{
    private readonly GameView view = viewComponent.Require<GameView>();

    /// <summary>What the map shows.</summary>
    public List<StageWrapperData> allChallenges { get; } = [];

    public override string[] ListNotificationInterests() => [EventsEnum.READY];

    public override void HandleNotification(Notification notification) => ShowLevels();

    public void InitLevel()
    {
        TableData tables = DataManager.Instance.csvData;
        allChallenges.Clear();
        foreach (ChallengeDataDefine challenge in tables.ChallengeData)
            if (tables.GetLevelByID(challenge.ID) is { } level && level.gameType != (int)GameType.DungeonExpedition)
                allChallenges.Add(new StageWrapperData { challengeData = challenge });
    }

    public void ShowLevels()
    {
        InitLevel();
        view.showLevels(allChallenges);
        EventBus.Broadcast("UI_OPEN", UIEnum.Level);
    }

    /// <summary>Into a battle of the practice range, unless one is being entered.</summary>
    public static void DoJobPractice(int stageId) => GlobalDataSource.Instance.EnterLevel(stageId, BattleType.ActualCombat);

    // What the player mutes, or lets sound again; each tells what is muted from then on.

    public static MuteType SwitchBgm() => checkMuteFlag(MuteType.BG);
    public static MuteType SwitchSound() => checkMuteFlag(MuteType.SoundEff);

    private static MuteType checkMuteFlag(MuteType flag)
    {
        GlobalDataSource data = GlobalDataSource.Instance;
        data.SetMuteType(flag, !data.muteType.check(flag));
        return data.muteType;
    }

    /// <summary>Into the level with what the player takes along. A weapon's stage is left to whoever listens for it.</summary>
    public static void EnterLevel(StageWrapperData entry)
    {
        if (entry.challengeData is { } challenge)
            GlobalDataSource.Instance.EnterLevel(challenge.ID, BattleType.TargetPractice, entry.levelItemList);
        else
            EventBus.Broadcast(CsGameView.Enter, entry.stageID);
    }
}
