using System.Globalization;
using Windage.Ui.Menus.Start;

namespace Windage.DevTools.Scenes;

/// <summary>Enters a level as the map does, from the loading screen's wait to the opening show and the first shot.</summary>
[TestSceneFamily("Battle", Settles = 3)]
public sealed class BattleScenes : Component, ITestSceneFamily
{
    /// <summary>One level for each field, kind of opening and kind of battle.</summary>
    public static IEnumerable<string> Names => ["1", "3", "4", "6", "7", "8", "10001"];

    [Hidden] public string Chosen { get; set; } = "";

    /// <summary>Any level, also one that is not offered as a test scene.</summary>
    public static void Open(int level) => World.Current.Scenes.Enter("Battle", null, ready: _ =>
        new SceneObject("Battle").Add<BattleScenes>().Chosen = level.ToString(CultureInfo.InvariantCulture));

    protected override void OnStart()
    {
        StartedGame.Ensure(Object.World);
        // Who pauses gets the dialog that the start brings along.
        SplashView.InitQuitView();
        PrventMultipleCall.reset();
        int level = int.Parse(Chosen, CultureInfo.InvariantCulture);
        if (AppFolders.Data != AppFolders.OfUser && DataManager.Instance.csvData.GetLevelByID(level) is { } row)
            FittingWeapon.Give(row);
        GlobalDataSource.Instance.EnterLevel(level);
    }
}
