using Windage.Ui.Menus.Lobby;

namespace Windage.Ui.Menus.Pause;

/// <summary>Two switches, for music and for effects. They show what the player has muted whenever they come into sight.</summary>
public abstract class VoiceSet : Component
{
    [Child] public Toggle Music { get; set; } = null!;
    [Child] public Toggle Sound { get; set; } = null!;

    protected override void OnCreated()
    {
        Music.Changed += _ => BgmSwitch();
        Sound.Changed += _ => SoundSwitch();
    }

    protected override void OnEnabled() => Init(GlobalDataSource.Instance.muteType);

    public void Init(MuteType muted)
    {
        Music.SetSilently(!muted.check(MuteType.BG));
        Sound.SetSilently(!muted.check(MuteType.SoundEff));
    }

    public void BgmSwitch() => Show(GameMediator.SwitchBgm());
    public void SoundSwitch() => Show(GameMediator.SwitchSound());

    private void Show(MuteType muted)
    {
        Init(muted);
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
    }
}

/// <summary>The switches of a dialog.</summary>
public sealed class QuitVoiceSet : VoiceSet;
