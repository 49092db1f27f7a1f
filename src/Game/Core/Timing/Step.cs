namespace Windage.Core.Timing;

/// <summary>One step of a sequence, such as walking to a point.</summary>
public abstract class Step
{
    private bool isWorked;

    protected internal abstract void OnStart();
    protected internal abstract void OnUpdate(float deltaTime);
    protected internal abstract void OnEnd();
    protected internal abstract bool CanEnd();

    /// <summary>Starts with the first call.</summary>
    public void Work(float deltaTime)
    {
        if (!isWorked)
        {
            isWorked = true;
            OnStart();
        }
        OnUpdate(deltaTime);
    }

    public void End() => OnEnd();

    /// <summary>The next call starts it anew.</summary>
    internal void Reset() => isWorked = false;
}
