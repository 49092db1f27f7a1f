namespace Windage.Core.Messaging;

public enum GameState { None = 1, Logined, Logout, MuteChanged, LevelChanged, Init, ReLogIn }

/// <summary>Hears of changed scenes and of music switched on or off.</summary>
public interface IGameState
{
    void OnLogin(StateParam<GameState> param) { }
    void OnUnregister(StateParam<GameState> param) { }
    void OnLevelChanged(StateParam<GameState> param) { }
    void OnMuteChanged(StateParam<GameState> param) { }
}

/// <summary>Waits for somebody's start.</summary>
public interface IInit
{
    void OnInitOk();
}

/// <summary>Tells its listeners of scene and music changes, and remembers the last and the present scene.</summary>
public sealed class GamePlayFSM : Singleton<GamePlayFSM>
{
    private readonly List<IGameState> listeners = [];

    public GameState mPreState { get; private set; } = GameState.None;
    public GameState mNowState { get; private set; } = GameState.None;

    /// <summary>There is nobody to sign in to.</summary>
    public bool InitOK => false;

    public string LastScene { get; private set; } = "";
    public string CurScene { get; private set; } = "Splash";

    public void registerStateReceiver(IGameState? Listener)
    {
        if (Listener is not null)
            listeners.Add(Listener);
    }

    /// <summary>Listeners are told while <see cref="CurScene"/> is still the scene being left.</summary>
    public void handleStateChg(StateParam<GameState> param, GameState NowState)
    {
        (mPreState, mNowState) = (mNowState, NowState);
        (param.prevGameState, param.NowGameState) = (mPreState, NowState);
        foreach (IGameState listener in listeners)
        {
            switch (NowState)
            {
                case GameState.LevelChanged: listener.OnLevelChanged(param); break;
                case GameState.MuteChanged: listener.OnMuteChanged(param); break;
                case GameState.Logined: listener.OnLogin(param); break;
                case GameState.Logout: listener.OnUnregister(param); break;
            }
        }
        if (NowState == GameState.LevelChanged && param.obj is LevelChanged change)
            (LastScene, CurScene) = (change.curLevel, change.targetLevel);
    }
}
