/*
 * Splits the challenge rows into two dictionaries sorted by ID, using the game type of the level
 * with the same ID. InitChallengeData has to run before either holds anything.
 */
namespace Windage.Ui.Menus.Map;

/// <summary>The levels by kind, each kind in the order of its numbers.</summary>
public sealed class ChallengeManager : Singleton<ChallengeManager>
{
    public SortedDictionary<int, ChallengeDataDefine> commonChallengeData { get; } = [];
    public SortedDictionary<int, ChallengeDataDefine> practiceChallengeData { get; } = [];

    public void InitChallengeData()
    {
        // Emptied first, since Add throws on an ID that is already there.
        commonChallengeData.Clear();
        practiceChallengeData.Clear();
        foreach (ChallengeDataDefine row in DataManager.Instance.csvData.ChallengeData)
            (GetGameType(row.ID) == GameType.Common ? commonChallengeData : practiceChallengeData).Add(row.ID, row);
    }

    /// <summary>
    /// Null for an unknown level, which InitChallengeData then files under practice.
    /// </summary>
    public static GameType? GetGameType(int level) => (GameType?)DataManager.Instance.csvData.GetLevelByID(level)?.gameType;
}
