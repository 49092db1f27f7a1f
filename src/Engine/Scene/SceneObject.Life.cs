using System.Numerics;

namespace Windage.Engine.Scene;

public sealed partial class SceneObject
{
    private bool active = true, awake = true;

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
    internal SceneObject Settle(SceneObject? parent, (Vector3 Position, Quaternion Rotation)? place)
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
        World.ForgetLater(this);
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
}
