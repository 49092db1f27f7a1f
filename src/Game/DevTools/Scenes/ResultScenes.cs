/*
 * Shows the panel that follows a battle or a finished chapter, picked by the name in Chosen. A
 * name in Chapters leads to EndChapter, which saves a result for each level and hunt won and opens
 * the chapter's panel. Any other name is looked up in Ends, and OnStart fills the shared battle
 * and player data from that entry before it opens the panel. No battle is fought, so whatever the
 * panels read must be written first.
 */
using Windage.Ui.Results;

namespace Windage.DevTools.Scenes;

/// <summary>The panels after a battle, for each way in which one can end.</summary>
[TestSceneFamily("Result", Settles = 6)]
public sealed class ResultScenes : Component, ITestSceneFamily
{
    /// <summary>
    /// The level also decides the type of game in OnStart: from FirstHunt on it is a hunt.
    /// </summary>
    private static readonly Dictionary<string, (int Level, ShootPhase Phase, int Score, int Gold, int Diamonds)> Ends = new()
    {
        ["One star"] = (1, ShootPhase.Copper, 184, 110, 0), ["Two stars"] = (2, ShootPhase.Silver, 262, 180, 0),
        ["Three stars"] = (3, ShootPhase.Gold, 318, 350, 5), ["Crown"] = (4, ShootPhase.Crown, 391, 1350, 12), ["Lost"] = (5, ShootPhase.Fail, 84, 0, 0),
        ["Hunt"] = (GlobalConstans.FirstHunt, ShootPhase.Gold, 0, 420, 3), ["Hunt lost"] = (GlobalConstans.FirstHunt, ShootPhase.Fail, 0, 0, 0), ["Time"] = (7, ShootPhase.Gold, 0, 640, 0),
    };

    /// <summary>By what the player has won of all levels, and how many of them.</summary>
    private static readonly Dictionary<string, (int Levels, int Hunts, ShootPhase Worst)> Chapters = new()
    {
        ["Chapter won"] = (30, 6, ShootPhase.Silver), ["Chapter won, the next one closed"] = (30, 1, ShootPhase.Copper), ["Last chapter won"] = (90, 15, ShootPhase.Silver),
        ["Everything won"] = (90, 19, ShootPhase.Silver),
    };

    public static IEnumerable<string> Names => Ends.Keys.Concat(Chapters.Keys);
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        StartedGame.LoadTables();
        Studio.Look(Object, Vector3.Zero, 10);
        if (Chapters.TryGetValue(Chosen, out var chapter))
        {
            EndChapter(chapter.Levels, chapter.Hunts, chapter.Worst);
            return;
        }
        var (level, phase, score, gold, diamonds) = Ends[Chosen];
        Global.currLevel = level;
        GlobalDataSource.Instance.gameType = level >= GlobalConstans.FirstHunt ? GameType.Animal : GameType.Common;
        ConditionManager.Instance.InitCondition(DataManager.Instance.csvData.GetLevelConditionByID(level));
        // Tallies each condition until it is over, so the battle counts as fulfilled. After a
        // failure nothing is tallied and the conditions stay open.
        foreach (KillConditionData wish in ConditionManager.Instance.GetKillConditions())
            while (!wish.IsOver && phase != ShootPhase.Fail)
                wish.Tally();
        BattleDataSource battle = BattleDataSource.Instance;
        battle.curPlayer = new BattlePlayerInfo { ConstraintType = Enum_ConstraintType.Count, curScore = score };
        // Both currencies are listed even when the amount is 0, and the same list goes into the
        // player's result below.
        battle.rewardList = [new Currency { type = CurrencyType.Dollar, value = gold }, new Currency { type = CurrencyType.Diamond, value = diamonds }];
        PlayerProxy.Instance.shootParam = new PlayerShootParam { phase = phase, CopperScore = 180, allCurrencies = battle.rewardList };
        UIMainController.Ensure();
        BattleDataSource.Open(Chosen == "Time" ? UITag.CountDownPanel : UITag.BattleBalancePanel);
    }

    private static void EndChapter(int levels, int hunts, ShootPhase worst)
    {
        PlayerProxy player = PlayerProxy.Instance;
        int stars = 0;
        // Takes the levels up to the given number and the first hunts: for 30 and 6 these are the
        // ids to 30 and those from FirstHunt to FirstHunt + 5.
        foreach (LevelDefine row in DataManager.Instance.csvData.Level.Where(row => row.ID <= levels || row.ID >= GlobalConstans.FirstHunt && row.ID < GlobalConstans.FirstHunt + hunts))
        {
            player.create(1, 100, 100, 100, row.ID, player.curHand, GameMode.Play, BattleType.TargetPractice);
            // Four of seven ids in a row get the worst phase, and the others Gold or the value
            // after it: 1 gives the worst, 4 gives Gold, 5 gives Gold + 1.
            player.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = row.ID % 7 < 4 ? worst : ShootPhase.Gold + (byte)(row.ID % 2) };
            player.Save();
            // Hunts add no stars here; their number is passed on separately below.
            stars += row.ID <= levels ? PlayerProxy.StarsOf(player.shootParam.phase) : 0;
        }
        GlobalDataSource.Instance.UpdateUseProgress(stars, hunts);
        ChapterEndPanel.Open(static () => World.Current.Scenes.Load(SceneName.GameScene));
    }
}
