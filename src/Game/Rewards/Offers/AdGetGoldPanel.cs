/*
 * Runs two gold offers side by side, each with its own ChildData and DayKey. Events on the bus say
 * whether an offer is open, and Show swaps its button and count-down to match. A claim goes
 * through Take, which uses up a turn, pays and returns the number for the report; then the card is
 * closed. goldBaseNumber has to be set before OnStart, which writes the amounts on the cards.
 */
using System.Globalization;
using Windage.Ui.Hud;

namespace Windage.Rewards.Offers;

/// <summary>Gold for nothing, and four times as much for an advert. Each can be had again after some minutes, so many times a day.</summary>
public sealed class AdGetGoldPanel : PrizePage, IAdGold
{
    /// <summary>
    /// The names FreeGold and AdGold are the keys of the bus events, so renaming one here changes
    /// the key that its sender must use.
    /// </summary>
    public enum TimerEventType { FreeGold, AdGold, AutoScaleSet }

    public const int ADMultiple = 4;
    private const int TipText = 70002, LeftText = 70003;

    /// <summary>One of the two offers.</summary>
    public sealed class ChildData(SceneObject card, DayKey key)
    {
        public Button button { get; } = card["Claim"].Require<Button>();
        public Label buttonText { get; } = card["Value"].Require<Label>();
        public SceneObject tip { get; } = card["Tip"];
        private readonly Label left = card["Left"].Require<Label>();

        /// <summary>The count-down stands in the button's place until the offer does.</summary>
        public void Show(bool isOpen)
        {
            (tip.Active, button.Object.Active) = (!isOpen, isOpen);
            // The number is what is left of today's turns, as the sum in Take shows. It is read
            // anew at each call of Show.
            left.Text = string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(LeftText), Player.instance.GetAdsDayUse(key));
        }
    }

    [Child("Page/Offers/Free")] public SceneObject Free { get; set; } = null!;
    [Child("Page/Offers/Ad")] public SceneObject Ad { get; set; } = null!;
    [Hidden] public int goldBaseNumber { get; set; }
    [Hidden] public ChildData childFree { get; private set; } = null!;
    [Hidden] public ChildData childAD { get; private set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Currency.Write = ShortForm;
        Player.instance.ResetAdDayCount();
        (childFree, childAD) = (new ChildData(Free, DayKey.GetGoldFree), new ChildData(Ad, DayKey.GetGoldAD));
        childFree.button.Clicked += ClaimFree;
        childAD.button.Require<RewardedAdButton>().Answered += ClaimAd;
        EventBus.AddListener<bool>(nameof(TimerEventType.FreeGold), FreeGoldEvent, permanent: true);
        EventBus.AddListener<bool>(nameof(TimerEventType.AdGold), AdGoldEvent, permanent: true);
    }

    protected override void OnDestroyed()
    {
        // The bus holds on to these handlers, so they are taken off here, or it would go on
        // calling a panel that is gone.
        EventBus.RemoveListener<bool>(nameof(TimerEventType.FreeGold), FreeGoldEvent);
        EventBus.RemoveListener<bool>(nameof(TimerEventType.AdGold), AdGoldEvent);
    }

    protected override void OnStart()
    {
        base.OnStart();
        RewardLinks.Instance.Reports.OnEnterADGetGold();
        foreach (ChildData side in (ReadOnlySpan<ChildData>)[childFree, childAD])
            side.tip["Text"].Require<Label>().Text = Texts.GetLanguage(TipText);
        (childFree.buttonText.Text, childAD.buttonText.Text) = ($"+{goldBaseNumber}", $"+{goldBaseNumber * ADMultiple}");
        // The state at opening is asked for directly, as no event need come at that moment: no
        // seconds left means the offer is open.
        FreeGoldEvent(GoldOpenTimeController.Left(DayKey.GetGoldFree) == 0);
        AdGoldEvent(GoldOpenTimeController.Left(DayKey.GetGoldAD) == 0);
    }

    public void FreeGoldEvent(bool isNoTip) => childFree.Show(isNoTip);
    public void AdGoldEvent(bool isNoTip) => childAD.Show(isNoTip);

    /// <summary>"1000", then "1.00K", "12.34K".</summary>
    public static string ShortForm(int amount) =>
        amount <= 1000 ? amount.ToString(CultureInfo.InvariantCulture) : string.Create(CultureInfo.InvariantCulture, $"{amount / 1000}.{amount % 1000 / 10:D2}K");

    private void ClaimFree()
    {
        RewardLinks.Instance.Reports.OnClickFreeGold(Take(DayKey.GetGoldFree, childFree, goldBaseNumber));
        // Closes the offer without waiting for an event. It comes after Take so that the turns
        // left are written with this one already used.
        FreeGoldEvent(false);
    }

    private void ClaimAd(bool watched)
    {
        // An advert that wasn't watched to the end uses no turn and pays nothing.
        if (!watched)
            return;
        RewardLinks.Instance.Reports.OnClickAdGold(Take(DayKey.GetGoldAD, childAD, goldBaseNumber * ADMultiple));
        AdGoldEvent(false);
    }

    /// <summary>Pays, and tells how often that was done today.</summary>
    private int Take(DayKey key, ChildData side, int gold)
    {
        Player.instance.UseAds(key, Utils.GetCurrentTimeUnix());
        UIManager.TempCoins += gold;
        Currency.PlayCurrencyAni(side.buttonText.Object.Rect!.ScreenPoint);
        // The day's allowance less what is left, read after UseAds so that this claim is included:
        // of 5 turns with 3 left, 2 are done.
        return DayTool.dayPlayCountArray[key] - Player.instance.GetAdsDayUse(key);
    }
}
