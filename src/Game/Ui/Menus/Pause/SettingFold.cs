/*
 * Runs the fold as a cycle: switchFullSetting starts a clip and sets Showing or Hiding, and the
 * clip's end sets Show or Hide through one of the Finished methods. Taps count only in the resting
 * states, where None is treated like Hide. Subclasses name the two clips.
 */
namespace Windage.Ui.Menus.Pause;

/// <summary>Settings that fold out and back. A tap meanwhile is ignored.</summary>
public abstract class SettingFold : VoiceSet
{
    public enum SettingAnimStatus { None, Show, Showing, Hide, Hiding }

    [Child] public Button btnQuit { get; set; } = null!;

    [Hidden] public SettingAnimStatus status { get; private set; }

    /// <summary>Turns whenever a motion has ended.</summary>
    [Hidden] public bool showOrHide { get; private set; }

    protected abstract string ShowClip { get; }
    protected abstract string HideClip { get; }

    protected override void OnCreated()
    {
        base.OnCreated();
        btnQuit.Clicked += QuitGame;
    }

    public static void QuitGame() => PauseManager.QuitGame();

    public void switchFullSetting()
    {
        // A clip that didn't call its Finished method would leave the status in motion, and later
        // taps would do nothing.
        if (status is SettingAnimStatus.None or SettingAnimStatus.Hide)
            Fold(SettingAnimStatus.Showing, ShowClip, GlobalConstans.UI_BUTTON);
        else if (status == SettingAnimStatus.Show)
            Fold(SettingAnimStatus.Hiding, HideClip, "UI_SETTINGMISS");
    }

    // The clips call these at their ends.

    public void showFullSettingFinished() => (status, showOrHide) = (SettingAnimStatus.Show, !showOrHide);
    public void hideFullSettingFinished() => (status, showOrHide) = (SettingAnimStatus.Hide, !showOrHide);

    private void Fold(SettingAnimStatus during, string clip, string sound)
    {
        status = during;
        Play(clip, sound);
    }

    /// <summary>
    /// Leaves the status alone, so callers other than Fold start a motion that switchFullSetting
    /// doesn't know of.
    /// </summary>
    protected void Play(string clip, string sound)
    {
        Require<ClipPlayer>().Play(clip);
        SoundManager.Instance.Play(sound);
    }
}
