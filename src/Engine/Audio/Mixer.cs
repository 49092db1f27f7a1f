using Windage.Engine.Scene;

namespace Windage.Engine.Audio;

/// <summary>All sounds of a world. It keeps their time; whoever opens a sound card lets them be heard.</summary>
public sealed class Mixer : IFrameEndPhase, IDisposable
{
    private readonly List<Voice> voices = [];

    /// <summary>Their sources still hold those that ended in this frame.</summary>
    private readonly List<Voice> ended = [], free = [];
    private ISoundOutput? output;
    private Random chance = Random.Shared;

    /// <summary>Lets this world be heard, when the machine has a sound card.</summary>
    public static void OpenCard(World world)
    {
        if (SoundCard.TryOpen() is not { } card)
            return;
        world.Shared<Mixer>().output = card;
        world.PauseChanged += card.Hold;
    }

    /// <summary>Keeps what is heard from now on, the same in each run.</summary>
    public static SoundRecording Record(World world)
    {
        SoundRecording recording = new();
        Mixer mixer = world.Shared<Mixer>();
        (mixer.output, mixer.chance) = (recording, new Random(1));
        return recording;
    }

    internal Voice Play(AudioClip clip, bool loop, float from = 0)
    {
        if (free.Count == 0)
            free.Add(new Voice());
        Voice voice = free[^1];
        free.RemoveAt(free.Count - 1);
        voice.Begin(clip, loop, from, chance);
        voices.Add(voice);
        return voice;
    }

    public void EndFrame()
    {
        free.AddRange(ended);
        ended.Clear();
        for (int i = 0; i < voices.Count; i++)
        {
            Voice voice = voices[i];
            voice.Advance(Clock.TickLength);
            output?.Follow(voice);
            if (voice.HasEnded)
                ended.Add(voice);
        }
        voices.RemoveAll(static v => v.HasEnded);
        output?.EndTick();
    }

    public void Dispose() => output?.Dispose();
}
