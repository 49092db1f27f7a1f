namespace Windage.Core.Timing;

/// <summary>Steps one after another, as long as a condition holds; once it fails the sequence is over for good.</summary>
public sealed class StepControllClass(Step[] stepArray, Func<bool>? workCondition)
{
    private int index;

    public Func<bool>? workCondition { get; set; } = workCondition;

    /// <summary>Ends the sequence, without the end of its present step.</summary>
    public bool needStop { get; set; }

    public bool Over => needStop || index >= stepArray.Length;

    public void Work(float deltaTime)
    {
        if (Over)
            return;
        Step step = stepArray[index];
        if (!step.HasStarted)
        {
            step.OnStart();
            step.HasStarted = true;
        }
        step.OnUpdate(deltaTime);
        if (!step.CanEnd())
            return;
        step.OnEnd();
        index++;
    }
}
