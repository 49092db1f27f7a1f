using Windage.Ui.Menus.Start;

namespace Windage.DevTools.Scenes;

/// <summary>Whole battles with targets that no level of the map has yet, from their opening to the result.</summary>
[TestSceneFamily("Staged", Settles = 4)]
public sealed class StagedScenes : Component, ITestSceneFamily
{
    private const int Rifle = 4, Shotgun = 5, DeadField = 26, House = 27, DeadTown = 28;

    /// <param name="Waves">Names of templates, and the way that each one takes.</param>
    private sealed record Stage(string Name, int Weapon, int Bullets, int Field, params (string Target, int Route)[][] Waves);

    private static readonly Stage[] Stages =
    [
        new("dead shotgun", Shotgun, 16, DeadField, [("zombie", 6), ("zombie_digger", 8)], [("zombie_groom", 7), ("zombie", 9), ("zombie_digger", 2)], [("zombie", 8), ("zombie_groom", 6), ("zombie_digger", 7), ("zombie", 4)]),
        new("brute", Rifle, 24, DeadField, [("brute", 1), ("zombie", 6), ("zombie_groom", 9)]),
        new("dead town", Shotgun, 18, DeadTown, [("zombie", 6), ("zombie_groom", 8)], [("zombie_digger", 7), ("zombie", 2), ("zombie_groom", 4)], [("brute", 1), ("zombie", 8), ("zombie_digger", 6)]),
        new("rooms", Shotgun, 40, House, [("robber", 1), ("robber_big", 2)], [("robber_lady", 1), ("robber", 2), ("robber_big", 1)], [("robber_big", 1), ("robber_lady", 2)], [("robber", 1), ("robber", 2), ("robber_lady", 1), ("robber_big", 2)]),
        new("rolling boards", Rifle, 9, DeadField, [("raider_rolls", 1), ("raider_rolls", 1), ("raider_rolls", 1)]),
        new("dead rifle", Rifle, 9, DeadField, [("zombie_groom", 1), ("zombie", 3), ("zombie_digger", 4)]),
    ];

    /// <summary>Nobody shoots: one sees what comes of that.</summary>
    private const string Unopposed = " unopposed";

    public static IEnumerable<string> Names => Stages.SelectMany(static s => (string[])[s.Name, s.Name + Unopposed]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        StartedGame.Ensure(Object.World);
        SplashView.InitQuitView();
        PrventMultipleCall.reset();
        int stage = Array.FindIndex(Stages, s => s.Name == Chosen.Replace(Unopposed, "")), level = 9300 + stage * 50;
        if (!DataManager.Instance.csvData.Level.Has(level))
            Write(level, Stages[stage]);
        if (Chosen.EndsWith(Unopposed, StringComparison.Ordinal))
        {
            SceneObject visitor = new("Visitor");
            visitor.SurviveLoads();
            visitor.Add(new Marksman { Patience = 0.5f, Fires = false });
        }
        GlobalDataSource.Instance.EnterLevel(level);
    }

    /// <summary>Rows as a designer would write them.</summary>
    private static void Write(int level, Stage stage)
    {
        TableData tables = DataManager.Instance.csvData;
        List<string> rounds = [];
        int id = level;
        foreach ((string Target, int Route)[] wave in stage.Waves)
        {
            rounds.Add(string.Join('&', wave.Select((_, i) => $"{id + i}")));
            for (int i = 0; i < wave.Length; i++, id++)
            {
                tables.TargetData.Add(id, new TargetDataDefine
                {
                    ID = id, ResourceName = wave[i].Target, Type = 6, Attrib = 2, Life = wave[i].Target == "brute" ? 1500 : 60, Value = 100, MoveSpeed = 1.6f, RouteType = wave[i].Route, CtrlAniStartDelay = i * 1.5f,
                    Position = "0,0,0", Rotation = "0,0,0", SelfScale = "1,1,1", Describe = 61006, Material = 0,
                });
                tables.TargetGroup.Add(id, new TargetGroupDefine { ID = id, GroupID = level, TargetID = id });
            }
        }
        int most = (id - level) * 100;
        tables.Level.Add(level, new LevelDefine
        {
            ID = level, realID = level, fittedWeapon = stage.Weapon, hpCoefficient = 1, coinsStar1 = 100, coinsStar2 = 50, coinsStar3 = 50, fov = 50, windChange = 1,
            AttributeTypeData = [0], AttributeValueData = [40], NoEntryAttributeValueData = [10], CameraAnimationID = 1, HumanLocalPosition = "0,8.5,0",
            roundTargetIds = rounds.Count > 1 ? string.Join('|', rounds) : "",
        });
        tables.ChallengeData.Add(level, new ChallengeDataDefine
        {
            ID = level, FieldID = level, ConstraintType = (int)Enum_ConstraintType.Count, ConstraintValue = stage.Bullets, Condition = [most / 3, most * 2 / 3, most, most + 20],
            CameraLocalPosition01 = "0,8.5,0", CameraLocalRotation01 = "0,0,0",
        });
        tables.FieldData.Add(level, new FieldDataDefine { ID = level, RoundFactorGroupID = level, FieldShapeID = stage.Field });
    }
}
