using Windage.Engine.Assets;

namespace Windage.Engine.Audio;

/// <summary>A sound by name. Long ones are streamed.</summary>
public sealed class AudioClip
{
    static AudioClip() => Resources.Register(new AssetKind<AudioClip>("sounds", [".ogg"], (name, file) => new AudioClip(name, file, 0)));

    internal AudioClip(string name, string file, float length) => (Name, File, Length) = (name, file, length);

    public string Name { get; }
    public string File { get; }

    /// <summary>Seconds.</summary>
    public float Length { get; }
}
