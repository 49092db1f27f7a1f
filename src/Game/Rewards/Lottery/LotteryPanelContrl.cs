/*
 * Sells draws of three or ten cards, and lists the odds. A click on an offer checks and takes the
 * gold before it calls Draw, while the free draw comes in through lotteryBtnContrl.Drawn and calls
 * Draw directly. Draw rolls each card with GetReward, gathers them in one WonPrizes and hands that
 * to a UIGetLotteryReward panel. Missing underlies both the rows that can be drawn and the offers
 * that are shown, so a change to it moves both.
 */
using System.Globalization;

namespace Windage.Rewards.Lottery;

/// <summary>Three or ten cards for gold, and twice a day ten for an advert.</summary>
public sealed class LotteryPanelContrl : PrizePage
{
    public enum LotteryType { None, Lottery_3, Lottery_10 }

    public const int lottery3Gold = 1500, lottery10Gold = 5000, goldCount = 300;
    private const string Reason = "buy lottery reward";

    [Child("Page/Offers/btnLottery3")] public Button btnLottery3 { get; set; } = null!;
    [Child("Page/Offers/btnLottery10")] public Button btnLottery10 { get; set; } = null!;

    /// <summary>In place of cards that would cost more than the gold on them.</summary>
    [Child("Page/Offers/AllFound")] public SceneObject AllFound { get; set; } = null!;

    [Child("Page/Free")] public LotteryBtnContrl lotteryBtnContrl { get; set; } = null!;
    [Child("Page/btnTip")] public Button btnTip { get; set; } = null!;
    [Child] public SceneObject goTip { get; set; } = null!;
    [Child("goTip/Dialog/Card/Close")] public Button btnTipClose { get; set; } = null!;

    private static TableData Tables => DataManager.Instance.csvData;

    protected override void OnCreated()
    {
        base.OnCreated();
        btnLottery3.Clicked += () => OnClickLottery(LotteryType.Lottery_3);
        btnLottery10.Clicked += () => OnClickLottery(LotteryType.Lottery_10);
        lotteryBtnContrl.Drawn += () => Draw(LotteryType.Lottery_10);
        btnTip.Clicked += OnClickTip;
        btnTipClose.Clicked += () => goTip.Active = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        ShowOffers();
    }

    protected override void RefreshPurse()
    {
        base.RefreshPurse();
        ShowTalentPoints();
    }

    /// <summary>Nobody pays for more cards than there are pieces for.</summary>
    private void ShowOffers()
    {
        // Each row counts for the cards it still needs, rounded up: 7 missing pieces at 3 a card
        // make (7 + 3 - 1) / 3 = 3 cards. RewardCount is a divisor here and mustn't be 0 in a row
        // that still lacks pieces.
        int left = GetValidRewardDatas().Sum(static row => (Missing(row) + row.RewardCount - 1) / row.RewardCount);
        (btnLottery3.Object.Active, btnLottery10.Object.Active, AllFound.Active) = (left > 0, left >= 10, left == 0);
    }

    public void OnClickLottery(LotteryType type)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // Whatever isn't Lottery_3 is priced as ten cards here, and Draw counts it as ten too.
        bool isThree = type == LotteryType.Lottery_3;
        int price = isThree ? lottery3Gold : lottery10Gold;
        if (Player.instance.dollars < price)
        {
            StateLinks.Instance.ShowTips(Texts.Say("Gold Shortage!"));
            return;
        }
        Player.instance.SetDollars(Player.instance.dollars - price, "lottery ad gold");
        Draw(type);
        RewardLinks.Instance.Reports.OnLottery(isThree);
    }

    private void Draw(LotteryType type)
    {
        WonPrizes won = new(Reason);
        for (int left = type == LotteryType.Lottery_3 ? 3 : 10; left > 0; left--)
            won.Add(GetReward());
        RefreshPurse();
        if (Resources.Load<Template>("Prefabs/UI/UIGetLotteryReward")?.Instantiate().GetInChildren<UIGetLotteryReward>() is not { } panel)
            return;
        // What is still missing may have changed with this draw, so the offers are reckoned again
        // once its panel has closed.
        panel.Closed = () =>
        {
            RefreshPurse();
            ShowOffers();
        };
        panel.OnInit(type, won);
    }

    /// <summary>Gold when there is nothing left to gather.</summary>
    private static RewardItemData GetReward()
    {
        List<RewardDatasDefine> valid = GetValidRewardDatas();
        // A weighted draw: each row's weight is taken off the number drawn, and the row that
        // brings it below zero wins. With weights 5, 3 and 2 and a 6 drawn, 6 - 5 leaves 1, and 1
        // - 3 is below zero, so it is the second row. An empty list has no row to win, and the
        // gold at the end is given.
        int drawn = World.Current.Dice.Range(0, GetAllWeight(valid));
        foreach (RewardDatasDefine row in valid)
            if ((drawn -= row.RewardWeights) < 0)
                return new RewardItemData(row.RewardType == 0 ? RewardItemType.WeaponFagments : RewardItemType.MateFragments, row.RewardCount, row.RewardID);
        return new RewardItemData(RewardItemType.Dollars, goldCount);
    }

    private static int GetAllWeight(IEnumerable<RewardDatasDefine> rows) => rows.Sum(static row => row.RewardWeights);

    /// <summary>What the player still lacks pieces of.</summary>
    public static List<RewardDatasDefine> GetValidRewardDatas() => [.. Tables.RewardDatas.Where(static row => Missing(row) > 0)];

    /// <summary>
    /// A weapon that is owned lacks nothing, whatever pieces of it are held. An id that the tables
    /// don't know has a maximum of 0, so it can't come out above zero and GetValidRewardDatas
    /// leaves it out, as it does rows of other types.
    /// </summary>
    private static int Missing(RewardDatasDefine row) => row.RewardType switch
    {
        0 when !Player.instance.IsWeaponOwn(row.RewardID) => (Tables.GetWeaponByid(row.RewardID)?.maxFragmentCount ?? 0) - Player.instance.GetFragmentCounts(row.RewardID),
        1 => (Tables.GetMateEquipmentByID(row.RewardID)?.maxFragmentCount ?? 0) - Player.instance.GetEquipmentFragments(row.RewardID),
        _ => 0,
    };

    /// <summary>How likely each prize is.</summary>
    private void OnClickTip()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        goTip.Active = true;
        SceneObject row = goTip["Dialog/Card/List/Content/goTipItem"];
        // The list is built on the first opening. The row found here is the pattern for the others
        // and sits among them, so more than one child means that they are already made.
        if (row.Parent!.ChildCount > 1)
            return;
        // A float, so that the division below keeps its fraction: a weight of 3 in a sum of 80
        // reads "3.75%".
        float all = GetAllWeight(Tables.RewardDatas);
        foreach (RewardDatasDefine prize in Tables.RewardDatas)
        {
            SceneObject made = row.Instantiate(row.Parent);
            made.Active = true;
            made["Name"].Require<Label>().Text = prize.Name;
            made["Share"].Require<Label>().Text = string.Create(CultureInfo.InvariantCulture, $"{prize.RewardWeights * 100 / all:0.00}%");
        }
    }

    protected override void Leave()
    {
        // The way back closes the tip first, and leaves the page only when no tip is open.
        if (goTip.Active)
            goTip.Active = false;
        else
            base.Leave();
    }
}
