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

    public void OnLevelChanged(StateParam<GameState> param)
    {
        if (param.obj is not LevelChanged change)
            return;
        PlayMusicOf(change.targetLevel);
        if (change.targetLevel is SceneName.GameScene or SceneName.RecScene)
            PlayerProxy.Instance.forBGPhase = ShootPhase.None;
    }

    /// <summary>The lobby's goes on where it was, since one comes to it from the start and from results that have begun it.</summary>
    public static void PlayMusicOf(string scene)
    {
        if (scene is SceneName.GameScene or SceneName.SplashScene or SceneName.RecScene)
            SoundManager.Instance.KeepBGM(GlobalConstans.BGM_LOBBY);
        else if (SceneName.isShootingScene(scene) && GetBGMusicNameBySceneName(scene) is { } music)
            SoundManager.Instance.PlayBGM(music);
    }
}
