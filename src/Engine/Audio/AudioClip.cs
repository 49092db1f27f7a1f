using Windage.Engine.Assets;

namespace Windage.Engine.Audio;

/// <summary>A sound by name, with all its variants.</summary>
public sealed class AudioClip
{
    /// <summary>Longer ones are read from disk while they play.</summary>
    private const float LongestWhole = 12;

    static AudioClip()
    {
        Resources.Register(new AssetKind<AudioClip>("sounds", [".ogg"], Read) { FileOf = name => SoundNames.FilesOf(name).FirstOrDefault() });
        Resources.FileChanged += static _ => SoundNames.Forget();
    }

    private int last;

    private AudioClip(string name, Variant[] variants) => (Name, Variants) = (name, variants);

    public string Name { get; }

    /// <summary>Seconds of the longest variant; known without a sound card.</summary>
    public float Length => Variants.Max(v => v.Length);

    public IReadOnlyList<Variant> Variants { get; }
    internal bool IsStreamed => Variants[0].Length > LongestWhole;

    public sealed record Variant(string File, float Length);

    /// <summary>Any variant but the one played last.</summary>
    public Variant Pick(Random chance)
    {
        if (Variants.Count > 1)
            last = (last + 1 + chance.Next(Variants.Count - 1)) % Variants.Count;
        return Variants[last];
    }

    public override string ToString() => Name;

    private static AudioClip Read(string name, string file) =>
        new(name, [.. SoundNames.FilesOf(name).Select(f => new Variant(f, OggFile.LengthOf(f)))]);
}
