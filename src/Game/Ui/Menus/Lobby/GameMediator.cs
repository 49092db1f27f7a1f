using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Lobby;

/// <summary>Gives the lobby its levels whenever the player comes back to it.</summary>
public sealed class GameMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent)
{
    private readonly GameView view = viewComponent.Require<GameView>();

    public override string[] ListNotificationInterests() => [Notifications.Ready];

    public override void HandleNotification(Notification notification) => ShowLevels();

    public void ShowLevels()
    {
        TableData tables = DataManager.Instance.csvData;
        List<StageWrapperData> allChallenges = [];
        foreach (ChallengeDataDefine challenge in tables.ChallengeData)
            if (tables.GetLevelByID(challenge.ID) is { } level && level.gameType != (int)GameType.DungeonExpedition)
                allChallenges.Add(new StageWrapperData(challenge, level));
        view.showLevels(allChallenges);
        EventBus.Broadcast("UI_OPEN", UIEnum.Level);
    }
}
