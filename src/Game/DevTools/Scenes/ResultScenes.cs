namespace Windage.DevTools.Scenes;

/// <summary>The panels after a battle, for each way in which one can end.</summary>
[TestSceneFamily("Result", Settles = 6)]
public sealed class ResultScenes : Component, ITestSceneFamily
{
    private static readonly Dictionary<string, (int Level, ShootPhase Phase, int Score, int Gold, int Diamonds)> Ends = new()
    {
        ["One star"] = (1, ShootPhase.Copper, 184, 110, 0), ["Two stars"] = (2, ShootPhase.Silver, 262, 180, 0),
        ["Three stars"] = (3, ShootPhase.Gold, 318, 350, 5), ["Crown"] = (4, ShootPhase.Crown, 391, 1350, 12), ["Lost"] = (5, ShootPhase.Fail, 84, 0, 0),
        ["Hunt"] = (10001, ShootPhase.Gold, 0, 420, 3), ["Hunt lost"] = (10001, ShootPhase.Fail, 0, 0, 0), ["Time"] = (7, ShootPhase.Gold, 0, 640, 0),
        ["Chapter"] = (10006, ShootPhase.Gold, 0, 420, 3),
    };

    public static IEnumerable<string> Names => Ends.Keys;
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        StartedGame.LoadTables();
        Studio.Look(Object, Vector3.Zero, 10);
        var (level, phase, score, gold, diamonds) = Ends[Chosen];
        Global.currLevel = level;
        GlobalDataSource.Instance.gameType = level > 10000 ? GameType.Animal : GameType.Common;
        ConditionManager.Instance.InitCondition(DataManager.Instance.csvData.GetLevelConditionByID(level));
        foreach (KillConditionData wish in ConditionManager.Instance.GetKillConditions())
            while (!wish.IsOver && phase != ShootPhase.Fail)
                wish.Tally();
        BattleDataSource battle = BattleDataSource.Instance;
        battle.curPlayer = new BattlePlayerInfo { ConstraintType = Enum_ConstraintType.Count, curScore = score };
        battle.rewardList = [new Currency { type = CurrencyType.Dollar, value = gold }, new Currency { type = CurrencyType.Diamond, value = diamonds }];
        PlayerProxy.Instance.shootParam = new PlayerShootParam { phase = phase, CopperScore = 180, allCurrencies = battle.rewardList };
        UIMainController.Ensure();
        if (Chosen == "Chapter")
            WinAll();
        BattleDataSource.Open(Chosen switch { "Time" => UITag.CountDownPanel, "Chapter" => UITag.ChapterEnd, _ => UITag.BattleBalancePanel });
    }

    private static void WinAll()
    {
        PlayerProxy player = PlayerProxy.Instance;
        foreach (LevelDefine row in DataManager.Instance.csvData.Level)
        {
            player.create(1, 100, 100, 100, row.ID, player.curHand, GameMode.Play, BattleType.TargetPractice);
            player.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = row.ID % 7 == 4 ? ShootPhase.Silver : ShootPhase.Gold + (byte)(row.ID % 2) };
            player.Save();
        }
    }
}
