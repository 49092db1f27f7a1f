namespace Windage.Core.Pools;

/// <summary>Keeps short-lived copies of an object that the caller already holds, such as shells and damage numbers, for the next use in the same scene.</summary>
public sealed class ObjectPools : Component
{
    /// <summary>An object to copy in advance, and how often.</summary>
    public readonly record struct PreloadedTemplate(SceneObject? Template, int Count);

    private static readonly PerGame<ObjectPools?> Current = new(() => null);

    private readonly Dictionary<SceneObject, Stack<SceneObject>> idle = [];
    private readonly Dictionary<SceneObject, SceneObject> templateOf = [];

    public List<PreloadedTemplate> PreloadedTemplates { get; } = [];

    public static ObjectPools Instance => Current.Value is { } known && known ? known : Current.Value = new SceneObject("Object Pool").Add<ObjectPools>();

    public static SceneObject GetObject(SceneObject template) => GetObject(template, Vector3.Zero, Quaternion.Identity);

    /// <summary>The pose is local to the parent.</summary>
    public static SceneObject GetObject(SceneObject template, Vector3 position, Quaternion rotation, SceneObject? parent = null)
    {
        ObjectPools pool = Instance;
        SceneObject? thing = pool.TakeIdle(template);
        if (thing is null)
            thing = template.Instantiate(parent);
        else
            thing.SetParent(parent, keepWorld: false);
        thing.SetLocalPose(position, rotation);
        thing.Active = true;
        pool.templateOf[thing] = template;
        return thing;
    }

    /// <summary>Puts an object away for the next request.</summary>
    public static void Destroy(SceneObject? thing)
    {
        if (!thing)
            return;
        ObjectPools pool = Instance;
        if (!pool.templateOf.Remove(thing, out SceneObject? template))
        {
            Log.Error($"Unable to pool {thing.Name} (instance {thing.Id}): it was not made through the pool, or is back already, at {Time.Now:F2} s");
            return;
        }
        thing.Active = false;
        thing.SetParent(pool.Object, keepWorld: false);
        if (!pool.idle.TryGetValue(template, out Stack<SceneObject>? waiting))
            pool.idle.Add(template, waiting = []);
        waiting.Push(thing);
    }

    /// <summary>Copies the <see cref="PreloadedTemplates"/> in advance, so that their first use in play is as quick as the next.</summary>
    public static void InitPreloadObj()
    {
        foreach (var (template, count) in Instance.PreloadedTemplates)
        {
            if (!template)
                continue;
            SceneObject[] made = new SceneObject[Math.Max(count, 0)];
            for (int i = 0; i < made.Length; i++)
                made[i] = GetObject(template);
            foreach (SceneObject thing in made)
                Destroy(thing);
        }
    }

    /// <summary>It is known until there is another one: with what it was asked to copy, a left battle would be held as long.</summary>
    protected override void OnDestroyed()
    {
        idle.Clear();
        templateOf.Clear();
    }

    /// <summary>One that a scene brings along is the one in use.</summary>
    protected override void OnEnabled()
    {
        if (!Current.Value)
            Current.Value = this;
    }

    private SceneObject? TakeIdle(SceneObject template)
    {
        if (idle.TryGetValue(template, out Stack<SceneObject>? waiting))
            while (waiting.TryPop(out SceneObject? thing))
                if (thing)
                    return thing;
        return null;
    }
}
