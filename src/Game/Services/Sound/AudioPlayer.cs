namespace Windage.Services.Sound;

/// <summary>Sounds for events of clips and controls to call by name.</summary>
public sealed class AudioPlayer : Component
{
    public void PlaySoundfxOnce(string name) => SoundManager.Instance.Play(name);
    public void PlaySoundfxLoop(string name) => SoundManager.Instance.Play(name, loop: true);
    public void PlayBGM() => SoundManager.Instance.PlayBGM(GlobalConstans.BGM_LOBBY);
}
