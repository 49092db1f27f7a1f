namespace Windage.Ui.Menus.Start;

/// <summary>Lets the start screen answer once the game's data is there.</summary>
public sealed class SplashMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent)
{
    private readonly SplashView splash = viewComponent.Require<SplashView>();
    private bool hasAnswered;

    public override string[] ListNotificationInterests() => [EventsEnum.CRED];

    public override void HandleNotification(Notification notification) => Answer();

    /// <summary>The screen may come after the data.</summary>
    public override void OnRegister()
    {
        EventBus.Broadcast("UI_OPEN", UIEnum.Splash);
        splash.login = () => ResLoaderMgr.Instance.LoadSceneAsync(SceneName.GameScene);
        if (AppCore.DCore.DataReady)
            Answer();
    }

    /// <summary>Once, though the data may be there and be announced as well.</summary>
    private void Answer()
    {
        if (hasAnswered)
            return;
        hasAnswered = true;
        SoundManager.Instance.PlayBGM(GlobalConstans.BGM_LOBBY);
        SoundManager.Instance.Play(GlobalConstans.SE_TITLE);
        splash.showLogin();
        splash.SwitchBtnState();
        EventBus.Broadcast("UI_OPEN", UIEnum.Start);
        VersionUpgradeAdapter.CheckWeapons();
    }
}
