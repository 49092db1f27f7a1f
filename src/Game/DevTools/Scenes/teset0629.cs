/*
 * Ensures the start-up object, sets the chapter and the money, and then enters the shop at the
 * panel that Chosen names.
 */
namespace Windage.DevTools.Scenes;

/// <summary>The arsenal's pages, with money to spend.</summary>
[TestSceneFamily("Arsenal", Settles = 2)]
public sealed class teset0629 : Component, ITestSceneFamily
{
    /// <summary>
    /// Each has to be the name of a PanelState, because Enum.Parse throws on any other.
    /// </summary>
    public static IEnumerable<string> Names => ["Main", "RangeSniper", "RangeShotGun", "BossSniper", "Upgrade"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        StartedGame.Ensure(Object.World);
        GlobalDataSource.Instance.chapter = 1;
        Player.instance.SetDollars(20000, "test");
        BattleDataSource.Instance.EnterShop(isFromLobby: true, () => Enum.Parse<PanelState>(Chosen), static () => true);
    }
}
