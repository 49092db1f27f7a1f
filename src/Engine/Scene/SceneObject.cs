using System.Diagnostics.CodeAnalysis;

using Windage.Engine.Assets;

namespace Windage.Engine.Scene;

/// <summary>A named node of the scene tree: pose, children and components.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private bool active = true;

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

    /// <summary>The scene it was loaded with; none for objects that survive loads.</summary>
    [Hidden] public LoadedScene? Scene { get; internal set; }

    /// <summary>The place in a template that it was made from, as "file(line)"; empty for objects that code made.</summary>
    public string Source => MadeBy?.Place ?? "";
    internal Blueprint? MadeBy { get; set; }

    [Hidden] public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;
    public int ChildCount => children.Count;
    public SceneObject Root => Parent ? Parent.Root : this;

    public bool ActiveInTree { get; private set; }

    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            if (awake && !IsDestroyed)
                RefreshActive(!Parent || Parent.ActiveInTree);
        }
    }

    private bool awake = true;

    // ---- components

    public T Add<T>() where T : Component, new() => Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    public T Add<T>(T component) where T : Component
    {
        component.Attach(this);
        foreach (Type needed in component.Traits.Needed)
            if (Get(needed) is null)
                Add(needed);
        components.Add(component);
        if (awake && ActiveInTree)
        {
            component.Create();
            component.Refresh();
        }
        return component;
    }

    /// <summary>The first component of that class, base class or interface; none when there is none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
            if (component is T found && !component.IsDestroyed)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (Component component in components)
            if (type.IsInstanceOfType(component) && !component.IsDestroyed)
                return component;
        return null;
    }

    public T Require<T>() where T : class =>
        Get<T>() ?? throw new InvalidOperationException($"'{PathFromRoot()}' has no {typeof(T).Name}");

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public T? GetInParents<T>() where T : class
    {
        for (SceneObject? at = this; at; at = at.Parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Depth first, this object included.</summary>
    public T? GetInChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInTree)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (SceneObject child in children)
            if (child.GetInChildren<T>(inactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Fills the caller's list, depth first, this object included.</summary>
    public void GetAllInChildren<T>(List<T> found, bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInTree)
            return;
        foreach (Component component in components)
            if (component is T match && !component.IsDestroyed)
                found.Add(match);
        for (int i = 0; i < children.Count; i++)
            children[i].GetAllInChildren(found, inactive);
    }

    public List<T> GetAllInChildren<T>(bool inactive = false) where T : class
    {
        List<T> found = [];
        GetAllInChildren(found, inactive);
        return found;
    }

    /// <summary>Takes one component off at once; the object and its others stay.</summary>
    public void Remove(Component component)
    {
        component.Destroy();
        World.ForgetLater(component);
    }

    internal void Forget(Component component) => components.Remove(component);

    // ---- tree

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

    // ---- life

    /// <summary>Hangs a sleeping tree below another, its local pose as it is.</summary>
    internal void AttachAsleep(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
        MarkMoved();
    }

    /// <summary>
    /// A deep copy named "name(Clone)". It keeps its local pose below the parent, or its place in the world when asked. All of it
    /// is created and enabled when this returns, and started before its first frame.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null, bool keepWorld = false)
    {
        SceneObject copy = Copier.Copy(this, World);
        copy.Name = $"{Name}(Clone)";
        return copy.Settle(parent, keepWorld ? (Position, Rotation) : null);
    }

    /// <summary>Places a finished sleeping tree and wakes it.</summary>
    internal SceneObject Settle(SceneObject? parent, (System.Numerics.Vector3 Position, System.Numerics.Quaternion Rotation)? place)
    {
        if (parent)
            AttachAsleep(parent);
        else
            World.Scenes.Adopt(this);
        if (place is var (position, rotation))
            SetPose(position, rotation);
        Wake();
        if (Parent)
            Parent.ChildrenChanged();
        return this;
    }

    /// <summary>Wakes a tree that was put together asleep: all are created before the first is enabled.</summary>
    internal void Wake()
    {
        RouseTree(!Parent || Parent.ActiveInTree);
        CreateTree();
        RefreshComponents();
    }

    internal void Sleep() => awake = false;

    private void RouseTree(bool parentActive)
    {
        awake = true;
        ActiveInTree = parentActive && active;
        foreach (SceneObject child in children)
            child.RouseTree(ActiveInTree);
    }

    private void RefreshActive(bool parentActive)
    {
        bool now = parentActive && active;
        if (now == ActiveInTree)
            return;
        SetActiveInTree(now);
        if (now)
            CreateTree();
        RefreshComponents();
    }

    private void SetActiveInTree(bool now)
    {
        ActiveInTree = now;
        foreach (SceneObject child in children)
        {
            bool childNow = now && child.active;
            if (child.ActiveInTree != childNow)
                child.SetActiveInTree(childNow);
        }
    }

    // Callbacks may add, move or remove objects, so these walk by index and test again.
    private void CreateTree()
    {
        if (!ActiveInTree)
            return;
        for (int i = 0; i < components.Count; i++)
            components[i].Create();
        for (int i = 0; i < children.Count; i++)
            children[i].CreateTree();
    }

    private void RefreshComponents()
    {
        for (int i = 0; i < components.Count; i++)
            components[i].Refresh();
        for (int i = 0; i < children.Count; i++)
            children[i].RefreshComponents();
    }

    /// <summary>Destroys the object, its components and all below it at the end of this frame.</summary>
    public void Destroy() => World.DestroyLater(this);

    /// <summary>Destroys after that many scaled seconds.</summary>
    public void Destroy(float delay) => World.DestroyLater(this, delay);

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        DestroyTree();
        SceneObject? old = Parent;
        if (old is { IsDestroyed: false })
        {
            old.children.Remove(this);
            old.ChildrenChanged();
        }
        else if (old is null)
        {
            World.Scenes.Release(this);
        }
    }

    private void DestroyTree()
    {
        for (int i = 0; i < components.Count; i++)
            components[i].Destroy();
        for (int i = 0; i < children.Count; i++)
            children[i].DestroyTree();
        IsDestroyed = true;
        ActiveInTree = false;
    }

    /// <summary>Keeps this root object when the next scene replaces the present one.</summary>
    public void SurviveLoads() => World.Scenes.Keep(Root);

    public override string ToString() => IsDestroyed ? $"{Name} (destroyed)" : Name;

    /// <summary>True, and the component, when there is one: for tests inside a condition.</summary>
    public bool TryGet<T>([NotNullWhen(true)] out T? component) where T : class => (component = Get<T>()) is not null;
}
