/*
 * Holds one instance of each check that the tool runs; Program goes through the list from first to
 * last with a single Report. A new check takes part once it has an entry here. The report sorts
 * its lines, so the order here is that of running, not of printing.
 */
using Windage.ContentTool.Checks;
using Windage.Engine.Animation;
using Windage.Engine.Audio;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;

namespace Windage.ContentTool;

/// <summary>Every check, in the order in which it helps to read its mistakes.</summary>
public static class ContentChecks
{
    public static IReadOnlyList<IContentCheck> All { get; } =
    [
        new FileNames(),
        new Models(),
        new Files<Model>("models", ".glb"),
        new Files<AudioClip>("sounds", ".ogg"),
        new SoundLists(),
        new Files<AnimatorController>("animators", ".xml"),
        new Files<Landscape>("fields", ".json"),
        new Templates(),
        new Panels(),
        new PanelWords(),
        new Tables(),
        new Prompts(),
        new Events(),
        new CodeNames(),
        new Rooms(),
        new CleanUps(),
    ];
}
