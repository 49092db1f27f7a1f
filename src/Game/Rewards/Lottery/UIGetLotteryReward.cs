/*
 * Deals the cards of one draw and, after a draw of three, offers to double them. OnInit sets the
 * pace and starts the deal, and OnDealt then decides whether the advert button appears. A watched
 * advert doubles the prizes in Won and the cards on the table together, so that both tell the
 * same. Leaving flies the cards off first, then destroys the panel and calls Closed.
 */
using Windage.Ui.Hud;

namespace Windage.Rewards.Lottery;

/// <summary>The cards of a draw. Three of them can be had twice, for an advert.</summary>
public sealed class UIGetLotteryReward : CardsPanel
{
    private LotteryPanelContrl.LotteryType curType;

    [Child("Buttons/btnLotteryAd3")] public RewardedAdButton btnLotteryAd3 { get; set; } = null!;

    [Hidden] public Action? Closed { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        btnLotteryAd3.Object.Active = false;
        // BtnGet is off from the press until Over, so the prizes can't be collected while their
        // doubling is undecided.
        btnLotteryAd3.Require<Button>().Clicked += () => BtnGet.Interactable = false;
        btnLotteryAd3.Over += () => BtnGet.Interactable = true;
        btnLotteryAd3.Answered += watched =>
        {
            if (watched)
                OnAdComplete();
        };
    }

    private void OnAdComplete()
    {
        btnLotteryAd3.Object.Active = false;
        SoundManager.Instance.Play(GlobalConstans.SE_BINGOBOARD);
        Won!.Double();
        Table.Double();
    }

    public void OnInit(LotteryPanelContrl.LotteryType type, WonPrizes won)
    {
        // Has to be set before Deal, since OnDealt reads it.
        curType = type;
        Table.Pause = type == LotteryPanelContrl.LotteryType.Lottery_3 ? 0.35f : 0.15f;
        Deal(won);
    }

    protected override void OnDealt()
    {
        base.OnDealt();
        btnLotteryAd3.Object.Active = curType == LotteryPanelContrl.LotteryType.Lottery_3;
    }

    protected override void Leave()
    {
        btnLotteryAd3.Object.Active = BtnGet.Object.Active = false;
        Require<ClipPlayer>().Play("leave");
        Table.FlyOff(() =>
        {
            base.Leave();
            Closed?.Invoke();
        });
    }
}
