namespace Windage.Engine.Audio;

/// <summary>One sound that plays. Its time is the world's, so it ends at the same moment with and without a sound card.</summary>
internal sealed class Voice
{
    /// <summary>Seconds in which one that is stopped fades: cut off, it would click.</summary>
    private const float FadeOut = 0.05f;

    private AudioClip.Variant variant = null!;
    private float detune, falls;

    public AudioClip Clip { get; private set; } = null!;
    public bool Loop { get; private set; }
    public string File => variant.File;

    /// <summary>Read from disk while it plays: long sounds, and loops, which must join without a gap.</summary>
    public bool IsStreamed => Loop || Clip.IsStreamed;

    public float Volume { get; set; } = 1;

    /// <summary>Its place among the other sounds.</summary>
    public Balance Balance { get; private set; }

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

    /// <summary>What is left of the music while it plays; its end dies away under it.</summary>
    public float Room => Volume > 0 && Position < variant.Length * 0.6f ? Balance.Room : 1;

    /// <summary>A voice that nobody needs any more plays another sound.</summary>
    public void Begin(AudioClip clip, bool loop, float from, Random chance)
    {
        (Clip, Loop, variant, Position) = (clip, loop, clip.Pick(chance), from);
        Balance = SoundNames.BalanceOf(clip.Name);
        // A little off each time, or a row of shots sounds like a machine.
        float drift = Balance.Drift ?? (clip.Variants.Count > 1 ? 0.04f : 0);
        detune = 1 + (chance.NextSingle() * 2 - 1) * drift;
        (Volume, Share, Pitch, Pan, falls, IsPaused, HasEnded) = (1, 1, 1, 0, 0, false, false);
    }

    public void Advance(float seconds)
    {
        if (IsPaused || HasEnded)
            return;
        if (falls > 0)
        {
            Volume -= falls * seconds / FadeOut;
            HasEnded = Volume <= 0;
        }
        Position += seconds * PlayedPitch;
        if (Position < variant.Length)
            return;
        if (Loop)
            Position %= variant.Length;
        else
            HasEnded = true;
    }

    /// <summary>Whoever played it forgets it now.</summary>
    public void End()
    {
        falls = Volume;
        HasEnded |= IsPaused || Volume <= 0;
    }
}
