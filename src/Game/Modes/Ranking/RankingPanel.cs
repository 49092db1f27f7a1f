/*
 * Runs the ranked trial while the lobby shows it. OnStart puts the saved state in order before it
 * builds the stage items, so rivals, clocks and the player's own entry exist by then. Tick redraws
 * both clocks once a second and, when the round's time is up, has RankingManager pay it and begin
 * the next. The lasting state lives in Player; this panel holds the items and the leaderboard.
 * Other panels call back through OnRankingReset and SetRankPlayerInfo, or broadcast an event to
 * have gold and points read again.
 */
using Windage.Ui.Widgets;

namespace Windage.Modes.Ranking;

/// <summary>The ranked trial in the lobby: its twenty stages, the player's time, and the time until the next round, which begins here.</summary>
public sealed class RankingPanel : Component
{
    public const string REFRESH_RANK_PANEL_CURRENCY = "REFRESH_RANK_PANEL_CURRENCY", REFRESH_RANK_MAP = "REFRESH_RANK_MAP",
        RANKING_REFRESH_RANKING_PANEL = "RANKING_REFRESH_RANKING_PANEL", RANKING_REFRESH_ENTER_PANEL = "RANKING_REFRESH_ENTER_PANEL";

    private const int CodeLength = 8;

    private readonly List<RankingLvItem> items = [];
    private Top50Controller? mTop50Controller;
    /// <summary>
    /// The timestamp last drawn; -1 matches no real second, so the next Tick draws at once.
    /// </summary>
    private int shownSecond = -1;

    [Child("Top/Gold/Value")] public UICurrencyTextChange Gold { get; set; } = null!;
    [Child("Top/Points/Value")] public UICurrencyTextChange Points { get; set; } = null!;
    [Child("Me/Name")] public Label PlayerName { get; set; } = null!;
    [Child("Me/Flag")] public Image Flag { get; set; } = null!;
    [Child("Me/Edit")] public Button UserInfo { get; set; } = null!;
    [Child("Times/Run/Text")] public Label RunClock { get; set; } = null!;
    [Child("Times/End/Text")] public Label PeriodEnd { get; set; } = null!;
    [Child("Stages/Item")] public SceneObject StageItem { get; set; } = null!;
    [Child] public Button LeaderBoard { get; set; } = null!;

    /// <summary>Open before a battle.</summary>
    [Hidden] public RankingLevelEnter? rankingLevelEnter { get; set; }

    private static Player Player => Player.instance;
    private static IModeReports Reports => ModeLinks.Instance.Reports;

    protected override void OnCreated()
    {
        EventBus.AddListener(REFRESH_RANK_PANEL_CURRENCY, SetCurrency, permanent: true);
        LeaderBoard.Clicked += OnClickBtnLeaderBoard;
        UserInfo.Clicked += OnClickChangeUserInfo;
        StageItem.Active = false;
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener(REFRESH_RANK_PANEL_CURRENCY, SetCurrency);
        // The leaderboard is instantiated without a parent, so it is destroyed by hand.
        if (mTop50Controller)
            mTop50Controller.Object.Destroy();
    }

    protected override void OnStart()
    {
        // The first round begins today, however the player came here.
        if (Player.RankDatas.Count == 0)
            RankingManager.BeginRound(Math.Max(1, Player.RankActRound));
        // A clock that was set back makes nobody wait longer than a round lasts.
        if (Player.RankActRefreshTime > Utils.timestamp)
            Player.SetRankActRefreshTime(Utils.timestamp);
        // A start in the future would make RunTime negative; moved to now, it counts from 0.
        if (Player.StartRankTime > Utils.timestamp)
            Player.SetStartRankTime(Utils.timestamp);
        // SetRankPlayerInfo returns without drawing while there is no entry, so it is made first.
        if (Player.MRankData is null)
            Player.InitMRankData(new RankData { RankingSerNum = $"ID:{HandleRoleInfo()}" });
        SetCurrency();
        SetRankPlayerInfo();
        for (int stage = 1; stage <= RankingManager.Stages; stage++)
        {
            RankingLvItem item = StageItem.Instantiate(StageItem.Parent).Require<RankingLvItem>();
            item.Object.Active = true;
            item.OnInit(stage, this);
            items.Add(item);
        }
    }

    protected override void Tick()
    {
        int now = Utils.timestamp;
        if (now == shownSecond)
            return;
        shownSecond = now;
        // Comes before the texts, so that they show the new round. That round counts from today's
        // local midnight: begun at 15:00, it has 259,200 - 54,000 = 205,200 seconds left.
        if (RankingManager.SecondsLeft <= 0)
            OnNextRoundStart();
        RunClock.Text = RankingManager.ParseTimeSeconds(RankingManager.RunTime, withSeconds: true);
        // Rounded up: 90,061 seconds, a day, an hour, a minute and a second, read as 1d 02h.
        PeriodEnd.Text = RankingManager.ParseTimeSeconds(RankingManager.SecondsLeft, withSeconds: false);
    }

    private void SetCurrency()
    {
        Gold.RefreshCurrency(Player.dollars);
        Points.RefreshCurrency(Player.GetTalentPoint());
    }

    /// <summary>Name and flag. Who has none gets that of his country.</summary>
    public void SetRankPlayerInfo()
    {
        if (Player.MRankData is not { } own)
            return;
        string country = ModeLinks.Instance.Country();
        // A flag chosen earlier is kept. A code that the table lacks is not stored, and the
        // default flag is shown instead.
        if (own.Country.Length == 0 && DataManager.Instance.csvData.CountryData.Any(row => row.CountryCode == country))
            Player.SetRankCountry(country);
        PlayerName.Text = own.RankingSerNum;
        Flag.Sprite = RankingManager.LoadNationalFlag(own.Country) ?? RankingManager.LoadNationalFlag(RankingManager.DefaultUserCountryCode);
    }

    /// <summary>The old round is paid at once, and the player sees it as soon as nothing lies over it.</summary>
    private void OnNextRoundStart()
    {
        // Report and payment need the old round's number and place, so they come before
        // BeginRound. However long the player was away, one place is paid and the number goes up
        // by one.
        Reports.OnCurRankRoundComplete(Player.RankActRound, Player.MRankData?.ConsumeTime ?? 0);
        int place = RankingManager.PayRound();
        RankingManager.BeginRound(Player.RankActRound + 1);
        ResetLvItemState();
        // An open leaderboard keeps the action until it is closed; an open enter panel is handed
        // the same action.
        if (mTop50Controller is { } list && list && list.Object.Active)
            EventBus.Broadcast(RANKING_REFRESH_RANKING_PANEL, (Action)ShowRewardPanel);
        else if (rankingLevelEnter)
            EventBus.Broadcast(RANKING_REFRESH_ENTER_PANEL, (Action)ShowRewardPanel);
        else
            ShowRewardPanel();

        // Uses the captured place, since PayRound has already set the stored one to 0.
        void ShowRewardPanel() => Resources.Load<Template>("Prefabs/UI/RankingRewardPanel")?.Instantiate().Require<RankingRewardPanel>().OnInit(place);
    }

    /// <summary>The player has paid to run again.</summary>
    public void OnRankingReset()
    {
        // The rivals and an earlier best time stay in the list, and the round's clock runs on; the
        // run and its stages go back to the start.
        Player.SetCurRankStartOrEnd(false);
        Player.SetRankingLv(0);
        ResetLvItemState();
    }

    private void ResetLvItemState()
    {
        shownSecond = -1;
        foreach (RankingLvItem item in items)
            item.ResetItemState();
        EventBus.Broadcast(REFRESH_RANK_MAP);
    }

    private void OnClickBtnLeaderBoard()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // Made at the first click and then reused, since closing the list just hides it.
        if (!mTop50Controller)
            mTop50Controller = Resources.Load<Template>("Prefabs/UI/Top50Canvas")?.Instantiate().Get<Top50Controller>();
        mTop50Controller?.OpenRanking(this);
        Reports.OnClickTop50Btn();
    }

    private void OnClickChangeUserInfo()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Resources.Load<Template>("Prefabs/UI/UserRankInfoPanel")?.Instantiate().Require<UserRankInfoPanel>().OnInit(this);
    }

    /// <summary>Eight digits that no rival has.</summary>
    private static string HandleRoleInfo()
    {
        string code;
        do
            code = RandCode(CodeLength);
        while (DataManager.Instance.csvData.RankRobot.Any(row => row.robotSerNum.EndsWith(code, StringComparison.Ordinal)));
        return code;
    }

    /// <summary>
    /// The first digit is drawn from 1 upwards, so the code has no leading zero.
    /// </summary>
    private static string RandCode(int count) => string.Concat(Enumerable.Range(0, count).Select(static i => World.Current.Dice.Range(i == 0 ? 1 : 0, 10)));
}
