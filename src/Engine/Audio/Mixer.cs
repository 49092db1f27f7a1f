using Windage.Engine.Scene;

namespace Windage.Engine.Audio;

/// <summary>All sounds of a world. It keeps their time; whoever opens a sound card lets them be heard.</summary>
public sealed class Mixer : IFrameEndPhase, IDisposable
{
    private readonly List<Voice> voices = [];

    /// <summary>Their sources still hold those that ended in this frame.</summary>
    private readonly List<Voice> ended = [], free = [];
    private SoundCard? card;

    /// <summary>Lets this world be heard, when the machine has a sound card.</summary>
    public static void OpenCard(World world)
    {
        if (SoundCard.TryOpen() is not { } card)
            return;
        Mixer mixer = world.Shared<Mixer>();
        mixer.card = card;
        world.PauseChanged += card.Hold;
    }

    internal Voice Play(AudioClip clip, bool loop, float from = 0)
    {
        if (free.Count == 0)
            free.Add(new Voice());
        Voice voice = free[^1];
        free.RemoveAt(free.Count - 1);
        voice.Begin(clip, loop, from);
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
            card?.Follow(voice);
            if (voice.HasEnded)
                ended.Add(voice);
        }
        voices.RemoveAll(static v => v.HasEnded);
    }

    public void Dispose() => card?.Dispose();
}
