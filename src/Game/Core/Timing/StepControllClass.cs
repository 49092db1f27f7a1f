namespace Windage.Core.Timing;

/// <summary>Steps one after another, as long as a condition holds; once it fails the sequence is over for good.</summary>
public sealed class StepControllClass(Step[] stepArray, Func<bool>? workCondition)
{
    private int index;

    public Func<bool>? workCondition { get; set; } = workCondition;

    /// <summary>Ends the sequence, without the end of its present step.</summary>
    public bool needStop { get; set; }

    public bool Over => needStop || index >= stepArray.Length;

    /// <summary>Begins again at the first step: for whoever does the same over and over.</summary>
    public void Restart()
    {
        (index, needStop) = (0, false);
        foreach (Step step in stepArray)
            step.Reset();
    }

    public void Work(float deltaTime)
    {
        if (Over)
            return;
        Step step = stepArray[index];
        step.Work(deltaTime);
        if (!step.CanEnd())
            return;
        // Before the end, which may restart the sequence.
        index++;
        step.End();
    }
}
