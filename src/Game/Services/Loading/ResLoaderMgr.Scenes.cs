using System.Collections;

namespace Windage.Services.Loading;

/// <summary>Changes scenes, and tells who follows them.</summary>
public sealed partial class ResLoaderMgr
{
    private const string SceneFolder = "Scenes/";

    /// <summary>Raised before another scene loads over several frames, so that listeners can undo changes to the picture.</summary>
    public event Action? SceneLeaving;

    /// <summary>Replaces the open scenes at once. A bundle gives its first scene, and stays open.</summary>
    public void LoadScene([Names<Template>(SceneFolder + "{0}")] string name, ResCacheMode mode = ResCacheMode.Template)
    {
        string? scene = name;
        if (IsBundle(mode))
        {
            UnLoad(name);
            assetCache.Add(name, loadOnlyAb(name));
            scene = FirstScene(assetCache[name]);
        }
        if (scene is not null && Resources.Load<Template>(SceneFolder + scene) is { } template)
            World.Current.Scenes.Enter(scene, template);
    }

    /// <summary>Goes to a scene, or adds it. Calls one of the last two at the end.</summary>
    public Routine LoadSceneAsync([Names<Template>(SceneFolder + "{0}")] string name, ResCacheMode mode = ResCacheMode.Template,
        Action<string, float>? progress = null, Action<string>? done = null, Action<string>? failed = null)
    {
        SceneLeaving?.Invoke();
        return RoutineProvider.Instance.StartRoutine(IsBundle(mode) ? FromBundle() : Run(name, 0));

        IEnumerator Run(string scene, float before)
        {
            string previous = World.Current.Scenes.Active.Name;
            SceneLoad load = World.Current.Scenes.Load(scene, mode.IsSet(ResCacheMode.SceneAdditive));
            while (!load.IsDone)
            {
                progress?.Invoke(name, before + load.Progress * (1 - before));
                yield return null;
            }
            if (load.Failed)
            {
                failed?.Invoke(name);
                yield break;
            }
            // Scenes from bundles are not among those that the game knows by name.
            if (!IsBundle(mode))
                SceneUtils.JumpToScene(GamePlayFSM.Instance, previous, name);
            done?.Invoke(name);
        }

        IEnumerator FromBundle()
        {
            AssetLoad<Bundle> opening = Bundle.OpenAsync(FileOf(name));
            while (!opening.IsDone)
            {
                progress?.Invoke(name, 0);
                yield return null;
            }
            using Bundle? open = opening.Asset;
            if (FirstScene(open) is { } scene)
            {
                yield return Run(scene, Opened);
                yield break;
            }
            Log.Error($"bundle '{name}' has no scene");
            failed?.Invoke(name);
        }
    }

    private static string? FirstScene(Bundle? bundle) =>
        bundle?.Names.FirstOrDefault(static name => name.StartsWith(SceneFolder, StringComparison.OrdinalIgnoreCase))?[SceneFolder.Length..];
}
