namespace Windage.Core.Pools;

/// <summary>Name spaces of the pool: the same key in two of them means two sets of objects.</summary>
public enum PoolType : byte { Normal, UI_permanent, UI_Main, UI_Game }

public readonly record struct PoolLabel(PoolType poolType, string key);

/// <summary>Keeps panels, items and effects made from templates, and loaded assets, for the next use in the same scene.</summary>
public sealed class ObjectPool : SingleClass<ObjectPool>
{
    private readonly Dictionary<PoolLabel, Template> templates = [];
    private readonly Dictionary<PoolLabel, List<SceneObject>> idle = [];
    private readonly Dictionary<PoolLabel, object> assets = [];

    // Outlives the scene's pool: what survives a load still knows where it belongs.
    private static readonly PerGame<Dictionary<SceneObject, PoolLabel>> Labels = new(() => []);

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (SceneObject thing in Labels.Value.Keys)
            if (!thing)
                Labels.Value.Remove(thing);
    }

    /// <summary>An active object: the one given back last, else a new one. None when there is no such template.</summary>
    public SceneObject? Pop(PoolLabel poolLabel, [Names<Template>] string loadPath)
    {
        SceneObject? thing = TakeIdle(poolLabel) ?? Make(poolLabel, loadPath);
        if (thing is null)
            return null;
        Labels.Value[thing] = poolLabel;
        thing.Active = true;
        return thing;
    }

    /// <summary>Puts an object away. One that never came from here is kept under its name.</summary>
    public void Push(SceneObject? thing)
    {
        if (!thing)
            return;
        if (!Labels.Value.TryGetValue(thing, out PoolLabel label))
            Labels.Value.Add(thing, label = new PoolLabel(PoolType.Normal, thing.Name));
        if (!idle.TryGetValue(label, out List<SceneObject>? waiting))
            idle.Add(label, waiting = []);
        if (waiting.Contains(thing))
            return;
        thing.Active = false;
        thing.SetParent(Object);
        waiting.Add(thing);
    }

    /// <summary>Takes this very object out again, for an owner that has kept it and shows it once more.</summary>
    public void Reclaim(SceneObject thing)
    {
        if (Labels.Value.TryGetValue(thing, out PoolLabel label) && idle.TryGetValue(label, out List<SceneObject>? waiting))
            waiting.Remove(thing);
    }

    /// <summary>One asset for all who ask for the key; none when there is none, or it is no T.</summary>
    public T? GetAsset<T>(PoolLabel poolLabel, string loadPath) where T : class
    {
        if (!assets.TryGetValue(poolLabel, out object? asset) && Resources.Load<T>(loadPath) is { } loaded)
            assets.Add(poolLabel, asset = loaded);
        return asset as T;
    }

    /// <summary>Destroys what waits in one name space and forgets its templates and assets; what is in use stays.</summary>
    public void Clear(PoolType poolType)
    {
        foreach (var (label, waiting) in idle)
        {
            if (label.poolType != poolType)
                continue;
            foreach (SceneObject thing in waiting)
                thing.DestroyNow();
            idle.Remove(label);
        }
        Forget(templates);
        Forget(assets);

        void Forget<T>(Dictionary<PoolLabel, T> known)
        {
            foreach (PoolLabel label in known.Keys)
                if (label.poolType == poolType)
                    known.Remove(label);
        }
    }

    private SceneObject? TakeIdle(PoolLabel label)
    {
        if (!idle.TryGetValue(label, out List<SceneObject>? waiting))
            return null;
        while (waiting.Count > 0)
        {
            SceneObject thing = waiting[^1];
            waiting.RemoveAt(waiting.Count - 1);
            if (thing)
                return thing;
        }
        return null;
    }

    private SceneObject? Make(PoolLabel label, string loadPath)
    {
        if (!templates.TryGetValue(label, out Template? template))
        {
            if (Resources.Load<Template>(loadPath) is not { } loaded)
                return null;
            templates.Add(label, template = loaded);
        }
        return template.Instantiate();
    }
}
