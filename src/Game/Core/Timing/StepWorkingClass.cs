namespace Windage.Core.Timing;

/// <summary>Advances the scene's sequences at every fixed step; holding it holds them all.</summary>
public sealed class StepWorkingClass : SingleClass<StepWorkingClass>
{
    private readonly List<StepControllClass> sequences = [];

    public float timeScale { get; set; } = 1;
    public bool canWork { get; set; } = true;

    /// <summary>One that is here already goes on from where it is.</summary>
    public void AddStepControll(StepControllClass stepControllClass)
    {
        if (!sequences.Contains(stepControllClass))
            sequences.Add(stepControllClass);
    }

    protected override void FixedTick()
    {
        if (!canWork)
            return;
        float seconds = Time.FixedUnscaledDelta * timeScale;
        for (int i = 0; i < sequences.Count;)
        {
            StepControllClass sequence = sequences[i];
            if (sequence.Over || sequence.workCondition?.Invoke() != true)
            {
                sequences.RemoveAt(i);
                continue;
            }
            sequence.Work(seconds);
            i++;
        }
    }
}
