using Windage.Ui.Hud;
using Windage.Ui.Menus.Pause;

namespace Windage.Rewards.Results;

/// <summary>
/// Counts gold and diamonds up and pays them, or four times as much for an advert. After a battle against the clock they wait for the map already,
/// and only what is added here joins them; the offers of other results are paid at once.
/// </summary>
public sealed class CountdownSettlement : Component, IBattleSettlement, IAnswersEscape
{
    private const string Path = "UnPack/CountDowSettle", Enters = "CountMoneyNewAni", Doubles = "DoubleTipsCountDown", Reason = "level double gold";
    private const float DoubleTime = 0.5f, Stays = 1.5f;
    private const int AdMultiple = 4;

    private int dollars, diamonds;
    private bool waitsForMap, isPaid;

    /// <summary>What a draw before the level has made of it.</summary>
    private int multiple = 1;

    [Child] public SceneObject Main { get; set; } = null!;

    /// <summary>Where the battle's box comes to stand; the one that opens is in its place then.</summary>
    [Child("Box")] public SceneObject BoxPlace { get; set; } = null!;
    [Child("Main/Dollars/Value")] public Label dollarText { get; set; } = null!;
    [Child("Main/Diamonds/Value")] public Label diamondText { get; set; } = null!;
    [Child("Main/clickToReceive")] public Button clickToReceive { get; set; } = null!;
    [Child("Main/doubleReward")] public RewardedAdButton doubleReward { get; set; } = null!;
    [Child("Main/doubleTips/Text")] public Label buff_multiple { get; set; } = null!;

    /// <summary>Called once, when all is paid and seen.</summary>
    [Hidden] public Action? Received { get; set; }

    /// <summary>Called as it is paid, whatever is still to be seen.</summary>
    [Hidden] public Action? Paid { get; set; }

    public static CountdownSettlement? Open(Action? received)
    {
        CountdownSettlement? made = Resources.Load<Template>(Path)?.Instantiate().Get<CountdownSettlement>();
        if (made is not null)
            made.Received = received;
        return made;
    }

    protected override void OnCreated()
    {
        clickToReceive.Clicked += () => Receive(1);
        doubleReward.Answered += watched =>
        {
            if (watched)
                Receive(AdMultiple);
        };
    }

    public void Settle(ShootView view, PlayerShootParam result, ChallengeDataDefine? challenge, Action? done)
    {
        Received = done ?? view.mMediator.OnGameOver;
        OnSettleCurrency(result, challenge?.ID ?? 0);
        Main.Active = false;
    }

    /// <summary>What a battle has brought, and what a companion and a talent add to it.</summary>
    public void OnSettleCurrency(PlayerShootParam result, int level)
    {
        waitsForMap = true;
        List<Currency> found = result.getCurrencies ?? [];
        if (found.Count == 0)
            Log.Info("No data have been collected");
        // Who has a companion or a talent for it was paid with the rest, at the battle's end.
        dollars = BattleDataSource.WithBonus(found.Where(static c => c.type == CurrencyType.Dollar).Sum(static c => c.value));
        diamonds = found.Where(static c => c.type == CurrencyType.Diamond).Sum(static c => c.value);
        multiple = RewardRandomInfo.GoldFactor(level);
        if (multiple == 1)
            return;
        RewardRandomInfo.Reset(level);
        (UIManager.TempCoins, UIManager.TempDiamonds) = (UIManager.TempCoins + dollars * (multiple - 1), UIManager.TempDiamonds + diamonds * (multiple - 1));
        (dollars, diamonds) = (dollars * multiple, diamonds * multiple);
        // They come when it is clear what they hand out.
        clickToReceive.Object.Active = doubleReward.Object.Active = false;
    }

    /// <summary>All that the stars of a level bring.</summary>
    public void ThreeStarCurrency(int level)
    {
        if (DataManager.Instance.csvData.GetLevelByID(level) is { } row)
            dollars = row.CoinsFor(3);
    }

    public void OnSettleRewardCurrency(int gold, int gems) => (dollars, diamonds) = (gold, gems);

    public void PalyEnterAni()
    {
        Main.Active = true;
        Require<ClipPlayer>().Play(Enters);
    }

    /// <summary>Counts up to what was won; what was promised on top follows.</summary>
    public void PlayfigureAni(float seconds)
    {
        dollarText.Object.Parent!.Active = dollars > 0;
        diamondText.Object.Parent!.Active = diamonds > 0;
        Count(0, 1f / multiple, seconds).Done(() =>
        {
            if (multiple == 1)
                return;
            ShowMultiple(multiple);
            Count(1f / multiple, 1, DoubleTime);
            clickToReceive.Object.Active = doubleReward.Object.Active = true;
        });
    }

    private Tween Count(float from, float to, float seconds) => Tween.Value(from, to, seconds,
        share => (dollarText.Text, diamondText.Text) = ($"{(int)MathF.Round(dollars * share)}", $"{(int)MathF.Round(diamonds * share)}"), Object);

    private void ShowMultiple(int times)
    {
        buff_multiple.Text = $"x{times}";
        Require<ClipPlayer>().Play(Doubles);
    }

    public void Escape() => clickToReceive.Click();

    private void Receive(int times)
    {
        if (isPaid)
            return;
        isPaid = true;
        clickToReceive.Interactable = doubleReward.Require<Button>().Interactable = false;
        SetCurrency(times);
        Paid?.Invoke();
        if (times == 1)
        {
            Leave();
            return;
        }
        Player.instance.SetRewardAdViews(Player.instance.rewardAdViews + 1);
        ShowMultiple(times);
        SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
        Count(1, times, 1);
        Tween.Delay(Stays, Leave, Object);
    }

    private void SetCurrency(int times)
    {
        if (waitsForMap)
            (UIManager.TempCoins, UIManager.TempDiamonds) = (UIManager.TempCoins + dollars * (times - 1), UIManager.TempDiamonds + diamonds * (times - 1));
        else if (World.Current.Scenes.FindComponent<LobbyResult>() is { } result)
            result.Currency.PlayCurrencyAni(dollarText.Object.Rect!.ScreenPoint, dollars * times, Reason, diamonds * times);
        else
            Pay(dollars * times, diamonds * times);
    }

    private static void Pay(int gold, int gems)
    {
        Player.instance.SetDollars(Player.instance.dollars + gold, Reason);
        Player.instance.SetDiamonds(Player.instance.diamonds + gems);
        SoundManager.Instance.Play(GlobalConstans.SE_GETCURRENCY);
    }

    private void Leave()
    {
        Object.Destroy();
        Action? then = Received;
        Received = null;
        then?.Invoke();
    }
}
