namespace Windage.Ui.Menus.Lobby;

/// <summary>Brings up the map in a scene that has no lobby around it.</summary>
public sealed class GameLoaded : Component
{
    protected override void OnCreated()
    {
        if (Resources.Load<Template>(GameView.Root)?.Instantiate() is not null)
            AppFacade.Instance.SendNotification(EventsEnum.READY);
    }
}
