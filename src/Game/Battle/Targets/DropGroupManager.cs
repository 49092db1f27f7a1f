namespace Windage.Battle.Targets;

/// <summary>What the targets of this stage may drop, by group. No level fills it yet, so nothing drops.</summary>
public sealed class DropGroupManager : Singleton<DropGroupManager>
{
    private readonly Dictionary<int, TempDropGroupInfo> mCurStageDropInfos = [];

    /// <summary>All that a group drops at once.</summary>
    public int[] HandleMoreDropInOnce(int dropID) => [];

    /// <summary>One item of those, drawn by their rates; 0 for none.</summary>
    public int GetDropItemID(int[] itemIdArray, int[] itemRateArray) => 0;

    /// <summary>What a group drops that gives one item after the other.</summary>
    public int HandleDropInMany(int dropID) => 0;

    public void ClearCurData() => mCurStageDropInfos.Clear();
}
