/*
 * Shows the running time and the price, and on consent takes the gold and passes the reset through
 * Top50Controller to RankingPanel, which clears the run.
 */
namespace Windage.Modes.Ranking;

/// <summary>Asks before a run is given up for a new one, which costs gold.</summary>
public sealed class RankingRestPanel : Component
{
    /// <summary>
    /// Set by OnInit, which must run before the player can confirm.
    /// </summary>
    private Top50Controller mTop50Ctrl = null!;

    [Child("Dialog/Card/Time")] public Label Time { get; set; } = null!;
    [Child("Dialog/Card/Pay")] public Button btnGet { get; set; } = null!;
    [Child("Dialog/Card/Pay/Text")] public Label Price { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;

    protected override void OnCreated()
    {
        SoundManager.Instance.Play("UI_TURN_OUT");
        Price.SetNumber(RankingManager.RankingResetCost);
        btnClose.Clicked += Object.Destroy;
        btnGet.Clicked += OnClickGet;
    }

    public void OnInit(Top50Controller list) => mTop50Ctrl = list;

    protected override void Tick() => Time.Text = RankingManager.ParseTimeSeconds(RankingManager.RunTime, withSeconds: true);

    /// <summary>The round may have ended meanwhile, or the gold may be gone.</summary>
    private void OnClickGet()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Player player = Player.instance;
        // BeginRound clears IsStartCurRank, so a run that ended with its round is not charged for.
        if (player.dollars >= RankingManager.RankingResetCost && player.IsStartCurRank)
        {
            // The gold is taken before the broadcast, which makes RankingPanel read the new
            // amount: 1,000 becomes 700.
            player.SetDollars(player.dollars - RankingManager.RankingResetCost, "ranking gold");
            mTop50Ctrl.OnRankReset();
            EventBus.Broadcast(RankingPanel.REFRESH_RANK_PANEL_CURRENCY);
            ModeLinks.Instance.Reports.OnClickRankingResetConfirm();
        }
        // Closes in either case; if the check failed, nothing was paid or reset.
        Object.Destroy();
    }
}
