namespace Windage.Battle.Targets;

/// <summary>What a group of targets may drop in this stage: the items, how likely each is, and how many.</summary>
public sealed record TempDropGroupInfo(int[] mCurStageDropItemArray, int[] mCurStageDropRateArray, int mCurDropCount);
