namespace Windage.Services.StartUp;

/// <summary>From "startup" on, saves all there is when the game is held or closed.</summary>
public sealed class DeviceStateCommand : ICommand, IDeviceState
{
    public void Execute(Notification notification) => AppCore.DevFSM.registerStateReceiver(this);

    /// <summary>Nothing moves on meanwhile, so that what may wait a little would wait for long.</summary>
    public void OnPaused(StateParam<DeviceState> param)
    {
        PlayerProxy.Instance.asyncSave();
        SaveFolder.Current.Commit();
    }

    /// <summary>The record is written when the world ends.</summary>
    public void OnQuit(StateParam<DeviceState> param)
    {
        PlayerProxy.Instance.asyncSave();
        AppCore.ThreadTask.Dispose();
    }
}
