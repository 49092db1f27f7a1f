namespace Windage.Config.Tables;

/// <summary>Whichever way the player takes through a map of the dungeon, the last boss waits at its end.</summary>
internal static class DungeonRules
{
    /// <summary>These maps come in turn, one after the other.</summary>
    private const int Maps = 10;

    public static void Run(TableSources sources)
    {
        TableData tables = sources.Tables;
        for (int map = 1; tables.DungonMap.Count > 0 && map <= Maps; map++)
            if (!tables.DungonMap.Has(map))
                sources.Complain(tables.DungonMap, $"lacks map {map}: players go through {Maps} in turn");
        foreach (DungonMapDefine map in tables.DungonMap)
            foreach (string problem in ProblemsOf(tables, map))
                sources.Complain(map, nameof(map.mapContent), problem);
    }

    /// <summary>What keeps players of a map from its last boss.</summary>
    public static IEnumerable<string> ProblemsOf(TableData tables, DungonMapDefine map)
    {
        int last = map.mapContent.Length;
        HashSet<int> seen = [1];
        Queue<int> ways = new(seen);
        while (ways.TryDequeue(out int cell))
        {
            int[] next = cell == last ? [] : [.. (tables.DungonInfo.Get(cell)?.openNumber ?? []).Where(id => id <= last && map.mapContent[id - 1] > 0)];
            if (cell != last && next.Length == 0)
                yield return $"ends at cell {cell}, not at the last one: nobody who comes there gets on";
            foreach (int id in next)
                if (seen.Add(id))
                    ways.Enqueue(id);
        }
        if (!seen.Contains(last))
            yield return $"has no way to its last cell, {last}";
    }
}
