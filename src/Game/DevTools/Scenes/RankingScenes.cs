/*
 * Opens one screen of the ranked trial, picked by the name in Chosen. OnStart first sets up a
 * player in the middle of a run, with a rank entry, a round begun a day ago and seven stages
 * reached, and then runs the action from Screens. An action overrides only what its screen needs
 * and makes its panel afterwards.
 */
using Windage.Modes.Ranking;

namespace Windage.DevTools.Scenes;

/// <summary>The ranked trial as a player of the second chapter meets it; what he does there counts.</summary>
[TestSceneFamily("Ranking", Settles = 2)]
public sealed class RankingScenes : Component, ITestSceneFamily
{
    private const int Day = 86_400;

    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["Stages"] = static () => Open(),
        ["Round over"] = static () =>
        {
            Player.instance.SetRankOrder(3);
            // Replaces the start of a day ago from OnStart by one that lies the full length of a
            // round back, so its time is up when the panel opens.
            Player.instance.SetRankActRefreshTime(Utils.timestamp - RankingManager.RANK_TIME);
            Open();
        },
        ["Top 50"] = static () => OpenList(),
        ["Top 50 after a slower run and under another name"] = static () =>
        {
            // Slower than the 2345 set in OnStart, and the player is entered a second time with
            // it. Name and country change only after that entry, but before the list opens.
            Player.instance.SetRankTime(2900);
            RankingManager.AddPlayerRankToTop50(Player.instance.MRankData!);
            Player.instance.SetRankName("Robin");
            Player.instance.SetRankCountry("FR");
            OpenList();
        },
        ["New run"] = static () => Studio.Make("Prefabs/UI/RankingResetConfirmPanel").Require<RankingRestPanel>().OnInit(OpenList()),
        ["Name and flag"] = static () => Studio.Make("Prefabs/UI/UserRankInfoPanel").Require<UserRankInfoPanel>().OnInit(null!),
        ["Before a stage"] = static () => Studio.Make("Prefabs/UI/RankingLeveLEnter").Require<RankingLevelEnter>().OnInit(8, 11),
        ["Before the first stage"] = static () =>
        {
            // Takes back the running state that OnStart has set, to go with stage 1 instead of 8.
            Player.instance.SetCurRankStartOrEnd(false);
            Studio.Make("Prefabs/UI/RankingLeveLEnter").Require<RankingLevelEnter>().OnInit(1, 11);
        },
        ["Without hearts"] = static () =>
        {
            Player.instance.SetHp(0);
            Studio.Make("Prefabs/UI/RankingLeveLEnter").Require<RankingLevelEnter>().OnInit(8, 11);
        },
        ["Stage won"] = static () => Settle(won: true),
        ["Stage lost"] = static () => Settle(won: false),
    };

    public static IEnumerable<string> Names => Screens.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Start(Object);
        Player player = Player.instance;
        PlayerProxy.Instance.maxlevel = 35;
        player.SetDollars(12_345, "test");
        player.SetHp(Global.physicalStandard);
        RankingManager.BeginRound(2);
        // The timestamp counts in seconds, as Day does.
        player.SetRankActRefreshTime(Utils.timestamp - Day);
        player.InitMRankData(new RankData { RankingSerNum = "ID:48213377", Country = "SE", ConsumeTime = 2345 });
        player.SetCurRankStartOrEnd(true);
        // The run has lasted 754 seconds, or 12 minutes 34.
        player.SetStartRankTime(Utils.timestamp - 754);
        player.SetRankingLv(7);
        // Needs the rank data from InitMRankData above, which it takes without a check for null.
        RankingManager.AddPlayerRankToTop50(player.MRankData!);
        Screens[Chosen]();
    }

    private static void Open() => Studio.Make("Prefabs/UI/RankingPanel");

    private static Top50Controller OpenList()
    {
        Open();
        // The ranking panel has to be open already, since the list is handed the one found in the
        // scenes.
        Top50Controller list = Studio.Make("Prefabs/UI/Top50Canvas").Require<Top50Controller>();
        list.OpenRanking(World.Current.Scenes.FindComponent<RankingPanel>()!);
        return list;
    }

    /// <summary>
    /// Won and lost share the score of 320; only the flag differs.
    /// </summary>
    private static void Settle(bool won) => Studio.Make("Prefabs/UI/RankingSettlePanel").Require<RankingSettlePanel>().ShowWinOrFail(new BattlePlayerInfo { curScore = 320 }, won, static () => { });
}
