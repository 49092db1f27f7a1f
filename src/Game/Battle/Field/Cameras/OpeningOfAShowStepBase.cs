namespace Windage.Battle.Field.Cameras;

/// <summary>One step of an opening.</summary>
public abstract class OpeningOfAShowStepBase(Action? EnterEvent, Action? ExitEvent = null)
{
    public abstract void InitializationData();

    /// <summary>The player does not wait for its end; it is left right after.</summary>
    public virtual void Skip() { }
    public virtual void OnEnter() { }
    public virtual void OnExit() { }

    public void Enter()
    {
        OnEnter();
        EnterEvent?.Invoke();
    }

    public void Exit()
    {
        OnExit();
        ExitEvent?.Invoke();
    }
}
