using Windage.Engine.Audio;

namespace Windage.Battle.Creatures;

/// <summary>Plays the sounds that an animal's clips ask for by name, from those given to it.</summary>
public sealed class AnimatSoundEvent : Component
{
    public AudioClip[] soundClips { get; set; } = [];

    public void AnimSoundEvt(string soundName)
    {
        foreach (AudioClip clip in soundClips)
            if (clip.Name == soundName)
                SoundManager.Instance.PlayClip(clip, loop: false, MuteType.SoundEff);
    }
}
