/*
 * Sets eight animals on a lawn and puts the effect named by Chosen on the camera. OnStart builds
 * the picture and then branches: "Plain", "Veil" and "Thermal" are done early, "Scan" has a
 * controller of its own, and the remaining names go to a ScreenEffect. Tick matters only to
 * "Scan", which it starts again by key.
 */
using Windage.Engine.Input;

namespace Windage.DevTools.Scenes;

/// <summary>Animals on a lawn, seen through each pass over the whole picture; "Plain" shows their shadows.</summary>
[TestSceneFamily("Look")]
public sealed class LookScenes : Component, ITestSceneFamily
{
    public static IEnumerable<string> Names => ["Plain", "Thermal", "Lens", "Edge", "Veil", "Scan"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Lawn(Object, 900);
        string[] animals = ["deer", "wolf", "boar", "bear"];
        // Each kind comes twice. The columns go round in threes while the depth grows by 14, so i
        // = 4 is the second deer, at x 0 and z 56.
        for (int i = 0; i < animals.Length * 2; i++)
        {
            // The object's name is also used below as the last part of the model's path.
            SceneObject animal = new(animals[i % animals.Length], Object) { Position = new Vector3(i % 3 * 13 - 13, 0, i * 14), LocalEuler = new Vector3(0, 70 + i * 50, 0) };
            ModelRenderer shown = animal.Add<ModelRenderer>();
            shown.Model = Resources.Load<Model>($"creatures/{animal.Name}");
            shown.OwnMaterial.Set("heat", 0.9f);
        }
        Camera camera = new SceneObject("Eye", Object) { Tag = "MainCamera", Position = new Vector3(0, 8.5f, -50), LocalEuler = new Vector3(3, 0, 0) }.Add<Camera>();
        // The narrow angle enlarges the animals for the lens.
        camera.FieldOfView = Chosen == "Lens" ? 14 : 46;
        camera.Background = new Color(0.60f, 0.76f, 0.87f);
        if (Chosen == "Veil")
            Daylight.Current.Sun = Vector3.Normalize(new Vector3(0.1f, 0.28f, 1));
        if (Chosen == "Thermal")
            camera.Object.Add<TestEffectController>().OnClickBtn();
        if (Chosen is "Plain" or "Veil" or "Thermal")
            return;
        if (Chosen == "Scan")
        {
            // The controller is added before BeginScan, a static call that is given no camera or
            // controller.
            camera.Object.Add(new ScanEffectController { velocity = 120 });
            ScanEffectController.BeginScan();
            LevelBattleFieldLoader.LoadDistanceSigns(130);
            return;
        }
        ScreenEffect effect = camera.Object.Add<ScreenEffect>();
        // The name in lower case is the shader's name, "Edge" giving "edge", so a new name that
        // reaches this line needs a shader called the same.
        effect.Shader = Chosen.ToLowerInvariant();
        if (Chosen == "Lens")
            effect.Circle = new Vector3(0, 0, 0.478f);
    }

    protected override void Tick()
    {
        // IsDown holds for as long as the key does, so the scan starts over on each tick until it
        // is released.
        if (Chosen == "Scan" && Keys.IsDown(Key.A))
            ScanEffectController.BeginScan();
    }
}
