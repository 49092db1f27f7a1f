using System.Globalization;

namespace Windage.Battle.Targets;

/// <summary>The shadows of a field's targets: none, each its own on the ground, or those of the sun.</summary>
public enum ShadowType { NONE, PLANNAR, REALTIME }

public sealed partial class TargetManager
{
    /// <summary>A way through the field, and whether somebody goes it already.</summary>
    private sealed class RouteData(int routeID, int routeType)
    {
        public readonly int routeID = routeID, routeType = routeType;
        public bool isUse;
    }

    private static TableData Tables => DataManager.Instance.csvData;

    private IBaseField? field;
    private ShadowType shadow;
    private bool complete;

    /// <summary>Of a level with birds.</summary>
    public LevelFlockController? Flock { get; private set; }

    /// <summary>The level's mark text, which distance signs read.</summary>
    public string Mark { get; private set; } = "";

    private int LevelId => mediator?.CurPlayer.choosenFieldID is > 0 and var id ? id : GlobalDataSource.Instance.currentLevelID;

    /// <summary>How much farther away rings stand in this level than with the usual field of view.</summary>
    internal float Aspect => Utils.GetAspectFromFov(Tables.GetLevelByID(LevelId, NoLevel)!.fov);
    private static readonly LevelDefine NoLevel = new();

    /// <summary>Builds all targets and obstacles of a level. False when something that the level names is missing: it can't be played then.</summary>
    public bool load(int levelId, string mark, IBaseField? field, ShadowType shadow)
    {
        (Mark, this.field, this.shadow) = (mark, field, shadow);
        if (Tables.GetLevelByID(levelId) is not { } level)
            return false;
        complete = LoadObstacle(level);
        Dictionary<int, int> rounds = RoundTarget.GetRoundTargetDict(level.roundTargetIds);
        Vector3 user = new(level.posX, level.posY, level.posZ);
        MakeFlock(level);
        List<RouteData> routes = [];
        foreach (int id in level.useRouteList)
            if (Tables.GetRouteByID(id) is { } route)
                routes.Add(new RouteData(id, route.type));
        int[] ids;
        bool isHunt = level.gameType == (int)GameType.Animal;
        if (isHunt)
        {
            int[] beasts = level.assignBeast.Length > 0 ? level.assignBeast : GetRandomArray(level.beastPool, level.beastWeight, level.beastCount);
            ids = [.. beasts, .. GetRandomArray(level.birdPool, level.birdWeight, level.birdCount), .. level.fakeTargetList];
        }
        else
        {
            ids = [.. GetTargetIDs($"{levelId}")];
        }
        foreach (int id in ids)
        {
            if (Tables.GetTargetDataByID(id) is not { } row)
            {
                complete = false;
                continue;
            }
            if (HasTakenKey(row))
                continue;
            int route = routes.Count == 0 || row.FindPath != 1 ? -1
                : isHunt ? RandomOneValue(routes, row.RouteType) : routes.Find(r => r.routeType == row.RouteType)?.routeID ?? -1;
            smartLoadTree(null, row, null, rounds.GetValueOrDefault(row.ID), route, level.hpCoefficient, user);
        }
        postProcessIfLoadFinished();
        sortRandomTargets();
        clearAll();
        if (Flock)
        {
            EventBus.Broadcast("GetLevelFlock", Flock);
            Flock.ReleaseNoStandBird();
        }
        return complete && targets.Count > 0;
    }

    private void postProcessIfLoadFinished()
    {
        LinkSuccessors();
        HandleThermal();
    }

    private void sortRandomTargets()
    {
        foreach (List<TargetObject> group in roundRandomTargets.Values)
            Utils.RandomSortList(group);
        mCurRandomIdx = 0;
    }

    private void MakeFlock(LevelDefine level)
    {
        if (level.birdCount < 1)
            return;
        int id = level.birdFlockID > 0 ? level.birdFlockID : Tables.GetFieldShapeDataByID(Tables.GetFieldDataByID(level.ID)?.FieldShapeID ?? 0)?.birdFlockID ?? 0;
        if (Tables.GetBirdFlockByID(id) is not { BirdFlyArea.Length: 3 } row)
            return;
        Flock = Root.Add<LevelFlockController>();
        Flock.InitFlock(row, level.birdCount);
    }

    /// <summary>The targets of a group. Of several groups, separated by commas, one is drawn.</summary>
    private static IEnumerable<int> GetTargetIDs(string groups)
    {
        string[] all = groups.Split(',');
        string drawn = all.Length == 1 ? groups : all[World.Current.Dice.Range(0, all.Length)];
        return int.TryParse(drawn, CultureInfo.InvariantCulture, out int group) ? Tables.TargetGroup.Where(row => row.GroupID == group).Select(static row => row.TargetID) : [];
    }

    /// <summary>Picks by weight.</summary>
    /// <param name="isRepeat">Each time from all; otherwise each comes once, and all come when there are no more than asked for.</param>
    public static int[] GetRandomArray(int[] ids, int[] weights, int count, bool isRepeat = true)
    {
        if (!isRepeat && count >= ids.Length)
            return ids;
        int total = 0;
        for (int i = 0; i < ids.Length; i++)
            total += weights[i];
        if (total <= 0 || count < 1)
            return [];
        bool[] taken = new bool[ids.Length];
        int[] picked = new int[count];
        for (int i = 0; i < count; i++)
        {
            int at = RandomOneValue(weights, total, taken);
            taken[at] = !isRepeat;
            picked[i] = ids[at];
        }
        return picked;
    }

    /// <summary>The place of one drawn by weight, or of the next that is not taken.</summary>
    private static int RandomOneValue(int[] weights, int total, bool[] taken)
    {
        int at = -1;
        for (int left = World.Current.Dice.Range(0, total); left >= 0; left -= weights[at])
            at++;
        while (taken[at])
            at = (at + 1) % taken.Length;
        return at;
    }

    /// <summary>A free one of its kind, else a free one, else the first.</summary>
    private static int RandomOneValue(List<RouteData> routes, int type)
    {
        int start = World.Current.Dice.Range(0, routes.Count);
        RouteData? Free(Predicate<RouteData> fits)
        {
            for (int i = 0; i < routes.Count; i++)
                if (routes[(start + i) % routes.Count] is { isUse: false } route && fits(route))
                    return route;
            return null;
        }
        RouteData taken = Free(r => r.routeType == type) ?? Free(static _ => true) ?? routes[0];
        taken.isUse = true;
        return taken.routeID;
    }

    /// <summary>Levels that end in 1, 4 or 7 hide a key: who has it already doesn't meet its target again, and nobody does in a time trial.</summary>
    private bool HasTakenKey(TargetDataDefine row)
    {
        if (!CheckLevelKey(LevelId))
            return false;
        if (BattleLinks.Instance.IsOpenRanking && BattleMode.Current is RankedBattle)
            return IsKeyTarget(row);
        return Player.instance.IsGetKey(LevelId) && Player.instance.GetLevelKey(LevelId) == row.ID;
    }

    private static bool CheckLevelKey(int level) => level % 10 is 1 or 4 or 7;

    private static bool IsKeyTarget(TargetDataDefine row) => row.ResourceName.Contains("RollDroid", StringComparison.Ordinal);

    /// <summary>The target and all that come after it and are built at once. Rows that lead back to themselves end the chain.</summary>
    private void smartLoadTree(TargetObject? father, TargetDataDefine row, SceneObject? parent, int round, int route, float hpCoefficient, Vector3 user)
    {
        HashSet<int> built = [];
        for (TargetDataDefine? next = row; next is not null; next = next.DieRule is 1 or 2 ? Tables.GetTargetDataByID(next.ReID) : null)
        {
            if (!built.Add(next.ID))
            {
                Log.Error($"target {next.ID} comes after itself");
                return;
            }
            LoadTree(father, next, parent, round, Mark, route, hpCoefficient, user);
        }
    }

    /// <summary>One target and its parts; none when its model is missing.</summary>
    public TargetObject? LoadTree(TargetObject? father, TargetDataDefine row, SceneObject? parent, int round, string mark, int routeID, float hpCoefficient, Vector3 userPosition)
    {
        for (TargetObject? above = father; above is not null; above = above.FatherObj)
            if (above.m_targetData.ID == row.ID)
            {
                Log.Error($"target {row.ID} is a part of itself");
                return null;
            }
        if (TargetObject.GetTarget(father, row, parent ?? Root, mark, this, routeID, hpCoefficient, userPosition) is not { } target)
        {
            complete = false;
            return null;
        }
        ListOf(roundTargets, round).Add(target);
        targets.Add(target);
        if (target.viewAttribute.check(TargetAttribs.ShowRandomOne))
            ListOf(roundRandomTargets, round).Add(target);
        float z = target.getWorldPos().Z;
        Max_Target_Z = MathF.Max(Max_Target_Z, z);
        if (target.isRealTarget && (Min_Target_Z == 0 || z < Min_Target_Z))
            Min_Target_Z = z;
        if (CommonDefines.IsEmptyString(row.Child))
            return target;
        string[] parts = row.Child.Split('#');
        for (int i = 0; i < parts.Length; i++)
            if (int.TryParse(parts[i], CultureInfo.InvariantCulture, out int id) && Tables.GetTargetDataByID(id) is { } part)
                smartLoadTree(target, part, parentTransNode(row, target, i), round, routeID, hpCoefficient, userPosition);
        return target;
    }

    /// <summary>Where the row wants that part to hang.</summary>
    private SceneObject parentTransNode(TargetDataDefine row, TargetObject target, int part)
    {
        string[] nodes = CommonDefines.IsEmptyString(row.cNode) ? [] : row.cNode.Split('#');
        return part < nodes.Length ? target.FindNode(nodes[part]) : Root;
    }

    private static List<TargetObject> ListOf(Dictionary<int, List<TargetObject>> rounds, int round) =>
        rounds.TryGetValue(round, out List<TargetObject>? list) ? list : rounds[round] = [];

    /// <summary>The object of that name that the battle's view made; a scene without a battle gets its own.</summary>
    private SceneObject Root => ownRoot ??= mediator?.baseView is { } view && view && view.transTarget is { } root ? root : new SceneObject(RootName);
    private SceneObject? ownRoot;

    private void LinkSuccessors()
    {
        foreach (TargetObject target in targets)
        {
            if (!target.hasNextObjCreateImmediately || targets.Find(t => t.m_targetData.ID == target.m_targetData.ReID && t.prevTarObj is null) is not { } next)
                continue;
            (target.nextTarObj, next.prevTarObj) = (next, target);
            next.SetPos(new Vector3(0, -50, -50), world: true);
        }
    }

    /// <summary>False when one of them is missing.</summary>
    private static bool LoadObstacle(LevelDefine level)
    {
        SceneObject list = new("ObstacleList");
        foreach (int id in level.obstacleList)
        {
            if (Tables.GetSceneObjectByID(id) is not { } row || Resources.Load<Template>($"Prefabs/Obstacle/{row.ResourceName}") is not { } template)
                return false;
            SceneObject made = template.Instantiate(list);
            made.Name = row.ResourceName;
            made.SetPose(Utils.ToVector3(row.Position), Angles.FromEuler(Utils.ToVector3(row.Rotation)));
            made.LocalScale = Utils.ToVector3(row.Scale);
        }
        return true;
    }

    // ---- how they are drawn

    /// <summary>A painted shadow for what stands too far away for one of its own.</summary>
    public static Template? DistanceShadow => Resources.Load<Template>("UnPack/DistanceShadow");

    /// <summary>Warmth was switched on or off.</summary>
    public void HandleThermal()
    {
        foreach (TargetObject target in targets)
            Shade(target);
    }

    /// <summary>One that came during play is drawn like the others.</summary>
    public void PostProcessTargetReborn(TargetObject target) => Shade(target);

    private void Shade(TargetObject target)
    {
        bool thermal = BattleDataSource.Instance is { openThermal: true, scopeActive: true };
        if (target.customerRenderer is { } look)
        {
            if (thermal)
                look.ApplyThermal();
            else if (shadow == ShadowType.REALTIME)
                look.ApplyRealTimeShadow();
            else if (field is not null)
                look.ApplyShadow(DetectHardware.Instance.s_feature, field, Tables.GetLevelByID(LevelId, NoLevel)!.shadowPlane);
        }
        if (target.targetCtrl)
            target.targetCtrl.SetVitalPartActive(thermal);
    }
}
