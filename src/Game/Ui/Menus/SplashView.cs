/*
 * Brings up the start button once two things are settled: showLogin's delay has run, and isTested
 * is set. SwitchBtnState sets that flag at once, or hands SwitchBtnEnable to the performance test
 * and leaves it to that. A click applies the hardware settings and then runs login, which is read
 * only at that moment, so the owner may set it any time before.
 */
using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Rendering;
using Windage.Engine.Ui;

namespace Windage.Ui.Menus;

/// <summary>The start screen: the title, and a button that leads into the game when it is ready.</summary>
public sealed class SplashView : Component
{
    [Child] public SceneObject Loading { get; set; } = null!;
    [Child] public Button Login { get; set; } = null!;

    [Hidden] public Action? login { get; set; }

    private bool isTested;

    protected override void OnCreated() => Login.Clicked += LoginBtn;

    /// <summary>The data is there. Where it is open how well this computer draws, a short test says so.</summary>
    public void SwitchBtnState()
    {
        if (DetectHardware.Instance.AllowedModify && DrawList.Current.IsShown && Camera.Main is { } camera && camera.Get<PerformanceTest>() is { } test)
            (test.splash, test.BeginTest) = (SwitchBtnEnable, true);
        else
            SwitchBtnEnable();
    }

    public void SwitchBtnEnable() => isTested = true;

    private void LoginBtn()
    {
        Login.Interactable = false;
        DetectHardware hardware = DetectHardware.Instance;
        if (hardware.AllowedModify)
            foreach (MobileInfoDefine device in DataManager.Instance.csvData.MobileInfo)
                if (device.gpuName == GraphicsCard.Name)
                {
                    // The first row that names this card decides. Its score has to be in before
                    // SettingByPerformance is called below.
                    hardware.ModifyPerformance_net(device.score);
                    break;
                }
        hardware.SettingByPerformance();
        login?.Invoke();
    }

    public void showLogin() => Game.DelayedCall(() => Game.WaitCallUntil(() => isTested, ShowButton), 1);

    private void ShowButton()
    {
        // Runs after a delay and a wait, by when the screen may have been destroyed.
        if (!this)
            return;
        Loading.Active = false;
        Login.Object.Active = true;
        Login.Object.LocalScale = Vector3.One * 0.8f;
        Tween.Scale(Login.Object, Vector3.One * 1.3f, 0.25f).Done(() => Tween.Scale(Login.Object, Vector3.One, 0.1f));
    }
}
