using Windage.Engine.Audio;

namespace Windage.Services.Sound;

/// <summary>Eight channels, chosen by masks whose bit k stands for channel k. A channel that fades to nothing stops.</summary>
public sealed class SoundEngine : BehaviourSingleton<SoundEngine>
{
    public const int AUDIO_SOURCE_MAX_COUNT = 8;
    private const int All = (1 << AUDIO_SOURCE_MAX_COUNT) - 1;

    private struct Fade
    {
        public float From, To, Start, Seconds;
    }

    private readonly AudioSource[] sources = new AudioSource[AUDIO_SOURCE_MAX_COUNT];
    private readonly Fade[] fades = new Fade[AUDIO_SOURCE_MAX_COUNT];
    private bool silent;

    /// <summary>Plays on unheard, whatever the player has muted: while an ad is shown.</summary>
    [Hidden]
    public bool Silent
    {
        get => silent;
        set
        {
            silent = value;
            FollowMute();
        }
    }

    /// <summary>Muted effects end. Those that go on until they are told to stop are only unheard, and back with the sound.</summary>
    public void FollowMute()
    {
        for (int i = 0; i < sources.Length; i++)
        {
            sources[i].IsMuted = IsUnheard(i);
            if (sources[i].IsMuted && !sources[i].Loop && !silent)
                sources[i].Stop();
        }
        Object.World.Shared<Mixer>().PlacesAreMuted = IsUnheard(1);
    }

    /// <summary>Ends what would go on for ever, but for the music.</summary>
    public void StopLoops()
    {
        for (int i = 1; i < sources.Length; i++)
            if (sources[i].Loop)
                sources[i].Stop();
    }

    protected override void OnAwake()
    {
        for (int i = 0; i < sources.Length; i++)
        {
            sources[i] = Object.Add<AudioSource>();
            SetVolume(i, 1);
        }
        sources[0].StepsBack = true;
        FollowMute();
        StayWithStartUpObject();
    }

    public int PlayClip(AudioClip clip, bool loop) => PlayClip(clip, All, loop, 1);

    /// <summary>Swells to full volume over that time.</summary>
    public int PlayClip(AudioClip clip, bool loop, float time)
    {
        int channel = Array.FindIndex(sources, static s => !s.IsPlaying);
        if (channel < 0)
            return channel;
        Start(channel, clip, loop, sources[channel].Volume);
        SetVolume(channel, 1, time);
        return channel;
    }

    /// <summary>The channel, or −1 when all in the mask are busy.</summary>
    public int PlayClip(AudioClip clip, int mask, bool loop, float volume)
    {
        for (int i = 0; i < sources.Length; i++)
            if ((mask & 1 << i) != 0 && !sources[i].IsPlaying)
                return Start(i, clip, loop, volume);
        return -1;
    }

    /// <summary>Takes the first channel of the mask, busy or not.</summary>
    public int PlayClipForce(AudioClip clip, int mask, bool loop, float volume)
    {
        for (int i = 0; i < sources.Length; i++)
            if ((mask & 1 << i) != 0)
                return Start(i, clip, loop, volume);
        return -1;
    }

    /// <summary>Whether the first channel that has this sound still plays it.</summary>
    public bool IsPlaying(string name, int mask)
    {
        for (int i = 0; i < sources.Length; i++)
            if ((mask & 1 << i) != 0 && Has(i, name))
                return sources[i].IsPlaying;
        return false;
    }

    public void Stop(string name)
    {
        for (int i = 0; i < sources.Length; i++)
            if (Has(i, name))
                sources[i].Stop();
    }

    public void StopClip(AudioClip clip)
    {
        foreach (AudioSource source in sources)
            if (source.Clip == clip)
                source.Stop();
    }

    public void StopChannel(int channel)
    {
        if ((uint)channel < (uint)sources.Length)
            sources[channel].Stop();
    }

    /// <summary>Those in the mask play on.</summary>
    public void StopAllExcept(int mask)
    {
        for (int i = 0; i < sources.Length; i++)
            if ((mask & 1 << i) == 0)
                sources[i].Stop();
    }

    public void SetVolume(int channel, float volume)
    {
        fades[channel] = new Fade { From = volume, To = volume };
        sources[channel].Volume = volume;
    }

    /// <summary>Over so many scaled seconds.</summary>
    public void SetVolume(int channel, float volume, float time)
    {
        if (time > 0)
        {
            fades[channel] = new Fade { From = sources[channel].Volume, To = volume, Start = Time.Now, Seconds = time };
            return;
        }
        SetVolume(channel, volume);
        if (volume <= 0)
            sources[channel].Stop();
    }

    /// <summary>Of every channel that has this clip.</summary>
    public void SetVolume(AudioClip clip, float volume, float time = 0)
    {
        for (int i = 0; i < sources.Length; i++)
            if (sources[i].Clip == clip)
                SetVolume(i, volume, time);
    }

    protected override void Tick()
    {
        for (int i = 0; i < sources.Length; i++)
        {
            ref Fade fade = ref fades[i];
            if (fade.Seconds <= 0 || !sources[i].IsPlaying)
                continue;
            float way = Math.Min((Time.Now - fade.Start) / fade.Seconds, 1);
            sources[i].Volume = fade.From + (fade.To - fade.From) * way;
            if (way < 1)
                continue;
            fade.Seconds = 0;
            if (fade.To <= 0)
                sources[i].Stop();
        }
    }

    private int Start(int channel, AudioClip clip, bool loop, float volume)
    {
        AudioSource source = sources[channel];
        source.Stop();
        (source.Clip, source.Loop, source.IsMuted) = (clip, loop, IsUnheard(channel));
        SetVolume(channel, volume);
        source.Play();
        return channel;
    }

    private bool IsUnheard(int channel) => silent || channel > 0 && !SoundManager.Instance.IsSoundOn;

    private bool Has(int channel, string name) => sources[channel].Clip is { } clip && clip.Name.Equals(name, StringComparison.OrdinalIgnoreCase);
}
