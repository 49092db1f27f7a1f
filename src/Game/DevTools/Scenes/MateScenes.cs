
namespace Windage.DevTools.Scenes;

/// <summary>The companions' meadow, for a player who has been lucky with their pieces.</summary>
[TestSceneFamily("Companions", Settles = 2)]
public sealed class MateScenes : Component, ITestSceneFamily
{
    private static readonly Dictionary<string, int> Shown = new() { ["With you"] = 0, ["New pieces"] = 1, ["Half her clothes"] = 2, ["Rocker"] = 3, ["Bunny"] = 4 };

    public static IEnumerable<string> Names => Shown.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Start(Object);
        PlayerProxy.Instance.maxlevel = 12;
        Player.instance.SetDollars(12_345, "test");
        UIManager.SetMateOwn(0);
        int mate = Shown[Chosen];
        Player.instance.SetCurMateSelect(mate);
        int[] pieces = DataManager.Instance.csvData.GetGameMateByID(mate)!.equipments;
        for (int i = 0; i < pieces.Length; i++)
        {
            Player.instance.AddEquipmentFragments(pieces[i], mate == 1 || i % 2 == 0 ? 99 : 3);
            if (mate != 1 || i > 1)
                Player.instance.ReleaseTempFragments(pieces[i]);
        }
        ResLoaderMgr.Instance.LoadSceneAsync(SceneName.Game_MateScene);
    }
}
