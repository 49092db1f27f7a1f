/*
 * Turns the state of voices into Raylib calls, tick by tick. Follow sends each voice to
 * FollowSample, FollowStream or, once it has ended, Stop; what Raylib needs for it hangs on the
 * voice's Handle as a Playing or a Stream. Three other threads take part: workers decode samples,
 * the feeder refills streams under the lock on their list, and the sound card's thread runs the
 * limiter over the finished mix.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Audio;

/// <summary>Makes voices heard. Short sounds are decoded once, on a worker thread; loops and long ones are streamed by a thread of their own, so that a busy game never tears them.</summary>
internal sealed class SoundCard : ISoundOutput
{
    /// <summary>
    /// 25,165,824 bytes, at 8 a frame about 65 seconds at 48 kHz. It is checked before a new sample
    /// is added, so the total can go above it.
    /// </summary>
    private const long MostMemory = 24 << 20;

    /// <summary>Raylib plays what is in the middle softer than its file, by 3 dB.</summary>
    private const float Middle = 1 / 0.6875f;

    /// <summary>
    /// Static because the callback that uses it has no instance. It carries its state from one
    /// buffer to the next, and only that callback touches it.
    /// </summary>
    private static Limiter limiter;

    /// <summary>
    /// By file. Workers fill the Sample they were given and leave the dictionary alone.
    /// </summary>
    private readonly Dictionary<string, Sample> samples = [];
    /// <summary>
    /// Shared with the feeder: hold the lock on this list for each access, and for calls on the
    /// music in it.
    /// </summary>
    private readonly List<Stream> streams = [];
    private readonly Thread feeder;
    private volatile bool closed;
    /// <summary>
    /// Counts requests, so that the smallest LastUse marks the sample unused for longest.
    /// </summary>
    private int uses;

    private sealed class Sample
    {
        public Sound Sound;
        /// <summary>
        /// Set last by the worker; as it is volatile, whoever sees it true also sees the finished
        /// Sound.
        /// </summary>
        public volatile bool Ready;
        /// <summary>
        /// Playing counts the aliases that still use this sound's data; above zero it must not be
        /// unloaded.
        /// </summary>
        public int Playing, LastUse;
        /// <summary>
        /// Zero until the worker has stored the sound.
        /// </summary>
        public long Bytes => Sound.FrameCount * 8L;
    }

    /// <summary>
    /// One voice's alias of a sample: the data is shared, while volume, pitch, pan and place are
    /// its own.
    /// </summary>
    private sealed class Playing(Sample sample, Sound sound)
    {
        public readonly Sample Sample = sample;
        public readonly Sound Sound = sound;
        public bool Paused;
        public (float, float, float) Set;
    }

    private sealed class Stream : IDisposable
    {
        public readonly Music Music;
        public bool Paused;
        public (float, float, float) Set;

        // Decoded while it plays, so it must stay where it is.
        private readonly GCHandle file;

        public Stream(string name, bool loops)
        {
            byte[] bytes = ContentFile.Read(name);
            file = GCHandle.Alloc(bytes, GCHandleType.Pinned);
            Music = Raylib.LoadMusicStreamFromMemory(".ogg", bytes);
            Music.Looping = loops;
        }

        public void Dispose()
        {
            // The array may be let go only after the music is unloaded, since Raylib decodes
            // straight from it.
            Raylib.StopMusicStream(Music);
            Raylib.UnloadMusicStream(Music);
            file.Free();
        }
    }

    private SoundCard()
    {
        feeder = new Thread(Feed) { IsBackground = true, Name = "Music" };
        feeder.Start();
    }

    /// <summary>None, and one line in the log, on a machine without sound.</summary>
    public static SoundCard? TryOpen()
    {
        // Must come before the device is opened, which is when the messages appear. Raylib's own
        // log is off for the same moment, so that a missing card leaves just the line below.
        HushAlsa();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("no sound card: the game is silent");
            return null;
        }
        // Enough for a third of a second without the feeder.
        Raylib.SetAudioStreamBufferSizeDefault(16384);
        LimitMix();
        return new SoundCard();
    }

    private static unsafe void LimitMix() => Raylib.AttachAudioMixedProcessor(&Limit);

    /// <summary>On the sound card's own thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Limit(void* samples, uint frames) => limiter.Pass(new Span<float>(samples, (int)frames * 2));

    /// <summary>On Linux the sound library writes a page of its own for each device that it doesn't find.</summary>
    private static unsafe void HushAlsa()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint alsa) && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)set)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    /// <summary>Brings what is heard in line with the voice.</summary>
    public void Follow(Voice voice)
    {
        // The mixer gives ended voices out again, so this last call has to free and clear the
        // Handle.
        if (voice.HasEnded)
            Stop(voice);
        else if (voice.IsStreamed)
            FollowStream(voice);
        else
            FollowSample(voice);
    }

    private void FollowSample(Voice voice)
    {
        if (voice.Handle is not Playing playing)
        {
            // Until the worker is done this is tried again in each tick, so a sound can start a
            // little late. A paused voice doesn't even ask for its file.
            if (voice.IsPaused || !SampleOf(voice.File, out Sample sample))
                return;
            playing = new Playing(sample, Raylib.LoadSoundAlias(sample.Sound));
            sample.Playing++;
            voice.Handle = playing;
            // Before the start, or the first moment would be heard with the alias's default volume
            // and pan.
            Set();
            Raylib.PlaySound(playing.Sound);
            return;
        }
        Set();
        if (playing.Paused != voice.IsPaused)
        {
            playing.Paused = voice.IsPaused;
            if (playing.Paused)
                Raylib.PauseSound(playing.Sound);
            else
                Raylib.ResumeSound(playing.Sound);
        }

        void Set()
        {
            var set = (voice.Volume, voice.PlayedPitch, voice.Pan);
            // Spares three Raylib calls in each tick for a voice that hasn't changed.
            if (set == playing.Set)
                return;
            playing.Set = set;
            Raylib.SetSoundVolume(playing.Sound, voice.Volume * Middle);
            Raylib.SetSoundPitch(playing.Sound, voice.PlayedPitch);
            Raylib.SetSoundPan(playing.Sound, ToPan(voice.Pan));
        }
    }

    private void FollowStream(Voice voice)
    {
        lock (streams)
        {
            if (voice.Handle is not Stream stream)
            {
                if (voice.IsPaused)
                    return;
                stream = new Stream(voice.File, voice.Loop);
                voice.Handle = stream;
                streams.Add(stream);
                Raylib.PlayMusicStream(stream.Music);
                // A voice that is already under way when its stream opens goes on from its place;
                // up to a tenth of a second counts as the start.
                if (voice.Position > 0.1f)
                    Raylib.SeekMusicStream(stream.Music, voice.Position);
            }
            var set = (voice.Volume, voice.PlayedPitch, voice.Pan);
            if (set != stream.Set)
            {
                stream.Set = set;
                Raylib.SetMusicVolume(stream.Music, voice.Volume * Middle);
                Raylib.SetMusicPitch(stream.Music, voice.PlayedPitch);
                Raylib.SetMusicPan(stream.Music, ToPan(voice.Pan));
            }
            if (stream.Paused != voice.IsPaused)
            {
                stream.Paused = voice.IsPaused;
                if (stream.Paused)
                    Raylib.PauseMusicStream(stream.Music);
                else
                    Raylib.ResumeMusicStream(stream.Music);
            }
        }
    }

    private void Stop(Voice voice)
    {
        if (voice.Handle is Playing playing)
        {
            Raylib.StopSound(playing.Sound);
            Raylib.UnloadSoundAlias(playing.Sound);
            playing.Sample.Playing--;
        }
        else if (voice.Handle is Stream stream)
        {
            // Taken out and unloaded under one lock, so that the feeder can't refill a stream that
            // is gone.
            lock (streams)
            {
                streams.Remove(stream);
                stream.Dispose();
            }
        }
        voice.Handle = null;
    }

    public void EndTick() { }

    /// <summary>Raylib counts from right to left.</summary>
    private static float ToPan(float pan) => 0.5f - pan / 2;

    /// <summary>What is left of a voice on each side once the sound card has placed it.</summary>
    public static (float Left, float Right) LevelsOf(Voice voice)
    {
        // In the middle each share is 0.5, and 0.5 * (3 - 0.25) / 2 = 0.6875, which Middle lifts
        // back to the full volume. A pan of 0.8 gives shares of 0.1 and 0.9: about 0.22 of the
        // volume on the left, 1.43 on the right.
        float pan = ToPan(voice.Pan);
        return (Level(pan), Level(1 - pan));

        float Level(float share) => voice.Volume * Middle * share * (3 - share * share) / 2;
    }

    private bool SampleOf(string file, out Sample sample)
    {
        if (!samples.TryGetValue(file, out sample!))
        {
            MakeRoom();
            // Entered before it is decoded, so that further requests find it and don't start the
            // work again.
            Sample fresh = sample = new Sample();
            samples.Add(file, fresh);
            Resources.Work(() =>
            {
                Wave wave = Raylib.LoadWaveFromMemory(".ogg", ContentFile.Read(file));
                fresh.Sound = Raylib.LoadSoundFromWave(wave);
                Raylib.UnloadWave(wave);
                fresh.Ready = true;
            });
        }
        sample.LastUse = ++uses;
        // A sound that couldn't be decoded is ready but not valid: it stays silent and isn't read
        // anew in each tick.
        return sample.Ready && Raylib.IsSoundValid(sample.Sound);
    }

    private void MakeRoom()
    {
        long held = 0;
        foreach (Sample sample in samples.Values)
            held += sample.Bytes;
        // Oldest use first, and only samples that are loaded and have no alias left.
        while (held > MostMemory && samples.Where(s => s.Value is { Ready: true, Playing: 0 }).MinBy(s => s.Value.LastUse) is { Key: not null } oldest)
        {
            held -= oldest.Value.Bytes;
            Raylib.UnloadSound(oldest.Value.Sound);
            samples.Remove(oldest.Key);
        }
    }

    /// <summary>
    /// Only the output is silenced; voices and streams keep their state.
    /// </summary>
    public void Hold(bool held) => Raylib.SetMasterVolume(held ? 0 : 1);

    private void Feed()
    {
        while (!closed)
        {
            lock (streams)
                foreach (Stream stream in streams)
                    Raylib.UpdateMusicStream(stream.Music);
            Thread.Sleep(40);
        }
    }

    public void Dispose()
    {
        closed = true;
        // The feeder calls Raylib, so it must be through before the device closes. That takes its
        // current round and a sleep of 40 ms at most.
        feeder.Join();
        Raylib.CloseAudioDevice();
    }
}
