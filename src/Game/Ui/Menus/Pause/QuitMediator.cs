namespace Windage.Ui.Menus.Pause;

/// <summary>Opens the pause and quit dialog for every button that asks for it.</summary>
public sealed class QuitMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent)
{
    private readonly QuitView view = viewComponent.Require<QuitView>();

    public override string[] ListNotificationInterests() => [EventsEnum.QUIT];

    public override void HandleNotification(Notification notification) => view.showQuit_View();
}
