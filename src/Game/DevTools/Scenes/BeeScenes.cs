using System.Globalization;
using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>A hive that is shot after three seconds: above two bears that no rifle fells, or beside the performer from the fair.</summary>
[TestSceneFamily("Bees", Settles = 5)]
public sealed class BeeScenes : Component, ITestSceneFamily
{
    private const int Hunt = 9420, Fair = 9421;

    public static IEnumerable<string> Names => ["bears", "performer"];

    private TargetObject nest = null!;
    private float shootsAt;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        bool hunts = Chosen == "bears";
        int level = hunts ? Hunt : Fair, id = level * 100;
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        Object.Add<ObjectPool>();
        Vector3 tree = field.At(-14, 130);
        SceneObject eye = new("Eye", Object) { Tag = "MainCamera", Position = field.At(0, 50) + new Vector3(0, 9, 0) };
        eye.Add<Camera>().FieldOfView = 32;
        eye.LookAt(tree + new Vector3(8, 9, 0));

        StartedGame.LoadTables();
        TableData tables = DataManager.Instance.csvData;
        tables.Level.Add(level, new LevelDefine { ID = level, hpCoefficient = 1, fov = 50 });
        Add(new TargetDataDefine { ResourceName = hunts ? "bee_tree" : "fair_bee_tree", Type = -1, Attrib = 2, Life = 1, Scale = 1, fakeTarget = 1, TargetPos = [tree.X, tree.Y, tree.Z], TargetRot = [0, 0, 0] });
        if (!hunts)
            Add(new TargetDataDefine { ResourceName = "Woman_Warrior", Type = -1, Attrib = 2, Life = 300, Scale = 1, fakeTarget = 1, TargetPos = [tree.X + 16, tree.Y, tree.Z - 6], TargetRot = [0, 180, 0] });
        for (int i = 0; hunts && i < 2; i++)
            Add(new TargetDataDefine
            {
                ResourceName = "bear", Type = 4, Attrib = 2, Life = 1000, Value = 200, EscapeWeight = 1, MoveSpeed = 1, SelfScale = "1,1,1", Rotation = $"0,{90 + 200 * i},0",
                hitPower = 1, deadPower = 1, deadGlobalPower = 0.3f, runDeadGlobalPower = 0.5f, deadGlobalDirY = 0.1f,
                Position = string.Create(CultureInfo.InvariantCulture, $"{tree.X + 26 * i},{tree.Y},{tree.Z - 4 + 12 * i}"),
            });
        Global.currLevel = level;
        TargetManager targets = new(null);
        BattleDataSource.Instance.escapePointDataArray = [new(tree + new Vector3(120, 0, 120))];
        targets.load(level, "", null, ShadowType.REALTIME);
        targets.showRoundTarget(0);
        nest = targets.targets[0];
        shootsAt = Time.Now + 3;

        void Add(TargetDataDefine row)
        {
            row.ID = id++;
            tables.TargetData.Add(row.ID, row);
            tables.TargetGroup.Add(row.ID, new TargetGroupDefine { ID = row.ID, GroupID = level, TargetID = row.ID });
        }
    }

    protected override void Tick()
    {
        if (Time.Now < shootsAt || nest.s_isDead)
            return;
        ShootResult hit = ShootResult.GetData(nest.ID, Vector3.UnitZ, nest.ModelCenter!.Position, 0, -1, 10, nest.targetCtrl!.colliders[0].collider, Vector2.One, Location.None);
        nest.MultiOnCollider(new ShootData(), hit, 0, 100);
    }
}
