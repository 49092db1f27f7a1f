using Windage.Engine.Scene;

namespace Windage.Engine.Audio;

/// <summary>Plays a clip, at its object's place when it is spatial. Works without a sound card: time passes all the same.</summary>
public sealed class AudioSource : Component
{
    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;
    public bool Loop { get; set; }
    public bool IsMuted { get; set; }

    /// <summary>Pans and fades with the place of its object.</summary>
    public bool Spatial { get; set; }

    /// <summary>Full volume up to here, then falling.</summary>
    public float NearDistance { get; set; } = 25;
    public float FarDistance { get; set; } = 500;
    public bool PlayOnWake { get; set; }

    [Hidden] public bool IsPlaying { get; private set; }
    [Hidden] public float Position { get; set; }

    public void Play() => IsPlaying = Clip is not null;
    public void PlayOnce(AudioClip clip, float volume = 1) { }
    public void Pause() => IsPlaying = false;
    public void Stop() => IsPlaying = false;
}
