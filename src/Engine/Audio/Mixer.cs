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

    /// <summary>Seconds in which music makes room for a sound that asks for it, and comes back.</summary>
    private const float StepBack = 0.15f, Return = 1.2f;

    /// <summary>What is left of the music at the moment.</summary>
    public float Room { get; private set; } = 1;

    /// <summary>Sounds that come from a place aren't heard: effects are muted.</summary>
    public bool PlacesAreMuted { get; set; }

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
        float room = 1;
        for (int i = 0; i < voices.Count; i++)
        {
            Voice voice = voices[i];
            voice.Advance(Clock.TickLength);
            room = Math.Min(room, voice.Room);
            output?.Follow(voice);
            if (voice.HasEnded)
                ended.Add(voice);
        }
        voices.RemoveAll(static v => v.HasEnded);
        output?.EndTick();
        Room = room < Room ? Math.Max(room, Room - Clock.TickLength / StepBack) : Math.Min(room, Room + Clock.TickLength / Return);
    }

    public void Dispose() => output?.Dispose();
}
