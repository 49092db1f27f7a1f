namespace Windage.Services.StartUp;

/// <summary>From "startup" on, saves the player's record when the game is held or closed.</summary>
public sealed class DeviceStateCommand : ICommand, IDeviceState
{
    public void Execute(Notification notification) => AppCore.DevFSM.registerStateReceiver(this);

    public void OnPaused(StateParam<DeviceState> param) => PlayerProxy.Instance.asyncSave();

    /// <summary>Returns when the record is written.</summary>
    public void OnQuit(StateParam<DeviceState> param)
    {
        PlayerProxy.Instance.asyncSave();
        AppCore.ThreadTask.Dispose();
    }
}
