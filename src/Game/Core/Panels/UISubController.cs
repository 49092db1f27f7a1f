namespace Windage.Core.Panels;

public enum ViewState { Noraml, Play, Pause }

/// <summary>
/// The code behind a panel: enters and leaves with its clips, ticks while it is shown, and answers messages. It outlives the panel's
/// objects, which come from the pool and go back there.
/// </summary>
public abstract class UISubController
{
    private readonly Dictionary<UIMessageContent, Delegate> handlers = [];
    private Routine? leaving;

    public SceneObject p_root { get; private set; } = null!;
    protected ClipPlayer? p_animation { get; private set; }
    public ViewState viewState { get; private set; }

    public abstract UILayer layer { get; }
    protected virtual string p_enterAnimationName => "";
    protected virtual string p_exitAnimationName => "";

    /// <summary>Takes the panel's objects; find the children and add the messages here, after the base has run.</summary>
    public virtual void Init(SceneObject root)
    {
        p_root = root;
        p_animation = root.Get<ClipPlayer>();
        viewState = ViewState.Noraml;
        handlers.Clear();
    }

    protected virtual void OnEnter() { }
    protected virtual void OnPause() { }
    protected virtual void OnResume() { }
    protected virtual void OnExit() { }

    /// <summary>Each frame while the panel plays.</summary>
    public virtual void Tick() { }

    /// <summary>What its own way back does; false when it has none.</summary>
    public virtual bool GoBack() => false;

    public void SetTransform(SceneObject parent)
    {
        p_root.SetParentAndRest(parent);
        SetRect();
    }

    /// <summary>Fills the layer.</summary>
    protected virtual void SetRect()
    {
        if (p_root.Rect is { } rect)
            rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
    }

    public void Enter()
    {
        if (viewState == ViewState.Play)
            return;
        viewState = ViewState.Play;
        GameRoutine.CancelCall(leaving);
        leaving = null;
        if (ObjectPool.Instance is { } pool)
            pool.Reclaim(p_root);
        p_root.Active = true;
        PlayClip(p_enterAnimationName);
        OnEnter();
    }

    public void Exit()
    {
        if (viewState == ViewState.Noraml)
            return;
        viewState = ViewState.Noraml;
        leaving = GameRoutine.DelayedCall(Destroy, PlayClip(p_exitAnimationName));
        OnExit();
    }

    /// <summary>Gives the objects back, once the panel has left.</summary>
    protected virtual void Destroy()
    {
        if (p_root && p_root.Active && ObjectPool.Instance is { } pool)
            pool.Push(p_root);
    }

    public void Pause()
    {
        if (viewState == ViewState.Pause)
            return;
        viewState = ViewState.Pause;
        OnPause();
    }

    public void Resume()
    {
        if (viewState == ViewState.Play)
            return;
        viewState = ViewState.Play;
        OnResume();
    }

    /// <summary>Its length; 0 when there is no such clip.</summary>
    private float PlayClip(string name)
    {
        if (name.Length == 0 || !p_animation || !p_animation.Has(name))
            return 0;
        p_animation.Play(name);
        return p_animation.Length(name);
    }

    // ---- messages: one handler each, called only with exactly its arguments

    protected void AddMessage(UIMessageContent message, Action handler) => handlers[message] = handler;
    protected void AddMessage<T>(UIMessageContent message, Action<T> handler) => handlers[message] = handler;
    protected void AddMessage<T1, T2>(UIMessageContent message, Action<T1, T2> handler) => handlers[message] = handler;
    protected void AddMessage<T1, T2, T3>(UIMessageContent message, Action<T1, T2, T3> handler) => handlers[message] = handler;
    protected void RemoveMessage(UIMessageContent message) => handlers.Remove(message);
    protected void CleraMessage() => handlers.Clear();

    public void AcceptMessage(UIMessageContent message) => (handlers.GetValueOrDefault(message) as Action)?.Invoke();
    public void AcceptMessage<T>(UIMessageContent message, T p1) => (handlers.GetValueOrDefault(message) as Action<T>)?.Invoke(p1);
    public void AcceptMessage<T1, T2>(UIMessageContent message, T1 p1, T2 p2) => (handlers.GetValueOrDefault(message) as Action<T1, T2>)?.Invoke(p1, p2);
    public void AcceptMessage<T1, T2, T3>(UIMessageContent message, T1 p1, T2 p2, T3 p3) => (handlers.GetValueOrDefault(message) as Action<T1, T2, T3>)?.Invoke(p1, p2, p3);
}
