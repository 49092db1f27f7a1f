namespace Windage.Ui.Menus.Pause;

// The same pages without a hold on the battle: one call shows them, the next one takes them away.
public sealed partial class QuitView
{
    private const string Anim_Name = "Quit_FadeIn", Anim_Out_Name = "Quit_FadeOut";

    /// <summary>The dialog leaves before the battle does.</summary>
    private const float LeaveDelay = 0.2f;

    private ClipPlayer animCtrl => Require<ClipPlayer>();

    /// <summary>What else comes and goes with the pages.</summary>
    public SceneObject[] children { get; set; } = [];

    /// <summary>During a fade nothing changes.</summary>
    public void showQuitView()
    {
        if (Status is QuitStatus.None or QuitStatus.FadeOut_End)
        {
            Show(IsInBattle ? ShootQuit : GameQuit);
            Fade(animCtrl, Anim_Name, QuitStatus.FadeIn_Begin, null);
        }
        else if (Status == QuitStatus.FadeIn_End)
        {
            Fade(animCtrl, Anim_Out_Name, QuitStatus.FadeOut_Begin, () => Show(null));
        }
    }

    public void Cancel()
    {
        SoundManager.Instance.Play("UI_SETTINGMISS");
        if (Status == QuitStatus.FadeIn_End)
            showQuitView();
    }

    /// <summary>Ends the game, or leaves the battle for the lobby.</summary>
    public void Quit()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (!IsInBattle)
        {
            Object.World.Quit();
            return;
        }
        showQuitView();
        Game.DelayedCall(static () => BattleDataSource.Instance.SwitchScene(SceneName.GameScene), LeaveDelay);
    }

    private void Show(ClipPlayer? page)
    {
        GameQuit.Object.Active = page == GameQuit;
        ShootQuit.Object.Active = page == ShootQuit;
        foreach (SceneObject child in children)
            child.Active = page is not null;
    }
}
