/*
 * Lays six turned copies of one model out on a plane of which the camera sees a height of 10
 * units. OnStart works out the grid, measures the model's vertices under each turn, and scales and
 * shifts each copy to fill its own cell. Nothing moves afterwards, so all of it is done once.
 */
namespace Windage.DevTools.Scenes;

/// <summary>One model from six sides at once, each as large as fits: the sheet by which to judge its shape.</summary>
[TestSceneFamily("Sides", Settles = 0.2f)]
public sealed class SidesScenes : Component, ITestSceneFamily
{
    private const float Distance = 100, Height = 10;

    /// <summary>Pitch and yaw.</summary>
    private static readonly Vector2[] Turns = [new(0, 90), new(0, -90), new(-14, 215), new(-14, 325), new(-28, 60), new(-90, 90)];

    public static IEnumerable<string> Names => Resources.Content.NamesIn("models", ".glb");
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        // What has pieces in it is seen whole.
        Model model = Resources.Find<Model>(Chosen + "#whole") ?? Resources.Load<Model>(Chosen)!;
        Camera camera = Studio.Look(Object, Vector3.Zero, 1);
        camera.Object.Position = new Vector3(0, 0, -Distance);
        camera.Object.Rotation = Quaternion.Identity;
        // Half the height over the distance is 0.05, which gives about 5.7 degrees: so narrow a
        // view shows hardly any perspective.
        camera.FieldOfView = 2 * MathF.Atan(Height / 2 / Distance) * Angles.ToDegrees;
        float width = Height * Screen.Width / Screen.Height;
        Vector3 size = model.Max - model.Min;
        // A model more than twice as wide or deep as it is high gets one column of six rows,
        // others two columns of three.
        int columns = MathF.Max(size.Z, size.X) > size.Y * 2 ? 1 : 2, rows = Turns.Length / columns;
        Vector2 cell = new(width / columns, Height / rows);
        for (int i = 0; i < Turns.Length; i++)
        {
            Quaternion turn = Angles.FromEuler(Turns[i].X, 0, 0) * Angles.FromEuler(0, Turns[i].Y, 0);
            Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
            foreach (Vector3 point in model.Meshes.SelectMany(m => m.Positions))
            {
                Vector3 seen = Vector3.Transform(point, turn);
                (min, max) = (Vector3.Min(min, seen), Vector3.Max(max, seen));
            }
            // The tighter direction decides: a view of 4 by 2 in a cell of 5 by 3.33 gets 0.92 *
            // 1.25 = 1.15.
            float scale = 0.92f * Math.Min(cell.X / (max.X - min.X), cell.Y / (max.Y - min.Y));
            Vector3 middle = new((i % columns + 0.5f) * cell.X - width / 2, Height / 2 - (i / columns + 0.5f) * cell.Y, 0);
            // The model's origin need not be its middle, so the measured middle is taken off,
            // scaled alike.
            SceneObject side = new($"Side {i + 1}", Object) { Position = middle - (min + max) / 2 * scale, LocalRotation = turn, LocalScale = new Vector3(scale) };
            side.Add<ModelRenderer>().Model = model;
        }
    }
}
