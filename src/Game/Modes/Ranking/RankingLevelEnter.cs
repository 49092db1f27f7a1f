/*
 * Presents one stage of the ranked trial and starts it. OnInit must be called after creation; it
 * fills the card and chooses between the play button and the advert for hearts, depending on
 * whether the player has any. OnClickEnter starts the run's clock if needed, spends and enters the
 * level. Every other way out goes through OnClose, which plays the leaving clip and then destroys
 * the card.
 */
using Windage.Rewards.Stamina;
using Windage.Ui.Hud;

namespace Windage.Modes.Ranking;

/// <summary>The card before a stage of the ranked trial. Each try takes a heart; without one an advert brings them back.</summary>
public sealed class RankingLevelEnter : Component
{
    private const string Leaves = "DungonDisappearAni";

    /// <summary>
    /// serNum is the stage's number as shown on the card and sent to the reports; stageId is the id
    /// of the level that is played for it.
    /// </summary>
    private int stageId, serNum;
    /// <summary>
    /// Set once and never taken back: from then on the card can be neither played nor closed again.
    /// </summary>
    private bool isClosing;

    [Child("Dialog/Card/Title/Text")] public Label Stage { get; set; } = null!;
    [Child("Dialog/Card/weaponType")] public Image weaponShow { get; set; } = null!;
    [Child("Dialog/Card/Score")] public Label textTargetScore { get; set; } = null!;
    [Child("Dialog/Card/Run/Text")] public Label RunClock { get; set; } = null!;
    [Child("Dialog/Card/btnPlay")] public Button btnEnter { get; set; } = null!;
    [Child("Dialog/Card/NoPower")] public SceneObject goPowerInfo { get; set; } = null!;
    [Child("Dialog/Card/NoPower/Watch")] public RewardedAdButton btnAd { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;

    /// <summary>Said before the clock starts, in its place.</summary>
    [Child("Dialog/Card/Rule")] public SceneObject Rule { get; set; } = null!;
    public Sprite? weapon_rifle { get; set; }
    public Sprite? weapon_shotgun { get; set; }

    private static Player Player => Player.instance;
    private static IModeReports Reports => ModeLinks.Instance.Reports;

    protected override void OnCreated()
    {
        // Others close the card by this event and may pass an action to run once it is gone.
        EventBus.AddListener<Action>(RankingPanel.RANKING_REFRESH_ENTER_PANEL, OnClose, permanent: true);
        btnEnter.Clicked += OnClickEnter;
        btnClose.Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            OnClose(null);
        };
        btnAd.Answered += OnAdWatched;
    }

    /// <summary>
    /// Has to mirror the listener added in OnCreated, or the event would still reach a destroyed
    /// card.
    /// </summary>
    protected override void OnDestroyed() => EventBus.RemoveListener<Action>(RankingPanel.RANKING_REFRESH_ENTER_PANEL, OnClose);

    protected override void Tick() => RunClock.Text = RankingManager.ParseTimeSeconds(RankingManager.RunTime, withSeconds: true);

    public void OnInit(int stage, int level)
    {
        SoundManager.Instance.Play("UI_TURN_OUT");
        (serNum, stageId) = (stage, level);
        Stage.Text = $"{stage} / {RankingManager.Stages}";
        // For an unknown level, weapon picture and target score stay as the template has them.
        if (DataManager.Instance.csvData.GetLevelByID(level) is { } row)
        {
            weaponShow.Sprite = ((WeaponType)row.fittedWeapon).IsShotgun() ? weapon_shotgun : weapon_rifle;
            textTargetScore.SetNumber(row.rankTargetScore);
        }
        (Rule.Active, RunClock.Object.Parent!.Active) = (!Player.IsStartCurRank, Player.IsStartCurRank);
        // Play button and advert exclude each other: with 0 hearts only the advert is offered, and
        // the offer is reported.
        bool hasPower = Player.hp > 0;
        (btnEnter.Object.Active, goPowerInfo.Active) = (hasPower, !hasPower);
        if (!hasPower)
            Reports.OnPopAddPowerPanel();
    }

    /// <summary>Heart and clock are only taken when the battle begins.</summary>
    private void OnClickEnter()
    {
        if (isClosing || PrventMultipleCall.IsBusy)
            return;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // Neither button is enabled again here, as the card's work ends with entering the level.
        btnEnter.Interactable = btnClose.Interactable = false;
        // One clock runs for the whole trial, so only the first try sets the start time; later
        // stages and repeats leave it running.
        if (!Player.IsStartCurRank)
        {
            Player.SetCurRankStartOrEnd(true);
            Player.SetStartRankTime(Utils.timestamp);
        }
        PhysicalContrl.Spend();
        Reports.OnEnterRankLevel(Player.RankActRound, serNum);
        GlobalDataSource.Instance.EnterLevel(stageId, BattleType.TargetPractice, isRankLv: true);
    }

    private void OnAdWatched(bool watched)
    {
        // Reported whether or not the advert was watched to its end.
        Reports.LogAdForHearts(watched);
        if (!watched)
            return;
        PhysicalContrl.physicalVaule = Global.physicalStandard;
        PhysicalContrl.preTimeStamp = Utils.GetCurrentTimeUnix();
        // Only OnInit chooses between play button and advert, so this card closes and the next one
        // chooses afresh.
        OnClose(null);
    }

    private void OnClose(Action? then)
    {
        // A second call during the leaving clip is dropped, along with its action.
        if (isClosing)
            return;
        isClosing = true;
        btnEnter.Interactable = false;
        ClipPlayer clips = Require<ClipPlayer>();
        clips.Play(Leaves);
        // The delay is as long as the clip, so the card is seen to leave before it is destroyed;
        // the action comes last.
        Tween.Delay(clips.Length(Leaves), () =>
        {
            Object.Destroy();
            then?.Invoke();
        }, Object);
    }
}
