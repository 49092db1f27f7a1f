namespace Windage.Core.Messaging;

/// <summary>
/// Where notifications go through: each runs the command registered under its name, then reaches the mediators that list it, all before
/// the call returns.
/// </summary>
public sealed class AppFacade : Singleton<AppFacade>
{
    private readonly Dictionary<string, Func<ICommand>> commands = [];
    private readonly List<(Mediator Mediator, string[] Interests)> mediators = [];

    public void SendNotification(string name, object? body = null, string? type = null)
    {
        Notification notification = new(name, body, type);
        if (commands.TryGetValue(name, out Func<ICommand>? make))
            make().Execute(notification);
        foreach (var (mediator, interests) in mediators.ToArray())
            if (interests.Contains(name))
                mediator.HandleNotification(notification);
    }

    public void RegisterCommand(string name, Func<ICommand> make) => commands[name] = make;

    /// <summary>False when one of that name is there already: the first stays.</summary>
    public bool RegisterMediator(Mediator mediator)
    {
        if (RetrieveMediator(mediator.MediatorName) is not null)
            return false;
        mediators.Add((mediator, mediator.ListNotificationInterests()));
        mediator.OnRegister();
        return true;
    }

    public Mediator? RetrieveMediator(string name) => mediators.Find(m => m.Mediator.MediatorName == name).Mediator;

    public Mediator? RemoveMediator(string name)
    {
        int at = mediators.FindIndex(m => m.Mediator.MediatorName == name);
        if (at < 0)
            return null;
        Mediator mediator = mediators[at].Mediator;
        mediators.RemoveAt(at);
        mediator.OnRemove();
        return mediator;
    }
}
