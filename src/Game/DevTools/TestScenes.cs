using System.Reflection;

namespace Windage.DevTools;

/// <summary>Every test scene there is: classes that carry the attribute, and the scene templates of the game itself.</summary>
public static class TestScenes
{
    public static IReadOnlyList<TestScene> All() =>
        [.. Classes().Concat(Templates()).OrderBy(s => s.Group, StringComparer.Ordinal).ThenBy(s => s.Title, StringComparer.Ordinal)];

    /// <summary>By "Group/Name" or by the name alone, letter case ignored.</summary>
    public static TestScene? Find(string name) =>
        // Listing animals and people reads all their models: a whole name spares those of other groups.
        Classes(name).Concat(Templates()).FirstOrDefault(s => s.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? All().FirstOrDefault(s => s.Title.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>All whose name begins so: a group, or a part of one.</summary>
    public static IReadOnlyList<TestScene> Under(string start) =>
        [.. All().Where(s => s.Name.StartsWith(start, StringComparison.OrdinalIgnoreCase))];

    /// <summary>A scene of the game itself.</summary>
    public static TestScene OfTemplate(string name) => new($"Scene/{name}", 2, () => World.Current.Scenes.Load(name));

    /// <param name="wanted">Families of other groups are left out; none for all.</param>
    private static IEnumerable<TestScene> Classes(string? wanted = null)
    {
        foreach (Type type in ComponentNames.All)
        {
            if (type.GetCustomAttribute<TestSceneAttribute>() is { } one)
                yield return new TestScene(one.Name, one.Settles, () => Enter(one.Name, type));
            if (type.GetCustomAttribute<TestSceneFamilyAttribute>() is not { } family || wanted?.StartsWith($"{family.Group}/", StringComparison.OrdinalIgnoreCase) == false)
                continue;
            PropertyInfo names = type.GetProperty(nameof(ITestSceneFamily.Names), BindingFlags.Static | BindingFlags.Public)!;
            foreach (string name in (IEnumerable<string>)names.GetValue(null)!)
                yield return new TestScene($"{family.Group}/{name}", family.Settles,
                    () => Enter(name, type, made => ((ITestSceneFamily)made).Chosen = name));
        }
    }

    // A battle field has no camera of its own: the family "Field" shows the landscapes.
    private static IEnumerable<TestScene> Templates() =>
        Resources.Content.NamesIn("templates/scenes", ".xml").Where(static name => !SceneName.IsLandscape(name)).Select(OfTemplate);

    private static void Enter(string name, Type type, Action<Component>? prepare = null)
    {
        // Some outlive their own scene, to follow the battle that they begin.
        foreach (SceneObject before in World.Current.Scenes.Survivors.Roots.ToArray())
            if (before.Components.Any(static part => part is ITestSceneFamily))
                before.DestroyNow();
        World.Current.Scenes.Enter(name, null, ready: _ =>
        {
            Component made = new SceneObject(name).Add(type);
            prepare?.Invoke(made);
        });
    }
}
