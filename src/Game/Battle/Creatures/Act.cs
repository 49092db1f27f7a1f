namespace Windage.Battle.Creatures;

/// <summary>One stretch of what a creature does: how it begins, when it is over, and what comes of it.</summary>
internal sealed class Act(Action? begins, Func<float, bool> isOver, Action? ends = null) : Step
{
    private float passed;

    protected internal override void OnStart()
    {
        passed = 0;
        begins?.Invoke();
    }

    protected internal override void OnUpdate(float deltaTime) => passed += deltaTime;

    /// <summary>Hears how long it has taken so far.</summary>
    protected internal override bool CanEnd() => isOver(passed);
    protected internal override void OnEnd() => ends?.Invoke();
}
