using Windage.Engine.Audio;

namespace Windage.Services.Sound;

/// <summary>
/// Plays and stops sounds by name, unless the player has muted them. Music has channel 0, effects share the other seven; a sound
/// starts in the frame after its file is read.
/// </summary>
public sealed class SoundManager : Singleton<SoundManager>
{
    private const int AUDIO_BGM_MUSK = 1, AUDIO_FX_MUSK = 254;
    private const float SwellTime = 0.5f;

    private readonly record struct Awaited(string Name, bool IsMusic, bool Loops, Routine Load);

    /// <summary>Sounds whose files are being read. They may be stopped or replaced before they are heard.</summary>
    private readonly List<Awaited> awaited = [];

    private static SoundEngine Engine => SoundEngine.Instance;

    /// <summary>The player's choice; what it silences is silent at once.</summary>
    public MuteType Muted
    {
        get => (MuteType)PlayerProxy.Instance.MuteType is >= MuteType.None and <= MuteType.ALL and var known ? known : MuteType.None;
        set
        {
            PlayerProxy.Instance.MuteType = (short)value;
            Engine.FollowMute();
        }
    }

    public bool IsSoundOn => !Muted.check(MuteType.SoundEff);

    /// <summary>
    /// An effect takes a free channel, or is left out when there is none; music replaces what plays. A muted effect that goes on until
    /// it is told to stop is there all the same, and heard once effects are switched on.
    /// </summary>
    /// <param name="musk">What kind of sound it is.</param>
    public void Play([Names<AudioClip>] string name, MuteType musk = MuteType.SoundEff, bool loop = false, float volume = 1) =>
        Play(name, musk, loop, volume, ResCacheMode.Cache);

    public void PlayBGM([Names<AudioClip>] string bgmName, bool loop = true) => Play(bgmName, MuteType.BG, loop, 1, ResCacheMode.No_Cache);

    /// <summary>The same, but music that plays already goes on, and swells again if it was fading.</summary>
    public void KeepBGM([Names<AudioClip>] string bgmName)
    {
        if (Engine.IsPlaying(bgmName, AUDIO_BGM_MUSK))
            Engine.SetVolume(0, 1, SwellTime);
        else
            PlayBGM(bgmName);
    }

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

    /// <summary>Ends the effects that would go on for ever, since what they belong to is gone.</summary>
    public void StopLoops()
    {
        Forget(static a => a is { Loops: true, IsMusic: false });
        Engine.StopLoops();
    }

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
        bool isMusic = !musk.check(MuteType.SoundEff);
        if (IsSkipped(musk, loop))
            return;
        Forget(isMusic ? static a => a.IsMusic || a.Load.IsDone : static a => a.Load.IsDone);
        // Most have been heard before, and some come in every moment of a battle.
        if (mode.IsSet(ResCacheMode.Cache) && SoundLoader.Instance.Has(name))
            Start(SoundLoader.Instance.Load(name, mode), isMusic, loop, volume);
        else
            LoadAndStart(name, musk, isMusic, loop, volume, mode);
    }

    private void LoadAndStart(string name, MuteType musk, bool isMusic, bool loop, float volume, ResCacheMode mode) =>
        awaited.Add(new Awaited(name, isMusic, loop, SoundLoader.Instance.LoadAsync(name, mode, (clip, _) =>
        {
            // The player may have muted it before its file was read.
            if (!IsSkipped(musk, loop))
                Start(clip, isMusic, loop, volume);
        })));

    private bool IsSkipped(MuteType musk, bool loop) => Muted.check(musk) && !(loop && musk == MuteType.SoundEff);

    private static void Start(AudioClip? clip, bool isMusic, bool loop, float volume)
    {
        if (clip is null)
            return;
        if (isMusic)
            Engine.PlayClipForce(clip, AUDIO_BGM_MUSK, loop, volume);
        else
            Engine.PlayClip(clip, AUDIO_FX_MUSK, loop, volume);
    }

    private void Forget(Predicate<Awaited> isMeant)
    {
        for (int i = awaited.Count - 1; i >= 0; i--)
            if (isMeant(awaited[i]))
            {
                awaited[i].Load.Stop();
                awaited.RemoveAt(i);
            }
    }
}
