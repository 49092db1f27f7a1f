using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Windage.Engine.Scene;

namespace Windage.Engine.Assets;

/// <summary>
/// Assets by path without extension, letter case ignored. A missing one gives none and one log line; a broken one gives the
/// kind's stand-in and one line that says what is wrong. Loaded assets are shared by all worlds of the process.
/// </summary>
public static class Resources
{
    private static readonly ConcurrentDictionary<Type, IAssetKind> Kinds = new();
    private static readonly ConcurrentDictionary<(Type, string), Kept> Loaded = new();

    /// <summary>While <see cref="LetGo"/> runs: what it has let go of, if somebody holds it still.</summary>
    private static readonly ConcurrentDictionary<(Type, string), WeakReference> Loose = new();
    private static volatile int round;
    private static readonly ConcurrentDictionary<string, bool> Complained = new(StringComparer.OrdinalIgnoreCase);
    private static int jobs;
    private static readonly Lazy<ContentFolder> Folder = new(ContentFolder.Locate);

    public static ContentFolder Content => Folder.Value;

    static Resources() => Register(new AssetKind<Template>("templates", [".xml"], TemplateReader.Read) { Large = static t => t.IsLarge });

    /// <summary>Makes a kind of asset loadable. The engine's kinds register themselves on first use of their class.</summary>
    public static void Register<T>(AssetKind<T> kind) where T : class => Kinds[typeof(T)] = kind;

    public static T? Load<T>(string path) where T : class
    {
        T? asset = Find<T>(path);
        // A broken one has had its line already.
        if (asset is null && path.Length > 0 && !Exists<T>(path) && Complained.TryAdd($"{typeof(T).Name} {path}", true))
            Log.Warn($"no {typeof(T).Name.ToLowerInvariant()} '{path}'");
        return asset;
    }

    /// <summary>Like <see cref="Load{T}"/>, but says nothing when there is none.</summary>
    public static T? Find<T>(string path) where T : class
    {
        if (path.Length == 0)
            return null;
        string name = Content.Resolve(path);
        Kept kept = Loaded.GetOrAdd((typeof(T), name.ToLowerInvariant()), static (key, name) => new Kept(() => Loose.GetValueOrDefault(key)?.Target ?? KindOf(key.Item1).Read(name)), name);
        kept.AskedIn = round;
        return (T?)kept.Value;
    }

    /// <summary>An asset, and the last <see cref="round"/> in which somebody asked for it.</summary>
    private sealed class Kept : Lazy<object?>
    {
        public Kept(Func<object?> read) : base(read) { }
        public Kept(object? asset) : base(asset) { }

        public int AskedIn { get; set; } = round;
    }

    /// <summary>
    /// Lets go of large assets that nobody holds and nobody has asked for since the time before: a level keeps what the next one shares with it.
    /// </summary>
    /// <param name="collect">Finds out what nobody holds.</param>
    public static void LetGo(Action collect)
    {
        Loosen();
        collect();
        foreach (var (key, loose) in Loose)
        {
            if (loose.Target is { } held)
                Loaded.TryAdd(key, new Kept(held));
            Loose.TryRemove(key, out _);
        }
        round++;
    }

    // By itself, so that nothing here holds them while they are collected.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Loosen()
    {
        foreach (var (key, kept) in Loaded)
        {
            if (kept.AskedIn == round || !kept.IsValueCreated || kept.Value is not { } asset || !KindOf(key.Item1).IsLarge(asset))
                continue;
            Loose[key] = new WeakReference(asset);
            Loaded.TryRemove(key, out _);
        }
    }

    public static bool Exists<T>(string path) where T : class => path.Length > 0 && KindOf(typeof(T)).Has(Content.Resolve(path));

    /// <summary>Reads on a worker thread; wait for it in a routine.</summary>
    public static AssetLoad<T> LoadAsync<T>(string path) where T : class
    {
        AssetLoad<T> load = new();
        Work(() =>
        {
            T? asset = null;
            try
            {
                asset = Load<T>(path);
                (asset as Template)?.Prepare();
            }
            finally
            {
                load.Finish(asset);
            }
        });
        return load;
    }

    /// <summary>Runs a part of a load on a worker thread, where the world that asked is the current one.</summary>
    public static void Work(Action job)
    {
        World? world = World.Exists ? World.Current : null;
        Interlocked.Increment(ref jobs);
        ThreadPool.QueueUserWorkItem(_ =>
        {
            world?.Enter();
            try
            {
                job();
            }
            catch (Exception e)
            {
                Log.Error($"a load failed: {e}");
            }
            finally
            {
                World.Leave();
                Interlocked.Decrement(ref jobs);
            }
        });
    }

    /// <summary>Waits until no load is under way: for whoever steps a world faster than files are read.</summary>
    public static void FinishLoads()
    {
        while (Volatile.Read(ref jobs) > 0)
            Thread.Sleep(1);
    }

    /// <summary>A file can't be read and nothing stands in for it: the line that the log got. Told on any thread.</summary>
    public static event Action<string>? Broken;

    internal static void TellBroken(string line) => Broken?.Invoke(line);

    /// <summary>For files that are no assets by themselves.</summary>
    internal static void Complain(ContentException mistake)
    {
        Log.Error(mistake.Message);
        TellBroken(mistake.Message);
    }

    /// <summary>A content file was edited while the game runs; its path below the content folder. For those who keep files in a form of their own.</summary>
    public static event Action<string>? FileChanged;

    /// <summary>Reads the loaded assets that may come from this file again; gives each old one with its successor.</summary>
    internal static List<(object Old, object New)> Renew(string file)
    {
        FileChanged?.Invoke(file);
        string full = Path.Combine(Content.Root, file);
        return Renew((type, name) => KindOf(type) is var kind && kind.Keeps(file) && (kind.Locate(name) ?? full) == full);
    }

    internal static List<(object Old, object New)> RenewAll<T>() => Renew((type, _) => type == typeof(T));

    private static List<(object Old, object New)> Renew(Func<Type, string, bool> isMeant)
    {
        List<(object, object)> renewed = [];
        foreach (var (key, loaded) in Loaded)
        {
            if (!loaded.IsValueCreated || !isMeant(key.Item1, key.Item2))
                continue;
            Kept fresh = new(KindOf(key.Item1).Read(key.Item2));
            // While an edit can't be read, the last good one stays in use.
            if (loaded.Value is not null && fresh.Value is null)
                continue;
            Loaded[key] = fresh;
            if (loaded.Value is { } old && fresh.Value is { } made)
                renewed.Add((old, made));
        }
        Complained.Clear();
        return renewed;
    }

    /// <summary>Forgets one asset, or all of them, so that the next load reads the file again.</summary>
    public static void Forget(string? path = null)
    {
        string? name = path is null ? null : Content.Resolve(path);
        foreach (var key in Loaded.Keys)
            if (name is null || key.Item2.Equals(name, StringComparison.OrdinalIgnoreCase))
                Loaded.TryRemove(key, out _);
        Complained.Clear();
    }

    /// <summary>Called after a scene was replaced: kinds with large assets let go of those nobody holds.</summary>
    public static void ReleaseUnused()
    {
        foreach (IAssetKind kind in Kinds.Values)
            kind.ReleaseUnused();
    }

    private static IAssetKind KindOf(Type type)
    {
        if (!Kinds.TryGetValue(type, out IAssetKind? kind))
        {
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            if (!Kinds.TryGetValue(type, out kind))
                throw new InvalidOperationException($"{type.Name} is no kind of asset: its static constructor registers none");
        }
        return kind;
    }
}

internal interface IAssetKind
{
    string? Locate(string name);
    bool Has(string name);
    bool Keeps(string file);
    object? Read(string name);
    void ReleaseUnused();
    bool IsLarge(object asset);
}

/// <summary>How one kind of asset is found and read.</summary>
/// <param name="folder">Below the content folder.</param>
/// <param name="extensions">Tried in order.</param>
/// <param name="read">Gets the asset's name and its file.</param>
public sealed class AssetKind<T>(string folder, string[] extensions, Func<string, string, T> read) : IAssetKind where T : class
{
    /// <summary>What stands in for a broken file, so that the mistake is seen and play goes on.</summary>
    public Func<T>? StandIn { get; init; }
    public Action? Release { get; init; }

    /// <summary>Worth reading again some day rather than keeping it for good.</summary>
    public Func<T, bool>? Large { get; init; }

    /// <summary>Gives assets that no single file holds, such as one picture of an atlas.</summary>
    public Func<string, T?>? Other { get; init; }

    /// <summary>Finds the file where the name alone does not tell it.</summary>
    public Func<string, string?>? FileOf { get; init; }

    public string? Locate(string name)
    {
        if (FileOf is not null)
            return FileOf(name);
        foreach (string extension in extensions)
            if (Resources.Content.Find($"{folder}/{name}{extension}") is { } file)
                return file;
        return null;
    }

    public bool Keeps(string file) => file.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase);
    public bool Has(string name) => Locate(name) is not null || Other?.Invoke(name) is not null;

    public object? Read(string name)
    {
        if (Locate(name) is not { } file)
            return Other?.Invoke(name);
        try
        {
            return read(name, file);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            string line = e is ContentException ? e.Message : $"{file}: {e.Message}";
            Log.Error(line);
            if (StandIn is null)
                Resources.TellBroken(line);
            return StandIn?.Invoke();
        }
    }

    public void ReleaseUnused() => Release?.Invoke();
    public bool IsLarge(object asset) => Large?.Invoke((T)asset) == true;
}

/// <summary>An asset on its way. It arrives in a later frame than it was asked for, however quickly it is read: what a game does must not hang on that.</summary>
public sealed class AssetLoad<T> : IWaitable where T : class
{
    private readonly int askedIn = World.Exists ? World.Current.Clock.Frame : -1;
    private volatile bool done;

    public T? Asset { get; private set; }
    public float Progress => IsDone ? 1 : 0;
    public bool IsDone => done && !(World.Exists && World.Current.Clock.Frame == askedIn);

    internal void Finish(T? asset)
    {
        Asset = asset;
        done = true;
    }
}

/// <summary>A mistake in a content file, with its place: "file(line): what is wrong".</summary>
public sealed class ContentException(string file, int line, string problem) : Exception($"{file}({line}): {problem}")
{
    public int Line { get; } = line;
}
