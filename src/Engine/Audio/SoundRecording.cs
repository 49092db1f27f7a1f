/*
 * Stands in for a sound card and mixes in step with the world's ticks instead of real time. In
 * each tick Follow adds every voice to one buffer through Mix and measures its energy; EndTick
 * then limits the buffer, appends it to the recording and updates the notes. Tracks live as long
 * as their voices, notes stay. Save writes the mix as a WAV file and the notes as text.
 */
using System.Globalization;
using System.Text;
using Raylib_cs;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Audio;

/// <summary>
/// Mixes what a sound card would play, however fast the world is stepped, and notes of each sound how loud it is and how far it stands
/// out of the rest.
/// </summary>
public sealed class SoundRecording : ISoundOutput
{
    /// <summary>
    /// Frames in a tick, rounded to the nearest: a tick of 1/60 s would give 800.
    /// </summary>
    private const int Rate = 48000, TickFrames = (int)(Rate * Clock.TickLength + 0.5f);

    /// <summary>The ear adds up about a tenth of a second.</summary>
    private const int WindowTicks = 6;

    private readonly Dictionary<string, Pcm> files = [];
    private readonly List<Track> tracks = [];
    private readonly List<float> mixed = [];
    private readonly List<Note> notes = [];
    private Limiter limiter;
    /// <summary>
    /// The tick being mixed, left and right in turn. Voices add to it, so EndTick has to clear it.
    /// </summary>
    private float[] tick = new float[TickFrames * 2];
    /// <summary>
    /// Gives a note its time and, modulo WindowTicks, the slot of the energy window that is written
    /// now.
    /// </summary>
    private int ticks;

    /// <summary>One sound that was played. Loudness is its loudest tenth of a second in LUFS, and what else was heard in that moment.</summary>
    public sealed record Note(float Time, string Name, string File, bool Loop)
    {
        public float Seconds { get; internal set; }
        public float Loudness { get; internal set; } = Silence;
        public float Rest { get; internal set; } = Silence;
    }

    public const float Silence = -99;

    private sealed record Pcm(short[] Samples, int Channels, float Rate)
    {
        public int Frames => Samples.Length / Channels;
        /// <summary>
        /// Beyond the end there is silence. The remainder lets a mono file answer for both sides:
        /// channel 1 of 1 becomes channel 0.
        /// </summary>
        public float At(int frame, int channel) => frame < Frames ? Samples[frame * Channels + channel % Channels] / 32768f : 0;
    }

    private sealed class Track(Note note, Pcm pcm)
    {
        public readonly Note Note = note;
        public readonly Pcm Pcm = pcm;
        /// <summary>
        /// One slot for each of the last ticks; their sum is the mean energy over the window.
        /// </summary>
        public readonly float[] Energy = new float[WindowTicks];
        /// <summary>
        /// In frames of the file, with a fraction, as pitch and sample rate seldom give whole
        /// steps.
        /// </summary>
        public double Place;
        /// <summary>
        /// Must not be readonly: Pass would then change a copy, and the filter would forget its
        /// state.
        /// </summary>
        public EarCurve Ear;
        public bool HasEnded;
    }

    /// <summary>How the ear weighs low and high, after ITU-R BS.1770.</summary>
    private struct EarCurve
    {
        /// <summary>
        /// What two filters in a row remember of earlier samples: a shelf that lifts the high, then
        /// one that takes away the low. The factors hold for 48 kHz, so Rate can't change without
        /// them.
        /// </summary>
        private float a1, a2, b1, b2;

        public float Pass(float x)
        {
            float shelf = 1.53512486f * x + a1;
            a1 = -2.69169619f * x + 1.69065929f * shelf + a2;
            a2 = 1.19839281f * x - 0.73248077f * shelf;
            float high = shelf + b1;
            b1 = -2 * shelf + 1.99004745f * high + b2;
            b2 = shelf - 0.99007225f * high;
            return high;
        }
    }

    internal SoundRecording() { }

    /// <summary>Both sides in turn, from -1 to 1; what lies beyond is cut off by a sound card.</summary>
    public IReadOnlyList<float> Samples => mixed;

    /// <summary>In the order in which they began.</summary>
    public IReadOnlyList<Note> Notes => notes;

    public float Peak => mixed.Count == 0 ? 0 : mixed.Max(MathF.Abs);

    void ISoundOutput.Follow(Voice voice)
    {
        if (voice.Handle is not Track track)
        {
            if (voice.IsPaused || voice.HasEnded)
                return;
            Note note = new(ticks * Clock.TickLength, voice.Clip.Name, Path.GetFileName(voice.File), voice.Loop);
            notes.Add(note);
            track = new Track(note, Read(voice.File));
            // It may have begun before the recording.
            track.Place = voice.Position > 0.1f ? voice.Position * track.Pcm.Rate : 0;
            tracks.Add(track);
            voice.Handle = track;
        }
        if (!voice.IsPaused && !voice.HasEnded)
            Mix(track, voice);
        else
            track.Energy[ticks % WindowTicks] = 0;
        // The track stays in the list until EndTick, so that its last ticks still count in the
        // sums.
        if (!voice.HasEnded)
            return;
        track.HasEnded = true;
        // The mixer gives the voice out again, and the next sound needs a track of its own.
        voice.Handle = null;
    }

    void ISoundOutput.EndTick()
    {
        limiter.Pass(tick);
        mixed.AddRange(tick);
        Array.Clear(tick);
        // Energies are taken before the limiter, so loudness tells how a sound was played, not how
        // far the mix was turned down.
        float all = tracks.Sum(static t => t.Energy.Sum());
        foreach (Track track in tracks)
        {
            float own = track.Energy.Sum(), loudness = Lufs(own);
            // Rest belongs to the same window as the loudest moment, so both change together.
            if (loudness > track.Note.Loudness)
                (track.Note.Loudness, track.Note.Rest) = (loudness, Lufs(all - own));
        }
        tracks.RemoveAll(static t => t.HasEnded);
        // Last, since all slots of this tick are found by the old count.
        ticks++;
    }

    void ISoundOutput.Hold(bool held) { }

    /// <summary>The sound as a WAV file, and beside it a list of what was played.</summary>
    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using BinaryWriter file = new(File.Create(path));
        int bytes = mixed.Count * sizeof(short);
        file.Write("RIFF"u8);
        // The size of all that follows this number: 36 bytes of header and the samples.
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        // Plain PCM, then two channels, the rate, 192000 bytes a second, 4 bytes a frame and 16
        // bits a sample.
        file.Write((short)1);
        file.Write((short)2);
        file.Write(Rate);
        file.Write(Rate * 2 * sizeof(short));
        file.Write((short)(2 * sizeof(short)));
        file.Write((short)(8 * sizeof(short)));
        file.Write("data"u8);
        file.Write(bytes);
        foreach (float sample in mixed)
            file.Write((short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue));
        File.WriteAllText(Path.ChangeExtension(path, ".txt"), List());
    }

    public void Dispose() { }

    private string List()
    {
        StringBuilder list = new("   time  seconds  loudness   above the rest\n");
        // A sound heard alone has a rest of -99, so the distance is capped: -20 against -99 would
        // be 79 and is shown as +60.0.
        foreach (Note n in notes)
            list.Append(CultureInfo.InvariantCulture, $"{n.Time,7:0.00}  {(n.Loop ? "   loop" : $"{n.Seconds,7:0.00}")}  {n.Loudness,8:0.0}  {Math.Min(n.Loudness - n.Rest, 60),7:+0.0;-0.0}  {n.Name} ({n.File})\n");
        // The floor of 1e-5 keeps the logarithm finite: a silent recording shows -100 dB.
        list.Append(CultureInfo.InvariantCulture, $"loudest sample {20 * MathF.Log10(Math.Max(Peak, 1e-5f)):0.0} dB, {mixed.Count(static s => MathF.Abs(s) > 1)} cut off\n");
        return list.ToString();
    }

    private void Mix(Track track, Voice voice)
    {
        (float left, float right) = SoundCard.LevelsOf(voice);
        Pcm pcm = track.Pcm;
        // A file of 44100 Hz at pitch 1 moves on by 0.91875 of its frames for each one of the mix.
        double step = voice.PlayedPitch * pcm.Rate / Rate;
        float energy = 0;
        for (int i = 0; i < tick.Length; i += 2)
        {
            int frame = (int)track.Place;
            float way = (float)(track.Place - frame);
            // Between two frames the value is blended: at 10.25 it is three quarters of frame 10
            // and one of frame 11.
            float l = pcm.At(frame, 0) * (1 - way) + pcm.At(frame + 1, 0) * way, r = pcm.At(frame, 1) * (1 - way) + pcm.At(frame + 1, 1) * way;
            (l, r) = (l * left, r * right);
            tick[i] += l;
            tick[i + 1] += r;
            float heard = track.Ear.Pass((l + r) / 2);
            // Both sides are weighed as their average and counted twice, which for equal sides is
            // the sum of their squares.
            energy += 2 * heard * heard;
            track.Place += step;
            // Subtracting keeps the fraction, so that a loop doesn't drift: 1000.4 of 1000 frames
            // goes on at 0.4.
            if (voice.Loop && track.Place >= pcm.Frames)
                track.Place -= pcm.Frames;
        }
        // The mean of this tick, divided once more so that the slots add up to the mean of the
        // window.
        track.Energy[ticks % WindowTicks] = energy / TickFrames / WindowTicks;
        track.Note.Seconds += Clock.TickLength;
    }

    /// <summary>
    /// An energy of 0.01 gives -20.7. The limit keeps zero, and what rounding leaves of a
    /// difference, away from the logarithm.
    /// </summary>
    private static float Lufs(float energy) => energy > 1e-9f ? -0.691f + 10 * MathF.Log10(energy) : Silence;

    private unsafe Pcm Read(string file)
    {
        if (files.TryGetValue(file, out Pcm? known))
            return known;
        // In sixteen bits, as the sound card's files are.
        Wave wave = Raylib.LoadWaveFromMemory(".ogg", ContentFile.Read(file));
        // Copied, because the wave's memory is freed just below.
        short[] samples = new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
        known = new Pcm(samples, (int)wave.Channels, wave.SampleRate);
        Raylib.UnloadWave(wave);
        files.Add(file, known);
        return known;
    }
}
