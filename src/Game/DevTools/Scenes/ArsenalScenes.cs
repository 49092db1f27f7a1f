/*
 * Opens the arsenal on the page named by Chosen, also when the game was not started the usual way.
 * OnStart first makes up for what a normal start would have left behind, the loaded data and the
 * "Global" object, and then sets the money and the page before it loads the arsenal scene.
 */
using Windage.Engine.Scene;
using Windage.Ui.Menus;
using Windage.Ui.Shop;

namespace Windage.DevTools.Scenes;

/// <summary>The arsenal's pages, with money to spend.</summary>
[TestSceneFamily("Arsenal", Settles = 2)]
public sealed class ArsenalScenes : Component, ITestSceneFamily
{
    /// <summary>
    /// Each name has to be a member of PanelState, because OnStart parses it as one.
    /// </summary>
    public static IEnumerable<string> Names => ["Main", "RangeSniper", "RangeShotGun", "BossSniper", "Upgrade"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        if (!DataManager.Instance.IsLoaded)
        {
            DataManager.Instance.InitData();
            GamePredata.Instance.InitData();
        }
        // The object survives loads, so a second visit finds it by its tag and doesn't build
        // another.
        if (!Object.World.Scenes.FindTagged("Global"))
        {
            SceneObject start = new("Global") { Tag = "Global" };
            start.SurviveLoads();
            start.Add<ShopEntry>();
            start.Add<MenuEntry>();
            AppCore.Initialize();
        }
        Player.instance.SetDollars(20000, "test");
        BattleDataSource.Instance.gotoWeaponShopState = Enum.Parse<PanelState>(Chosen);
        BattleDataSource.Instance.isMainUIEnter = true;
        GlobalDataSource.Instance.AdditiveLoadScene("Arsenal upgrade", null);
    }
}
