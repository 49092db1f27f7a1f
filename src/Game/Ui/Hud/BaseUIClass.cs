namespace Windage.Ui.Hud;

/// <summary>A small part of a panel that comes and goes with clips of its own. Its objects come from the pool.</summary>
public abstract class BaseUIClass(SceneObject root)
{
    private readonly ClipPlayer? s_animation = root.Get<ClipPlayer>();
    private Routine? s_waitCor;

    protected SceneObject s_root { get; } = root;
    protected virtual string EnterAnimationClipName => "";
    protected virtual string ExitAnimationClipName => "";

    /// <summary>It has gone.</summary>
    public Action? onDestroyAction { get; set; }

    public void SetTransform(SceneObject parent)
    {
        s_root.SetParentAndRest(parent);
        SetRect();
    }

    /// <summary>As large as its parent.</summary>
    protected virtual void SetRect()
    {
        if (s_root.Rect is { } rect)
            rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
    }

    protected virtual void OnEnter() { }
    protected virtual void OnExit() { }

    /// <summary>Half of the way in.</summary>
    protected virtual void EnterAnimationHalfEnd() { }

    public void Enter()
    {
        GameRoutine.CancelCall(s_waitCor);
        s_root.Active = true;
        s_waitCor = GameRoutine.DelayedCall(EnterAnimationHalfEnd, Play(EnterAnimationClipName) / 2);
        OnEnter();
    }

    public void Exit()
    {
        float length = Play(ExitAnimationClipName);
        GameRoutine.CancelCall(s_waitCor);
        s_waitCor = GameRoutine.DelayedCall(Destroy, length);
        OnExit();
    }

    public void Destroy()
    {
        GameRoutine.CancelCall(s_waitCor);
        s_waitCor = null;
        if (s_root && s_root.Active)
            Items.GiveBack(s_root);
        onDestroyAction?.Invoke();
    }

    private float Play(string clip) => s_animation && s_animation.Has(clip) && s_animation.Play(clip) ? s_animation.Length(clip) : 0;
}
