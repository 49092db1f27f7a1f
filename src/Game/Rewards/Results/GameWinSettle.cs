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
    private const float CountsAfter = 0.8f, DoubleTime = 0.5f, BulletTime = 1.5f, MusicAfter = 1, FirstStar = 0.45f, NextStar = 0.25f;

    private Action? endCallBack;

    /// <summary>Gold for the stars, and how many times over.</summary>
    private int stars, multiple = 1;
    private bool isLeft;

    [Child("Main/obtain")] public Label obtain { get; set; } = null!;
    [Child("Main/currScore")] public Label currScore { get; set; } = null!;
    [Child("Main/Dollars/Value")] public Label acquireDollars { get; set; } = null!;
    [Child("Main/doubleTips/Text")] public Label buff_multiple { get; set; } = null!;

    /// <summary>The bullets left over.</summary>
    [Child("Main/m_residueBullets")] public SceneObject m_residueBullets { get; set; } = null!;
    [Child("Main/m_sureButton")] public Button m_sureButton { get; set; } = null!;
    [Child("Main/m_aDButton")] public RewardedAdButton m_aDButton { get; set; } = null!;

    /// <summary>Names the clip in which it enters.</summary>
    public string Enters { get; set; } = "SettleAni";

    protected override void OnCreated()
    {
        obtain.Text = Texts.GetLanguage(60010);
        m_sureButton.Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            Leave();
        };
        m_aDButton.Answered += watched =>
        {
            if (!watched)
                return;
            m_aDButton.Object.Active = false;
            StateLinks.Instance.Ads.SkipNextInterstitial();
            UIManager.TempCoins += stars;
            multiple++;
            ShowMultiple(multiple - 1);
            Tween.Delay(Require<ClipPlayer>().Length(Doubles), Leave, Object);
        };
    }

    public void Settle(ShootView view, PlayerShootParam result, ChallengeDataDefine? challenge, Action? done)
    {
        // Where nothing else is meant to come, the battle ends.
        done ??= view.mMediator.OnGameOver;
        if (result.winLose == WinOrLose.Lose)
        {
            Object.Destroy();
            done();
            return;
        }
        view.OnSettle();
        Show(result, challenge?.ID ?? 0, done);
    }

    /// <param name="result">How well it went.</param>
    /// <param name="levelID">Its level.</param>
    /// <param name="done">Called once, when the player goes on.</param>
    public void Show(PlayerShootParam result, int levelID, Action? done)
    {
        endCallBack = done;
        currScore.SetNumber(result.score);
        (stars, multiple) = (SettleCoin(result.phase, levelID), Promised(result.goldItemRate, levelID));
        // His before it is shown: who can't wait loses nothing.
        UIManager.TempCoins += stars * (multiple - 1);
        // An advert doubles the stars alone.
        if (multiple > 1)
            m_aDButton.Object["Text"].Require<Label>().Text = $"+{stars}";
        ShowMedal(result, levelID);
        Require<ClipPlayer>().Play(Enters);
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_WIN);
        Tween.Delay(MusicAfter, static () => SoundManager.Instance.KeepBGM(GlobalConstans.BGM_LOBBY), Object);
        Tween.Delay(CountsAfter, () => PlayFigureAni(result), Object);
    }

    private void PlayFigureAni(PlayerShootParam result)
    {
        SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
        Tween.Value(0, stars, result.phase switch { ShootPhase.Copper => 0.14f, ShootPhase.Silver => 0.78f, _ => 0.87f }, Write, Object).Done(() =>
        {
            if (multiple > 1)
                ShowMultiple(1);
        });
        if (result.residueBullets <= 0)
            return;
        m_residueBullets.Active = true;
        Tween.Value(result.residueBullets, 0, BulletTime, left => m_residueBullets["Text"].Require<Label>().Text = $"x{(int)left}", Object);
    }

    /// <summary>One star after another lights up.</summary>
    protected virtual void ShowMedal(PlayerShootParam result, int levelID)
    {
        SceneObject row = Object["Main/Medal/Stars"];
        for (int i = 0; i < row.ChildCount && (int)result.phase > (int)ShootPhase.Copper + i - 1; i++)
        {
            SceneObject star = row.Child(i)["Won"];
            Tween.Delay(FirstStar + i * NextStar, () =>
            {
                star.Active = true;
                SoundManager.Instance.Play(GlobalConstans.SE_STAR);
            }, Object);
        }
    }

    private static int SettleCoin(ShootPhase phase, int levelID) => DataManager.Instance.csvData.GetLevelByID(levelID)?.CoinsFor(PlayerProxy.StarsOf(phase)) ?? 0;

    /// <summary>A draw before the level and an item taken into it multiply each other.</summary>
    private static int Promised(int goldItemRate, int levelID)
    {
        int multiple = RewardRandomInfo.GoldFactor(levelID);
        if (multiple > 1)
            RewardRandomInfo.Reset(levelID);
        return multiple * Math.Max(goldItemRate, 1);
    }

    private void ShowMultiple(int before)
    {
        buff_multiple.Text = $"x{multiple}";
        Require<ClipPlayer>().Play(Doubles);
        Tween.Value(stars * before, stars * multiple, DoubleTime, Write, Object).After(DoubleTime);
    }

    private void Write(float value) => acquireDollars.Text = $"{(int)MathF.Round(value)}";

    public void Escape() => m_sureButton.Click();

    private void Leave()
    {
        if (isLeft)
            return;
        isLeft = true;
        Object.Destroy();
        endCallBack?.Invoke();
    }
}
