namespace Windage.DevTools.Editing;

/// <summary>What a new level asks for: it follows the targets that are put in, until somebody writes it himself.</summary>
/// <param name="Scores">Bronze for most of the targets, silver for all, then for bullets left over.</param>
/// <param name="Number">A hunt wants all of the first kind.</param>
internal sealed record LevelGoals(int[] Scores, int Number, int Kind)
{
    private const int Least = 20;

    public static LevelGoals Of(TableData tables, LevelDefine level)
    {
        TargetDataDefine[] targets = [.. LevelRows.Targets(tables, level).Where(static row => row.fakeTarget == 0)];
        int all = Math.Max(targets.Sum(static row => row.Value), Least), kind = targets.FirstOrDefault()?.Type ?? 0;
        return new LevelGoals([all * 6 / 100 * 10, all, all + 10, all + 20], targets.Count(row => row.Type == kind), kind);
    }

    /// <param name="change">Adds or takes targets.</param>
    public static void Follow(EditedTables edited, int id, Action change)
    {
        TableData tables = edited.Data;
        LevelGoals before = Now();
        change();
        if (!edited.IsNew(tables.Level, id))
            return;
        LevelGoals after = Now();
        if (tables.GetChallengeDataByID(id) is { } entry && entry.Condition.SequenceEqual(before.Scores))
            edited.Change(tables.ChallengeData, entry, copy => copy.Condition = after.Scores);
        if (after.Number > 0 && tables.GetLevelConditionByID(id) is { } hunt && (before.Number == 0 || hunt is { NumberList: [var number], TargetList: [var kind] } && (number, kind) == (before.Number, before.Kind)))
            edited.Change(tables.LevelCondition, hunt, copy => (copy.NumberList, copy.TargetList, copy.LocationList) = ([after.Number], [after.Kind], [0]));

        LevelGoals Now() => Of(tables, tables.GetLevelByID(id)!);
    }
}
