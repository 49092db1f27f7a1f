namespace Windage.Battle.Flow;

/// <summary>Stands on the start-up object: the way into battles and out of them, for all that lies below.</summary>
public sealed class BattleEntry : Component, IBattleEntry, IGameState
{
    protected override void OnCreated()
    {
        StateLinks.Instance.Battle = this;
        GamePlayFSM.Instance.registerStateReceiver(this);
        _ = DetectHardware.Instance;
    }

    public void safeReuse() => StaticObjectManager.safeReuse();

    public void LoadBattleField(int levelId, BattleType gametype) => StaticObjectManager.LoadBattleField(levelId, gametype);

    public void SwitchScene(string sceneName) => BattleDataSource.Instance.SwitchScene(sceneName);

    /// <summary>The lobby needs no field.</summary>
    public void OnLevelChanged(StateParam<GameState> param)
    {
        if (param.obj is LevelChanged { targetLevel: SceneName.GameScene or SceneName.RecScene })
            StaticObjectManager.safeFree();
    }
}
