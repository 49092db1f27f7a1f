/*
 * Counts a won stage in Player, and after the last one stores the run's time and enters it in the
 * list of rivals.
 */
namespace Windage.Modes.Ranking;

/// <summary>The result of a ranked battle. The last stage won ends the run.</summary>
public sealed class RankingSettlePanel : ModeSettlement
{
    [Child("Win/Card/Stage")] public Label Stage { get; set; } = null!;
    [Child("Win/Card/Run/Text")] public Label RunClock { get; set; } = null!;

    protected override void Tick() => RunClock.Text = RankingManager.ParseTimeSeconds(RankingManager.RunTime, withSeconds: true);

    protected override void Count(BattlePlayerInfo battle, bool won)
    {
        if (won)
            OnChangeRankLevel();
    }

    private void OnChangeRankLevel()
    {
        Player player = Player.instance;
        // Raised first, because IsFinished reads it: the step from 19 to 20 ends the run.
        player.SetRankingLv(player.RankingLv + 1);
        if (RankingManager.IsFinished)
        {
            player.SetRankTime(Utils.timestamp - player.StartRankTime);
            // The list keeps the smaller time: 5,000 seconds after an earlier 4,200 leave 4,200.
            if (player.MRankData is { } own)
                RankingManager.AddPlayerRankToTop50(own);
        }
        Stage.Text = $"{player.RankingLv} / {RankingManager.Stages}";
        ModeLinks.Instance.Reports.OnRankingSuccess(player.RankActRound, player.RankingLv);
        // The won level is dropped, so that the next stage does not repeat it.
        RankingManager.Instance.curLv = 0;
    }
}
