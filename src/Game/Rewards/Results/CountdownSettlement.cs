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
    private const float DoublesAfter = 1.6f, Stays = 1.5f;
    private const int AdMultiple = 4, GoldTalent = 5;

    private int dollars, diamonds;
    private bool waitsForMap, isPaid;
    private int reward;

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
    }

    /// <summary>What a battle has brought, and what a companion and a talent add to it.</summary>
    public void OnSettleCurrency(PlayerShootParam result, int level)
    {
        waitsForMap = true;
        List<Currency> found = result.getCurrencies ?? [];
        if (found.Count == 0)
            Log.Info("No data have been collected");
        dollars = found.Where(static c => c.type == CurrencyType.Dollar).Sum(static c => c.value);
        diamonds = found.Where(static c => c.type == CurrencyType.Diamond).Sum(static c => c.value);
        int before = dollars;
        if (UIManager.GetGameMateBySkillType(MateSkillType.AddGoldsOutput) is { } mate)
            dollars += (int)MathF.Ceiling(mate.skillResult * dollars);
        if (StateLinks.Instance.Switches.AddDungeonExpedition && Player.instance.GetTalentSkills(GoldTalent) is > 0 and var talent)
            dollars += (int)Math.Ceiling(talent * dollars * (DataManager.Instance.csvData.GetTalentByID(GoldTalent)?.increaseParam ?? 0) * 0.01);
        UIManager.TempCoins += dollars - before;
        reward = RewardRandomInfo.CheckReward(level) == LotteryResults.RewardBuff ? RewardRandomInfo.GetRewardItemID(level) : 0;
        if (reward == 0)
            return;
        // A draw before the level has promised more of all.
        RewardRandomInfo.Reset(level);
        int multiple = reward == 100 ? 2 : 3;
        (UIManager.TempCoins, UIManager.TempDiamonds) = (UIManager.TempCoins + dollars * (multiple - 1), UIManager.TempDiamonds + diamonds * (multiple - 1));
        (dollars, diamonds) = (dollars * multiple, diamonds * multiple);
        buff_multiple.Text = $"x{multiple}";
    }

    /// <summary>All that the stars of a level bring.</summary>
    public void ThreeStarCurrency(int level)
    {
        if (DataManager.Instance.csvData.GetLevelByID(level) is { } row)
            dollars = row.coinsStar1 + row.coinsStar2 + row.coinsStar3;
    }

    public void OnSettleRewardCurrency(int gold, int gems) => (dollars, diamonds) = (gold, gems);

    public void PalyEnterAni()
    {
        Require<ClipPlayer>().Play(Enters);
        if (reward > 0)
            Tween.Delay(DoublesAfter, () => Require<ClipPlayer>().Play(Doubles), Object);
    }

    public void PlayfigureAni(float seconds, int times = 1)
    {
        dollarText.Object.Parent!.Active = dollars > 0;
        diamondText.Object.Parent!.Active = diamonds > 0;
        float from = times == 1 ? 0 : 1f / times;
        Tween.Value(from, 1, seconds, share => (dollarText.Text, diamondText.Text) = ($"{(int)MathF.Round(dollars * times * share)}", $"{(int)MathF.Round(diamonds * times * share)}"), Object);
    }

    public void Escape() => clickToReceive.Click();

    private void Receive(int multiple)
    {
        if (isPaid)
            return;
        isPaid = true;
        clickToReceive.Interactable = doubleReward.Require<Button>().Interactable = false;
        SetCurrency(multiple);
        Paid?.Invoke();
        if (multiple == 1)
        {
            Leave();
            return;
        }
        Player.instance.SetRewardAdViews(Player.instance.rewardAdViews + 1);
        buff_multiple.Text = $"x{multiple}";
        Require<ClipPlayer>().Play(Doubles);
        SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
        PlayfigureAni(1, multiple);
        Tween.Delay(Stays, Leave, Object);
    }

    private void SetCurrency(int multiple)
    {
        if (waitsForMap)
        {
            (UIManager.TempCoins, UIManager.TempDiamonds) = (UIManager.TempCoins + dollars * (multiple - 1), UIManager.TempDiamonds + diamonds * (multiple - 1));
            return;
        }
        Player.instance.SetDollars(Player.instance.dollars + dollars * multiple, Reason);
        Player.instance.SetDiamonds(Player.instance.diamonds + diamonds * multiple);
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
