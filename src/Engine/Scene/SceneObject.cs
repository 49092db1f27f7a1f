using Windage.Engine.Assets;

namespace Windage.Engine.Scene;

/// <summary>A named node of the scene tree: pose, children and components.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<SceneObject> children = [];

    public SceneObject(string name = "", SceneObject? parent = null) : this(World.Current, name)
    {
        if (parent)
            SetParent(parent, keepWorld: false);
        else
            World.Scenes.Adopt(this);
        ActiveInTree = !Parent || Parent.ActiveInTree;
    }

    /// <summary>A detached object that wakes only when <see cref="Wake"/> is called: how copies and templates are put together.</summary>
    internal SceneObject(World world, string name)
    {
        World = world;
        Name = name;
    }

    public World World { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    /// <summary>The scene that it is a root of; none below another object.</summary>
    [Hidden] public LoadedScene? Scene { get; internal set; }

    /// <summary>The place in a template that it was made from, as "file(line)"; empty for objects that code made.</summary>
    public string Source => MadeBy?.Place ?? "";
    internal Blueprint? MadeBy { get; set; }

    [Hidden] public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public int ChildCount => children.Count;
    public SceneObject Root => Parent ? Parent.Root : this;

    /// <summary>Moves this object below another one; its place in the world stays unless told otherwise.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        if (ReferenceEquals(parent, Parent) && (parent is not null || Scene is not null))
            return;
        for (SceneObject? at = parent; at; at = at.Parent)
            if (ReferenceEquals(at, this))
                throw new InvalidOperationException($"'{Name}' cannot stand below itself");
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, LossyScale) : default;
        SceneObject? old = Parent;
        old?.children.Remove(this);
        if (!old)
            World.Scenes.Release(this);
        Parent = parent ? parent : null;
        mount = null;
        if (Parent)
        {
            Parent.children.Add(this);
            Scene = null;
        }
        else
        {
            World.Scenes.Adopt(this);
        }
        MarkMoved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            LossyScale = scale;
        }
        old?.ChildrenChanged();
        Parent?.ChildrenChanged();
        if (awake)
            RefreshActive(!Parent || Parent.ActiveInTree);
    }

    public int SiblingIndex
    {
        get => Parent ? Parent.children.IndexOf(this) : World.Scenes.IndexOf(this);
        set
        {
            if (!Parent)
                return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.ChildrenChanged();
        }
    }

    /// <summary>
    /// The object at a path such as "Card/Rewards/Gold"; a number means that child by index. Objects without a name are looked
    /// through, so wrapping something in a row breaks no path. Inactive objects are found too.
    /// </summary>
    public SceneObject? Find(string path) => Find(path.AsSpan());

    private SceneObject? Find(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> head = slash < 0 ? path : path[..slash];
        SceneObject? next = FindNamed(head);
        if (!next && int.TryParse(head, out int index) && (uint)index < (uint)children.Count)
            next = children[index];
        return slash < 0 || !next ? next : next.Find(path[(slash + 1)..]);
    }

    private SceneObject? FindNamed(ReadOnlySpan<char> name)
    {
        foreach (SceneObject child in children)
            if (name.SequenceEqual(child.Name))
                return child;
        foreach (SceneObject child in children)
            if (child.Name.Length == 0 && child.FindNamed(name) is { } found)
                return found;
        return null;
    }

    /// <summary>Like <see cref="Find(string)"/>, but a missing object is an error that names the path.</summary>
    public SceneObject this[string path] =>
        Find(path) ?? throw new InvalidOperationException($"no '{path}' below '{PathFromRoot()}'{(Source.Length > 0 ? $" ({Source})" : "")}");

    /// <summary>The first object of that exact name anywhere below, depth first.</summary>
    public SceneObject? FindDeep(string name)
    {
        foreach (SceneObject child in children)
        {
            if (child.Name == name)
                return child;
            if (child.FindDeep(name) is { } found)
                return found;
        }
        return null;
    }

    public SceneObject Child(int index) => children[index];

    public string PathFromRoot() => Parent ? $"{Parent.PathFromRoot()}/{Name}" : Name;

    /// <summary>Sets the layer of this object and of everything below it.</summary>
    public void SetLayerDeep(int layer)
    {
        Layer = layer;
        foreach (SceneObject child in children)
            child.SetLayerDeep(layer);
    }

    private void ChildrenChanged()
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i].Traits.SeesChildren && !components[i].IsDestroyed)
                World.Guard(components[i], static c => c.OnChildrenChanged());
    }

    public override string ToString() => IsDestroyed ? $"{Name} (destroyed)" : Name;
}
