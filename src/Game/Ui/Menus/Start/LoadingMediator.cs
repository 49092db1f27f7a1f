/*
 * Passes loading events on to the LoadingView of its object: LOADING hands over the type, the word
 * that shows or hides the view, while the other two count only if their body is a float.
 */
namespace Windage.Ui.Menus.Start;

/// <summary>Brings the loading screen when a field is loaded, and takes it away.</summary>
public sealed class LoadingMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent)
{
    private readonly LoadingView view = viewComponent.Require<LoadingView>();

    public override string[] ListNotificationInterests() => [EventsEnum.LOADING, EventsEnum.LOADPRO, EventsEnum.LOADMUTE];

    public override void HandleNotification(Notification notification)
    {
        if (notification.Name == EventsEnum.LOADING)
            view.showLoadingView(notification.Type);
        else if (notification.Body is float progress)
            view.reportProgress(progress);
    }
}
