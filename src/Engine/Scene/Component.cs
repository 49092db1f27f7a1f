using System.Collections;
using Windage.Engine.Physics;

namespace Windage.Engine.Scene;

/// <summary>Behaviour or data on a scene object. Override only what you need: the world calls nothing else.</summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;

    public SceneObject Object { get; internal set; } = null!;

    internal ComponentTraits Traits { get; private set; } = null!;
    internal Stage Stage { get; private set; }
    internal bool Listening { get; private set; }

    public string Name => Object.Name;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (Stage != Stage.New)
                Refresh();
        }
    }

    /// <summary>Enabled on an object that is active in the tree.</summary>
    [Hidden] public bool IsRunning => !IsDestroyed && enabled && Object.ActiveInTree;

    public T? Get<T>() where T : class => Object.Get<T>();
    public T Require<T>() where T : class => Object.Require<T>();

    /// <summary>Runs a routine to its first wait before returning. It ends with this component.</summary>
    public Routine StartRoutine(IEnumerator steps) => Object.World.Routines.Start(steps, this);

    public void StopRoutines() => Object.World.Routines.StopAll(this);

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void FixedTick() { }
    protected internal virtual void Tick() { }
    protected internal virtual void LateTick() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    /// <summary>Also sent to inactive objects.</summary>
    protected internal virtual void OnChildrenChanged() { }

    protected internal virtual void OnTriggerEnter(Collider other) { }
    protected internal virtual void OnTriggerExit(Collider other) { }
    protected internal virtual void OnContact(in Contact contact) { }

    internal void Attach(SceneObject owner)
    {
        Object = owner;
        Traits = ComponentTraits.Of(GetType());
        OnAttached();
    }

    /// <summary>For the engine's own: called when it joins its object, asleep or not.</summary>
    internal virtual void OnAttached() { }

    internal void Create()
    {
        if (Stage != Stage.New || IsDestroyed)
            return;
        Stage = Stage.Created;
        Object.World.Guard(this, static c => c.OnCreated());
    }

    /// <summary>Brings the enabled state in line with the flags of this component and its object.</summary>
    internal void Refresh()
    {
        bool run = IsRunning;
        if (run == Listening || Stage == Stage.New)
            return;
        Listening = run;
        World world = Object.World;
        if (run)
        {
            world.Listen(this);
            world.Guard(this, static c => c.OnEnabled());
        }
        else
        {
            world.Guard(this, static c => c.OnDisabled());
        }
    }

    internal void Start()
    {
        if (Stage != Stage.Created || !IsRunning)
            return;
        Stage = Stage.Started;
        Object.World.Guard(this, static c => c.OnStart());
    }

    internal void Destroy()
    {
        if (IsDestroyed)
            return;
        World world = Object.World;
        if (Listening)
        {
            Listening = false;
            world.Guard(this, static c => c.OnDisabled());
        }
        if (Stage != Stage.New)
            world.Guard(this, static c => c.OnDestroyed());
        IsDestroyed = true;
        world.Routines.StopAll(this);
    }
}

internal enum Stage : byte { New, Created, Started }
