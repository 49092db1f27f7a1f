namespace Windage.Services.StartUp;

/// <summary>Marks the data as ready on the worker, then says "cred" on the main thread.</summary>
public sealed class ReadCfgCommand : ICommand
{
    public void Execute(Notification notification)
    {
        MainThreadTask mainThread = AppCore.MainTask;
        DataCore data = AppCore.DCore;
        AppCore.ThreadTask.RunInTurn(() =>
        {
            data.ReadLocalFile();
            mainThread.QueueOnMainThread(static () => AppFacade.Instance.SendNotification(EventsEnum.CRED));
        });
    }
}
