namespace Windage.Core;

/// <summary>Lets one battle be entered or left at a time: a second tap while the first is on its way does nothing.</summary>
public static class PrventMultipleCall
{
    private enum RunningStatus { NotEntry, Running }

    private static readonly PerGame<RunningStatus> Status = new(RunningStatus.NotEntry);

    /// <summary>True refuses the entry. After false the caller enters, and calls <see cref="reset"/> if that fails.</summary>
    public static bool entry()
    {
        bool refused = Status == RunningStatus.Running;
        Status.Value = RunningStatus.Running;
        return refused;
    }

    public static bool IsBusy => Status == RunningStatus.Running;

    public static void reset() => Status.Value = RunningStatus.NotEntry;
}
