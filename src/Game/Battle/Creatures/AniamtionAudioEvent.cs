namespace Windage.Battle.Creatures;

/// <summary>Plays any sound that an animal's clips ask for by name.</summary>
public sealed class AniamtionAudioEvent : Component
{
    public void PlaySound(string sound) => SoundManager.Instance.Play(sound);
}
