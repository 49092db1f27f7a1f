/*
 * Shows the place and gold handed to OnInit, or the card without reward, and refreshes the lobby's
 * gold when the player confirms.
 */
namespace Windage.Modes.Ranking;

/// <summary>A round is over: the player sees for which place he was paid.</summary>
public sealed class RankingRewardPanel : Component
{
    [Child("Card/Reward")] public SceneObject goRewrad { get; set; } = null!;
    [Child("Card/Reward/Place")] public Label Place { get; set; } = null!;
    [Child("Card/Reward/Gold/Value")] public Label Gold { get; set; } = null!;
    [Child("Card/NoReward")] public SceneObject goNoReward { get; set; } = null!;
    [Child("Card/Get")] public Button btnGet { get; set; } = null!;

    protected override void OnCreated() => btnGet.Clicked += OnClickBtnGet;

    public void OnInit(int order)
    {
        SoundManager.Instance.Play("UI_TURN_OUT");
        // Place 7 gives 15,000; place 0, or one beyond 50, gives 0 and shows the other card.
        int gold = RankingManager.AwardOf(order);
        (goRewrad.Active, goNoReward.Active) = (gold > 0, gold == 0);
        (Place.Text, Gold.Text) = ($"{order}", $"x{gold}");
    }

    private void OnClickBtnGet()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // PayRound has already added the gold; this makes RankingPanel show it.
        EventBus.Broadcast(RankingPanel.REFRESH_RANK_PANEL_CURRENCY);
        Object.Destroy();
    }
}
