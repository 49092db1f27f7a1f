using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>A person in a field's light: the face close by, the whole figure, and as a hunter sees it over 10 and 40 metres.</summary>
[TestSceneFamily("People", Settles = 0.5f)]
public sealed class PeopleScenes : Component, ITestSceneFamily
{
    /// <summary>Where the camera looks and how much it sees, in units, and from which side.</summary>
    private readonly record struct Shot(string Name, float Up, float Tall, float Pitch, float Yaw, float Field = 22);

    private static readonly Shot[] Shots =
    [
        new("face", 8.0f, 2.0f, 2, 20), new("profile", 8.0f, 2.0f, 2, 85), new("head-on", 8.0f, 2.0f, 2, 0), new("bust", 7.2f, 4.6f, 4, -30),
        new("front", 4.5f, 10.5f, 6, 25), new("back", 4.5f, 10.5f, 6, 200), new("side", 4.5f, 10.5f, 6, 90), new("10m", 4.5f, 25, 3, 15), new("40m", 4.5f, 60, 3, 15),
    ];

    public static IEnumerable<string> Names =>
        from file in Resources.Content.NamesIn("models", ".glb")
        where file.StartsWith("people/", StringComparison.OrdinalIgnoreCase) && !file.EndsWith("_far", StringComparison.Ordinal)
        from what in Shots.Select(s => s.Name).Concat(Moves)
        select $"{file.Split('/')[^1]} {what}";

    private static IEnumerable<string> Moves => Resources.Load<Model>("people/moves")!.Clips.Select(c => c.Name);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        string[] words = Chosen.Split(' ');
        Shot shot = Array.Find(Shots, s => s.Name == words[1]) is { Name: not null } known ? known : Shots[4] with { Tall = 13, Yaw = words[1] is "walk" or "run" ? 80 : 25 };
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        SceneObject person = new("Person", Object) { Position = field.At(0, 70) };
        person.Add<ModelRenderer>().Model = Resources.Load<Model>($"people/{words[0]}");
        ClipPlayer clips = person.Add(new ClipPlayer { OfModel = true });
        clips.Play(clips.Has(words[1]) ? words[1] : "idle");
        SceneObject eye = new("Eye", Object) { Tag = "MainCamera" };
        eye.Add<Camera>().FieldOfView = shot.Field;
        Vector3 goal = person.Position + new Vector3(0, shot.Up, 0);
        float distance = shot.Tall / 2 / MathF.Tan(shot.Field / 2 / Angles.ToDegrees);
        eye.Position = goal + Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(-shot.Pitch, shot.Yaw, 0)) * distance;
        eye.LookAt(goal);
    }
}
