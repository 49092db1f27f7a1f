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
            Arm(row);
        GlobalDataSource.Instance.EnterLevel(level);
    }

    /// <summary>Whoever opens the twelfth hunt has no rifle from the eleven before it: he gets the weakest that is let in.</summary>
    private static void Arm(LevelDefine level)
    {
        int wish = Array.IndexOf(level.AttributeTypeData, (int)AttributeType.Hurt);
        Player player = Player.instance;
        if (wish < 0 || DataManager.Instance.csvData.GetWeaponByid(player.GetWeaponInUse((WeaponType)level.fittedWeapon)) is not { } own || own.attack >= level.AttributeValueData[wish])
            return;
        if (DataManager.Instance.csvData.Weapon.Where(each => each.isCommon > 0 && each.weaponType == level.fittedWeapon && each.attack >= level.AttributeValueData[wish]).MinBy(static each => each.attack) is not { } fit)
            return;
        player.SetWeaponOwn(fit.id);
        player.SetWeaponInUse(fit.id);
    }
}
