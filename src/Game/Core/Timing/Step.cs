namespace Windage.Core.Timing;

/// <summary>One step of a sequence, such as walking to a point.</summary>
public abstract class Step
{
    internal bool HasStarted;

    protected internal abstract void OnStart();
    protected internal abstract void OnUpdate(float deltaTime);
    protected internal abstract void OnEnd();
    protected internal abstract bool CanEnd();
}
