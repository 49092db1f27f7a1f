namespace Windage.Core.Messaging;

/// <summary>Stands between a view and the application: hears the notifications it lists and works on the view.</summary>
public abstract class Mediator(string mediatorName, SceneObject viewComponent)
{
    public string MediatorName { get; } = mediatorName;
    public SceneObject ViewComponent { get; } = viewComponent;

    /// <summary>Asked once, when it is registered.</summary>
    public virtual string[] ListNotificationInterests() => [];
    public virtual void HandleNotification(Notification notification) { }
    public virtual void OnRegister() { }
    public virtual void OnRemove() { }
}
