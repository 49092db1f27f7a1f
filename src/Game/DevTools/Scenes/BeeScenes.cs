/*
 * Builds a small level in a valley around a hive and shoots the hive after a delay. OnStart writes
 * the targets as table rows, the hive first, and has StagedLevel turn them into a running level.
 * Tick waits for the set time and then strikes the hive directly, without a weapon or a shot in
 * flight. Chosen decides who is near it: two bears or the performer.
 */
using System.Globalization;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>A hive that is shot after three seconds: above two bears that no rifle fells, or beside the performer from the fair.</summary>
[TestSceneFamily("Bees", Settles = 5)]
public sealed class BeeScenes : Component, ITestSceneFamily
{
    public static IEnumerable<string> Names => ["bears", "performer"];

    private TargetObject nest = null!;
    private float shootsAt;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        bool hunts = Chosen == "bears";
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        Object.Add<ObjectPool>();
        Vector3 tree = field.At(-14, 130);
        SceneObject eye = new("Eye", Object) { Tag = "MainCamera", Position = field.At(0, 50) + new Vector3(0, 9, 0) };
        eye.Add<Camera>().FieldOfView = 32;
        eye.LookAt(tree + new Vector3(8, 9, 0));

        StartedGame.LoadTables();
        List<TargetDataDefine> rows = [];
        // The hive has to stay the first row, since it is fetched below as targets[0].
        rows.Add(new TargetDataDefine { ResourceName = hunts ? "bee_tree" : "fair_bee_tree", Type = -1, Attrib = 2, Life = 1, Scale = 1, fakeTarget = 1, TargetPos = [tree.X, tree.Y, tree.Z] });
        if (!hunts)
            rows.Add(new TargetDataDefine { ResourceName = "Woman_Warrior", Type = -1, Attrib = 2, Life = 300, Scale = 1, fakeTarget = 1, TargetPos = [tree.X + 16, tree.Y, tree.Z - 6], TargetRot = [0, 180, 0] });
        // Runs for the bears alone. The first stands at the tree's X and 4 before it in Z, turned
        // by 90 degrees; the second is 26 further in X and 12 in Z, turned by 290. The position is
        // written in the invariant culture because commas separate its numbers, and a decimal
        // comma would break it up.
        for (int i = 0; hunts && i < 2; i++)
            rows.Add(new TargetDataDefine
            {
                ResourceName = "bear", Type = 4, Attrib = 2, Life = 1000, Value = 200, EscapeWeight = 1, MoveSpeed = 1, Rotation = $"0,{90 + 200 * i},0",
                hitPower = 1, deadPower = 1, deadGlobalPower = 0.3f, runDeadGlobalPower = 0.5f, deadGlobalDirY = 0.1f,
                Position = string.Create(CultureInfo.InvariantCulture, $"{tree.X + 26 * i},{tree.Y},{tree.Z - 4 + 12 * i}"),
            });
        // Set before the level is built, so that it is there for the targets from the start.
        BattleDataSource.Instance.escapePointDataArray = [new(tree + new Vector3(120, 0, 120))];
        nest = StagedLevel.Build(StagedLevel.Write(new LevelDefine { fov = 50 }, rows)).targets[0];
        shootsAt = Time.Now + 3;
    }

    protected override void Tick()
    {
        // Each frame after the delay strikes again until the hive counts as dead, and then this
        // ends it.
        if (Time.Now < shootsAt || nest.s_isDead)
            return;
        // The hit is made up by hand: at the hive's centre, along +Z, on its first collider.
        ShootResult hit = ShootResult.GetData(nest.ID, Vector3.UnitZ, nest.ModelCenter!.Position, 0, -1, 10, nest.targetCtrl!.colliders[0].collider, Vector2.One, Location.None);
        nest.MultiOnCollider(new ShootData(), hit, 0, 100);
    }
}
