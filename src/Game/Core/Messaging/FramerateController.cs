namespace Windage.Core.Messaging;

/// <summary>Remembers which scene was left last, once it is registered with <see cref="GamePlayFSM"/>.</summary>
public sealed class FramerateController : Component, IGameState
{
    public static readonly PerGame<string> preScene = new("");

    /// <summary>Pictures a second that menus and battles are meant to have.</summary>
    public int UIRate { get; set; }
    public int ShootRate { get; set; }

    public void OnLevelChanged(StateParam<GameState> param)
    {
        if (param is { NowGameState: GameState.LevelChanged, obj: LevelChanged change })
            preScene.Value = change.curLevel;
    }
}
