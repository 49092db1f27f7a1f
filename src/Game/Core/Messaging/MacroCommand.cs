namespace Windage.Core.Messaging;

/// <summary>A command made of others, run in the order in which they were added.</summary>
public abstract class MacroCommand : ICommand
{
    private readonly List<Func<ICommand>> parts = [];

    protected void AddSubCommand(Func<ICommand> make) => parts.Add(make);

    public void Execute(Notification notification)
    {
        foreach (Func<ICommand> make in parts)
            make().Execute(notification);
    }
}
