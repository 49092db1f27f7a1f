/*
 * Shows one piece of guidance, chosen by name from Pages. OnStart makes sure that the game is
 * started, sets up the surroundings and runs the chosen entry. Two entries go through Present,
 * which shows its cue again after each dismissal; the others make a panel from a template once.
 */
using Windage.Ui.Hud.Pieces;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Popups;

namespace Windage.DevTools.Scenes;

/// <summary>What explains the game to a new player, apart from battles: lessons, levels and who stands among the targets.</summary>
[TestSceneFamily("Guidance", Settles = 2)]
public sealed class GuidanceScenes : Component, ITestSceneFamily
{
    private const float Pause = 1;

    /// <summary>
    /// The table is static, so it cannot hold a scene: OnStart hands itself in as the argument, and
    /// entries that need no scene ignore it. A new entry is offered by Names without further work.
    /// </summary>
    private static readonly Dictionary<string, Action<GuidanceScenes>> Pages = new()
    {
        ["Spare her"] = static s => s.Present("performer", TargetController.ObstacleType.Woman, TargetController.TargetPromptType.ForbidAttack),
        ["Shoot him"] = static s => s.Present("robber", TargetController.ObstacleType.CSObstacle, TargetController.TargetPromptType.CanAttack),
        ["Lesson"] = static _ => Make<NewGuidance>("UnPack/NewGuidance"),
        ["Level"] = static _ => new LevelUIData(12, Make<LevelInfoPanel>("UnPack/LevelInfo")).UpdateShow(),
        ["Hunt"] = static _ => new LevelUIData(10003, Make<LevelInfoPanel>("UnPack/LevelInfo")).UpdateShow(),
    };

    public static IEnumerable<string> Names => Pages.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        StartedGame.Ensure(Object.World);
        Studio.Outdoors(Object, default, 10);
        // A name that is not a key of Pages throws here.
        Pages[Chosen](this);
    }

    /// <summary>
    /// Nothing is added to the instance, so the template must already carry a T where Require looks
    /// for it.
    /// </summary>
    private static T Make<T>(string panel) where T : Component => Resources.Load<Template>(panel)!.Instantiate().Require<T>();

    /// <summary>Again and again, as often as it is tapped away.</summary>
    private void Present(string model, TargetController.ObstacleType kind, TargetController.TargetPromptType prompt)
    {
        // The zone carries only the kind and the prompt; the name of the model goes to the cue
        // separately.
        TargetController zones = new SceneObject("Obstacle", Object).Add(new TargetController { TcType = kind, promptType = prompt });
        // The callback asks for the same cue again with the same arguments, after Pause, so it
        // returns one second later. Each round makes its own panel and its own zone.
        Make<ObstacleInfo>("UnPack/ObstacleCue").ShowObstacleCue(model, zones, () => Game.DelayedCall(() => Present(model, kind, prompt), Pause));
    }
}
