/*
 * Shows the time left in a battle and runs the clips before and after it. OpenAnimation plays the
 * countdown and then sets s_isStartTimer, which lets Tick copy the battle's clock to
 * currentBattleTime; ShowTime draws that time when an UpdateBattleTimer message comes.
 * OpenEndAnimation stops the copying, plays the time-out clip and then ends the game. Both clips
 * share one pending routine, which OnExit cancels.
 */
namespace Windage.Ui.Hud;

/// <summary>The panel of time levels: the time left, as a text and a line, and what each hit was worth.</summary>
[Panel(UITag.BattleTimer)]
public sealed class BattleTimerPanelController : BattlePanel
{
    /// <summary>
    /// s_minPos is how far the line's right edge is drawn in when no time is left. Plenty and Some
    /// are shares of the time, from which the blue and the gold line are used.
    /// </summary>
    private const float s_minPos = -293, Plenty = 0.66f, Some = 0.33f;

    private readonly FloatingTexts s_routineList = new();
    private Label s_timerText = null!;
    private UiRect s_lineRect = null!;

    /// <summary>The line while there is plenty of time, some, and little.</summary>
    private readonly Sprite?[] colours = [Items.Icon("bar-blue"), Items.Icon("bar-gold"), Items.Icon("bar-red")];
    private Image sliderFill = null!;
    private ClipPlayer s_countDownAnimation = null!;
    private SceneObject s_goRoot = null!, s_timeOutRoot = null!;
    private Routine? s_workRoutine;
    private bool s_isStartTimer;
    /// <summary>
    /// The second now in the text, which spares writing it again until it changes.
    /// </summary>
    private int secondsShown;

    protected override string p_enterAnimationName => GlobalConstans.BattleNormalPanelAppearAni;
    protected override string MenuPath => "MenuBtn";
    protected override string BulletsPath => "HeadUI/BulletPoint";

    public override void Init(SceneObject root)
    {
        base.Init(root);
        (s_lineRect, s_timerText) = (root["HeadUI/Line/Line (1)"].Require<UiRect>(), root["HeadUI/Content"].Require<Label>());
        sliderFill = s_lineRect.Object.Require<Image>();
        s_countDownAnimation = root["CountDownBegan"].Require<ClipPlayer>();
        (s_goRoot, s_timeOutRoot) = (root["CountDownBegan/BG"], root["CountDownBegan/TimeOut"]);
    }

    protected override void MessageSet()
    {
        base.MessageSet();
        AddMessage(UIMessageContent.OpenTimerAnimation, OpenAnimation);
        AddMessage(UIMessageContent.UpdateBattleTimer, ShowTime);
        AddMessage(UIMessageContent.AddGoldUI, CreatGoldUI);
        AddMessage(UIMessageContent.OpenEndTimerAnimation, OpenEndAnimation);
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        (s_isStartTimer, secondsShown) = (false, -1);
        s_goRoot.Active = false;
        s_timeOutRoot.Active = false;
        // secondsShown is -1 by now, which no clamped time can equal, so the text is written even
        // if this level starts on the second where the last one stopped.
        ShowTime();
    }

    protected override void OnExit()
    {
        base.OnExit();
        s_routineList.Clear();
        // A step still waiting would otherwise act after the panel was left, and after the
        // time-out clip that step is EndTimerGame.
        Game.CancelCall(s_workRoutine);
    }

    private void ShowTime()
    {
        SetProgress();
        SetTimerShow();
    }

    private void SetProgress()
    {
        float left = Math.Clamp(Battle.remainingTimePercentage, 0, 1);
        // The edge moves in by the share that is gone: with half the time left the offset is
        // -146.5, and the line is gold.
        s_lineRect.OffsetMax = new Vector2(s_minPos * (1 - left), 0);
        sliderFill.Sprite = colours[left >= Plenty ? 0 : left >= Some ? 1 : 2];
    }

    private void SetTimerShow()
    {
        // The fraction is cut off, so 9.9 seconds show as 9, and a time below zero shows as 0.
        int seconds = (int)Math.Max(Battle.currentBattleTime, 0);
        if (seconds == secondsShown)
            return;
        secondsShown = seconds;
        s_timerText.Text = Utils.TimeFormat(seconds);
    }

    private void OpenAnimation()
    {
        s_goRoot.Active = true;
        s_timeOutRoot.Active = false;
        // The clock is followed once the clip has run its length, not while the countdown is still
        // on the screen.
        s_workRoutine = Game.DelayedCall(() =>
        {
            s_isStartTimer = true;
            s_goRoot.Active = false;
        }, Play(GlobalConstans.CountDownStartAnimationName));
    }

    /// <summary>The battle has one clock, which stands still with it and to which rewards add.</summary>
    public override void Tick()
    {
        if (s_isStartTimer && Battle.secondsLeft != Battle.currentBattleTime)
            Battle.currentBattleTime = Battle.secondsLeft;
        s_routineList.Tick();
    }

    private void OpenEndAnimation()
    {
        // Lets the ending start once for each start: a repeated message, or one that comes before
        // the countdown is over, does nothing.
        if (!s_isStartTimer)
            return;
        s_isStartTimer = false;
        s_goRoot.Active = false;
        s_timeOutRoot.Active = true;
        s_workRoutine = Game.DelayedCall(() =>
        {
            s_timeOutRoot.Active = false;
            Battle.EndTimerGame();
        }, Play(GlobalConstans.TimeOutAnimationName));
    }

    /// <summary>
    /// Gives the seconds to wait for the clip. One that can't be played gives 0, so the step after
    /// it still comes, just without the wait.
    /// </summary>
    private float Play(string clip) => s_countDownAnimation.Play(clip) ? s_countDownAnimation.Length(clip) : 0;

    /// <summary>
    /// Add may give nothing, and then the rest of the chain is skipped and no number is set.
    /// </summary>
    private void CreatGoldUI() =>
        s_routineList.Add(UITag.GoldUIItem, p_root, Battle.goldUIPosition)?["Content"].Require<Label>().SetNumber(Battle.goldUIValue);
}
