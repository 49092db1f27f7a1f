namespace Windage.Core.Messaging;

/// <summary>Work that a notification sets off; a fresh one is made for each.</summary>
public interface ICommand
{
    void Execute(Notification notification);
}
