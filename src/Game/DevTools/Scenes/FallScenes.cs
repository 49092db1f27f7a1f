using System.Collections;
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;

namespace Windage.DevTools.Scenes;

/// <summary>One creature that is hit, staggers, and at the next hit falls; again and again, from another side each time.</summary>
[TestSceneFamily("Fall", Settles = 2)]
public sealed class FallScenes : Component, ITestSceneFamily
{
    private const string Folder = "Prefabs/Targets/Animal/";

    public static IEnumerable<string> Names =>
        Resources.Content.NamesIn("templates", ".xml").Where(n => n.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)).Select(n => n[Folder.Length..]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 2.5f, 0), 9);
        StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        for (int round = 0; ; round++)
        {
            SceneObject creature = Resources.Load<Template>(Folder + Chosen)!.Instantiate(Object);
            creature.Euler = new Vector3(0, 90, 0);
            ModelRenderer body = creature.GetInChildren<ModelRenderer>()!;
            Ragdoll ragdoll = body.Object.GetOrAdd<Ragdoll>();
            Model model = body.Model!;
            float height = model.Max.Y;
            Vector3 shot = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, round * 130, 0));
            yield return Wait.Seconds(0.5f);
            ragdoll.HitPart(new Vector3(height * 0.4f, height * 0.9f, 0), shot);
            yield return Wait.Seconds(1);
            ragdoll.Fall(shot * 4, new Vector3(height * 0.2f, height * 0.7f, 0), shot + new Vector3(0, 0.3f, 0));
            yield return Wait.Seconds(4.5f);
            creature.Destroy();
        }
    }
}
