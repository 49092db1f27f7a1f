using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Assets;

/// <summary>A tree of objects written as text, ready to be instantiated. Panels, world objects and scenes are all of this form.</summary>
public sealed class Template
{
    private readonly Mistakes mistakes = new();
    private readonly Lazy<Blueprint?> blueprint;
    private readonly Lazy<Blueprint[]> roots;

    internal Template(string path, TemplateNode root)
    {
        Path = path;
        Root = root;
        blueprint = new(() => Blueprint.Of(root, parentHasRect: false, mistakes));
        roots = new(() => [.. root.Children.Select(c => Blueprint.Of(c, parentHasRect: false, mistakes)).OfType<Blueprint>()]);
    }

    public string Path { get; }
    public string Name => Root.Name;

    /// <summary>The elements as written, parts already put in.</summary>
    public TemplateNode Root { get; }

    /// <summary>
    /// A new tree named "name(Clone)" with its local pose below the parent. All of it is created and enabled when this returns,
    /// and started before its first frame.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null) => Build(parent).Settle(parent, null);

    /// <summary>The same, at a place in the world.</summary>
    public SceneObject Instantiate(Vector3 position, Quaternion rotation, SceneObject? parent = null) => Build(parent).Settle(parent, (position, rotation));

    /// <summary>It keeps models or a landscape that it names.</summary>
    internal bool IsLarge => blueprint is { IsValueCreated: true, Value.IsLarge: true } || roots.IsValueCreated && Array.Exists(roots.Value, static r => r.IsLarge);

    private SceneObject Build(SceneObject? parent)
    {
        SceneObject made = (blueprint.Value ?? throw new InvalidOperationException($"template '{Path}' is empty")).Build(World.Current, parent);
        made.Name = $"{Name}(Clone)";
        mistakes.Tell(World.Current);
        return made;
    }

    /// <summary>Brings in the children as roots of the active scene, under their own names: how a scene file is used.</summary>
    internal void InstantiateRoots()
    {
        List<SceneObject> made = BuildRoots();
        mistakes.Tell(World.Current);
        foreach (SceneObject root in made)
            World.Current.Scenes.Adopt(root);
        foreach (SceneObject root in made)
            if (!root.IsDestroyed)
                root.Wake();
    }

    private List<SceneObject> BuildRoots() => Blueprint.BuildAll(roots.Value, World.Current);

    /// <summary>Works out what it is made of and reads the assets that it names, so that the first use is as quick as the next.</summary>
    internal void Prepare()
    {
        if (Root.Tag == "scene")
            _ = roots.Value;
        else
            _ = blueprint.Value;
    }

    /// <summary>Puts it together without waking it: none of its behaviour runs.</summary>
    internal List<SceneObject> BuildAsleep() => Root.Tag == "scene" ? BuildRoots() : blueprint.Value is { } whole ? [whole.Build(World.Current, null)] : [];

    /// <summary>
    /// Brings what was made from this template in line with its newer text: values that the text changed, and nothing else, so that
    /// the game goes on. False when elements came or went: that shows only in what is made from now on.
    /// </summary>
    public bool Patch(Template newer, World world)
    {
        if (!blueprint.IsValueCreated && !roots.IsValueCreated)
            return true;
        Dictionary<Blueprint, Blueprint> twins = [];
        bool same = blueprint.IsValueCreated
            ? blueprint.Value is null || newer.blueprint.Value is { } one && blueprint.Value.Pair(one, twins)
            : roots.Value.Length == newer.roots.Value.Length && roots.Value.Zip(newer.roots.Value).All(pair => pair.First.Pair(pair.Second, twins));
        foreach (SceneObject made in world.Scenes.Everything())
            if (made.MadeBy is { } old && twins.TryGetValue(old, out Blueprint? twin))
                twin.Patch(made, old);
        newer.mistakes.Tell(world);
        return same;
    }

    /// <summary>Everything that is wrong with it, found by putting it together without waking it.</summary>
    public IReadOnlyList<ContentException> FindMistakes()
    {
        foreach (SceneObject made in BuildAsleep())
            foreach (IChecked part in made.GetAllInChildren<IChecked>(inactive: true))
            {
                try
                {
                    part.Check();
                }
                catch (ContentException e)
                {
                    mistakes.Add(e);
                }
            }
        return mistakes.All;
    }
}

/// <summary>For components that find some of their mistakes only in play, such as clips that move what is not there: the content check asks them before.</summary>
public interface IChecked
{
    /// <summary>On a tree that sleeps. Throws or logs what is wrong.</summary>
    void Check();
}

/// <summary>What is wrong with a template: kept for the content check, told once in play.</summary>
internal sealed class Mistakes
{
    private readonly List<ContentException> all = [];
    private int told;

    public IReadOnlyList<ContentException> All => all;

    public void Add(TemplateNode at, string problem) => Add(at.Mistake(problem));

    public void Add(ContentException mistake)
    {
        if (!all.Exists(m => m.Message == mistake.Message))
            all.Add(mistake);
    }

    public void Tell(World world)
    {
        if (all.Count > 0 && world.ThrowFaults)
            throw all[0];
        for (; told < all.Count; told++)
            Log.Error(all[told].Message);
    }
}

/// <summary>One element of a template file.</summary>
public sealed class TemplateNode(string tag, string file, int line)
{
    public string Tag { get; } = tag;
    public string File { get; } = file;
    public int Line { get; } = line;
    public string Name => this["n"] ?? "";
    public string Text { get; init; } = "";
    public List<TemplateAttribute> Attributes { get; } = [];
    public List<TemplateNode> Children { get; } = [];

    public string? this[string attribute]
    {
        get
        {
            foreach (TemplateAttribute a in Attributes)
                if (a.Name == attribute)
                    return a.Value;
            return null;
        }
    }

    public ContentException Mistake(string problem) => new(File, Line, problem);
}

public readonly record struct TemplateAttribute(string Name, string Value);

/// <summary>For components that read elements of their own from a template, such as the clips of a panel.</summary>
public interface IReadsElements
{
    void Read(TemplateNode element);
}

/// <summary>An element that is no object but is read by this component, which is added when missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ElementAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
