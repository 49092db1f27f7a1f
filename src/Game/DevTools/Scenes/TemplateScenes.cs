/*
 * Shows the chosen template in the way that suits it, which OnStart decides from what it has made.
 * With a UI rectangle it stays on the canvas, and the turntable stays null, so Tick does nothing.
 * Anything else moves to the turntable and is framed by its models; without a model renderer it
 * counts as an effect, which Tick replays instead of turning.
 */
using Windage.Engine.Rendering.Effects;

namespace Windage.DevTools.Scenes;

/// <summary>One template as it is: panels and widgets on a canvas, things of the world on a turntable, effects again and again.</summary>
[TestSceneFamily("Template")]
public sealed class TemplateScenes : Component, ITestSceneFamily
{
    private const float EffectsRepeat = 1.3f;
    private SceneObject? turntable;
    private bool isEffect;
    private float begun, next;

    /// <summary>Folders of what can't be seen alone.</summary>
    private static readonly string[] Others = ["scenes/", "parts/", "prefabs/animationclips/"];

    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates", ".xml")
        .Where(n => !Others.Any(o => n.StartsWith(o, StringComparison.OrdinalIgnoreCase)));

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        SceneObject canvas = new("Canvas", Object);
        canvas.Add<UiRect>();
        canvas.Add<Canvas>();
        SceneObject made = Resources.Load<Template>(Chosen)!.Instantiate(canvas);
        if (made.Rect is not null)
        {
            Studio.Look(Object, Vector3.Zero, 10);
            return;
        }
        turntable = new SceneObject("Turntable", Object);
        // It was made under the canvas because its kind shows only afterwards. Its local pose is
        // kept, so the canvas's own pose doesn't come along.
        made.SetParent(turntable, keepWorld: false);
        List<ModelRenderer> models = made.GetAllInChildren<ModelRenderer>(inactive: true);
        isEffect = models.Count == 0;
        begun = Time.Real;
        next = Time.Now + EffectsRepeat;
        // Stands for effects and for renderers without a model: a cube of 10 on the ground, with a
        // diagonal of about 17.3.
        Vector3 low = new(-5, 0, -5), high = new(5, 10, 5);
        if (models.Exists(m => m.Model is not null))
            (low, high) = Box(models);
        Studio.Look(Object, (low + high) / 2, (high - low).Length());
    }

    protected override void Tick()
    {
        if (turntable is null)
            return;
        // 30 degrees a second, starting from 215, make a full turn in 12 seconds.
        turntable.LocalRotation = Angles.FromEuler(0, isEffect ? 0 : 215 + (Time.Real - begun) * 30, 0);
        if (isEffect && Time.Now >= next)
        {
            next = Time.Now + EffectsRepeat;
            foreach (ParticleEffect effect in turntable.GetAllInChildren<ParticleEffect>())
                effect.Play();
        }
    }

    private static (Vector3, Vector3) Box(List<ModelRenderer> models)
    {
        // The infinities let the first corner replace both. Without a model they would be returned
        // as they are, hence the check in OnStart.
        Vector3 low = new(float.PositiveInfinity), high = -low;
        foreach (ModelRenderer renderer in models)
            if (renderer.Model is { } model)
                for (int corner = 0; corner < 8; corner++)
                {
                    // Three bits choose the corner: 5 takes the greatest X, the least Y and the
                    // greatest Z. All eight are tried, since a turned model may have its world
                    // extreme at any of them.
                    Vector3 at = new((corner & 1) == 0 ? model.Min.X : model.Max.X, (corner & 2) == 0 ? model.Min.Y : model.Max.Y, (corner & 4) == 0 ? model.Min.Z : model.Max.Z);
                    at = renderer.Object.ToWorld(at);
                    (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
                }
        return (low, high);
    }
}
