using System.Globalization;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>Birds that sit somewhere, others that come down to them, and after sixteen seconds a shot that fells one and frightens the others.</summary>
[TestSceneFamily("Birds", Settles = 3)]
public sealed class PerchScenes : Component, ITestSceneFamily
{
    private const float Frightens = 16;

    /// <summary>A field, what they sit on, which birds, how many of them sit from the beginning, where, and what the camera shows: a height and degrees.</summary>
    private readonly record struct Place(string Name, string Field, string Target, string Bird, int Type, int Sitting, int Flying, Vector3 At, float Turn, float Up, float Degrees);

    private static readonly Place[] Places =
    [
        new("antlers", "Valley", "deer_crows", "crow", 15, 1, 4, new(-6, 0, 60), 40, 9, 20),
        new("tree", "Valley", "crow_tree", "crow", 15, 3, 4, new(-6, 0, 60), -25, 15, 38),
        new("shaken tree", "Valley", "tree_shakes", "crow", 15, 3, 4, new(-6, 0, 60), -25, 15, 38),
        new("fence", "Farm", "fence_perch", "crow", 15, 2, 4, new(-6, 0, 60), -25, 6, 26),
        new("pond", "Lake", "water_perch", "goose", 5, 2, 4, new(10, 0, 330), 0, 3, 26),
        new("meadow", "Valley", "", "goose", 5, 3, 1, new(-6, 0, 60), 0, 3, 26),
    ];

    public static IEnumerable<string> Names => Places.Select(static p => p.Name);

    private TargetManager targets = null!;
    private SceneObject eye = null!;
    private Vector3 looksAt;
    private float frightensAt = Frightens;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Place place = Array.Find(Places, p => p.Name == Chosen);
        Field field = new SceneObject("Field", Object).Add(new Field { Place = place.Field });
        Object.Add<ObjectPool>();
        looksAt = field.At(place.At.X, place.At.Z);
        if (field.Landscape.WaterLevel is { } water)
            looksAt.Y = MathF.Max(looksAt.Y, water);
        eye = new("Eye", Object) { Tag = "MainCamera", Position = looksAt + new Vector3(30, 14, -34) };
        eye.Add<Camera>().FieldOfView = place.Degrees;
        eye.LookAt(looksAt + new Vector3(0, place.Up, 0));

        StartedGame.LoadTables();
        int birds = place.Sitting + place.Flying;
        List<TargetDataDefine> rows = [];
        if (place.Target.Length > 0)
            rows.Add(new TargetDataDefine { ResourceName = place.Target, Type = 1, Position = Text(looksAt), Rotation = Text(new Vector3(0, place.Turn, 0)), fakeTarget = 1 });
        for (int i = 0; i < birds; i++)
            rows.Add(new TargetDataDefine { ResourceName = place.Bird, Type = place.Type, Position = Text(looksAt + new Vector3(9 * i - 9, 0, 5 * (i % 2))), BirdID = i < place.Sitting ? 1 : 3 });
        foreach (TargetDataDefine row in rows)
            (row.Life, row.Attrib) = (20, 4);
        LevelDefine level = new() { birdCount = birds };
        level.birdFlockID = StagedLevel.Write(level, rows);
        DataManager.Instance.csvData.BirdFlock.Add(level.ID, new BirdFlockDefine
        {
            ID = level.ID, BirdFlyArea = [30, 4, 20], BirdFlyOffset = [looksAt.X, looksAt.Y + 30, looksAt.Z + 40], SpawnWayPoint = [12, 4, 12], RandomSphereRatio = 0.25f, ForceChildWaypoints = 1, birdNumInGroup = 4,
            BirdTakeOffPos = [Text(looksAt + new Vector3(-50, 30, 60)), Text(looksAt + new Vector3(50, 30, 60))],
        });
        targets = StagedLevel.Build(level.ID);
        frightensAt += Time.Now;
    }

    protected override void Tick()
    {
        if (Time.Now < frightensAt)
            return;
        frightensAt = float.PositiveInfinity;
        if (targets.targets.Find(static t => t.aniPlayer is BirdAnimatorController { IsStanding: true }) is { } first)
            StruckScenes.Strike(first, eye.Position);
        foreach (TargetObject target in targets.targets)
            if (target.normalBehavior)
                target.normalBehavior.Alert();
    }

    private static string Text(Vector3 place) => string.Create(CultureInfo.InvariantCulture, $"{place.X},{place.Y},{place.Z}");
}
