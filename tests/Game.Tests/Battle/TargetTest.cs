/*
 * Sets up a battle without a shooter: a level row in the tables, a camera as the player's eye,
 * flat ground and three points to escape to. A test makes rows with Animal or Ring, changes them
 * and Row as it needs, and passes them to Begin, which loads them into a new TargetManager. Shoot
 * then hands a hit straight to a target. Begin has to come after the changes, as loading works
 * from the rows.
 */
using System.Globalization;
using Windage.Engine.Navigation;

namespace Windage.Tests.Battle;

/// <summary>A level ground with a player at its middle, on which tests set targets from rows of their own.</summary>
public abstract class TargetTest : GameTest
{
    protected const int Level = 20;

    protected TargetTest()
    {
        // The table holds this very object, so what a test sets on Row before Begin is what
        // loading finds.
        Tables.Level.Add(Level, Row);
        Global.currLevel = Level;
        new SceneObject("Eye") { Tag = "MainCamera", Position = new Vector3(0, 8.5f, 0) }.Add<Engine.Rendering.Camera>();
        SceneObject land = new("Land") { Layer = Layers.Number("Ground") };
        land.Add(new FlatGround { Size = new Vector2(1000) });
        // Ten units high with its middle at -5, so that the top is the ground at height 0.
        land.Add(new BoxCollider { Size = new Vector3(1000, 10, 1000), Center = new Vector3(0, -5, 0) });
        new SceneObject("Pool").Add<ObjectPool>();
        BattleDataSource.Instance.escapePointDataArray = [new(new(-150, 0, 150)), new(new(150, 0, 150)), new(new(0, 0, 300))];
    }

    protected static TableData Tables => DataManager.Instance.csvData;
    protected LevelDefine Row { get; } = new() { ID = Level, hpCoefficient = 1, fov = 50 };
    protected TargetManager Targets { get; set; } = null!;

    /// <summary>
    /// Dies for good when its 100 lives are used up, and is then worth 120. The position is written
    /// as text with the invariant culture, since a decimal comma would be mixed up with the commas
    /// between the numbers.
    /// </summary>
    protected static TargetDataDefine Animal(int id, Vector3 at, string model = "deer") => new()
    {
        ID = id, ResourceName = model, Type = 1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 100, Value = 120, MoveSpeed = 1, EscapeWeight = 1,
        hitPower = 1, deadPower = 1, deadGlobalPower = 0.3f, runDeadGlobalPower = 0.5f, deadGlobalDirY = 0.1f, SelfScale = "1,1,1", Rotation = "0,0,0",
        Position = string.Create(CultureInfo.InvariantCulture, $"{at.X},{at.Y},{at.Z}"),
    };

    /// <summary>
    /// Refills by default instead of dying; a test that needs it dead sets Attrib itself.
    /// </summary>
    protected static TargetDataDefine Ring(int id, float x = 0) => new()
    {
        ID = id, ResourceName = "ring", Type = -1, Attrib = (int)TargetAttribs.RebornNextRound, Life = 1, Scale = 1, TargetPos = [x, 0, 100], TargetRot = [0, 180, 0],
    };

    /// <summary>Loads them as the level's targets and begins the first round.</summary>
    protected List<TargetObject> Begin(params TargetDataDefine[] rows)
    {
        foreach (TargetDataDefine row in rows)
        {
            Tables.TargetData.Add(row.ID, row);
            // A row is loaded only through its group entry, which ties it to the level by GroupID;
            // rows put in the table without one serve as successors or children.
            Tables.TargetGroup.Add(row.ID, new TargetGroupDefine { ID = row.ID, GroupID = Level, TargetID = row.ID });
        }
        Targets = new TargetManager(null);
        Assert.True(Targets.load(Level, "", null, ShadowType.NONE));
        Targets.showRoundTarget(0);
        World.Step();
        return Targets.targets;
    }

    /// <summary>A hit as the shooter's search would find it.</summary>
    protected ShootResult Shoot(TargetObject target, string zone, int power, int round = 0)
    {
        // The zone has to name a part of the model that carries a collider.
        Collider collider = target.m_objShape.FindDeep(zone)!.Require<Collider>();
        // The direction runs from the eye's place at height 8.5, as if the player had aimed at the
        // middle of the zone.
        Vector3 at = collider.Object.Position, way = Vector3.Normalize(at - new Vector3(0, 8.5f, 0));
        ShootData shot = ShootData.GetData(default, at, at, default, 0, EnvMaterials.None, HitObjectType.Target, round);
        ShootResult hit = ShootResult.GetData(target.ID, way, at, 0, -1, target.targetCtrl!.GetScore(collider), collider, new Vector2(0.5f, 0), target.targetCtrl.GetLocation(collider));
        shot.listResults.Add(hit);
        // Damage is power times the score of the zone: power 3 on a ring's gold of 10 takes 30.
        // The target may change the hit's score while handling it, so callers see the score after
        // the hit has taken effect.
        target.MultiOnCollider(shot, hit, 0, power * hit.hitScore);
        return hit;
    }
}
