/*
 * Compares what level and condition rows demand with what the level's targets and weapons can
 * give, and tells the sources where the demand is out of reach. Run takes the levels first, for
 * prices, wishes and scores, and then the conditions, for kills; a condition whose ID belongs to
 * no level is passed over. The checks share no state and only read the tables, so their order
 * decides nothing but the order of the complaints.
 */
namespace Windage.Config.Tables;

/// <summary>What a level asks of its player must be possible there.</summary>
internal static class GoalRules
{
    public static void Run(TableSources sources)
    {
        TableData tables = sources.Tables;
        foreach (LevelDefine level in tables.Level)
        {
            if (level.roundTargetIds.Contains('|') && (WeaponType)level.fittedWeapon is not (WeaponType.Shotgun or WeaponType.Shotgun_Range or WeaponType.Machinegun))
                sources.Complain(level, nameof(level.roundTargetIds), "has a second wave, which only begins in levels for shotguns and machine guns");
            CheckPrices(sources, level);
            CheckWishes(sources, level);
            CheckScores(sources, level);
        }
        foreach (LevelConditionDefine condition in tables.LevelCondition)
            if (tables.Level.Get(condition.ID) is { } level)
                CheckKills(sources, condition, level);
    }

    private static void CheckPrices(TableSources sources, LevelDefine level)
    {
        TableData tables = sources.Tables;
        // Bottles stand on a shelf, which only carries them.
        HashSet<int> targets = [.. TableRules.TargetsOf(tables, level).SelectMany(id => (IEnumerable<int>)[id, .. CarriedBy(tables, id)])], priced = [];
        // Add comes before the look into targets on purpose: it collects the priced ids for the
        // loop below, and it is false for a repeated id, so "12:5|12:7" complains about 12 once at
        // most. Entries that don't start with a number are passed over.
        foreach (string price in level.timeTargetPrice.Split('|', StringSplitOptions.RemoveEmptyEntries))
            if (int.TryParse(price.Split(':')[0], out int target) && priced.Add(target) && !targets.Contains(target))
                sources.Complain(level, nameof(level.timeTargetPrice), $"has a price for {target}, which is no target of this level");
        // Only levels against the clock need a price for each target. Fake targets and those whose
        // Attrib is 0 may go without.
        if (tables.ChallengeData.Get(level.ID) is { ConstraintType: (int)Enum_ConstraintType.Time })
            foreach (int target in targets)
                if (!priced.Contains(target) && tables.TargetData.Get(target) is { fakeTarget: 0, Attrib: not 0 })
                    sources.Complain(level, nameof(level.timeTargetPrice), $"lacks a price for target {target}: in a level against the clock it would bring nothing");
    }

    /// <summary>
    /// Goes one step down, not on to the children of children. A target without a row or with an
    /// empty Child gives one empty piece, which becomes 0 and is dropped; "5#0#x" leaves just 5.
    /// </summary>
    private static IEnumerable<int> CarriedBy(TableData tables, int target) =>
        (tables.TargetData.Get(target)?.Child ?? "").Split('#').Select(static id => int.TryParse(id, out int child) ? child : 0).Where(static id => id > 0);

    /// <summary>Animals fall once. What rings bring, and whatever hangs on others, is seen only in play.</summary>
    private static void CheckScores(TableSources sources, LevelDefine level)
    {
        // OfType drops the ids that have no row.
        TargetDataDefine[] targets = [.. TableRules.TargetsOf(sources.Tables, level).Select(id => sources.Tables.TargetData.Get(id)).OfType<TargetDataDefine>()];
        // The sum below is a true upper bound only if each target counts once, so one row with a
        // child, a ReID or a Type below 1 calls off the check for the whole level. The pattern on
        // Condition also makes its entry 0 exist.
        if (level.gameType != (int)GameType.Common || sources.Tables.ChallengeData.Get(level.ID) is not { ConstraintType: (int)Enum_ConstraintType.Count, Condition.Length: > 0 } entry
            || targets.Length == 0 || targets.Any(static row => row.Type < 1 || row.Child.Length > 0 || row.ReID > 0))
            return;
        // One bullet counts as fired and the rest as left over: rows worth 30 in all and a
        // ConstraintValue of 5 give 30 plus four times BulletValue. That a single bullet would
        // hardly fell them all only makes the bound generous.
        int most = targets.Where(static row => row.fakeTarget == 0).Sum(static row => row.Value) + (entry.ConstraintValue - 1) * GlobalConstans.BulletValue;
        if (entry.Condition[0] > most)
            sources.Complain(entry, nameof(entry.Condition), $"asks for {entry.Condition[0]} points, but all targets of level {level.ID} and the bullets left over bring {most} at most: nobody could win");
    }

    private static void CheckWishes(TableSources sources, LevelDefine level)
    {
        if (level.AttributeTypeData.Distinct().Count() < level.AttributeTypeData.Length)
            sources.Complain(level, nameof(level.AttributeTypeData), "wishes for the same thing twice");
        // Entry i of one list belongs to entry i of the other, and what the longer list has beyond
        // the shorter is not looked at. BestOf gives 0 when no weapon has the property, so any
        // wish above 0 is then told.
        for (int i = 0; i < Math.Min(level.AttributeTypeData.Length, level.NoEntryAttributeValueData.Length); i++)
            if (BestOf(sources.Tables, (WeaponType)level.fittedWeapon, level.AttributeTypeData[i]) is var best && level.NoEntryAttributeValueData[i] > best)
                sources.Complain(level, nameof(level.NoEntryAttributeValueData), $"asks for {level.NoEntryAttributeValueData[i]}, but no weapon for this level has more than {best}: nobody could enter");
    }

    /// <summary>What the weapons of a type reach at most when all their upgrades are bought.</summary>
    private static float BestOf(TableData tables, WeaponType type, int property) => tables.Weapon
        .Where(weapon => weapon.isCommon > 0 && weapon.weaponType == (int)type)
        .SelectMany(static weapon => (int[])[.. weapon.muzzleProperties, .. weapon.triggerProperties, .. weapon.scopeProperties, .. weapon.magazineProperties])
        .Select(id => tables.WeaponProperty.Get(id))
        .Where(row => row?.propertyType == property && row.ValueList.Length > 0)
        .Select(static row => row!.ValueList.Max()).DefaultIfEmpty(0).Max();

    private static void CheckKills(TableSources sources, LevelConditionDefine condition, LevelDefine level)
    {
        // Holds one number for each target and not a set, because the loop below counts how many
        // there are of a kind.
        int[] kinds = [.. TableRules.TargetsOf(sources.Tables, level).Select(id => sources.Tables.TargetData.Get(id)).OfType<TargetDataDefine>().Where(static row => row.fakeTarget == 0).Select(static row => row.Type)];
        // A time limit or ChargeEvery ends the hunt by itself. AlertTime counts as an end only
        // while MissAlarm is not above 0.
        if (level.gameType == (int)GameType.Animal && condition is { TimeLimit: 0, ChargeEvery: 0 } and ({ AlertTime: 0 } or { MissAlarm: > 0 }))
            sources.Complain(condition, nameof(condition.TimeLimit), "is 0, and nothing else ends the hunt of somebody who never shoots");
        if (condition.MustLive != 0 && !kinds.Contains(condition.MustLive))
            sources.Complain(condition, nameof(condition.MustLive), $"is {condition.MustLive}, but level {level.ID} has none of that kind");
        for (int i = 0; i < Math.Min(condition.NumberList.Length, condition.TargetList.Length); i++)
        {
            // Kind 0 stands for all kinds: with kinds 1, 1 and 2, an entry of 0 finds 3 and an
            // entry of 1 finds 2. Finding none is told in each level, finding too few only where
            // assignBeast is filled.
            int there = kinds.Count(kind => condition.TargetList[i] == 0 || kind == condition.TargetList[i]);
            // From a pool the same animal may come several times.
            if (there == 0 || level.assignBeast.Length > 0 && there < condition.NumberList[i])
                sources.Complain(condition, nameof(condition.NumberList), $"asks for {condition.NumberList[i]} of kind {condition.TargetList[i]}, but level {level.ID} has {there}");
        }
    }
}
