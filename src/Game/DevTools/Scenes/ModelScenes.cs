namespace Windage.DevTools.Scenes;

/// <summary>One model on a turntable.</summary>
[TestSceneFamily("Model")]
public sealed class ModelScenes : Component, ITestSceneFamily
{
    private SceneObject turntable = null!;
    private float begun;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("models", ".glb").Concat(PropNames);
    private static IEnumerable<string> PropNames => Engine.Rendering.Fields.Field.PropNames.Select(n => $"props/{n}");
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        begun = Time.Real;
        turntable = new SceneObject("Turntable", Object);
        SceneObject thing = new(Chosen, turntable);
        Model model = Resources.Load<Model>(Chosen)!;
        thing.Add<ModelRenderer>().Model = model;
        Vector3 middle = (model.Min + model.Max) / 2;
        thing.LocalPosition = -middle;
        Studio.Look(Object, Vector3.Zero, (model.Max - model.Min).Length());
        Tick();
    }

    protected override void Tick() => turntable.LocalRotation = Angles.FromEuler(0, 215 + (Time.Real - begun) * 30, 0);
}
