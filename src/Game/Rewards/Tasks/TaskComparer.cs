namespace Windage.Rewards.Tasks;

/// <summary>Claimable tasks first, then those under way; each by their points.</summary>
public sealed class TaskComparer : IComparer<TaskData>
{
    public int Compare(TaskData? a, TaskData? b) => (b?.TaskState, b?.TaskPoint, a?.TaskID).CompareTo((a?.TaskState, a?.TaskPoint, b?.TaskID));
}
