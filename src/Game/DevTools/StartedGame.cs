/*
 * Brings up the shared game state at two depths: LoadTables fills only the data, Ensure also makes
 * the start-up object. Both can be called by every scene, since IsLoaded and the "Global" tag keep
 * the work from being done twice.
 */
using Windage.Monetisation;
using Windage.Rewards.Tasks;
using Windage.Ui.Menus;
using Windage.Ui.Shop;

namespace Windage.DevTools;

/// <summary>Gives test scenes what a started game has: the tables, and the start-up object with its components.</summary>
internal static class StartedGame
{
    public static void LoadTables()
    {
        if (DataManager.Instance.IsLoaded)
            return;
        DataManager.Instance.InitData();
        GamePredata.Instance.InitData();
    }

    public static void Ensure(World world)
    {
        if (world.Scenes.FindTagged("Global"))
        {
            LoadTables();
            return;
        }
        SceneObject start = new("Global") { Tag = "Global" };
        // Kept across loads, so that the next scene's Ensure finds it by its tag.
        start.SurviveLoads();
        start.Add<MonetisationEntry>();
        // Set before LoadTables, so that it is in place when InitData runs.
        DataManager.Instance.Variant = CopyOnInstall.Variant;
        LoadTables();
        start.Add<BattleEntry>();
        start.Add<UIManager>();
        start.Add<MenuEntry>();
        start.Add<ShopEntry>();
        start.Add<TaskEntry>();
        BGMusic music = start.Add<BGMusic>();
        AppCore.Initialize();
        GamePlayFSM.Instance.registerStateReceiver(music);
    }
}
