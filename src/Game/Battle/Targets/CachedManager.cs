namespace Windage.Battle.Targets;

/// <summary>Keeps bundles open while many assets are taken from them.</summary>
public abstract class CachedManager
{
    private readonly Dictionary<string, Bundle?> cachedAb = [];
    private readonly Dictionary<string, object?> cachedObj = [];

    /// <summary>None for what the bundle doesn't hold.</summary>
    public T? loadAsset<T>(string abFile, string assetName) where T : class
    {
        string key = $"{abFile}/{assetName}";
        if (cachedObj.TryGetValue(key, out object? known))
            return known as T;
        if (!cachedAb.ContainsKey(abFile))
            cachedAb.Add(abFile, ResLoaderMgr.loadOnlyAb(abFile));
        T? asset = Resources.Find<T>(key);
        cachedObj.Add(key, asset);
        return asset;
    }

    /// <summary>What was taken from them stays in use.</summary>
    public void clearAll()
    {
        foreach (Bundle? bundle in cachedAb.Values)
            bundle?.Dispose();
        cachedAb.Clear();
        cachedObj.Clear();
    }
}
