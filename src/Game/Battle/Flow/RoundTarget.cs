using System.Globalization;

namespace Windage.Battle.Flow;

/// <summary>Reads which targets belong to which round.</summary>
public static class RoundTarget
{
    /// <summary>Rounds stand between "|", the targets of one between "&amp;". An empty round keeps its number.</summary>
    public static Dictionary<int, int> GetRoundTargetDict(string text)
    {
        Dictionary<int, int> rounds = [];
        string[] all = text.Split('|');
        for (int round = 0; round < all.Length; round++)
            foreach (string id in all[round].Split('&', StringSplitOptions.RemoveEmptyEntries))
            {
                if (int.TryParse(id, CultureInfo.InvariantCulture, out int target))
                    rounds[target] = round;
                else
                    Log.Error($"a level's rounds name '{id}', which is no target");
            }
        return rounds;
    }
}
