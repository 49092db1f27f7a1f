using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Effects;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>
/// Where animals can go in a landscape, seen from above: blue is free, red is barred by trees, rocks, water or slopes. A mark stands every three metres.
/// White lines are the ways that levels give them, yellow posts their ways out.
/// </summary>
[TestSceneFamily("Walk", Settles = 0.5f)]
public sealed class WalkScenes : FieldScenes, ITestSceneFamily
{
    private const float Step = 15, Side = 150, Far = 500;

    private static readonly Model Post = StandInBox.Make(new Vector3(3, 30, 3), default, new Color(1, 0.85f, 0.2f));

    public static new IEnumerable<string> Names => FieldScenes.Names;

    protected override void Look(SceneObject eye, Camera camera, Field field)
    {
        camera.FieldOfView = 46;
        eye.Position = new Vector3(0, field.HeightAt(0, 0) + 230, -90);
        eye.Rotation = Angles.FromEuler(46, 0, 0);
        for (float x = -Side; x <= Side; x += Step)
            for (float z = Step; z <= Far; z += Step)
                new SceneObject("Mark", Object) { Position = field.At(x, z) }.Add<NavPoint>();
        HashSet<int> here = [.. Shapes.Select(static shape => shape.ID)];
        TableData tables = DataManager.Instance.csvData;
        LevelDefine[] levels = [.. tables.Level.Where(level => tables.GetFieldDataByID(tables.GetChallengeDataByID(level.ID)?.FieldID ?? 0) is { } row && here.Contains(row.FieldShapeID))];
        foreach (int way in levels.SelectMany(static level => level.useRouteList).Distinct())
            new SceneObject($"Way {way}", Object).Add(new LineStrip { Width = 1, Points = [.. tables.GetRouteByID(way)!.pointList.Select(text => OnGround(text, field))] });
        foreach (string way in levels.SelectMany(static level => level.escapePointList).Distinct())
            new SceneObject("Way out", Object) { Position = OnGround(way, field) }.Add<ModelRenderer>().Model = Post;
        Studio.Buttons(Object).Text = $"levels {string.Join(", ", levels.Select(static level => level.ID))}";
    }

    private static Vector3 OnGround(string place, Field field) => Utils.ToVector3(place) is var at ? field.At(at.X, at.Z) + new Vector3(0, 1, 0) : default;
}

/// <summary>Shows by its colour whether one can walk where it stands.</summary>
public sealed class NavPoint : Component
{
    /// <summary>How far off the ground a point may be.</summary>
    private const float Near = 0.4f;

    private static readonly Model okColor = StandInBox.Make(new Vector3(2, 4, 2), default, new Color(0.2f, 0.5f, 1)), noOkColor = StandInBox.Make(new Vector3(3, 16, 3), default, new Color(1, 0.2f, 0.15f));

    protected override void Tick() => Object.GetOrAdd<ModelRenderer>().Model = PointIsInNavMesh(Object.Position) ? okColor : noOkColor;

    public static bool PointIsInNavMesh(Vector3 p) =>
        Ground.Current is { } ground && ground.IsWalkable(p.X, p.Z) && p.Y - ground.HeightAt(p.X, p.Z) is >= -1e-3f and <= Near;
}
