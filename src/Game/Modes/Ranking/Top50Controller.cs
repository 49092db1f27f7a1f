/*
 * Lists the standings of the round and offers the way to a new run. RankingPanel creates it once
 * and calls OpenRanking each time, which lets the rivals improve and then fills the rows; closing
 * merely hides it. If the round changes while the list is open, the event brings an action that
 * waits in dojob until the player closes the list. A paid reset comes back from RankingRestPanel
 * and is passed on to the panel that opened the list.
 */
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;

namespace Windage.Modes.Ranking;

/// <summary>The fifty fastest of the round, and the player among them. Here he may begin his run anew.</summary>
public sealed class Top50Controller : Component, IAnswersEscape
{
    private const int RulesText = 30006, GoldText = 60003;

    /// <summary>
    /// Grows as rows are needed; later fills write into the same cells.
    /// </summary>
    private readonly List<RankingCellController> mTop50 = [];
    private RankingPanel panel = null!;

    /// <summary>Waits until the player has left the list.</summary>
    private Action? dojob;

    [Child("Page/List/Content")] public SceneObject Rows { get; set; } = null!;
    [Child("Page/Me")] public RankingCellController Me { get; set; } = null!;
    [Child("Page/Run/Text")] public Label playerConsumeTime { get; set; } = null!;
    [Child("Page/Reset")] public Button btnReset { get; set; } = null!;
    [Child("Page/Close")] public Button btnClose { get; set; } = null!;
    [Child("Page/Info")] public Button btnTips { get; set; } = null!;
    [Child] public SceneObject tips { get; set; } = null!;
    [Child("tips/Card/Close")] public Button closeTips { get; set; } = null!;
    [Child("tips/Card/Text")] public Label tipsText { get; set; } = null!;
    [Child("tips/Card/Awards")] public SceneObject awardList { get; set; } = null!;

    protected override void OnCreated()
    {
        EventBus.AddListener<Action>(RankingPanel.RANKING_REFRESH_RANKING_PANEL, OnRoundReset, permanent: true);
        btnReset.Clicked += OnPressResetBtn;
        btnClose.Clicked += OnPressCloseBtn;
        btnTips.Clicked += () => ShowTips(true);
        closeTips.Clicked += () => ShowTips(false);
        tips.Active = false;
        tipsText.Text = Texts.GetLanguage(RulesText);
        // The order must match the children of the award list, which are addressed by index.
        int[] awards = [RankingManager.Top1_AwardGold, RankingManager.Top2_AwardGold, RankingManager.Top3_10_AwardGold, RankingManager.Top11_50_AwardGold];
        for (int i = 0; i < awards.Length; i++)
            awardList.Child(i)["Value"].Require<Label>().Text = $"{awards[i]}";
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<Action>(RankingPanel.RANKING_REFRESH_RANKING_PANEL, OnRoundReset);

    public void OpenRanking(RankingPanel opener)
    {
        panel = opener;
        Object.Active = true;
        // The first look improves the rivals at once; the next improvement needs 60 seconds, the
        // one after it 120, then 240. It comes before Fill, so the rows show the new times.
        RankingManager.Instance.BuildRanking();
        Fill();
    }

    protected override void Tick()
    {
        playerConsumeTime.Text = RankingManager.ParseTimeSeconds(RankingManager.RunTime, withSeconds: true);
        // Locked without a run, and while a round change waits to be shown.
        btnReset.Interactable = Player.instance.IsStartCurRank && dojob is null;
    }

    private void Fill()
    {
        int i = 0;
        foreach (var (entry, place) in RankingManager.Standings())
        {
            if (i == mTop50.Count)
                mTop50.Add(Resources.Load<Template>("Prefabs/UI/RankingCell")!.Instantiate(Rows).Require<RankingCellController>());
            mTop50[i++].InitRankingData(entry, place);
            // RobotID 0 marks the player. The place stored here is the one PayRound pays, so
            // slipping from 10 to 11 lowers the award from 15,000 to 10,000. An entry still hidden
            // arrives as null and changes nothing.
            if (entry is { RobotID: 0 })
                Player.instance.SetRankOrder(place);
        }
        Me.SetSelfInfo();
    }

    /// <summary>The gold is paid.</summary>
    public void OnRankReset() => panel.OnRankingReset();

    private void OnRoundReset(Action action)
    {
        // The new round has begun already, so the rows are refilled now while the reward waits.
        dojob = action;
        Fill();
    }

    private void OnPressResetBtn()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (Player.instance.dollars >= RankingManager.RankingResetCost)
            Resources.Load<Template>("Prefabs/UI/RankingResetConfirmPanel")?.Instantiate().Require<RankingRestPanel>().OnInit(this);
        else
            AlertTips.ShowTips(Texts.GetLanguage(GoldText, "There is  not enough golds"));
        ModeLinks.Instance.Reports.OnClickRankingReset();
    }

    private void OnPressCloseBtn()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Active = false;
        // Emptied before the call, so the action runs once and btnReset is no longer held back by
        // it.
        Action? waiting = dojob;
        dojob = null;
        waiting?.Invoke();
    }

    public void Escape()
    {
        // The rules lie over the list, so they close first.
        if (tips.Active)
            ShowTips(false);
        else
            OnPressCloseBtn();
    }

    private void ShowTips(bool isOpen)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        tips.Active = isOpen;
    }
}
