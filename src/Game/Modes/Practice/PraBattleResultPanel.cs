/*
 * Shows the outcome of a practice battle, with one row for each kind of pay and their sum.
 * showWinOrLose fills the page and wires its buttons, and keeps csView and sumCoins for the
 * handlers that run later. From there the player watches an advert for the same sum again, starts
 * the next battle, or leaves for the main panel.
 */
using Windage.Rewards;
using Windage.Ui.Hud;
using Windage.Ui.Menus.Lobby;

namespace Windage.Modes.Practice;

/// <summary>What a practice battle has brought. All of it is paid already; an advert pays it once more.</summary>
public sealed class PraBattleResultPanel : PrizePage, IPracticeResult
{
    private CsGameView csView = null!;
    private int sumCoins;

    [Child("Page/Win")] public SceneObject Win { get; set; } = null!;
    [Child("Page/Fail")] public SceneObject Fail { get; set; } = null!;
    [Child("Page/Card/Rows")] public SceneObject Rows { get; set; } = null!;
    [Child("Page/Card/Total/Value")] public Label totalCoins { get; set; } = null!;
    [Child("Page/BtnAd")] public RewardedAdButton BtnAd { get; set; } = null!;
    [Child("Page/BtnReplay")] public Button BtnReplay { get; set; } = null!;
    [Child("Page/BtnNext")] public Button BtnNext { get; set; } = null!;
    [Child("goFx", Optional = true)] public SceneObject? goFx { get; set; }

    public void showWinOrLose(CsGameView csView, PlayerShootParam result)
    {
        this.csView = csView;
        PracticePay pay = PracticePay.Of(result);
        sumCoins = pay.Sum;
        // Whatever isn't a win is shown and sounded as a loss.
        bool won = result.winLose == WinOrLose.Win;
        (Win.Active, Fail.Active) = (won, !won);
        if (goFx)
            goFx.Active = won;
        SoundManager.Instance.Play(won ? GlobalConstans.SE_CLASSIC_RESULT_WIN : GlobalConstans.SE_RESULT_LOSE);
        Write(0, result.killEnemeys, pay.Kills);
        Write(1, result.headShot, pay.HeadShots);
        Write(2, result.residueHp, pay.Life);
        // Level ids start after BeforeFirst, so the difference is the number that the player
        // knows, counted from 1.
        Write(3, result.currlevel - PracticeBattle.BeforeFirst, pay.Level);
        CountUp.Run(totalCoins, 0, sumCoins);
        // With nothing earned there is nothing to double, so the advert isn't offered.
        BtnAd.Object.Active = sumCoins > 0;
        BtnAd.Answered += OnClickAd;
        BtnNext.Clicked += Back.Click;
        BtnReplay.Object["Text"].Require<Label>().Text = won ? Texts.Say("Next level") : Texts.Say("Try again");
        BtnReplay.Clicked += OnPlay;
    }

    private void Write(int row, int count, int gold)
    {
        SceneObject line = Rows.Child(row);
        // A count below zero is written as 0; the gold is written as it comes.
        line["Count"].Require<Label>().SetNumber(Math.Max(count, 0));
        line["Value"].Require<Label>().SetNumber(gold);
    }

    /// <summary>The same sum once more.</summary>
    private void OnClickAd(bool watched)
    {
        // An advert broken off leaves the button in place for another try.
        if (!watched)
            return;
        // Hidden before the payment, so the sum can't be asked for twice.
        BtnAd.Object.Active = false;
        Currency.PlayCurrencyAni(totalCoins.Object.Rect!.ScreenPoint, sumCoins, "level reward");
        // With 120 coins the label runs on from 120 to 240.
        CountUp.Run(totalCoins, sumCoins, sumCoins * 2);
    }

    private void OnPlay()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // Both wordings of the button lead here; NextLevel alone decides which level is played.
        csView.DoJobPractice(PracticeBattle.NextLevel);
    }

    protected override void Leave()
    {
        Object.Destroy();
        csView.ShowMainPanel();
    }
}
