/*
 * Keeps the program's previous and present state and passes changes on to the registered
 * listeners. handleStateChg records the change first, then goes through the listeners in order of
 * registration and calls the one method that fits the new state. The interface gives its methods
 * empty bodies, so a listener implements just those it needs.
 */
namespace Windage.Core.Messaging;

public enum DeviceState { None = 1, GameLaunched, GamePaused, GameResume, GameQuit }

/// <summary>Hears of the program being held, resumed and closed.</summary>
public interface IDeviceState
{
    void OnGameLaunched(StateParam<DeviceState> param) { }
    void OnPaused(StateParam<DeviceState> param) { }
    void OnResume(StateParam<DeviceState> param) { }
    void OnQuit(StateParam<DeviceState> param) { }
}

/// <summary>Tells its listeners what happens to the program as a whole.</summary>
public sealed class DeviceFSM : Singleton<DeviceFSM>
{
    private readonly List<IDeviceState> listeners = [];

    public DeviceState mPreState { get; private set; } = DeviceState.None;
    public DeviceState mNowState { get; private set; } = DeviceState.None;

    public void registerStateReceiver(IDeviceState? Listener)
    {
        if (Listener is not null)
            listeners.Add(Listener);
    }

    /// <summary>
    /// None is recorded but matches no case, so nobody is told. GamePaused after GameLaunched gives
    /// every listener the same param, with GameLaunched as the previous state.
    /// </summary>
    public void handleStateChg(DeviceState NowState)
    {
        (mPreState, mNowState) = (mNowState, NowState);
        StateParam<DeviceState> param = new() { prevGameState = mPreState, NowGameState = NowState };
        foreach (IDeviceState listener in listeners)
        {
            switch (NowState)
            {
                case DeviceState.GameLaunched: listener.OnGameLaunched(param); break;
                case DeviceState.GamePaused: listener.OnPaused(param); break;
                case DeviceState.GameResume: listener.OnResume(param); break;
                case DeviceState.GameQuit: listener.OnQuit(param); break;
            }
        }
    }
}
