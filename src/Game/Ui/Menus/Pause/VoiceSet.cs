using Windage.Engine.Ui;

namespace Windage.Ui.Menus.Pause;

/// <summary>Two switches, for music and for effects. They show what the player has muted whenever they come into sight.</summary>
public abstract class VoiceSet : Component
{
    [Child] public Toggle Music { get; set; } = null!;
    [Child] public Toggle Sound { get; set; } = null!;

    protected override void OnCreated()
    {
        Music.Changed += _ => Switch(MuteType.BG);
        Sound.Changed += _ => Switch(MuteType.SoundEff);
    }

    protected override void OnEnabled() => Init();

    /// <summary>Shows the present state.</summary>
    public void Init()
    {
        MuteType muted = GlobalDataSource.Instance.muteType;
        Music.SetSilently(!muted.check(MuteType.BG));
        Sound.SetSilently(!muted.check(MuteType.SoundEff));
    }

    private void Switch(MuteType kind)
    {
        GlobalDataSource data = GlobalDataSource.Instance;
        data.SetMuteType(kind, !data.muteType.check(kind));
        Init();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
    }
}

/// <summary>The switches of a dialog.</summary>
public sealed class QuitVoiceSet : VoiceSet;
