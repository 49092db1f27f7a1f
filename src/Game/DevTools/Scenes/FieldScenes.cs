using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>One landscape from where the shooter stands, with an animal at every place for targets.</summary>
[TestSceneFamily("Field", Settles = 0.5f)]
public class FieldScenes : Component, ITestSceneFamily
{
    private const float EyeHeight = 8.5f;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("fields", ".json");
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        string[] animals = ["deer", "deer", "boar", "wolf"];
        // Read beside the land, and beside each other.
        foreach (string animal in animals.Distinct())
            Resources.LoadAsync<Model>($"creatures/{animal}");
        Field field = new SceneObject("Field", Object).Add(new Field { Place = Chosen });
        for (int i = 0; i < field.Stands.Count; i++)
        {
            Model? model = Resources.Find<Model>($"creatures/{animals[i % animals.Length]}");
            SceneObject animal = new("Animal", Object);
            animal.SetPose(field.Stands[i], Angles.FromEuler(0, 70 + i * 137, 0));
            ModelRenderer shown = animal.Add<ModelRenderer>();
            shown.Model = model;
            shown.OwnMaterial.Set("heat", 0.9f);
        }
        SceneObject eye = new("Eye", Object) { Tag = "MainCamera" };
        eye.Position = new Vector3(0, field.HeightAt(0, 0) + EyeHeight, 0);
        Look(eye, eye.Add<Camera>(), field);
        FillAir();
    }

    /// <summary>With what a battle there would have in the air.</summary>
    private void FillAir()
    {
        if (Shapes.FirstOrDefault() is { } shape)
            FieldManager.LoadParticles(shape.EnvParticleName);
    }

    /// <summary>The rows by which levels come here.</summary>
    protected IEnumerable<FieldShapeDataDefine> Shapes
    {
        get
        {
            StartedGame.LoadTables();
            return DataManager.Instance.csvData.FieldShapeData.Where(shape =>
                Resources.Load<Template>($"Scenes/{shape.ResourceName}")?.Root.Children.Any(part => part.Children.Any(child => child["place"] == Chosen)) == true);
        }
    }

    protected virtual void Look(SceneObject eye, Camera camera, Field field)
    {
        camera.FieldOfView = 46;
        eye.Rotation = Angles.FromEuler(-1.5f, 0, 0);
    }
}

/// <summary>The same through a scope that shows things eight times as large.</summary>
[TestSceneFamily("Scope", Settles = 0.5f)]
public sealed class ScopeScenes : FieldScenes, ITestSceneFamily
{
    public static new IEnumerable<string> Names => FieldScenes.Names;

    protected override void Look(SceneObject eye, Camera camera, Field field)
    {
        camera.FieldOfView = 2 * MathF.Atan(MathF.Tan(23 * Angles.ToRadians) / 8) * Angles.ToDegrees;
        eye.Rotation = Angles.Look(field.Stands[0] + new Vector3(0, 4, 0) - eye.Position);
    }
}

/// <summary>The same through a thermal sight.</summary>
[TestSceneFamily("Thermal", Settles = 0.5f)]
public sealed class ThermalFieldScenes : FieldScenes, ITestSceneFamily
{
    public static new IEnumerable<string> Names => FieldScenes.Names;

    protected override void Look(SceneObject eye, Camera camera, Field field)
    {
        camera.FieldOfView = 18;
        camera.Thermal = true;
        eye.Rotation = Angles.Look(field.Stands[0] + new Vector3(0, 4, 0) - eye.Position);
        eye.Add<ScreenEffect>().Shader = "thermal";
    }
}

/// <summary>Back towards the shooter, as cameras that fly with a shot or around a target see it.</summary>
[TestSceneFamily("Back", Settles = 0.5f)]
public sealed class BackFieldScenes : FieldScenes, ITestSceneFamily
{
    public static new IEnumerable<string> Names => FieldScenes.Names;

    protected override void Look(SceneObject eye, Camera camera, Field field)
    {
        camera.FieldOfView = 46;
        Vector3 beyond = field.Stands[2] + new Vector3(9, 0, 22);
        eye.Position = beyond with { Y = field.HeightAt(beyond.X, beyond.Z) + 11 };
        eye.Rotation = Angles.Look(field.Stands[2] + new Vector3(0, 6, 0) - eye.Position);
    }
}
