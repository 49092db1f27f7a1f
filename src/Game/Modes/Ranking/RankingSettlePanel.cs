using Windage.Engine.Animation;
using Windage.Engine.Ui;

namespace Windage.Modes.Ranking;

/// <summary>The result of a ranked battle. A won stage counts before it shows; the last one ends the run.</summary>
public sealed class RankingSettlePanel : Component, IModeSettlement
{
    private const float Shows = 2, FailAfter = 0.2f;

    private Action? doJob;

    [Child("Win")] public SceneObject Win { get; set; } = null!;
    [Child("Fail")] public SceneObject Fail { get; set; } = null!;
    [Child("Win/Card/Score")] public Label Score { get; set; } = null!;
    [Child("Win/Card/Stage")] public Label Stage { get; set; } = null!;
    [Child("Win/Card/Run/Text")] public Label RunClock { get; set; } = null!;
    [Child("Win/Card/Next")] public Button Next { get; set; } = null!;
    [Child("Fail/Card/Quit")] public Button Quit { get; set; } = null!;

    protected override void OnCreated()
    {
        Win.Active = Fail.Active = false;
        Next.Clicked += Finish;
        Quit.Clicked += Finish;
    }

    protected override void Tick() => RunClock.Text = RankingManager.ParseTimeSeconds(RankingManager.RunTime, withSeconds: true);

    public void Settle(BattlePlayerInfo player, bool won, Action done)
    {
        doJob = done;
        if (!won)
        {
            Tween.Delay(FailAfter, () => Fail.Active = true, Object);
            return;
        }
        OnChangeRankLevel();
        SoundManager.Instance.Play("SE_CLASSIC_RESULT_WIN");
        Win.Active = true;
        Score.SetNumber(player.curScore);
        Stage.Text = $"{Player.instance.RankingLv} / {RankingManager.Stages}";
        ModeLinks.Instance.Reports.OnRankingSuccess(Player.instance.RankActRound, Player.instance.RankingLv);
        RankingManager.Instance.curLv = 0;
        Tween.Delay(Win.Require<ClipPlayer>().Length("DungonSettleAni") + Shows, Finish, Object);
    }

    private static void OnChangeRankLevel()
    {
        Player player = Player.instance;
        player.SetRankingLv(player.RankingLv + 1);
        if (!RankingManager.IsFinished)
            return;
        player.SetRankTime(Utils.timestamp - player.StartRankTime);
        if (player.MRankData is { } own)
            RankingManager.AddPlayerRankToTop50(own);
    }

    private void Finish()
    {
        if (doJob is not { } job)
            return;
        doJob = null;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        job();
    }
}
