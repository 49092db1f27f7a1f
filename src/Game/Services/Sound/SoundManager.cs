using System.Collections;
using Windage.Engine.Assets;
using Windage.Engine.Audio;

namespace Windage.Services.Sound;

/// <summary>
/// Plays and stops sounds by name, as far as the player lets them sound. Music has channel 0, effects share the other seven; a sound
/// starts in the frame after its file is read.
/// </summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    private const int Music = 1, Effects = 254;

    private readonly Dictionary<string, AudioClip> known = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<Request> awaited = [];

    private static SoundEngine Engine => SoundEngine.Instance;

    /// <summary>The player's choice; what it silences stops at once.</summary>
    public MuteType Muted
    {
        get => (MuteType)PlayerProxy.Instance.MuteType is >= MuteType.None and <= MuteType.ALL and var known ? known : MuteType.None;
        set
        {
            PlayerProxy.Instance.MuteType = (short)value;
            if (value.check(MuteType.SoundEff))
                Engine.StopChannels(Effects);
        }
    }

    public bool IsSoundOn => !Muted.check(MuteType.SoundEff);

    /// <summary>An effect takes a free channel, or is left out when there is none; music replaces what plays.</summary>
    /// <param name="musk">What kind of sound it is.</param>
    public void Play([Names<AudioClip>] string name, MuteType musk = MuteType.SoundEff, bool loop = false, float volume = 1)
    {
        if (Muted.check(musk))
            return;
        Request request = new(name, musk, loop, volume);
        if (known.TryGetValue(name, out AudioClip? clip))
            Play(clip, request);
        else
            RoutineProvider.Instance.StartRoutine(LoadAndPlay(request));
    }

    public void PlayBGM([Names<AudioClip>] string bgmName, bool loop = true) => Play(bgmName, MuteType.BG, loop);

    /// <summary>A sound that the caller holds already, at once.</summary>
    public void PlayClip(AudioClip clip, bool loop, MuteType musk)
    {
        if (!Muted.check(musk))
            Engine.PlayClip(clip, Music | Effects, loop, 1);
    }

    public bool IsPlaying(string name) => Engine.IsPlaying(name, Effects);

    public void Stop(string name)
    {
        awaited.RemoveAll(r => r.Name == name);
        Engine.Stop(name);
    }

    public void Stop(int layer)
    {
        if (layer is >= 0 and < SoundEngine.AUDIO_SOURCE_MAX_COUNT)
            Engine.StopChannels(1 << layer);
    }

    public void StopAll()
    {
        awaited.Clear();
        Engine.StopChannels(Music | Effects);
    }

    /// <summary>Channel 0 is the music. Nothing fades while effects are muted.</summary>
    public void FadeOutSound(int layer, float fade)
    {
        if (IsSoundOn && layer is >= 0 and < SoundEngine.AUDIO_SOURCE_MAX_COUNT)
            Engine.SetVolume(layer, 0, fade);
    }

    private IEnumerator LoadAndPlay(Request request)
    {
        if (request.IsMusic)
            awaited.RemoveAll(static r => r.IsMusic);
        awaited.Add(request);
        AssetLoad<AudioClip> load = Resources.LoadAsync<AudioClip>(request.Name);
        yield return load;
        if (load.Asset is { } clip)
            known[request.Name] = clip;
        // It may have been stopped, muted or replaced before its file was read.
        if (awaited.Remove(request) && load.Asset is not null && !Muted.check(request.Kind))
            Play(load.Asset, request);
    }

    private static void Play(AudioClip clip, Request request)
    {
        if (request.IsMusic)
            Engine.PlayClipForce(clip, Music, request.Loop, request.Volume);
        else
            Engine.PlayClip(clip, Effects, request.Loop, request.Volume);
    }

    private sealed class Request(string name, MuteType kind, bool loop, float volume)
    {
        public readonly string Name = name;
        public readonly MuteType Kind = kind;
        public readonly bool Loop = loop;
        public readonly float Volume = volume;
        public bool IsMusic => !Kind.check(MuteType.SoundEff);
    }
}
