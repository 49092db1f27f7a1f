using Windage.Engine.Assets;
using Windage.Engine.Audio;

namespace Windage.Services.Sound;

/// <summary>
/// Plays and stops sounds by name, unless the player has muted them. Music has channel 0, effects share the other seven; a sound
/// starts in the frame after its file is read.
/// </summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    private const int AUDIO_BGM_MUSK = 1, AUDIO_FX_MUSK = 254;

    /// <summary>Sounds whose files are being read. They may be stopped or replaced before they are heard.</summary>
    private readonly List<(string Name, bool IsMusic, Routine Load)> awaited = [];

    private static SoundEngine Engine => SoundEngine.Instance;

    /// <summary>The player's choice; what it silences stops at once.</summary>
    public MuteType Muted
    {
        get => (MuteType)PlayerProxy.Instance.MuteType is >= MuteType.None and <= MuteType.ALL and var known ? known : MuteType.None;
        set
        {
            PlayerProxy.Instance.MuteType = (short)value;
            if (value.check(MuteType.SoundEff))
                Engine.StopAllExcept(AUDIO_BGM_MUSK);
        }
    }

    public bool IsSoundOn => !Muted.check(MuteType.SoundEff);

    /// <summary>An effect takes a free channel, or is left out when there is none; music replaces what plays.</summary>
    /// <param name="musk">What kind of sound it is.</param>
    public void Play([Names<AudioClip>] string name, MuteType musk = MuteType.SoundEff, bool loop = false, float volume = 1) =>
        Play(name, musk, loop, volume, ResCacheMode.Cache);

    public void PlayBGM([Names<AudioClip>] string bgmName, bool loop = true) => Play(bgmName, MuteType.BG, loop, 1, ResCacheMode.No_Cache);

    /// <summary>A sound that the caller holds already, at once.</summary>
    public void PlayClip(AudioClip clip, bool loop, MuteType musk)
    {
        if (!Muted.check(musk))
            Engine.PlayClip(clip, loop);
    }

    public bool IsPlaying(string name) => Engine.IsPlaying(name, AUDIO_FX_MUSK);

    public void Stop(string name)
    {
        Forget(a => a.Name == name);
        Engine.Stop(name);
    }

    /// <summary>Whatever plays the file that the name stands for now.</summary>
    public void StopClip(string name) => SoundLoader.Instance.LoadAsync(name, ResCacheMode.No_Cache, static (clip, _) => Engine.StopClip(clip));

    public void Stop(int layer) => Engine.StopChannel(layer);

    public void StopAll()
    {
        Forget(static _ => true);
        Engine.StopAllExcept(0);
    }

    /// <summary>Channel 0 is the music. Nothing fades while effects are muted.</summary>
    public void FadeOutSound(int layer, float fade)
    {
        if (IsSoundOn && layer is >= 0 and < SoundEngine.AUDIO_SOURCE_MAX_COUNT)
            Engine.SetVolume(layer, 0, fade);
    }

    private void Play(string name, MuteType musk, bool loop, float volume, ResCacheMode mode)
    {
        if (Muted.check(musk))
            return;
        bool isMusic = !musk.check(MuteType.SoundEff);
        Forget(isMusic ? static a => a.IsMusic || a.Load.IsDone : static a => a.Load.IsDone);
        // Most have been heard before, and some come in every moment of a battle.
        if (mode.IsSet(ResCacheMode.Cache) && SoundLoader.Instance.Has(name))
            Start(SoundLoader.Instance.Load(name, mode), isMusic, loop, volume);
        else
            LoadAndStart(name, musk, isMusic, loop, volume, mode);
    }

    private void LoadAndStart(string name, MuteType musk, bool isMusic, bool loop, float volume, ResCacheMode mode) =>
        awaited.Add((name, isMusic, SoundLoader.Instance.LoadAsync(name, mode, (clip, _) =>
        {
            // The player may have muted it before its file was read.
            if (!Muted.check(musk))
                Start(clip, isMusic, loop, volume);
        })));

    private static void Start(AudioClip? clip, bool isMusic, bool loop, float volume)
    {
        if (clip is null)
            return;
        if (isMusic)
            Engine.PlayClipForce(clip, AUDIO_BGM_MUSK, loop, volume);
        else
            Engine.PlayClip(clip, AUDIO_FX_MUSK, loop, volume);
    }

    private void Forget(Predicate<(string Name, bool IsMusic, Routine Load)> isMeant)
    {
        for (int i = awaited.Count - 1; i >= 0; i--)
            if (isMeant(awaited[i]))
            {
                awaited[i].Load.Stop();
                awaited.RemoveAt(i);
            }
    }
}
