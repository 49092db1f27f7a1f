using System.Globalization;

namespace Windage.Ui.Results;

/// <summary>
/// What all results have: the purse, a button that takes the reward, and one that takes it three times over for an advert. It is paid
/// once; then the coins fly into the purse, the panel leaves, and the way goes on.
/// </summary>
public abstract class ResultPanel : UISubController
{
    private const string LeaveClip = "LeaveAni";

    // Seconds from the tap: the numbers rise while the coins land, and the next level comes over the last of them.
    private const float Landing = 0.25f, Counting = 0.3f, Onwards = 0.5f;

    /// <summary>Whoever has watched an advert gets to see what it brought.</summary>
    private const float Marvel = 0.8f;

    private Label goldText = null!, diamondText = null!;
    private bool isPaid;

    private static readonly PerGame<Routine?> leading = new(static () => null);

    /// <summary>It is paid, and the way goes on in a moment: nothing may come between.</summary>
    public static bool LeadsOn => leading.Value is { IsDone: false };

    protected static BattleDataSource Battle => BattleDataSource.Instance;

    public sealed override UILayer layer => UILayer.Popup;
    protected override string p_exitAnimationName => isPaid ? LeaveClip : "";

    protected abstract UITag Tag { get; }

    /// <summary>What the battle has brought. Paid to the player only by these panels.</summary>
    protected static IReadOnlyList<Currency> currencies => Battle.rewardList;

    protected static int Won(CurrencyType type) => currencies.Where(each => each.type == type).Sum(static each => each.value);

    public override void Init(SceneObject root)
    {
        base.Init(root);
        (goldText, diamondText) = (root["Gold/Text"].Require<Label>(), root["Diamond/Text"].Require<Label>());
        Bind("CLAIM", OnClosePanel);
        Bind("Btn_Next", LookAD);
    }

    protected void Bind(string path, Action pressed)
    {
        Button button = p_root[path].Require<Button>();
        button.RemoveListeners();
        button.Clicked += () =>
        {
            if (isPaid)
                return;
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            pressed();
        };
    }

    protected override void OnEnter()
    {
        isPaid = false;
        Player player = Player.instance;
        (goldText.Text, diamondText.Text) = (Numdispose(player.dollars), Numdispose(player.diamonds));
        p_root["Btn_Next/Tripled/Text"].Require<Label>().Text = $"+{Numdispose(3 * Won(CurrencyType.Dollar))}";
        p_root["Btn_Next/Tripled"].Active = Won(CurrencyType.Dollar) > 0;
    }

    protected override void OnExit() => GlobalDataSource.Instance.CancelRewardedAdState();

    public void OnClosePanel() => Pay(1, static () => GlobalDataSource.Instance.ShowInterstitialAd(static comes =>
    {
        if (comes)
            ResultLinks.Instance.Reports.LogInterstitialAd();
        GoOn();
    }));

    public void LookAD() => GlobalDataSource.Instance.LoadAndShowRewardedAd(() =>
    {
        ResultLinks.Instance.Reports.LogTripled();
        Pay(3, GoOn);
    });

    /// <summary>The end of a chapter is celebrated. At the end of all that is open the player then goes straight to what is missing, unless it is only crowns: those he chooses.</summary>
    private static void GoOn()
    {
        if (ChapterEndPanel.Open(static () => Battle.SwitchScene(SceneName.GameScene)))
            return;
        GlobalDataSource progress = GlobalDataSource.Instance;
        if (!progress.IsAtTheEnd)
            progress.AutoLinkNextLevel();
        else if (new ChapterTally() is { Way: > 0 and var level, HasAllStars: false })
            progress.EnterLevel(level);
        else
            Battle.SwitchScene(SceneName.GameScene);
    }

    private void Pay(int times, Action next)
    {
        if (isPaid)
            return;
        isPaid = true;
        Battle.ApplyRewardList(times);
        if (times > 1)
            ShowRewards(times);
        int gold = Won(CurrencyType.Dollar), diamonds = Won(CurrencyType.Diamond);
        p_root["Flight/Coins"].Active = gold > 0;
        p_root["Flight/Gems"].Active = diamonds > 0;
        BattleDataSource.Close(Tag);
        Rise(goldText, Player.instance.dollars, times * gold);
        Rise(diamondText, Player.instance.diamonds, times * diamonds);
        leading.Value = GameRoutine.DelayedCall(() =>
        {
            // Whoever has left meanwhile stays where he is.
            if (p_root)
                ResultLinks.Instance.PresentPrizes(next);
        }, gold + diamonds == 0 ? 0 : times > 1 ? Marvel : Onwards);
    }

    /// <summary>Writes what is paid, so many times over, where the reward stands.</summary>
    protected abstract void ShowRewards(int times);

    private void Rise(Label text, int now, int by) =>
        Tween.Value(now - by, now, Counting, value => text.Text = Numdispose((int)MathF.Round(value)), p_root).After(Landing);

    /// <summary>999, then 1,234, and from a million on 1,235K and 123M.</summary>
    public static string Numdispose(int value) => BattleDataSource.Numdispose(value.ToString(CultureInfo.InvariantCulture));
}
