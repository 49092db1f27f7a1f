/*
 * Loads one effect template, sets it just above a lawn and plays each of its particle effects anew
 * once it has stopped, so that even a short burst can be watched at leisure. If the root carries a
 * Ribbon, it is also moved round a loop.
 */
using Windage.Engine.Rendering.Effects;

namespace Windage.DevTools.Scenes;

/// <summary>One particle effect on a lawn, again and again.</summary>
[TestSceneFamily("Effect", Settles = 0.3f)]
public sealed class EffectScenes : Component, ITestSceneFamily
{
    private const string Folder = "Prefabs/Effect/";
    private ParticleEffect[] effects = [];

    /// <summary>
    /// The folder is cut off here and put back in OnStart, so both must use the same prefix.
    /// </summary>
    public static IEnumerable<string> Names =>
        Resources.Content.NamesIn("templates", ".xml").Where(n => n.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)).Select(n => n[Folder.Length..]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 2, 0), 9);
        SceneObject made = Resources.Load<Template>(Folder + Chosen)!.Instantiate(Object);
        made.Position = new Vector3(0, 0.2f, 0);
        effects = [.. made.GetAllInChildren<ParticleEffect>()];
        if (made.Get<Ribbon>())
            made.Add<Circling>();
    }

    protected override void Tick()
    {
        foreach (ParticleEffect effect in effects)
            if (!effect.IsPlaying)
                effect.Play();
    }

    private sealed class Circling : Component
    {
        protected override void Tick()
        {
            // A round takes 2π / 4, about 1.6 s, at heights from 2 to 6.
            var (sin, cos) = MathF.SinCos(Time.Now * 4);
            Object.Position = new Vector3(sin * 4, 4 + cos * 2, cos * 3);
        }
    }
}
