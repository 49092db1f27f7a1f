namespace Windage.Ui.Menus.Pause;

/// <summary>A pause page that a battle carries itself, with the way back to the lobby.</summary>
public sealed class PausePanelManager : Component
{
    private const string Opens = "ShootQuitFadeIn", Closes = "ShootQuitOut";

    [Child] public SceneObject goPoint { get; set; } = null!;
    [Child("goPoint/Card/btnMain")] public Button btnMain { get; set; } = null!;
    [Child("goPoint/Card/btnReplay")] public Button btnReplay { get; set; } = null!;
    [Child("goPoint/Card/btnClose")] public Button btnClose { get; set; } = null!;

    protected override void OnStart()
    {
        btnMain.Clicked += OnClickBtnMain;
        btnClose.Clicked += () => OnResume();
        btnReplay.Clicked += () => After(OnResume(), static () =>
        {
            if (World.Current.Scenes.FindComponent<ShootView>() is { } battle)
                QuitView.Replay(battle, PlayerProxy.Instance.param.choosenFieldID, DoJob);
        });
    }

    /// <summary>Opens, and tells how long that takes.</summary>
    public float OnPause()
    {
        goPoint.Active = true;
        return Play(Opens);
    }

    /// <summary>Closes, and tells how long that takes.</summary>
    public float OnResume()
    {
        SoundManager.Instance.Play("UI_SETTINGMISS");
        float length = Play(Closes);
        After(length, () => goPoint.Active = false);
        return length;
    }

    public void OnClickBtnMain()
    {
        Time.Scale = 1;
        After(OnResume(), static () =>
        {
            MenuLinks.Instance.Reports.LogLevelInterrupted(PlayerProxy.Instance.param.choosenFieldID);
            BattleDataSource.Instance.SwitchScene(SceneName.GameScene);
        });
    }

    /// <summary>Starts a combat of the practice range.</summary>
    public static void DoJob(int stageId) => GlobalDataSource.Instance.EnterLevel(stageId, BattleType.ActualCombat);

    private float Play(string clip)
    {
        ClipPlayer clips = Require<ClipPlayer>();
        clips.Play(clip);
        return clips.Length(clip);
    }

    /// <summary>The battle behind it may stand still meanwhile.</summary>
    private void After(float seconds, Action then) => Tween.Delay(seconds, then, Object).InRealTime();
}
