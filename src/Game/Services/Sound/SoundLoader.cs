using System.Collections;
using Windage.Engine.Audio;

namespace Windage.Services.Sound;

/// <summary>Loads sounds by name, and keeps those that it is asked to.</summary>
public sealed class SoundLoader : Singleton<SoundLoader>
{
    private const string SoundFolder = "Sound/";

    private readonly Dictionary<string, AudioClip?> container = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether it is kept, so that <see cref="Load"/> reads no file.</summary>
    public bool Has(string name) => container.ContainsKey(name);

    /// <summary>Whether there is a file for the name.</summary>
    public static bool Exists(string name) => Resources.Exists<AudioClip>(SoundFolder + name);

    /// <summary>None for a name without a sound.</summary>
    public AudioClip? Load(string name, ResCacheMode mode)
    {
        bool keeps = mode.IsSet(ResCacheMode.Cache);
        if (keeps && container.TryGetValue(name, out AudioClip? known))
            return known;
        AudioClip? clip = Resources.Load<AudioClip>(SoundFolder + name);
        if (keeps)
            container[name] = clip;
        return clip;
    }

    /// <summary>Calls back with the clip and its path, at once when it is kept; never for a name without a sound.</summary>
    public Routine LoadAsync(string name, ResCacheMode mode, Action<AudioClip, string>? jobDone)
    {
        return RoutineProvider.Instance.StartRoutine(Run());

        IEnumerator Run()
        {
            string path = SoundFolder + name;
            bool keeps = mode.IsSet(ResCacheMode.Cache);
            if (!keeps || !container.TryGetValue(name, out AudioClip? clip))
            {
                AssetLoad<AudioClip> load = Resources.LoadAsync<AudioClip>(path);
                yield return load;
                clip = load.Asset;
            }
            if (clip is null)
                yield break;
            if (keeps)
                container[name] = clip;
            jobDone?.Invoke(clip, path);
        }
    }
}
