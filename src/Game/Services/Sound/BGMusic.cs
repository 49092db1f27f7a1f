namespace Windage.Services.Sound;

/// <summary>Changes the music with the scene, and starts or ends it when the player switches music on or off.</summary>
public sealed class BGMusic : Component, IGameState
{
    /// <summary>None for a scene that is no battle field.</summary>
    public static string? GetBGMusicNameBySceneName(string scene)
    {
        foreach (FieldShapeDataDefine row in DataManager.Instance.csvData.FieldShapeData)
            if (row.ResourceName == scene)
                return row.BGMusic;
        return null;
    }

    public void OnMuteChanged(StateParam<GameState> param)
    {
        if (SoundManager.Instance.Muted.check(MuteType.BG))
            SoundManager.Instance.Stop(0);
        else
            PlayMusicOf(GamePlayFSM.Instance.CurScene);
    }

    /// <summary>After a battle the result panels have started the lobby's music already.</summary>
    public void OnLevelChanged(StateParam<GameState> param)
    {
        if (param.obj is not LevelChanged change)
            return;
        if (change.targetLevel is not (SceneName.GameScene or SceneName.RecScene))
        {
            PlayMusicOf(change.targetLevel);
            return;
        }
        PlayerProxy player = PlayerProxy.Instance;
        if (player.forBGPhase == ShootPhase.None || change.targetLevel == SceneName.RecScene)
            SoundManager.Instance.PlayBGM(GlobalConstans.BGM_LOBBY);
        player.forBGPhase = ShootPhase.None;
    }

    private static void PlayMusicOf(string scene)
    {
        if (scene is SceneName.GameScene or SceneName.SplashScene)
            SoundManager.Instance.PlayBGM(GlobalConstans.BGM_LOBBY);
        else if (SceneName.isShootingScene(scene) && GetBGMusicNameBySceneName(scene) is { } music)
            SoundManager.Instance.PlayBGM(music);
    }
}
