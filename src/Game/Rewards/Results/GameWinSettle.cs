using Windage.Ui.Hud;
using Windage.Ui.Menus.Pause;

namespace Windage.Rewards.Results;

/// <summary>
/// The result of a level over its battle: stars and what they bring, more of it with a draw or an item that promised so, and once more for an advert.
/// What the stars bring waits for the map already; only what comes on top is added to it.
/// </summary>
public class GameWinSettle : Component, IBattleSettlement, IAnswersEscape
{
    private const string Doubles = "DoubleTips";
    private const float CountTime = 0.8f, DoubleTime = 0.5f;

    private Action? endCallBack;
    private int dollars;
    private bool isLeft;

    [Child("Main/obtain")] public Label obtain { get; set; } = null!;
    [Child("Main/currScore")] public Label currScore { get; set; } = null!;
    [Child("Main/Dollars/Value")] public Label acquireDollars { get; set; } = null!;
    [Child("Main/doubleTips/Text")] public Label buff_multiple { get; set; } = null!;
    [Child("Main/m_sureButton")] public Button m_sureButton { get; set; } = null!;
    [Child("Main/m_aDButton")] public RewardedAdButton m_aDButton { get; set; } = null!;

    /// <summary>Names the clip in which it enters.</summary>
    public string Enters { get; set; } = "SettleAni";

    protected override void OnCreated()
    {
        obtain.Text = Texts.GetLanguage(60010);
        m_sureButton.Clicked += Leave;
        m_aDButton.Answered += watched =>
        {
            if (!watched)
                return;
            m_aDButton.Object.Active = false;
            StateLinks.Instance.Ads.SkipNextInterstitial();
            UIManager.TempCoins += dollars;
            dollars *= 2;
            ShowMultiple(2, dollars / 2, dollars);
        };
    }

    public void Settle(ShootView view, PlayerShootParam result, ChallengeDataDefine? challenge, Action? done)
    {
        if (result.winLose == WinOrLose.Lose)
        {
            Object.Destroy();
            done?.Invoke();
            return;
        }
        Show(result, challenge?.ID ?? 0, done);
    }

    /// <param name="result">How well it went.</param>
    /// <param name="levelID">Its level.</param>
    /// <param name="done">Called once, when the player goes on.</param>
    public void Show(PlayerShootParam result, int levelID, Action? done)
    {
        endCallBack = done;
        currScore.SetNumber(result.score);
        int stars = SettleCoin(result.phase, levelID), promised = Promised(result.goldItemRate, levelID);
        dollars = stars * promised;
        // His before it is shown: who can't wait loses nothing.
        UIManager.TempCoins += dollars - stars;
        ShowMedal(result, levelID);
        Require<ClipPlayer>().Play(Enters);
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_WIN);
        Tween.Value(0, stars, CountTime, Write, Object).After(CountTime).Done(() =>
        {
            if (promised > 1)
                ShowMultiple(promised, stars, dollars);
        });
    }

    protected virtual void ShowMedal(PlayerShootParam result, int levelID)
    {
        SceneObject stars = Object["Main/Medal/Stars"];
        for (int i = 0; i < stars.ChildCount; i++)
            stars.Child(i)["Won"].Active = (int)result.phase > (int)ShootPhase.Copper + i - 1;
    }

    private static int SettleCoin(ShootPhase phase, int levelID) => DataManager.Instance.csvData.GetLevelByID(levelID) is not { } row ? 0
        : (phase >= ShootPhase.Copper ? row.coinsStar1 : 0) + (phase >= ShootPhase.Silver ? row.coinsStar2 : 0) + (phase >= ShootPhase.Gold ? row.coinsStar3 : 0);

    /// <summary>A draw before the level and an item taken into it multiply each other.</summary>
    private static int Promised(int goldItemRate, int levelID)
    {
        int multiple = 1;
        if (RewardRandomInfo.CheckReward(levelID) == LotteryResults.RewardBuff)
        {
            multiple = RewardRandomInfo.GetRewardItemID(levelID) == 100 ? 2 : 3;
            RewardRandomInfo.Reset(levelID);
        }
        return multiple * Math.Max(goldItemRate, 1);
    }

    private void ShowMultiple(int multiple, int from, int to)
    {
        buff_multiple.Text = $"x{multiple}";
        Require<ClipPlayer>().Play(Doubles);
        Tween.Value(from, to, DoubleTime, Write, Object).After(DoubleTime);
    }

    private void Write(float value) => acquireDollars.Text = $"{(int)MathF.Round(value)}";

    public void Escape() => Leave();

    private void Leave()
    {
        if (isLeft)
            return;
        isLeft = true;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Destroy();
        endCallBack?.Invoke();
    }
}
