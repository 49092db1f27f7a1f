using Windage.Engine.Rendering.Effects;

namespace Windage.Core.Tools;

public static partial class Utils
{
    /// <summary>The panels' camera; makes the panels' root and the object pool where the scene has none yet.</summary>
    public static Camera CreatUICanvas() => UIMainController.Ensure();

    /// <summary>Makes a copy below the parent at a local place, without rotation and at scale 1.</summary>
    public static SceneObject? CreateSceneObject(Template? template, SceneObject? parent, Vector3 localPosition)
    {
        if (template is null)
        {
            Log.Error("utils CreateSceneObject template is null template");
            return null;
        }
        SceneObject made = template.Instantiate(parent);
        made.SetLocalPose(localPosition, Quaternion.Identity);
        made.LocalScale = Vector3.One;
        return made;
    }

    public static SceneObject? CreateSceneObjectWithName([Names<Template>] string path, SceneObject? parent, Vector3 localPosition) =>
        LoadTemplate(path, "CreateSceneObject", "templateName") is { } template ? CreateSceneObject(template, parent, localPosition) : null;

    /// <summary>Plays a copy of the effect and destroys it after the time given, or later if its longest part takes longer.</summary>
    public static void PlayEffect(Template? effect, Vector3 position, float duration)
    {
        if (effect is not null && CreateSceneObject(effect, null, position) is { } made)
            PlayAndDestroy(made, duration);
    }

    /// <summary>The same, moving along with an object.</summary>
    public static void PlayEffect(Template? effect, SceneObject attachTo, float duration)
    {
        if (effect is not null && CreateSceneObject(effect, attachTo, Vector3.Zero) is { } made)
            PlayAndDestroy(made, duration);
    }

    public static void PlayEffectWithName([Names<Template>] string path, Vector3 position, float duration)
    {
        if (LoadTemplate(path, "PlayEffectWithName", "effectName") is { } effect)
            PlayEffect(effect, position, duration);
    }

    public static void PlayEffectWithName([Names<Template>] string path, SceneObject attachTo, float duration)
    {
        if (LoadTemplate(path, "PlayEffectWithName", "effectName") is { } effect)
            PlayEffect(effect, attachTo, duration);
    }

    private static Template? LoadTemplate(string path, string asker, string argument)
    {
        Template? template = Resources.Find<Template>(path);
        if (template is null)
            Log.Error(path.Length == 0 ? $"utils {asker} {argument} is empty string:" : $"utils {asker} template is null template string:{path}");
        return template;
    }

    private static void PlayAndDestroy(SceneObject thing, float duration) => thing.Destroy(MathF.Max(duration, PlayParticles(thing)));

    /// <summary>Plays all particles of a thing, and tells how long the longest take; those that never end don't count.</summary>
    public static float PlayParticles(SceneObject thing)
    {
        float longest = 0;
        foreach (ParticleEffect effect in thing.GetAllInChildren<ParticleEffect>())
        {
            effect.Play();
            if (float.IsFinite(effect.Duration))
                longest = MathF.Max(longest, effect.Duration);
        }
        return longest;
    }

    /// <summary>Lifts an interface object over its neighbours by a canvas of its own, or puts it back among them.</summary>
    public static void AttachCavnvas(SceneObject thing, bool attach, int order)
    {
        if (attach)
            thing.GetOrAdd<Canvas>().Order = order;
        else if (thing.Get<Canvas>() is { } canvas)
            thing.Remove(canvas);
    }

    /// <summary>The world point that the main camera sees where the canvas shows this point, at the distance that the two have along z.</summary>
    public static Vector3 Canvas2World(Canvas canvas, Vector3 point)
    {
        Camera main = Camera.Main!;
        Vector3 screen = (canvas.Camera ?? main).WorldToScreen(point);
        return main.ScreenToWorld(screen with { Z = MathF.Abs(main.Object.Position.Z - point.Z) });
    }

    /// <summary>Where the main camera sees a world point, as a local place of the canvas; zero when it lies outside.</summary>
    public static Vector3 World2Canvas(Canvas canvas, Vector3 point)
    {
        Vector2 place = canvas.FromWorld(point), half = canvas.Size / 2;
        return MathF.Abs(place.X) <= half.X && MathF.Abs(place.Y) <= half.Y ? new Vector3(place, 0) : Vector3.Zero;
    }
}
