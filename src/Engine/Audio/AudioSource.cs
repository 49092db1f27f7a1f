using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Audio;

/// <summary>Plays a clip, at its object's place when it is spatial. Works without a sound card: time passes all the same.</summary>
public sealed class AudioSource : Component
{
    private readonly List<Voice> once = [];
    private Voice? main;

    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;

    /// <summary>Holds for the next <see cref="Play"/>.</summary>
    public bool Loop { get; set; }
    public bool IsMuted { get; set; }

    /// <summary>Pans and fades with the place of its object.</summary>
    public bool Spatial { get; set; }

    /// <summary>Full volume up to here, then falling.</summary>
    public float NearDistance { get; set; } = 25;
    public float FarDistance { get; set; } = 500;
    public bool PlayOnWake { get; set; }

    /// <summary>Music: it makes room for sounds that ask for it.</summary>
    public bool StepsBack { get; set; }

    [Hidden] public bool IsPlaying => main is { HasEnded: false, IsPaused: false };

    /// <summary>Also by what plays on top.</summary>
    [Hidden] public bool IsBusy => IsPlaying || once.Exists(static v => !v.HasEnded);

    /// <summary>From the start, or from where it was paused.</summary>
    public void Play()
    {
        if (main is { HasEnded: false, IsPaused: true } paused && paused.Clip == Clip)
        {
            paused.IsPaused = false;
            return;
        }
        main?.End();
        main = Clip is null ? null : Object.World.Shared<Mixer>().Play(Clip, Loop);
        Follow();
    }

    /// <summary>On top of whatever it plays.</summary>
    public void PlayOnce(AudioClip? clip, float volume = 1)
    {
        if (clip is null)
            return;
        Voice voice = Object.World.Shared<Mixer>().Play(clip, loop: false);
        voice.Share = volume;
        once.Add(voice);
        Follow();
    }

    public void Pause()
    {
        if (main is not null)
            main.IsPaused = true;
    }

    public void Stop()
    {
        main?.End();
        main = null;
        foreach (Voice voice in once)
            voice.End();
        once.Clear();
    }

    protected internal override void OnEnabled()
    {
        if (PlayOnWake)
            Play();
    }

    protected internal override void OnDisabled() => Stop();

    protected internal override void LateTick()
    {
        if (main is null && once.Count == 0)
            return;
        if (main is { HasEnded: true })
            main = null;
        once.RemoveAll(static v => v.HasEnded);
        Follow();
    }

    private void Follow()
    {
        Mixer mixer = Object.World.Shared<Mixer>();
        float volume = IsMuted || Spatial && mixer.PlacesAreMuted ? 0 : StepsBack ? Volume * mixer.Room : Volume, pan = 0;
        if (Spatial && Object.World.Shared<Listener>().Ear is { } ear)
        {
            Vector3 away = Vector3.Transform(Object.Position - ear.Position, Quaternion.Conjugate(ear.Rotation));
            float distance = away.Length();
            if (distance > NearDistance)
                volume *= NearDistance / distance * Math.Clamp((FarDistance - distance) / Math.Max(FarDistance - NearDistance, 1), 0, 1);
            // Something at the ear has no side.
            pan = Math.Clamp(away.X / Math.Max(distance, NearDistance * 0.3f), -1, 1) * 0.8f;
        }
        if (main is not null)
            Set(main);
        foreach (Voice voice in once)
            Set(voice);

        void Set(Voice voice)
        {
            voice.Volume = volume * voice.Share * voice.Balance.Gain;
            voice.Pitch = Pitch;
            voice.Pan = pan;
        }
    }

    /// <summary>Hears at the main camera, looked up now and then.</summary>
    private sealed class Listener
    {
        private SceneObject? ear;
        private int lookAgain;

        public SceneObject? Ear
        {
            get
            {
                int frame = Time.Frame;
                if (!ear || !ear.ActiveInTree || frame >= lookAgain)
                {
                    ear = Camera.Main is { } camera && camera ? camera.Object : null;
                    lookAgain = frame + 30;
                }
                return ear ? ear : null;
            }
        }
    }
}
