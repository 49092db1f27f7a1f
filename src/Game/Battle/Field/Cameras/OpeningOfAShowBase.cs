namespace Windage.Battle.Field.Cameras;

/// <summary>Leads through the steps of an opening, one each time it is told to go on.</summary>
public class OpeningOfAShowBase
{
    public OpeningOfAShowBase(OpeningOfAShowStepBase[]? steps)
    {
        openingOfAShowSteps = steps ?? [];
        InitializationData();
    }

    public OpeningOfAShowStepBase[] openingOfAShowSteps { get; }

    /// <summary>−1 before it begins, their number after the last.</summary>
    public int stepIndex { get; set; } = -1;

    /// <summary>Messages that say that it begins and that it is over.</summary>
    public string startEventType { get; set; } = "";
    public string endEventType { get; set; } = "";

    public bool isOver => stepIndex >= openingOfAShowSteps.Length;

    private OpeningOfAShowStepBase? Current => (uint)stepIndex < (uint)openingOfAShowSteps.Length ? openingOfAShowSteps[stepIndex] : null;

    public void InitializationData()
    {
        foreach (OpeningOfAShowStepBase step in openingOfAShowSteps)
            step.InitializationData();
    }

    /// <summary>Ends the present step and begins the next.</summary>
    public void Play()
    {
        if (isOver)
            return;
        if (Current is { } ending)
        {
            if (stepIndex == openingOfAShowSteps.Length - 1)
                CameraAnimationEndCall();
            ending.Exit();
        }
        stepIndex++;
        if (isOver)
            return;
        if (stepIndex == 0)
            CameraAnimationStartCall();
        Current?.Enter();
    }

    public void Skip()
    {
        if (Current is not { } step)
            return;
        step.Skip();
        Play();
    }

    /// <summary>The battle goes in the middle of it: nothing of it may happen later.</summary>
    public void Abort()
    {
        OpeningOfAShowStepBase? step = Current;
        stepIndex = openingOfAShowSteps.Length;
        step?.OnExit();
        BattleDataSource.Instance.isCameraAnimation = false;
    }

    public void CameraAnimationStartCall() => Tell(true, startEventType);

    public void CameraAnimationEndCall() => Tell(false, endEventType);

    private static void Tell(bool runs, string message)
    {
        BattleDataSource.Instance.isCameraAnimation = runs;
        EventBus.Broadcast(message);
    }
}
