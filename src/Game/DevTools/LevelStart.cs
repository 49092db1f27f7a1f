using Windage.Engine.Scene;

namespace Windage.DevTools;

/// <summary>Leads from the start of the program straight into a level.</summary>
public static class LevelStart
{
    public static void Open(int level) => World.Current.Scenes.Enter("Start", null, ready: _ =>
    {
        SceneObject start = new("Global") { Tag = "Global" };
        start.Add<BGMusic>();
        start.Add<BattleEntry>();
        start.Add<Global>();
        Game.WaitCallUntil(static () => Global.hasStartup, () => GlobalDataSource.Instance.EnterLevel(level));
    });
}
