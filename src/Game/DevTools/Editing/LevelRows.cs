using System.Globalization;
using Windage.Engine.Navigation;

namespace Windage.DevTools.Editing;

/// <summary>The rows that make a level, kept in step when one comes or goes.</summary>
internal static class LevelRows
{
    private const int IdsOfLevel = 100, GroupsOfLevel = 10_000, Rest = 15;

    /// <summary>Where each level has a row of its own; in the last only hunts do.</summary>
    private static Table[] OwnTables(TableData tables) => [tables.Level, tables.ChallengeData, tables.FieldData, tables.LevelLink, tables.LevelCondition];

    public static IEnumerable<TargetDataDefine> Targets(TableData tables, LevelDefine level) =>
        TableRules.TargetsOf(tables, level).Concat(level.fakeTargetList).Distinct().Select(id => tables.TargetData.Has(id) ? tables.GetTargetDataByID(id) : null).OfType<TargetDataDefine>();

    /// <summary>Others that show the same target: they change with it.</summary>
    public static IEnumerable<int> SharedWith(TableData tables, LevelDefine level, int target) =>
        tables.Level.Where(other => other.ID != level.ID && TableRules.TargetsOf(tables, other).Contains(target)).Select(static other => other.ID);

    /// <summary>A level like the one before it, but without its targets; the number must follow the last of its kind. False when it doesn't.</summary>
    public static bool Create(EditedTables edited, int id)
    {
        TableData tables = edited.Data;
        int before = id - 1;
        if (!tables.Level.Has(before) || !tables.ChallengeData.Has(before) || !tables.FieldData.Has(before) || !tables.LevelLink.Has(before))
            return false;
        LevelDefine level = (LevelDefine)EditedTables.CopyOf(tables.Level, tables.GetLevelByID(before)!);
        (level.ID, level.realID) = (id, level.realID + 1);
        (level.roundTargetIds, level.timeTargetPrice, level.rewardedItems) = ("", "", "");
        (level.assignBeast, level.beastPool, level.beastWeight, level.useRouteList, level.fakeTargetList) = ([], [], [], [], []);
        level.crownPower = 0;
        edited.Add(tables.Level, level);
        Copy(tables.ChallengeData, row => (row.ID, row.FieldID, row.Condition) = (id, id, LevelGoals.Of(tables, level).Scores));
        Copy(tables.FieldData, row => (row.ID, row.RoundFactorGroupID) = (id, id));
        Copy(tables.LevelLink, row => (row.ID, row.AnimalLevelID) = (id, Next(row.AnimalLevelID)));
        if (tables.LevelCondition.Has(before))
            Copy(tables.LevelCondition, row => (row.ID, row.LevelInfo) = (id, 0));
        return true;

        // A hunt leads to itself.
        int Next(int link) => link == before ? id : link;

        void Copy<T>(Table<T> table, Action<T> change) where T : class, new()
        {
            T copy = (T)EditedTables.CopyOf(table, table.Get(before)!);
            change(copy);
            edited.Add(table, copy);
        }
    }

    /// <summary>The last classic level leads to a hunt that none leads to. The hunt it led to moves to the level before, and so on, down to one that has more than one.</summary>
    private static void LeadTo(EditedTables edited, int hunt)
    {
        Table<LevelLinkDefine> links = edited.Data.LevelLink;
        int last = links.Where(static link => link.ID < GlobalConstans.FirstHunt).Max(static link => link.ID);
        for (int level = last; level > 0 && !links.Any(link => link.ID < GlobalConstans.FirstHunt && link.AnimalLevelID == hunt); level--)
        {
            LevelLinkDefine way = links.Get(level)!;
            (int comes, hunt) = (hunt, way.AnimalLevelID);
            edited.Change(links, way, copy => copy.AnimalLevelID = comes);
        }
    }

    /// <summary>A new level without targets is nothing to lose, whatever else its rows say.</summary>
    public static bool IsWorthSaving(EditedTables edited, int id) =>
        edited.ChangedRows > (IsEmpty(edited, id) ? OwnTables(edited.Data).Count(table => table.Has(id)) : 0);

    private static bool IsEmpty(EditedTables edited, int id) =>
        edited.IsNew(edited.Data.Level, id) && !Targets(edited.Data, edited.Data.GetLevelByID(id)!).Any();

    /// <summary>Takes a new level away that nobody has put anything in: none of the others could be saved with it.</summary>
    public static void ForgetEmpty(EditedTables edited, int id)
    {
        if (!IsEmpty(edited, id))
            return;
        foreach (Table table in OwnTables(edited.Data))
            if (table.Find(id) is { } row)
                edited.Remove(table, row);
    }

    /// <summary>A new target with the values of a known one, in the level's list.</summary>
    /// <param name="place">Writes into the row where it stands.</param>
    public static TargetDataDefine AddTarget(EditedTables edited, LevelDefine level, TargetDataDefine like, Action<TargetDataDefine> place)
    {
        TableData tables = edited.Data;
        level = TableRules.LenderOf(tables, level);
        TargetDataDefine row = (TargetDataDefine)EditedTables.CopyOf(tables.TargetData, like);
        row.ID = level.ID < GlobalConstans.FirstHunt ? level.ID * IdsOfLevel + 1 : Targets(tables, level).Select(static target => target.ID).DefaultIfEmpty(level.ID).Max() + 1;
        while (tables.TargetData.Has(row.ID))
            row.ID++;
        place(row);
        // Where animals have ways, one without would take another's.
        if (level.useRouteList.Length > 0 && row is { Type: > 0 and not TableRules.Enemies, BirdID: 0 } && !tables.Route.Has(row.ID))
        {
            row.RouteType = row.ID;
            edited.Add(tables.Route, new RouteDefine { ID = row.ID, type = row.ID, pointList = [row.Position], useTimeList = [Rest] });
            level = edited.Change(tables.Level, level, copy => copy.useRouteList = [.. copy.useRouteList, row.ID]);
        }
        if (level.escapePointList.Length == 0 && row is { Type: > 0 and not TableRules.Enemies, BirdID: 0 })
            level = edited.Change(tables.Level, level, copy => copy.escapePointList = WaysOut(tables, level.ID));
        edited.Add(tables.TargetData, row);
        if (tables.GetTargetEffectConfigureByID(like.ID) is { } heard)
        {
            TargetEffectConfigureDefine own = (TargetEffectConfigureDefine)EditedTables.CopyOf(tables.TargetEffectConfigure, heard);
            own.ID = row.ID;
            edited.Add(tables.TargetEffectConfigure, own);
        }
        if (level.gameType == (int)GameType.Animal)
        {
            edited.Change(tables.Level, level, copy => copy.assignBeast = [.. copy.assignBeast, row.ID]);
            LeadTo(edited, level.ID);
            return row;
        }
        int first = level.ID * GroupsOfLevel, last = tables.TargetGroup.Where(group => group.ID >= first && group.ID < first + GroupsOfLevel).Select(static group => group.ID).DefaultIfEmpty(first).Max();
        edited.Add(tables.TargetGroup, new TargetGroupDefine { ID = last + 1, GroupID = level.ID, TargetID = row.ID });
        if (tables.GetChallengeDataByID(level.ID) is { ConstraintType: (int)Enum_ConstraintType.Time })
            edited.Change(tables.Level, level, copy => copy.timeTargetPrice = string.Join('|', [.. Entries(copy.timeTargetPrice), $"{row.ID}:1:{row.Value}"]));
        return row;
    }

    /// <summary>Those made but in no row: with a deer's values, and the kind that has their name.</summary>
    public static IEnumerable<TargetDataDefine> NewAnimals(TableData tables)
    {
        if (tables.TargetData.FirstOrDefault(static row => row.Type == 1) is not { } deer)
            yield break;
        HashSet<string> known = [.. tables.TargetData.Select(static row => row.ResourceName.Split('#')[0])];
        foreach (string name in Resources.Content.NamesIn("templates/Prefabs/Targets/Animal", ".xml").Where(name => !known.Contains(name)))
        {
            if (Resources.Load<Template>($"Prefabs/Targets/Animal/{name}")?.Root["class"]?.Contains(nameof(NormalBehavior)) != true)
                continue;
            TargetDataDefine row = (TargetDataDefine)EditedTables.CopyOf(tables.TargetData, deer);
            row.ResourceName = name;
            row.Type = tables.TargetType.FirstOrDefault(kind => kind.icon.Length > 0 && name.StartsWith(kind.icon, StringComparison.OrdinalIgnoreCase))?.ID ?? deer.Type;
            yield return row;
        }
    }

    /// <summary>Where frightened animals run in a landscape, as another level there has it, by whatever light.</summary>
    public static string[] WaysOut(TableData tables, int level)
    {
        string? land = LandOf(level);
        return tables.Level.FirstOrDefault(other => other.ID != level && other.escapePointList.Length > 0 && LandOf(other.ID) == land)?.escapePointList ?? [];

        string? LandOf(int id) => tables.FieldData.Has(id) && tables.FieldShapeData.Has(tables.GetFieldDataByID(id)!.FieldShapeID)
            ? tables.GetFieldShapeDataByID(tables.GetFieldDataByID(id)!.FieldShapeID)!.ResourceName.Split(' ')[0] : null;
    }

    /// <summary>After a target was set elsewhere: its way comes along.</summary>
    public static void MoveWay(EditedTables edited, LevelDefine level, TargetDataDefine row, Vector3 by)
    {
        if (WayOf(edited.Data, level, row) is { } way)
            edited.Change(edited.Data.Route, way, copy => copy.pointList = [.. copy.pointList.Select(point => TargetStage.Text(OnGround(Utils.ToVector3(point) + by)))]);

        static Vector3 OnGround(Vector3 place) => Ground.Current is { } ground ? ground.At(place.X, place.Z) : place;
    }

    /// <summary>Takes a target out of the level, and its row away when nothing else names it.</summary>
    public static void RemoveTarget(EditedTables edited, LevelDefine level, TargetDataDefine row)
    {
        TableData tables = edited.Data;
        level = TableRules.LenderOf(tables, level);
        string id = row.ID.ToString(CultureInfo.InvariantCulture);
        RouteDefine? way = WayOf(tables, level, row);
        if (way is not null && Targets(tables, level).Any(other => other != row && WayOf(tables, level, other) == way))
            way = null;
        foreach (TargetGroupDefine group in tables.TargetGroup.Where(group => group.GroupID == level.ID && group.TargetID == row.ID).ToArray())
            edited.Remove(tables.TargetGroup, group);
        edited.Change(tables.Level, level, copy =>
        {
            copy.assignBeast = [.. copy.assignBeast.Where(beast => beast != row.ID)];
            copy.fakeTargetList = [.. copy.fakeTargetList.Where(beast => beast != row.ID)];
            copy.useRouteList = [.. copy.useRouteList.Where(route => route != way?.ID)];
            copy.timeTargetPrice = string.Join('|', Entries(copy.timeTargetPrice).Where(price => price.Split(':')[0] != id));
            copy.roundTargetIds = string.Join('|', Entries(copy.roundTargetIds).Select(wave => string.Join('&', wave.Split('&').Where(target => target != id))).Where(static wave => wave.Length > 0));
        });
        if (way is not null && !tables.Level.Any(other => other.useRouteList.Contains(way.ID)))
            edited.Remove(tables.Route, way);
        if (tables.Level.Any(other => TableRules.TargetsOf(tables, other).Contains(row.ID)) || tables.TargetData.Any(other => other.ReID == row.ID || other.Child.Split('#').Contains(id)))
            return;
        edited.Remove(tables.TargetData, row);
        if (tables.TargetEffectConfigure.Has(row.ID))
            edited.Remove(tables.TargetEffectConfigure, tables.GetTargetEffectConfigureByID(row.ID)!);
    }

    /// <summary>The way that an animal goes in this level; none for one that grazes where it is set.</summary>
    public static RouteDefine? WayOf(TableData tables, LevelDefine level, TargetDataDefine row) => row is not { Type: >= 0, FindPath: 1 } ? null
        : level.useRouteList.Select(id => tables.GetRouteByID(id)).FirstOrDefault(route => route?.type == row.RouteType);

    private static string[] Entries(string joined) => joined.Split('|', StringSplitOptions.RemoveEmptyEntries);
}
