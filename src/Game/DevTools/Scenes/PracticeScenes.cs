/*
 * Opens one screen or battle of the practice mode, picked by the name in Chosen. Names offers the
 * keys of Screens, some of them again with a suffix for a wide window, and eight numbered battles.
 * OnStart sets the layout from the suffix first, then either runs the action stored under the bare
 * name or starts the battle whose number ends the name. The actions prepare the player's state
 * before they open a panel, because the panels are given little or nothing directly.
 */
using System.Globalization;
using Windage.Modes.Practice;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Start;

namespace Windage.DevTools.Scenes;

/// <summary>The practice range. It has no door in the lobby: who opens it here plays on from battle to battle, and keeps what he wins.</summary>
[TestSceneFamily("Practice", Settles = 2)]
public sealed class PracticeScenes : Component, ITestSceneFamily
{
    private const string Battle = "Battle ", Wide = " in a wide window";
    private const float WideShape = 1.6f;

    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["Range"] = static () => CsGameView.Open().ShowMainPanel(),
        ["Lobby without a map"] = static () => OpenLobby(won: 19),
        ["Lobby without a map, locked"] = static () => OpenLobby(won: 16),
        ["Next weapon"] = static () =>
        {
            Player.instance.BeginPractice();
            Player.instance.OnWeaponUpgradeComplete(Player.instance.GetWeaponInUseCS);
            Player.instance.SetDollars(5000, "test");
            // This value is set before the view opens, and the screen for an advert uses the same
            // one; the two differ in the weapon upgrade and the 5000 dollars given here.
            PlayerProxy.Instance.maxLevelPractice = 3;
            CsGameView.Open().ShowMainPanel();
        },
        ["Better for an advert"] = static () =>
        {
            Player.instance.BeginPractice();
            PlayerProxy.Instance.maxLevelPractice = 3;
            CsGameView.Open().ShowMainPanel();
        },
        ["Bought"] = static () => Studio.Make("UnPack/Dungeon/OnPurchaseSuccess").Require<OnShopBuy>().OnInit(null!, DataManager.Instance.csvData.GetWeaponByid(42)!),
        ["Victory"] = static () => Settle(won: true),
        ["Defeat"] = static () => Settle(won: false),
    };

    /// <summary>The screens that are laid out anew there.</summary>
    private static readonly string[] WideScreens = ["Range", "Next weapon", "Victory", "Defeat"];

    /// <summary>
    /// A wide name such as "Range in a wide window" is no key of Screens. A name added to
    /// WideScreens must match a key exactly, or the lookup in OnStart throws.
    /// </summary>
    public static IEnumerable<string> Names => Screens.Keys.Concat(WideScreens.Select(static name => name + Wide)).Concat(Enumerable.Range(1, 8).Select(static i => Battle + i));

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        // Written on every start, so a name without the suffix sets it back to false.
        UIManager.isHorizontalVersion.Value = Chosen.EndsWith(Wide, StringComparison.Ordinal);
        // The window is reshaped only if it is higher than wide; one that is already wide or
        // square keeps its size.
        if (UIManager.isHorizontalVersion && Screen.Width < Screen.Height)
            GameWindow.Reshape(WideShape);
        if (!Chosen.StartsWith(Battle, StringComparison.Ordinal))
        {
            Studio.Start(Object);
            // Taking the suffix away gives the key: "Victory in a wide window" runs "Victory". The
            // layout has been set by then.
            Screens[Chosen.Replace(Wide, "", StringComparison.Ordinal)]();
            return;
        }
        StartedGame.Ensure(Object.World);
        SplashView.InitQuitView();
        PrventMultipleCall.reset();
        Player.instance.BeginPractice();
        // The prefix ends in a space, so only the digits are parsed: "Battle 3" starts the level
        // BeforeFirst + 3.
        GameMediator.DoJobPractice(PracticeBattle.BeforeFirst + int.Parse(Chosen[Battle.Length..], CultureInfo.InvariantCulture));
    }

    private static void OpenLobby(int won)
    {
        PlayerProxy.Instance.maxlevel = won;
        SceneObject range = CsGameView.Open().ShowMainPanel()!;
        // The range is opened only to be handed to the lobby panel below, and is hidden so that
        // the two do not show together.
        range.Active = false;
        Studio.Make("UnPack/GameMainPanel").Require<GameMainPanel>().praMainPanel = range;
    }

    private static void Settle(bool won)
    {
        // The same level that "Battle 2" starts. Victory and defeat share its kills and head
        // shots, and differ in the health left, 68 or 0, and the flag.
        LevelDefine level = DataManager.Instance.csvData.GetLevelByID(PracticeBattle.BeforeFirst + 2)!;
        PlayerProxy.Instance.shootParam = PracticePay.Settle(new BattlePlayerInfo { kill = 21, headShot = 8, curHp = won ? 68 : 0 }, level, won);
        CsGameView.Open().showWinOrlose(PlayerProxy.Instance);
    }
}
