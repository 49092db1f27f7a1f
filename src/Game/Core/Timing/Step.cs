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

/// <summary>Time that a step lets pass.</summary>
public sealed class StepTimer(float maxTime)
{
    private float passed;

    public float maxTime { get; set; } = maxTime;
    public bool IsTimerOver => maxTime <= passed;

    public void Advance(float seconds) => passed += seconds;
}
