using Windage.Ui.Hud;

namespace Windage.Ui.Menus.Start;

/// <summary>The start screen: the title over a living field, and a button that leads into the game when it is ready.</summary>
public sealed class SplashView : Component
{
    public enum LoginState { None, ReadCfgFinish, PerformanceFinish }

    /// <summary>They outlive every scene.</summary>
    public static IReadOnlyList<string> LastingScreens { get; } = ["UnPack/QuitRootPaneNew", "UnPack/LoadingRoot", "UnPack/PausePanelCS"];

    /// <summary>On the button, beside its word.</summary>
    private static readonly Vector3 HandPlace = new(128, 52, 0);

    private static readonly PerGame<bool> createdQuitView = new(false);

    [Child] public SceneObject Loading { get; set; } = null!;
    [Child] public Button Login { get; set; } = null!;

    [Hidden] public Action? login { get; set; }
    [Hidden] public LoginState state { get; private set; }

    protected override void OnCreated()
    {
        Login.Clicked += LoginBtn;
        // What is known of this computer by now suits the field behind the title.
        DetectHardware.Instance.SettingByPerformance();
    }

    /// <summary>The data is there. Where it is open how well this computer draws, a short test says so.</summary>
    public void SwitchBtnState()
    {
        if (DetectHardware.Instance.AllowedModify && DrawList.Current.IsShown && Camera.Main is { } camera && camera.Get<PerformanceTest>() is { } test)
            (state, test.splash, test.BeginTest) = (LoginState.ReadCfgFinish, SwitchBtnEnable, true);
        else
            SwitchBtnEnable();
    }

    public void SwitchBtnEnable() => state = LoginState.PerformanceFinish;

    public void showLogin()
    {
        Game.DelayedCall(() => Game.WaitCallUntil(() => state == LoginState.PerformanceFinish, ShowButton), 1);
        InitQuitView();
    }

    /// <summary>Makes them, once a run.</summary>
    public static void InitQuitView()
    {
        if (createdQuitView)
            return;
        createdQuitView.Value = true;
        foreach (string lasting in LastingScreens)
            Resources.Load<Template>(lasting)?.Instantiate().SurviveLoads();
    }

    private void LoginBtn()
    {
        Login.Interactable = false;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        CheckMobileScore();
        DetectHardware.Instance.SettingByPerformance();
        Player player = Player.instance;
        if (player.IsFirstLogin && player.playerProxy.maxlevel == 0)
        {
            EventBus.Broadcast("ENTER_LEVEL", 1);
            player.OnFirstLogin();
            MenuLinks.Instance.Reports.LogFirstLogin();
        }
        else
        {
            login?.Invoke();
        }
        VersionUpgradeAdapter.ReplacementOfmonetarySystem();
        if (StateLinks.Instance.Switches.IsWeaponLevelUp)
            player.ResetAdDayCount();
    }

    /// <summary>A computer or graphics card that the tables know needs no guess.</summary>
    private static void CheckMobileScore()
    {
        if (!DetectHardware.Instance.AllowedModify)
            return;
        string model = DeviceInfo.Model;
        foreach (MobileInfoDefine device in DataManager.Instance.csvData.MobileInfo)
            if (device.mobileName.Length > 0 && device.mobileName == model || device.gpuName.Length > 0 && device.gpuName == GraphicsCard.Name)
            {
                DetectHardware.Instance.ModifyPerformance_net(device.score);
                return;
            }
    }

    private void ShowButton()
    {
        if (!this)
            return;
        Loading.Active = false;
        Login.Object.Active = true;
        Login.Object.LocalScale = Vector3.One * 0.8f;
        FingerGuide.ShowGuideHand(Login.Object, HandPlace, FingerGuide.FingerDirection.Right, isWorldPos: false);
        Tween.Scale(Login.Object, Vector3.One * 1.3f, 0.25f).Done(() => Tween.Scale(Login.Object, Vector3.One, 0.1f));
    }
}
