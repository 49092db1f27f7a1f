/*
 * Checks rules that span rows and tables, and adds each breach to the mistakes of the sources, at
 * the row to be changed or at the table as a whole. Run first looks for single rows that must
 * exist, then goes through chapters, levels, goals, the dungeon, targets and weapons. It changes
 * no table and doesn't stop at the first mistake, so each check has to cope with rows that others
 * found missing. LenderOf and TargetsOf settle which targets stand in a level, and the level
 * checks build on them.
 */
namespace Windage.Config.Tables;

/// <summary>What must hold between rows for the game to be playable. Each rule says what would go wrong.</summary>
internal static class TableRules
{
    /// <summary>The kind of target that walking dead and robbers are; higher than 0, all others are animals.</summary>
    internal const int Enemies = 6;

    /// <summary>
    /// The first two are level IDs at which another kind of level begins. Reload is the
    /// propertyType whose values must not rise from one upgrade to the next.
    /// </summary>
    private const int FirstDungeon = 20001, FirstPractice = 30001, Reload = 4;

    public static void Run(TableSources sources)
    {
        TableData tables = sources.Tables;
        // Reported against the table, as there is no row to point at.
        if (!tables.GameConfig.Has(1))
            sources.Complain(tables.GameConfig, "has no row 1, which holds the values of aiming");
        if (!tables.Talent.Has(1))
            sources.Complain(tables.Talent, "has no row 1, which the stamina reads");
        CheckChapters(sources);
        CheckLevels(sources);
        GoalRules.Run(sources);
        DungeonRules.Run(sources);
        foreach (TargetDataDefine target in tables.TargetData)
        {
            // Type 6 and targets with fakeTarget 1 are exempt, as are types of 0 and below.
            if (target is { Type: > 0 and not Enemies, fakeTarget: not 1 } && !tables.TargetEffectConfigure.Has(target.ID))
                sources.Complain(target, nameof(target.ID), $"has no row {target.ID} in TargetEffectConfigure.csv: the animal would fall without a sound");
            if (target.Attrib == 1)
                sources.Complain(target, nameof(target.Attrib), "is 1: the target would be gone as soon as it appears");
            // Type -1 takes its places from these two lists and is exempt from the rule on
            // SelfScale below.
            if (target.Type == -1 && (target.TargetPos.Length == 0 || target.TargetRot.Length == 0))
                sources.Complain(target, nameof(target.TargetPos), "and TargetRot are needed by a target of type -1");
            if (target.Type != -1 && target.SelfScale.Length == 0)
                sources.Complain(target, nameof(target.SelfScale), "is empty: the target would have no size");
        }
        foreach (WeaponDefine weapon in tables.Weapon)
            if (weapon.id is 3 or 5 or 9 or 19)
                sources.Complain(weapon, nameof(weapon.id), $"is {weapon.id}: every start takes that weapon away from the player");
        // Neighbours are compared, and equal ones pass. For Reload 5, 4, 4 is fine and 4, 5 is a
        // mistake; for other properties it is the other way round. Lists of one value or none have
        // nothing to compare.
        foreach (WeaponPropertyDefine property in tables.WeaponProperty)
            for (int i = 1; i < property.ValueList.Length; i++)
                if (property.propertyType == Reload ? property.ValueList[i] > property.ValueList[i - 1] : property.ValueList[i] < property.ValueList[i - 1])
                    sources.Complain(property, nameof(property.ValueList), $"goes from {property.ValueList[i - 1]} to {property.ValueList[i]}: the upgrade would make the weapon worse");
    }

    // The map walks the chapters to the first one that is closed, so one must always be.
    private static void CheckChapters(TableSources sources)
    {
        // Goes by position, not by key: the row at index 0 must have ID 1, the next ID 2. A gap or
        // a swap is thus reported at each row that is out of place.
        Table<ChapterDefine> chapters = sources.Tables.Chapter;
        for (int i = 0; i < chapters.Count; i++)
            if (chapters[i].ID != i + 1)
                sources.Complain(chapters[i], nameof(ChapterDefine.ID), $"is {chapters[i].ID}: chapters count 1, 2, 3 in order");
        // The count is tested first, so chapters[0] isn't touched in an empty table, and the
        // second branch is sure of two rows. A level counts for three stars: with 100 levels the
        // last chapter must ask for at least 301.
        if (chapters.Count < 2 || chapters[0] is not { StarNumber: 0, medalNumber: 0 })
            sources.Complain(chapters, "needs a first chapter that asks for nothing, and a last one that nobody can open");
        else if (chapters[^1].StarNumber <= 3 * sources.Tables.Level.Count)
            sources.Complain(chapters[^1], nameof(ChapterDefine.StarNumber), "can be reached: the last row must ask for more stars than there are");
    }

    private static void CheckLevels(TableSources sources)
    {
        TableData tables = sources.Tables;
        foreach (LevelDefine level in tables.Level)
        {
            bool isHunt = level.gameType == (int)GameType.Animal, isDungeon = level.gameType == (int)GameType.DungeonExpedition, isPractice = level.gameType == (int)GameType.CS;
            // The ID decides the kind, and gameType has to agree with it. The checks below go by
            // gameType, so a wrong one may bring further complaints about the same level.
            if (level.gameType != (int)KindOf(level.ID))
                sources.Complain(level, nameof(level.gameType), $"is {level.gameType}: levels from {GlobalConstans.FirstHunt} on are hunts (3), those from {FirstDungeon} on the dungeon's (2), those from {FirstPractice} on the practice range's (1), the others are 0");
            // Level 7 needs a level 6. The first level of each series has none before it, and
            // dungeon levels may leave gaps.
            if (!isDungeon && level.ID is not (1 or GlobalConstans.FirstHunt or FirstPractice) && !tables.Level.Has(level.ID - 1))
                sources.Complain(level, nameof(level.ID), $"is {level.ID}, but there is no level {level.ID - 1}: players go from one to the next");
            if (level.windMin > level.windMax)
                sources.Complain(level, nameof(level.windMin), "is above windMax");
            if (!isDungeon && !isPractice && !tables.LevelLink.Has(level.ID))
                sources.Complain(level, nameof(level.ID), $"has no row {level.ID} in LevelLink.csv: once won, the level would repeat for ever");
            // CheckEntry needs the row, so it is left out when there is none.
            if (tables.ChallengeData.Get(level.ID) is not { } entry)
                sources.Complain(level, nameof(level.ID), $"has no row {level.ID} in ChallengeData.csv, which names its field and limit");
            else
                CheckEntry(sources, level, entry);
            if (isHunt)
                CheckHunt(sources, level);
            CheckBirds(sources, level);
            // The product is cut to a whole number: a Life of 3 at a coefficient of 0.25 gives 0
            // and is a mistake, at 0.5 it gives 1 and passes. Targets with Attrib 0 and IDs
            // without a row are passed over.
            foreach (int id in TargetsOf(tables, level))
                if (tables.TargetData.Get(id) is { Attrib: not 0 } target && (int)(target.Life * level.hpCoefficient) < 1)
                    sources.Complain(level, nameof(level.hpCoefficient), $"leaves target {id} no life: it could be neither hit nor cleared");
        }
    }

    /// <summary>
    /// The first arm that fits wins, so the highest start must stand first: 30001 is practice,
    /// 30000 still the dungeon, 20000 a hunt.
    /// </summary>
    private static GameType KindOf(int level) => level switch
    {
        >= FirstPractice => GameType.CS,
        >= FirstDungeon => GameType.DungeonExpedition,
        >= GlobalConstans.FirstHunt => GameType.Animal,
        _ => GameType.Common,
    };

    private static void CheckEntry(TableSources sources, LevelDefine level, ChallengeDataDefine entry)
    {
        // Each score is paired with the next, and each pair must rise: 10, 20, 30 passes, 10, 20,
        // 20 doesn't.
        if (entry.Condition.Length is not (3 or 4) || !entry.Condition.Zip(entry.Condition.Skip(1)).All(static pair => pair.First < pair.Second))
            sources.Complain(entry, nameof(entry.Condition), "needs three or four scores, each above the one before");
        // The lender is the level itself when it borrows from nobody; the last check here then
        // compares a value with itself and passes. A hunt as lender is let off the search for
        // targets, as CheckHunt looks at its lists.
        LevelDefine lender = LenderOf(sources.Tables, level);
        if (lender.gameType != (int)GameType.Animal && !TargetsOf(sources.Tables, lender).Any())
            sources.Complain(level, nameof(level.ID), lender == level ? "has no targets in TargetGroup.csv" : $"borrows the targets of level {lender.ID}, which has none in TargetGroup.csv");
        if (lender.roundTargetIds != level.roundTargetIds)
            sources.Complain(level, nameof(level.roundTargetIds), $"differs from that of level {lender.ID}, whose targets it borrows: some waves would never come");
    }

    /// <summary>Hunts draw theirs by that number; other levels name each.</summary>
    private static void CheckBirds(TableSources sources, LevelDefine level)
    {
        TableData tables = sources.Tables;
        // An ID counts as often as it is listed. One without a row in TargetData gives null, which
        // isn't above 0, and so doesn't count.
        int birds = level.gameType == (int)GameType.Animal ? 0 : TargetsOf(tables, level).Count(id => tables.TargetData.Get(id)?.BirdID > 0);
        if (birds > level.birdCount)
            sources.Complain(level, nameof(level.birdCount), $"is {level.birdCount}, but the level has {birds} birds: who is not counted has nowhere to fly");
        if (level is { birdCount: > 0, birdFlockID: 0 } && tables.FieldShapeData.Get(tables.FieldData.Get(level.ID)?.FieldShapeID ?? 0) is not { birdFlockID: > 0 })
            sources.Complain(level, nameof(level.birdFlockID), "is missing: the level's birds would hang in the air");
    }

    private static void CheckHunt(TableSources sources, LevelDefine level)
    {
        if (level.assignBeast.Length + level.beastPool.Length + level.birdPool.Length == 0)
            sources.Complain(level, nameof(level.beastPool), "is empty, and no animal is assigned: the hunt has no game");
        if (!level.AttributeTypeData.Contains(3))
            sources.Complain(level, nameof(level.AttributeTypeData), "lacks type 3, the bullets: the player would have none");
        if (level.escapePointList.Length == 0)
            sources.Complain(level, nameof(level.escapePointList), "is empty: frightened animals would have nowhere to run");
        // A link from another hunt is not enough, as only rows with an ID below FirstHunt are
        // looked at.
        if (!sources.Tables.LevelLink.Any(link => link.ID < GlobalConstans.FirstHunt && link.AnimalLevelID == level.ID))
            sources.Complain(level, nameof(level.ID), $"is {level.ID}, but no AnimalLevelID in LevelLink.csv names it from a classic level on: nobody would get there");
    }

    /// <summary>Whose targets stand in a level: mostly its own, but its field may name another level.</summary>
    internal static LevelDefine LenderOf(TableData tables, LevelDefine level) =>
        tables.Level.Get(tables.FieldData.Get(tables.ChallengeData.Get(level.ID)?.FieldID ?? 0)?.RoundFactorGroupID ?? 0) ?? level;

    /// <summary>
    /// IDs come as the rows list them, repeated ones included, and may have no row in TargetData,
    /// so callers must allow for that. Outside hunts the result is lazy and goes through
    /// TargetGroup anew each time it is enumerated.
    /// </summary>
    internal static IEnumerable<int> TargetsOf(TableData tables, LevelDefine level)
    {
        // The lender's gameType decides where to look, not that of the level asked about.
        LevelDefine lender = LenderOf(tables, level);
        return lender.gameType == (int)GameType.Animal
            ? [.. lender.assignBeast, .. lender.beastPool, .. lender.birdPool]
            : tables.TargetGroup.Where(row => row.GroupID == lender.ID).Select(static row => row.TargetID);
    }
}
