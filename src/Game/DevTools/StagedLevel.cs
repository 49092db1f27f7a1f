namespace Windage.DevTools;

/// <summary>Levels and targets that no table has: test scenes say their rows here as a designer would write them.</summary>
public static class StagedLevel
{
    /// <summary>Beyond all that the tables count, and never used twice: another scene may have been open before.</summary>
    private static int nextLevel = 9000, nextTarget = 900_000;

    /// <summary>Adds what a level's group, another target's `Child` or a round can name.</summary>
    public static int Add(TargetDataDefine target)
    {
        if (target.ID != 0)
            return target.ID;
        target.ID = nextTarget++;
        if (target.Type == -1)
            (target.TargetPos, target.TargetRot) = (target.TargetPos is [] ? [0, 0, 0] : target.TargetPos, target.TargetRot is [] ? [0, 0, 0] : target.TargetRot);
        else
            (target.Position, target.Rotation, target.SelfScale) = (Or(target.Position, "0,0,0"), Or(target.Rotation, "0,0,0"), Or(target.SelfScale, "1,1,1"));
        DataManager.Instance.csvData.TargetData.Add(target.ID, target);
        return target.ID;

        static string Or(string text, string usual) => text.Length > 0 ? text : usual;
    }

    /// <returns>Its number.</returns>
    public static int Write(LevelDefine level, params IEnumerable<TargetDataDefine> targets)
    {
        TableData tables = DataManager.Instance.csvData;
        (level.ID, level.hpCoefficient) = (nextLevel++, 1);
        tables.Level.Add(level.ID, level);
        foreach (int id in targets.Select(Add))
            tables.TargetGroup.Add(id, new TargetGroupDefine { ID = id, GroupID = level.ID, TargetID = id });
        return level.ID;
    }

    /// <summary>A level that can be played from its opening to the result.</summary>
    public static int WriteBattle(LevelDefine level, int bullets, int field, params TargetDataDefine[][] waves)
    {
        (level.coinsStar1, level.coinsStar2, level.coinsStar3, level.fov, level.windChange) = (100, 50, 50, 50, 1);
        (level.AttributeTypeData, level.AttributeValueData, level.NoEntryAttributeValueData) = ([0], [40], [10]);
        (level.CameraAnimationID, level.HumanLocalPosition) = (1, "0,8.5,0");
        if (waves.Length > 1)
            level.roundTargetIds = string.Join('|', waves.Select(static wave => string.Join('&', wave.Select(Add))));
        TargetDataDefine[] all = [.. waves.SelectMany(static wave => wave)];
        int id = level.realID = Write(level, all), most = all.Where(static t => t.fakeTarget == 0).Sum(static t => t.Value);
        TableData tables = DataManager.Instance.csvData;
        tables.ChallengeData.Add(id, new ChallengeDataDefine
        {
            ID = id, FieldID = id, ConstraintType = (int)Enum_ConstraintType.Count, ConstraintValue = bullets, Condition = [most / 3, most * 2 / 3, most, most + 20],
        });
        tables.FieldData.Add(id, new FieldDataDefine { ID = id, RoundFactorGroupID = id, FieldShapeID = field });
        return id;
    }

    /// <summary>A level that can be played with the targets of another one, in a landscape of its own.</summary>
    public static int WriteBorrower(LevelDefine level, int bullets, int field, int lender)
    {
        TableData tables = DataManager.Instance.csvData;
        int id = WriteBattle(level, bullets, field);
        tables.GetFieldDataByID(id)!.RoundFactorGroupID = lender;
        tables.GetChallengeDataByID(id)!.Condition = tables.GetChallengeDataByID(lender)!.Condition;
        return id;
    }

    /// <summary>One that comes along a way of the field, as the walking dead and robbers do.</summary>
    public static TargetDataDefine Comer(string name, int route, float after = 0, float speed = 1.6f) => new()
    {
        ResourceName = name, Type = 6, Attrib = (int)TargetAttribs.DeadNextRound, Life = name.StartsWith("brute", StringComparison.Ordinal) ? 1500 : 60, Value = 100, MoveSpeed = speed, RouteType = route, CtrlAniStartDelay = after,
        Describe = 61006,
    };

    /// <summary>Something that stands before the shooter.</summary>
    public static TargetDataDefine Thing(string name, float away = 0, float turn = 0) => new()
    {
        ResourceName = name, Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1, Scale = 1, TargetPos = [0, 0, away], TargetRot = [0, turn, 0],
    };

    /// <summary>Its targets alone, without a battle around them.</summary>
    public static TargetManager Build(int level, Action<TargetManager>? beforeTheyShow = null)
    {
        Global.currLevel = level;
        TargetManager targets = new(null);
        targets.load(level, "", null, ShadowType.REALTIME);
        beforeTheyShow?.Invoke(targets);
        targets.showRoundTarget(0);
        return targets;
    }

    /// <summary>A hit as the shooter's search would find it.</summary>
    public static void Strike(TargetObject target, Collider place, Vector3 from, int damage)
    {
        Vector3 at = place.Bounds.Center;
        ShootData shot = ShootData.GetData(from, at, at, default, 0, EnvMaterials.None, HitObjectType.Target, 0);
        ShootResult hit = ShootResult.GetData(target.ID, Vector3.Normalize(at - from), at, 0, -1, target.targetCtrl!.GetScore(place), place, new Vector2(0.5f, 0), target.targetCtrl.GetLocation(place));
        shot.listResults.Add(hit);
        target.MultiOnCollider(shot, hit, 0, damage);
    }
}
