using System.Collections;
using Windage.Engine.Assets;

namespace Windage.Services.Loading;

/// <summary>Loads what the game asks for by path, at once or over frames, and changes scenes. Loads outlive the scene that began them.</summary>
public sealed class ResLoaderMgr : Singleton<ResLoaderMgr>, IDisposable
{
    private const string AB_Ext = ".ab";

    private readonly Dictionary<string, Bundle?> bundles = [];

    /// <summary>Told before another scene is loaded over frames: whoever changed the picture puts it right.</summary>
    public event Action? SceneLeaving;

    public Template? Load([Names<Template>] string name, ResCacheMode mode = ResCacheMode.Template) => Load<Template>(name, null, mode);

    public T? Load<T>(string name, string? assetName = null, ResCacheMode mode = ResCacheMode.Template) where T : class =>
        Resources.Load<T>(PathOf(name, assetName, mode));

    /// <summary>Those that are missing are none at their place.</summary>
    public T?[] LoadAssets<T>(string bundle, params ReadOnlySpan<string> assetNames) where T : class
    {
        T?[] assets = new T?[assetNames.Length];
        for (int i = 0; i < assets.Length; i++)
            assets[i] = Load<T>(bundle, assetNames[i], ResCacheMode.Bundle);
        return assets;
    }

    /// <summary>The same over frames, one after another.</summary>
    public Routine LoadAssetsAsync<T>(string bundle, string[] assetNames, Action<T?[]> done) where T : class
    {
        return RoutineProvider.Instance.StartRoutine(Run());

        IEnumerator Run()
        {
            T?[] assets = new T?[assetNames.Length];
            for (int i = 0; i < assets.Length; i++)
            {
                AssetLoad<T> load = Resources.LoadAsync<T>(PathOf(bundle, assetNames[i], ResCacheMode.Bundle));
                yield return load;
                assets[i] = load.Asset;
            }
            done(assets);
        }
    }

    public Routine LoadAsync([Names<Template>] string name, Action<Template> jobdone, Action? failed = null) => LoadAsync(name, null, ResCacheMode.Template, null, jobdone, failed);

    /// <summary>Calls one of the two in a later frame.</summary>
    public Routine LoadAsync<T>(string name, string? assetName, ResCacheMode mode, Action<float>? progress, Action<T>? jobdone, Action? failed = null) where T : class
    {
        return RoutineProvider.Instance.StartRoutine(Run());

        IEnumerator Run()
        {
            AssetLoad<T> load = Resources.LoadAsync<T>(PathOf(name, assetName, mode));
            do
            {
                progress?.Invoke(load.Progress);
                yield return null;
            }
            while (!load.IsDone);
            if (load.Asset is { } asset)
            {
                jobdone?.Invoke(asset);
                yield break;
            }
            Log.Error($"res({name},{assetName}) load result is null");
            failed?.Invoke();
        }
    }

    /// <summary>Goes to a scene, or adds it, and tells who follows the scenes. Calls one of the last two at the end.</summary>
    public Routine LoadSceneAsync([Names<Template>("Scenes/{0}")] string name, ResCacheMode mode = ResCacheMode.Template,
        Action<string, float>? progress = null, Action<string>? done = null, Action<string>? failed = null)
    {
        SceneLeaving?.Invoke();
        return RoutineProvider.Instance.StartRoutine(Run());

        IEnumerator Run()
        {
            string previous = World.Current.Scenes.Active.Name;
            SceneLoad load = World.Current.Scenes.Load(SceneUtils.getAssetName(PathOf(name, null, mode)), mode.HasFlag(ResCacheMode.SceneAdditive));
            while (!load.IsDone)
            {
                progress?.Invoke(name, load.Progress);
                yield return null;
            }
            if (load.Failed)
            {
                failed?.Invoke(name);
                yield break;
            }
            SceneUtils.JumpToScene(GamePlayFSM.Instance, previous, name);
            done?.Invoke(name);
        }
    }

    /// <summary>Closes a bundle; what came from it stays in use.</summary>
    public void UnLoad(string bundle)
    {
        if (bundles.Remove(bundle, out Bundle? open))
            open?.Dispose();
    }

    public void Dispose()
    {
        foreach (string bundle in bundles.Keys)
            UnLoad(bundle);
    }

    /// <summary>A bundle is opened on its first use. It holds an asset of its own name, or a folder of that name with several.</summary>
    private string PathOf(string name, string? assetName, ResCacheMode mode)
    {
        if ((mode & (ResCacheMode.Template | ResCacheMode.Bundle)) != ResCacheMode.Bundle)
            return name;
        if (!bundles.ContainsKey(name))
            bundles.Add(name, Bundle.Open(DeviceInfo.PersisitFullPath(name + AB_Ext)));
        return string.IsNullOrEmpty(assetName) || assetName == SceneUtils.getAssetName(name) ? name : $"{name}/{assetName}";
    }
}
