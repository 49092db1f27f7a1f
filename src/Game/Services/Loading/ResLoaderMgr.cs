using System.Collections;

namespace Windage.Services.Loading;

/// <summary>Loads what the game asks for by path, at once or over frames. Loads outlive the scene that began them.</summary>
public sealed partial class ResLoaderMgr : Singleton<ResLoaderMgr>, IDisposable
{
    private const string AB_Ext = ".ab";
    private const ResCacheMode Fresh = ResCacheMode.No_Cache | ResCacheMode.Template;

    // Opening a bundle is the first half of a load from it.
    private const float Opened = 0.5f;

    /// <summary>What was loaded, by the name that was asked for; null where nothing was found.</summary>
    private readonly Dictionary<string, object?> cache = [];

    /// <summary>Bundles that stay open until somebody closes them.</summary>
    private readonly Dictionary<string, Bundle?> assetCache = [];

    public ResLoaderMgr() => Resources.FileChanged += Renew;

    public Template? Load([Names<Template>] string name, ResCacheMode mode = Fresh) => Load<Template>(name, null, mode);

    public T? Load<T>(string name, string? assetName = null, ResCacheMode mode = Fresh) where T : class
    {
        bool keeps = !mode.IsSet(ResCacheMode.No_Cache);
        if (keeps && cache.TryGetValue(name, out object? kept))
            return kept as T;
        if (IsBundle(mode) && !assetCache.ContainsKey(name))
            assetCache.Add(name, loadOnlyAb(name));
        T? asset = Resources.Load<T>(IsBundle(mode) ? PathIn(name, assetName) : name);
        if (keeps)
            AddCache(asset, name);
        return asset;
    }

    public Routine LoadAsync([Names<Template>] string name, Action<Template> jobdone, Action? failed = null) => LoadAsync(name, null, Fresh, null, jobdone, failed);

    /// <summary>Calls one of the last two: in a later frame, or at once with what is kept.</summary>
    public Routine LoadAsync<T>(string name, string? assetName, ResCacheMode mode, Action<float>? progress, Action<T>? jobdone, Action? failed = null) where T : class
    {
        return RoutineProvider.Instance.StartRoutine(!mode.IsSet(ResCacheMode.No_Cache) && cache.TryGetValue(name, out object? kept)
            ? Answer(kept as T)
            : IsBundle(mode) ? LoadFromBundle() : LoadResource());

        IEnumerator LoadResource()
        {
            AssetLoad<T> load = Resources.LoadAsync<T>(name);
            do
            {
                progress?.Invoke(load.Progress);
                yield return null;
            }
            while (!load.IsDone);
            Keep(load.Asset);
            yield return Answer(load.Asset);
        }

        IEnumerator LoadFromBundle()
        {
            AssetLoad<Bundle> opening = Bundle.OpenAsync(FileOf(name));
            while (!opening.IsDone)
            {
                progress?.Invoke(0);
                yield return null;
            }
            if (opening.Asset is not { } bundle)
            {
                failed?.Invoke();
                yield break;
            }
            AssetLoad<T> load = Resources.LoadAsync<T>(PathIn(name, assetName));
            while (!load.IsDone)
            {
                progress?.Invoke(Opened);
                yield return null;
            }
            bundle.Dispose();
            Keep(load.Asset);
            yield return Answer(load.Asset);
        }

        void Keep(T? asset)
        {
            if (mode.IsSet(ResCacheMode.Cache))
                cache[name] = asset;
        }

        IEnumerator Answer(T? asset)
        {
            if (asset is not null)
            {
                jobdone?.Invoke(asset);
                yield break;
            }
            Log.Error($"{(IsBundle(mode) ? "ab" : "res")}({name},{assetName}) load result is null");
            failed?.Invoke();
        }
    }

    /// <summary>Assets of one bundle; those that are missing are none at their place. All there are when no names are given.</summary>
    public T?[] LoadAssets<T>(string bundle, params string[] assetNames) where T : class
    {
        using Bundle? open = loadOnlyAb(bundle);
        return open is null ? new T?[assetNames.Length] : [.. PathsIn<T>(open, bundle, assetNames).Select(Resources.Load<T>)];
    }

    /// <summary>The same over frames, one after another.</summary>
    public Routine LoadAssetsAsync<T>(string bundle, string[] assetNames, Action<T?[]> done, Action? failed = null) where T : class
    {
        return RoutineProvider.Instance.StartRoutine(Run());

        IEnumerator Run()
        {
            AssetLoad<Bundle> opening = Bundle.OpenAsync(FileOf(bundle));
            yield return opening;
            if (opening.Asset is not { } open)
            {
                failed?.Invoke();
                yield break;
            }
            List<T?> assets = [];
            foreach (string path in PathsIn<T>(open, bundle, assetNames))
            {
                AssetLoad<T> load = Resources.LoadAsync<T>(path);
                yield return load;
                assets.Add(load.Asset);
            }
            open.Dispose();
            done([.. assets]);
        }
    }

    // ---- what is kept

    /// <summary>What has the name already stays.</summary>
    public void AddCache(object? asset, string name) => cache.TryAdd(name, asset);

    public void FreeCache(string name) => cache.Remove(name);

    /// <summary>Bundles stay open.</summary>
    public void FreeAll() => cache.Clear();

    // ---- bundles

    /// <summary>A bundle for the caller to use and to close; none when it can't be opened.</summary>
    public static Bundle? loadOnlyAb(string name) => Bundle.Open(FileOf(name));

    /// <summary>Closes a bundle that a load at once has opened; what came from it stays in use.</summary>
    public void UnLoad(string name)
    {
        if (assetCache.Remove(name, out Bundle? open))
            open?.Dispose();
    }

    public void Dispose()
    {
        Resources.FileChanged -= Renew;
        foreach (string name in assetCache.Keys)
            UnLoad(name);
    }

    /// <summary>A file was edited while the game runs.</summary>
    private void Renew(string file) => FreeAll();

    private static bool IsBundle(ResCacheMode mode) => (mode & (ResCacheMode.Template | ResCacheMode.Bundle)) == ResCacheMode.Bundle;

    private static string FileOf(string bundle) => DeviceInfo.PersisitFullPath(bundle + AB_Ext);

    /// <summary>A bundle holds an asset of its own name, or a folder of that name with several.</summary>
    private static string PathIn(string bundle, string? assetName) =>
        string.IsNullOrEmpty(assetName) || assetName == SceneUtils.getAssetName(bundle) ? bundle : $"{bundle}/{assetName}";

    private static IEnumerable<string> PathsIn<T>(Bundle open, string bundle, string[] assetNames) where T : class =>
        assetNames.Length > 0 ? assetNames.Select(asset => PathIn(bundle, asset)) : open.Names.Where(Resources.Exists<T>);
}
