namespace Windage.Core.Timing;

/// <summary>Counts the time that a step has to wait.</summary>
public sealed class StepTimer(float maxTime)
{
    private float passed;

    public float maxTime { get; set; } = maxTime;
    public bool IsTimerOver => maxTime <= passed;

    public void Advance(float seconds) => passed += seconds;
}
