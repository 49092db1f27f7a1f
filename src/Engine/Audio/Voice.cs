namespace Windage.Engine.Audio;

/// <summary>One sound that plays. Its time is the world's, so it ends at the same moment with and without a sound card.</summary>
internal sealed class Voice(AudioClip clip, bool loop)
{
    private readonly AudioClip.Variant variant = clip.Pick();

    // A little off each time, or a row of shots sounds like a machine.
    private readonly float detune = clip.Variants.Count > 1 ? 0.96f + Random.Shared.NextSingle() * 0.08f : 1;

    public AudioClip Clip { get; } = clip;
    public bool Loop { get; } = loop;
    public string File => variant.File;

    /// <summary>Read from disk while it plays: long sounds, and loops, which must join without a gap.</summary>
    public bool IsStreamed => Loop || Clip.IsStreamed;

    public float Volume { get; set; } = 1;

    /// <summary>Its own part of its source's volume.</summary>
    public float Share { get; set; } = 1;
    public float Pitch { get; set; } = 1;

    /// <summary>-1 left, 1 right.</summary>
    public float Pan { get; set; }
    public bool IsPaused { get; set; }

    /// <summary>Seconds into the sound.</summary>
    public float Position { get; set; }
    public bool HasEnded { get; private set; }

    /// <summary>What the sound card keeps for it.</summary>
    public object? Handle { get; set; }

    public float PlayedPitch => Pitch * detune;

    public void Advance(float seconds)
    {
        if (IsPaused || HasEnded)
            return;
        Position += seconds * PlayedPitch;
        if (Position < variant.Length)
            return;
        if (Loop)
            Position %= variant.Length;
        else
            HasEnded = true;
    }

    public void End() => HasEnded = true;
}
