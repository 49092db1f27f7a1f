using System.Collections;
using Windage.Engine.Assets;

namespace Windage.Engine.Scene;

/// <summary>A scene in use: the root objects that came with it.</summary>
public sealed class LoadedScene(string name)
{
    internal readonly List<SceneObject> RootList = [];

    public string Name { get; } = name;
    public IReadOnlyList<SceneObject> Roots => RootList;
    public bool IsLoaded { get; internal set; }
}

/// <summary>Loads scenes, replacing or in addition, and keeps the root objects.</summary>
public sealed class Scenes
{
    private readonly World world;
    private readonly List<LoadedScene> loaded = [];

    internal Scenes(World world)
    {
        this.world = world;
        Active = new LoadedScene("") { IsLoaded = true };
        loaded.Add(Active);
    }

    /// <summary>New root objects go here.</summary>
    public LoadedScene Active { get; private set; }
    public IReadOnlyList<LoadedScene> Loaded => loaded;

    /// <summary>Objects that outlive every load.</summary>
    public LoadedScene Survivors { get; } = new("survivors") { IsLoaded = true };

    /// <summary>Old scene, new scene; before <see cref="SceneLoaded"/>.</summary>
    public event Action<LoadedScene, LoadedScene>? ActiveChanged;

    /// <summary>The scene, and whether it came in addition.</summary>
    public event Action<LoadedScene, bool>? SceneLoaded;
    public event Action<LoadedScene>? SceneUnloaded;

    /// <summary>
    /// Loads over several frames. The callback runs once the objects are awake and before they are started. An additional scene belongs to
    /// the one that is open now: it is not let in when that has gone meanwhile, or when it is wanted no more.
    /// </summary>
    public SceneLoad Load(string name, bool additive = false, Action<LoadedScene>? ready = null, Func<bool>? isWanted = null)
    {
        SceneLoad load = new(name);
        world.Routines.Start(Run(load, additive ? Active : null, ready, isWanted));
        return load;
    }

    private IEnumerator Run(SceneLoad load, LoadedScene? owner, Action<LoadedScene>? ready, Func<bool>? isWanted)
    {
        yield return null;
        AssetLoad<Template> reading = Resources.LoadAsync<Template>($"Scenes/{load.Name}");
        while (!reading.IsDone)
        {
            load.Progress = reading.Progress * 0.9f;
            yield return null;
        }
        if (reading.Asset is not { } template)
        {
            Log.Error($"scene '{load.Name}' can't be entered: templates/Scenes/{load.Name}.xml is missing or broken");
            load.Fail();
            yield break;
        }
        load.Progress = 0.9f;
        while (!load.MayFinish)
            yield return null;
        if (owner is not null && owner != Active || isWanted?.Invoke() == false)
        {
            load.Fail();
            yield break;
        }
        load.Scene = Enter(load.Name, template, additive: owner is not null, ready);
        load.Progress = 1;
        load.IsDone = true;
    }

    /// <summary>Brings a scene in at once.</summary>
    public LoadedScene Enter(string name, Template? template, bool additive = false, Action<LoadedScene>? ready = null)
    {
        LoadedScene scene = new(name), old = Active;
        if (!additive)
        {
            for (int i = loaded.Count - 1; i >= 0; i--)
                Clear(loaded[i]);
            loaded.Clear();
            Resources.ReleaseUnused();
        }
        loaded.Add(scene);
        Active = scene;
        template?.InstantiateRoots();
        if (additive)
            Active = old;
        scene.IsLoaded = true;
        if (!additive)
            ActiveChanged?.Invoke(old, scene);
        SceneLoaded?.Invoke(scene, additive);
        ready?.Invoke(scene);
        return scene;
    }

    public bool Unload(string name)
    {
        LoadedScene? scene = loaded.Find(s => s.Name == name && s != Active);
        if (scene is null)
            return false;
        Clear(scene);
        loaded.Remove(scene);
        return true;
    }

    private void Clear(LoadedScene scene)
    {
        while (scene.RootList.Count > 0)
            scene.RootList[^1].DestroyNow();
        scene.IsLoaded = false;
        SceneUnloaded?.Invoke(scene);
    }

    internal void DestroyAll()
    {
        foreach (LoadedScene scene in loaded)
            Clear(scene);
        Clear(Survivors);
    }

    internal void Adopt(SceneObject root)
    {
        root.Scene = Active;
        Active.RootList.Add(root);
    }

    internal void Release(SceneObject root)
    {
        root.Scene?.RootList.Remove(root);
        root.Scene = null;
    }

    internal void Keep(SceneObject root)
    {
        if (root.Scene == Survivors)
            return;
        Release(root);
        root.Scene = Survivors;
        Survivors.RootList.Add(root);
    }

    internal int IndexOf(SceneObject root) => root.Scene?.RootList.IndexOf(root) ?? -1;

    // ---- search over everything that is loaded

    private IEnumerable<SceneObject> AllRoots()
    {
        foreach (LoadedScene scene in loaded)
            foreach (SceneObject root in scene.RootList)
                yield return root;
        foreach (SceneObject root in Survivors.RootList)
            yield return root;
    }

    internal IEnumerable<SceneObject> Everything()
    {
        Stack<SceneObject> left = new(AllRoots());
        while (left.TryPop(out SceneObject? at))
        {
            foreach (SceneObject child in at.Children)
                left.Push(child);
            yield return at;
        }
    }

    /// <summary>By name or path, active objects only, like "Canvas/Card".</summary>
    public SceneObject? Find(string path)
    {
        if (path.Split('/', 2) is not [var head, var rest])
            return FindActive(path, isTag: false);
        foreach (SceneObject root in AllRoots())
            if (root.Name == head && root.Find(rest) is { ActiveInTree: true } found)
                return found;
        return null;
    }

    public SceneObject? FindTagged(string tag) => FindActive(tag, isTag: true);

    /// <summary>Some ask several times a second, so without garbage.</summary>
    private SceneObject? FindActive(string text, bool isTag)
    {
        foreach (LoadedScene scene in loaded)
            if (Search(scene.RootList, text, isTag) is { } found)
                return found;
        return Search(Survivors.RootList, text, isTag);

        static SceneObject? Search(IReadOnlyList<SceneObject> all, string text, bool isTag)
        {
            for (int i = 0; i < all.Count; i++)
            {
                SceneObject at = all[i];
                if (!at.ActiveInTree)
                    continue;
                if ((isTag ? at.Tag : at.Name) == text)
                    return at;
                if (Search(at.Children, text, isTag) is { } found)
                    return found;
            }
            return null;
        }
    }

    /// <summary>By class, base class or interface.</summary>
    public T? FindComponent<T>(bool inactive = false) where T : class
    {
        // Asked for in every frame by some, so without garbage.
        foreach (LoadedScene scene in loaded)
            if (FindIn(scene.RootList) is { } found)
                return found;
        return FindIn(Survivors.RootList);

        T? FindIn(List<SceneObject> roots)
        {
            foreach (SceneObject root in roots)
                if (root.GetInChildren<T>(inactive) is { } found)
                    return found;
            return null;
        }
    }

    public List<T> FindComponents<T>(bool inactive = false) where T : class
    {
        List<T> found = [];
        FindComponents(found, inactive);
        return found;
    }

    /// <summary>Fills the caller's list in place of what it held: for who asks again and again.</summary>
    public void FindComponents<T>(List<T> found, bool inactive = false) where T : class
    {
        found.Clear();
        foreach (LoadedScene scene in loaded)
            foreach (SceneObject root in scene.RootList)
                root.GetAllInChildren(found, inactive);
        foreach (SceneObject root in Survivors.RootList)
            root.GetAllInChildren(found, inactive);
    }
}

/// <summary>A scene on its way. Wait for it in a routine, or hold it back with <see cref="MayFinish"/>.</summary>
public sealed class SceneLoad(string name) : IWaitable
{
    public string Name { get; } = name;
    public float Progress { get; internal set; }
    public bool IsDone { get; internal set; }
    public bool Failed { get; private set; }
    public bool MayFinish { get; set; } = true;
    public LoadedScene? Scene { get; internal set; }

    internal void Fail() => Failed = IsDone = true;
}
