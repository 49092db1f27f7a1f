/*
 * Writes a complete battle into the game's own tables and enters it by its level number. OnStart
 * readies the game, derives that number from the chosen name, and writes the rows if they aren't
 * there yet. The small builders make one target row each; Write numbers these rows and ties them
 * to level, challenge and field through the shared number. Entering comes last, since it is given
 * nothing but the number.
 */
using Windage.Ui.Menus.Start;

namespace Windage.DevTools.Scenes;

/// <summary>Whole battles with what flies and stings, from their opening to the result.</summary>
[TestSceneFamily("Staged", Settles = 4)]
public sealed class StagedFlocks : Component, ITestSceneFamily
{
    private const int Rifle = 4, Shotgun = 5, Valley = 1, Cemetery = 26, FirstLevel = 9450;

    /// <summary>
    /// The order counts: a name's index yields both the level number and the case that writes it.
    /// </summary>
    public static IEnumerable<string> Names => ["bears and bees", "sitting geese", "crows on a stag", "what the crows know"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        StartedGame.Ensure(Object.World);
        SplashView.InitQuitView();
        PrventMultipleCall.reset();
        // "crows on a stag" has index 2, so it becomes level 9470 and is written by case 20.
        int level = FirstLevel + Names.ToList().IndexOf(Chosen) * 10;
        TableData tables = DataManager.Instance.csvData;
        // Rows that are already in the shared tables are used again instead of being added twice.
        if (!tables.Level.Has(level))
            switch (level - FirstLevel)
            {
                case 0:
                    Write(level, Rifle, 2, 0, Nest("-30,-22,140"), Beast("bear", 4, 1000, "-14,-22,132"), Beast("bear", 4, 1000, "-2,-22,150"));
                    break;
                case 10:
                    Write(level, Shotgun, 8, 5, Bird("goose", 5, 1, "-20,-18,90"), Bird("goose", 5, 1, "-12,-18,97"), Bird("goose", 5, 1, "-27,-18,99"), Bird("goose", 5, 2, "0,20,200"), Bird("goose", 5, 2, "0,20,200"));
                    break;
                case 20:
                    Write(level, Rifle, 4, 4, Beast("deer_crows", 1, 60, "-14,-22,132"), Decoy("crow_tree", "-46,-22,170"), Bird("crow", 15, 1, "0,20,200"), Bird("crow", 15, 1, "0,20,200"), Bird("crow", 15, 3, "0,20,200"), Bird("crow", 15, 3, "0,20,200"));
                    break;
                default:
                    // Each crow is a row of its own, because Write sets the ID on the row itself:
                    // one row used six times would end with the last ID.
                    Write(level, Shotgun, 12, 6, [Dead("zombie", 0), Dead("zombie_digger", 6), Dead("zombie_groom", 12), Decoy("crow_tree", "-58,0,150"), Decoy("fence_perch", "-34,0,96"), .. Enumerable.Range(0, 6).Select(static _ => Bird("crow", 15, 1, "0,20,200"))]);
                    // Write gives every field the valley's shape, so this change has to follow it.
                    tables.GetFieldDataByID(level)!.FieldShapeID = Cemetery;
                    break;
            }
        GlobalDataSource.Instance.EnterLevel(level);
    }

    /// <summary>
    /// Fills TargetPos with numbers where the other builders leave the place as text, so the text
    /// must hold x, y and z. As a fake target it adds nothing to the sum in Write.
    /// </summary>
    private static TargetDataDefine Nest(string at) =>
        new() { ResourceName = "bee_tree", Type = -1, Attrib = 2, Life = 1, Scale = 1, Value = 10, fakeTarget = 1, TargetPos = [.. at.Split(',').Select(float.Parse)], TargetRot = [0, 0, 0] };

    private static TargetDataDefine Beast(string name, int type, int life, string at) => new()
    {
        ResourceName = name, Type = type, Attrib = 2, Life = life, Value = 150, EscapeWeight = 1, MoveSpeed = 1, hitPower = 1, deadPower = 1, deadGlobalPower = 0.3f, runDeadGlobalPower = 0.5f, deadGlobalDirY = 0.1f,
        Position = at, Rotation = "0,80,0", SelfScale = "1,1,1",
    };

    /// <summary>
    /// The delay spreads the comers out: 0, 6 and 12 for the three in the last battle.
    /// </summary>
    private static TargetDataDefine Dead(string name, float after) => new()
    {
        ResourceName = name, Type = 6, Attrib = 2, Life = 60, Value = 100, MoveSpeed = 1.6f, RouteType = 1, CtrlAniStartDelay = after, Position = "0,0,0", Rotation = "0,0,0", SelfScale = "1,1,1",
    };

    private static TargetDataDefine Decoy(string name, string at) => new() { ResourceName = name, Type = 1, Attrib = 2, Life = 20, fakeTarget = 1, Position = at, Rotation = "0,0,0", SelfScale = "1,1,1" };

    /// <summary>
    /// Type 15, used for the crows, makes a fake that Write leaves out of its sum; the geese, of
    /// type 5, count with 60 each.
    /// </summary>
    private static TargetDataDefine Bird(string name, int type, int info, string at) =>
        new() { ResourceName = name, Type = type, Attrib = 4, Life = 20, Value = 60, fakeTarget = type == 15 ? 1 : 0, BirdID = info, Position = at, Rotation = "0,0,0", SelfScale = "1,1,1" };

    /// <summary>Rows as a designer would write them.</summary>
    private static void Write(int level, int weapon, int bullets, int birds, params TargetDataDefine[] targets)
    {
        TableData tables = DataManager.Instance.csvData;
        for (int i = 0; i < targets.Length; i++)
        {
            (targets[i].ID, targets[i].Describe) = (level * 100 + i, 61001);
            // Target 1 of level 9470 gets ID 947001. Its group row reuses that ID, and GroupID is
            // what joins it to the level.
            tables.TargetData.Add(targets[i].ID, targets[i]);
            tables.TargetGroup.Add(targets[i].ID, new TargetGroupDefine { ID = targets[i].ID, GroupID = level, TargetID = targets[i].ID });
        }
        // Only real targets count: two bears at 150 make 300, whatever the nest's value, and the
        // conditions below become 150, 300, 310 and 320.
        int most = targets.Where(static t => t.fakeTarget == 0).Sum(static t => t.Value);
        tables.Level.Add(level, new LevelDefine
        {
            ID = level, realID = level, fittedWeapon = weapon, hpCoefficient = 1, coinsStar1 = 100, coinsStar2 = 50, coinsStar3 = 50, fov = 50, windChange = 1, birdCount = birds, birdFlockID = 2,
            AttributeTypeData = [0], AttributeValueData = [40], NoEntryAttributeValueData = [10], CameraAnimationID = 1, HumanLocalPosition = "0,8.5,0", escapePointList = ["-260,0,330", "260,0,330"],
        });
        tables.ChallengeData.Add(level, new ChallengeDataDefine
        {
            ID = level, FieldID = level, ConstraintType = (int)Enum_ConstraintType.Count, ConstraintValue = bullets, Condition = [most / 2, most, most + 10, most + 20],
            CameraLocalPosition01 = "0,8.5,0", CameraLocalRotation01 = "0,0,0",
        });
        tables.FieldData.Add(level, new FieldDataDefine { ID = level, RoundFactorGroupID = level, FieldShapeID = Valley });
    }
}
