/*
 * Offers each staged battle twice, once plain and once with a marksman who doesn't fire. Stages
 * maps a name to a function that writes a level and returns its number, so only the chosen one is
 * written, when OnStart calls it. These functions combine the weapon data from Armed with target
 * rows from the builders, and StagedLevel does the writing. Within a group the delays grow with
 * the index: Wave gives 0, 1.5 and 3, Disc 1.5, 4.7 and 7.9. OnStart readies the game first and
 * enters the level last.
 */
using Windage.Ui.Menus.Start;
using static Windage.DevTools.StagedLevel;

namespace Windage.DevTools.Scenes;

/// <summary>Whole battles with targets that few levels have, from their opening to the result.</summary>
[TestSceneFamily("Staged", Settles = 4)]
public sealed class StagedScenes : Component, ITestSceneFamily
{
    /// <summary>
    /// Rifle and Shotgun go to Armed; the others choose the field when a level is written.
    /// </summary>
    private const int Rifle = 4, Shotgun = 5, Valley = 1, Snow = 3, DeadField = 26, House = 27, DeadTown = 28;

    /// <summary>Nobody shoots: one sees what comes of that.</summary>
    private const string Unopposed = " unopposed";

    /// <summary>Each writes its level and tells its number.</summary>
    private static readonly Dictionary<string, Func<int>> Stages = new()
    {
        ["dead shotgun"] = static () => WriteBattle(Armed(Shotgun), 16, DeadField, Wave(("zombie", 6), ("zombie_digger", 8)), Wave(("zombie_groom", 7), ("zombie", 9), ("zombie_digger", 2)),
            Wave(("zombie", 8), ("zombie_groom", 6), ("zombie_digger", 7), ("zombie", 4))),
        ["brute"] = static () => WriteBattle(Armed(Rifle), 24, DeadField, Wave(("brute", 1), ("zombie", 6), ("zombie_groom", 9))),
        ["dead town"] = static () => WriteBattle(Armed(Shotgun), 18, DeadTown, Wave(("zombie", 6), ("zombie_groom", 8)), Wave(("zombie_digger", 7), ("zombie", 2), ("zombie_groom", 4)),
            Wave(("brute", 1), ("zombie", 8), ("zombie_digger", 6))),
        ["rooms"] = static () => WriteBattle(Armed(Shotgun), 40, House, Wave(("robber", 1), ("robber_big", 2)), Wave(("robber_lady", 1), ("robber", 2), ("robber_big", 1)), Wave(("robber_big", 1), ("robber_lady", 2)),
            Wave(("robber", 1), ("robber", 2), ("robber_lady", 1), ("robber_big", 2))),
        ["rolling boards"] = static () => WriteBattle(Armed(Rifle), 9, DeadField, Wave(("raider_rolls", 1), ("raider_rolls", 1), ("raider_rolls", 1))),
        ["dead rifle"] = static () => WriteBattle(Armed(Rifle), 9, DeadField, Wave(("zombie_groom", 1), ("zombie", 3), ("zombie_digger", 4))),
        ["bears and bees"] = static () => WriteBattle(Armed(Rifle), 2, Valley, [Nest(-30, -22, 140), Beast("bear", 4, 1000, "-14,-22,132"), Beast("bear", 4, 1000, "-2,-22,150")]),
        ["melons that drop"] = static () => WriteBattle(Armed(Rifle), 4, Valley, [Melon(-10, -22, 121), Melon(-26, -22, 124), Melon(-18, -22, 118)]),
        ["clay discs"] = static () => WriteBattle(Armed(Shotgun), 12, Valley, [.. Enumerable.Range(0, 3).Select(Disc)], [.. Enumerable.Range(0, 5).Select(Disc)]),
        ["rings of level 3 in the snow"] = static () => WriteBorrower(Armed(Rifle), 6, Snow, lender: 3),
        ["sitting geese"] = static () => WriteBattle(Armed(Shotgun, birds: 5), 8, Valley,
            [Bird("goose", 5, 1, "-20,-18,90"), Bird("goose", 5, 1, "-12,-18,97"), Bird("goose", 5, 1, "-27,-18,99"), Bird("goose", 5, 2), Bird("goose", 5, 2)]),
        ["crows on a stag"] = static () => WriteBattle(Armed(Rifle, birds: 4), 4, Valley,
            [Beast("deer_crows", 1, 60, "-14,-22,132"), Decoy("crow_tree", "-46,-22,170"), Bird("crow", 15, 1), Bird("crow", 15, 1), Bird("crow", 15, 3), Bird("crow", 15, 3)]),
        ["what the crows know"] = static () => WriteBattle(Armed(Shotgun, birds: 6), 12, DeadField,
            [Comer("zombie", 1), Comer("zombie_digger", 1, 6), Comer("zombie_groom", 1, 12), Decoy("crow_tree", "-58,0,150"), Decoy("fence_perch", "-34,0,96"), .. Enumerable.Range(0, 6).Select(static _ => Bird("crow", 15, 1))]),
    };

    /// <summary>
    /// Each stage yields two names, such as "brute" and "brute unopposed", so a new entry in Stages
    /// brings its twin with it.
    /// </summary>
    public static IEnumerable<string> Names => Stages.Keys.SelectMany(static name => (string[])[name, name + Unopposed]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        StartedGame.Ensure(Object.World);
        SplashView.InitQuitView();
        PrventMultipleCall.reset();
        if (Chosen.EndsWith(Unopposed, StringComparison.Ordinal))
        {
            // Made without this scene's object as its parent and kept through loads, so that it is
            // still there once the battle has been entered.
            SceneObject visitor = new("Visitor");
            visitor.SurviveLoads();
            visitor.Add(new Marksman { Patience = 0.5f, Fires = false });
        }
        // The suffix includes its leading space, so "brute unopposed" becomes exactly the key
        // "brute", while a plain name passes unchanged. No key in Stages may therefore contain the
        // suffix itself.
        GlobalDataSource.Instance.EnterLevel(Stages[Chosen.Replace(Unopposed, "")]());
    }

    /// <summary>
    /// The number of birds is given by hand and matches the Bird rows of the stage: 5 for the
    /// geese, 4 and 6 for the crows. Stages without such rows leave it at 0. Whoever adds a bird to
    /// a stage has to raise it too.
    /// </summary>
    private static LevelDefine Armed(int weapon, int birds = 0) => new() { fittedWeapon = weapon, birdCount = birds, birdFlockID = 2, escapePointList = ["-260,0,330", "260,0,330"] };

    /// <summary>Names of templates, and the way that each one takes.</summary>
    private static TargetDataDefine[] Wave(params (string Name, int Route)[] comers) => [.. comers.Select(static (c, i) => Comer(c.Name, c.Route, i * 1.5f))];

    /// <summary>
    /// Wants three numbers, x, y and z. Unlike the nest, a melon isn't marked as a fake target.
    /// </summary>
    private static TargetDataDefine Melon(params float[] at) =>
        new() { ResourceName = "melon_drops", Type = -1, Attrib = 2, Life = 1, Scale = 2, Value = 30, TargetPos = at, Describe = 61000 };

    /// <summary>One after another, from both sides.</summary>
    private static TargetDataDefine Disc(int turn) => new()
    {
        ResourceName = "clay", Type = -1, Attrib = 2, Life = 1, Scale = 1, Value = 20, TargetPos = [turn % 2 == 0 ? -30 : 30, -22, 85], TargetRot = [0, turn % 2 == 0 ? 0 : -118, 0],
        CtrlAniFileName = "throw", CtrlAniSpeed = 1, CtrlAniStartDelay = 1.5f + turn * 3.2f, Describe = 61000,
    };

    /// <summary>
    /// Wants three numbers as well. The nest is marked as a fake target although it has a value of
    /// its own.
    /// </summary>
    private static TargetDataDefine Nest(params float[] at) =>
        new() { ResourceName = "bee_tree", Type = -1, Attrib = 2, Life = 1, Scale = 1, Value = 10, fakeTarget = 1, TargetPos = at, Describe = 61001 };

    /// <summary>
    /// The place is text here, "x,y,z", not numbers as for Nest and Melon. Bear and stag share all
    /// the other settings and differ in name, type, life and place: the bear has a life of 1000,
    /// the stag 60.
    /// </summary>
    private static TargetDataDefine Beast(string name, int type, int life, string at) => new()
    {
        ResourceName = name, Type = type, Attrib = 2, Life = life, Value = 150, EscapeWeight = 1, MoveSpeed = 1, hitPower = 1, deadPower = 1, deadGlobalPower = 0.3f, runDeadGlobalPower = 0.5f, deadGlobalDirY = 0.1f,
        Position = at, Rotation = "0,80,0", Describe = 61001,
    };

    /// <summary>
    /// A fake target like the nest, but with no value set.
    /// </summary>
    private static TargetDataDefine Decoy(string name, string at) => new() { ResourceName = name, Type = 1, Attrib = 2, Life = 20, fakeTarget = 1, Position = at, Describe = 61001 };

    /// <summary>
    /// The type decides whether it is a fake: 15, used for crows, is one, and 5, used for geese,
    /// isn't. A bird with no place of its own gets "0,20,200"; the three geese with info 1 are
    /// given theirs.
    /// </summary>
    private static TargetDataDefine Bird(string name, int type, int info, string at = "0,20,200") =>
        new() { ResourceName = name, Type = type, Attrib = 4, Life = 20, Value = 60, fakeTarget = type == 15 ? 1 : 0, BirdID = info, Position = at, Describe = 61001 };
}
