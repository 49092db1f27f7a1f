using System.Collections;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;

namespace Windage.Ui.Menus.Lobby;

/// <summary>A gear that opens a drawer with the switches for music and effects, the rating prompt, and the way out of the game.</summary>
public sealed class UISettingPanel : VoiceSet
{
    public enum PanelState { Close, Open }

    private const string Motion = "Open";
    private const float RateHeight = 92;
    private Routine? s_settingCoro;

    [Child] public Button btnSetting { get; set; } = null!;

    /// <summary>All that lies around the open drawer: a press there closes it, and does nothing else.</summary>
    [Child] public Button Beside { get; set; } = null!;
    [Child("Drawer/btnQuit")] public Button btnQuit { get; set; } = null!;
    [Child("Drawer/BtnEvaluate")] public Button BtnEvaluate { get; set; } = null!;
    [Child("Drawer")] public ClipPlayer rectAnimation { get; set; } = null!;
    [Hidden] public PanelState panelState { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        btnSetting.Clicked += OnClickSetting;
        Beside.Clicked += OnClickSetting;
        BtnEvaluate.Clicked += OnClickBtnEvaluate;
        btnQuit.Clicked += PauseManager.QuitGame;
    }

    /// <summary>A tap during the drawer's motion turns it round where it is.</summary>
    public void OnClickSetting()
    {
        SoundManager.Instance.Play(panelState == PanelState.Close ? GlobalConstans.UI_BUTTON : "UI_SETTINGMISS");
        Game.CancelCall(s_settingCoro);
        s_settingCoro = null;
        bool opens = panelState == PanelState.Close;
        panelState = opens ? PanelState.Open : PanelState.Close;
        Beside.Object.Active = opens;
        if (opens)
            Arrange();
        rectAnimation.SetSpeed(Motion, opens ? 1 : -1);
        rectAnimation.Play(Motion);
        if (!opens)
            s_settingCoro = Game.DelayedCall(() => rectAnimation.Object.Active = false, rectAnimation.Length(Motion));
    }

    /// <summary>Who has rated the game isn't asked again: the drawer is shorter then.</summary>
    private void Arrange()
    {
        SceneObject drawer = rectAnimation.Object;
        bool asks = Global.assessmentLevel >= 0;
        drawer.Active = true;
        if (asks != BtnEvaluate.Object.Active)
            drawer.Rect!.SizeDelta += new Vector2(0, asks ? RateHeight : -RateHeight);
        BtnEvaluate.Object.Active = asks;
    }

    /// <summary>A routine: brings up the drawer's things one after another.</summary>
    public IEnumerator Unfold()
    {
        Arrange();
        List<SceneObject> btnList = [.. rectAnimation.Object.Children.Where(static child => child.Active && child.GetInChildren<Control>() is not null)];
        btnList.ForEach(static button => button.Active = false);
        foreach (SceneObject button in btnList)
        {
            button.Active = true;
            panelState = PanelState.Open;
            yield return Wait.Seconds(0.1f);
        }
    }

    private void OnClickBtnEvaluate()
    {
        OnClickSetting();
        UIManager.CancelCurrRoutine();
        ToEvaluate.Open(static () => ToEvaluate.OnChoise(GameBGView.NextLevel));
        MenuLinks.Instance.Reports.LogClickBtnReview(PlayerProxy.Instance.maxlevel);
    }
}
