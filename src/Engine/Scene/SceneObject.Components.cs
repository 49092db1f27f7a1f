using System.Diagnostics.CodeAnalysis;

namespace Windage.Engine.Scene;

public sealed partial class SceneObject
{
    private readonly List<Component> components = [];

    public IReadOnlyList<Component> Components => components;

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

    /// <summary>True, and the component, when there is one: for tests inside a condition.</summary>
    public bool TryGet<T>([NotNullWhen(true)] out T? component) where T : class => (component = Get<T>()) is not null;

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

    /// <summary>After its end: whoever still holds one of its objects would otherwise keep a whole level in memory.</summary>
    internal void ForgetComponents()
    {
        components.Clear();
        foreach (SceneObject child in children)
            child.ForgetComponents();
    }
}
