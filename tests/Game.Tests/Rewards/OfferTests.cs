/*
 * Checks offers that cost a wait or an advert: what they pay, how often a day, and what happens to
 * a page that is left. The test holds both things such an offer depends on: the field now is the
 * game's clock, and ads keeps the callback of the advert last asked for. So a test clicks, answers
 * through ads.Open or moves now, and steps the World so that the page notices the new time.
 */
using Windage.Rewards.Offers;
using Windage.Rewards.Weapons;

namespace Windage.Tests.Rewards;

/// <summary>What can be had for nothing, or for an advert.</summary>
public sealed class OfferTests : GameTest
{
    private readonly Adverts ads = new();
    private DateTime now = new(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    public OfferTests()
    {
        // The lambda reads the field whenever the game asks, so adding to now moves the game's
        // time; a copied value would stand still.
        World.Clock.UtcNow = () => now;
        DataManager.Instance.InitData();
        StateLinks.Instance.Ads = ads;
    }

    private sealed class Adverts : IAds
    {
        /// <summary>
        /// A newer request replaces the older one. The callback is not cleared after use, so a test
        /// can answer twice, or after the page is gone.
        /// </summary>
        public Action<bool>? Open;
        public int Cancelled;
        public List<string> Told { get; } = [];
        public bool IsInitialized => true;
        public bool IsInterstitialLoaded => false;
        public bool isOverNoAdLevel => true;
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) => Open = rewardCallback;
        public void CancelRewardedAdLoadAndPlay() => Cancelled++;
        /// <summary>
        /// Kept as one line, so a test compares tag, type and outcome together and sees a double
        /// report as a second entry.
        /// </summary>
        public void LogRewardedAd(string tag, string type, bool watched) => Told.Add($"{tag} {type} {watched}");
    }

    private AdGetGoldPanel OpenGold()
    {
        AdGetGoldPanel panel = Resources.Load<Template>("Prefabs/UI/AdGetGoldPanel")!.Instantiate().Require<AdGetGoldPanel>();
        // The base is set before the first frame, so the sums below are multiples of 150.
        panel.goldBaseNumber = 150;
        World.Step();
        return panel;
    }

    [Fact]
    public void GoldIsPaidOnceForEachWaitHoweverOftenThePageIsOpened()
    {
        AdGetGoldPanel panel = OpenGold();
        panel.childFree.button.Click();
        // No time has passed since the first click, so this one falls into the wait and pays
        // nothing.
        panel.childFree.button.Click();
        Assert.Equal((150, 0), (Player.instance.dollars, UIManager.TempCoins));
        panel.childAD.button.Click();
        panel.childAD.button.Click();
        ads.Open!(true);
        ads.Open!(true);
        // The advert pays four times the base: 150 + 4 * 150 = 750. The second click and the
        // second answer add nothing.
        Assert.Equal((750, 0), (Player.instance.dollars, UIManager.TempCoins));
        Assert.Equal(["GetGold MainGetGold True"], ads.Told);

        // The wait must outlive the page, or closing and opening it would bring free gold at will.
        panel.Object.DestroyNow();
        panel = OpenGold();
        panel.childFree.button.Click();
        Assert.Equal(750, Player.instance.dollars);
        now += TimeSpan.FromSeconds(181);
        World.Step();
        panel.childFree.button.Click();
        Assert.Equal(900, Player.instance.dollars);
    }

    [Fact]
    public void TwentyADayAndThenTheNextDay()
    {
        AdGetGoldPanel panel = OpenGold();
        // Thirty clicks, 200 seconds apart, take 100 minutes from noon and so stay within one day.
        // The waits are long enough for each click, so it is the daily limit that stops the gold
        // at 20 payments.
        for (int i = 0; i < 30; i++)
        {
            panel.childFree.button.Click();
            now += TimeSpan.FromSeconds(200);
            World.Step();
        }
        Assert.Equal(20 * 150, Player.instance.dollars);
        // Twelve hours more lead past midnight, to 01:40, where the count begins anew.
        now += TimeSpan.FromHours(12);
        World.Step();
        panel.childFree.button.Click();
        Assert.Equal(21 * 150, Player.instance.dollars);
    }

    [Fact]
    public void WhoLeavesWhileAnAdvertLoadsSeesNoneAndGetsNothing()
    {
        AdGetGoldPanel panel = OpenGold();
        panel.childAD.button.Click();
        panel.Object.DestroyNow();
        Assert.Equal(1, ads.Cancelled);
        // The answer may still arrive after the cancelling, and it must not pay for a page that is
        // gone.
        ads.Open!(true);
        Assert.Equal(0, Player.instance.dollars);
    }

    [Fact]
    public void AdvertsEarnTheWeaponThatWasChosenAndSomeGoldEach()
    {
        AdRewardPanel panel = Resources.Load<Template>("UnPack/AdRewardPanel")!.Instantiate().Require<AdRewardPanel>();
        panel.OnShow(-1);
        World.Step();
        int weapon = UIManager.GetAdRewardWeaponList()[0], needed = UIManager.GetAdRewardUnlockCount(weapon);
        for (int i = 1; i <= needed; i++)
        {
            Assert.False(Player.instance.IsWeaponOwn(weapon));
            panel.btnAd.Require<Button>().Click();
            // The player turns to another weapon while the advert runs; the view must still count
            // for the one shown when he pressed.
            panel.Carousel.Right.Click();
            World.Run(1);
            ads.Open!(true);
            Assert.Equal(500 * i, Player.instance.dollars);
            // Ends the pause between adverts by hand, as the next round could not ask for one
            // otherwise.
            UIManager.IsAdRewardCd.Value = false;
            World.Step();
        }
        Assert.True(Player.instance.IsWeaponOwn(weapon));
    }

    [Fact]
    public void AWeaponMayCostSoManyAdvertsInTheShop()
    {
        // Changes the row in the loaded table, so the shop sees a weapon priced at two adverts. It
        // must also be in stock to be on offer.
        WeaponDefine weapon = DataManager.Instance.csvData.GetWeaponByid(14)!;
        (weapon.currentcyType, weapon.price) = ((int)CurrencyType.RewardAdView, 2);
        Player.instance.SetWeaponInStock(14);
        WeaponShopPanel shop = Resources.Load<Template>("UnPack/ShopPanel")!.Instantiate().Require<WeaponShopPanel>();
        shop.unlockWeaponID = 14;
        World.Step();
        Button watch = shop.btn_RnadomAd.Require<Button>();
        watch.Click();
        // An advert broken off counts for nothing and leaves the button ready for another try.
        ads.Open!(false);
        Assert.Equal(0, Player.instance.rewardAdViews);
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal((false, false, true), (Player.instance.IsWeaponOwn(14), shop.btn_Purchase.Object.Active, watch.CanBePressed));
            watch.Click();
            ads.Open!(true);
            Assert.False(watch.CanBePressed);
            // Plays the end of the cooling time, until which the button cannot be pressed.
            UIManager.onCoolingToComplete.Value!(0);
        }
        Assert.True(Player.instance.IsWeaponOwn(14));
    }

    /// <summary>
    /// An advert brings ten pieces, but no more than are missing: 15 become 25, while 35 of 40
    /// become 40. The fourth case shows that a weapon with nothing missing is passed over, the last
    /// that ten adverts end the offers.
    /// </summary>
    [Theory]
    [InlineData(0, 35, 5, 32, 25), InlineData(0, 30, 5, 37, 40), InlineData(4, 20, 31, 37, 19), InlineData(4, 20, 0, 32, 40), InlineData(10, 35, 5, 0, 0)]
    public void TheBackpackOffersPiecesOfOneWeaponADay(int watched, int missingOne, int missingOther, int offered, int then)
    {
        const int one = 32, other = 37;
        // Leaves two weapons to gather, so the offer has to choose between them.
        foreach (WeaponDefine weapon in DataManager.Instance.csvData.Weapon)
            if (weapon.id is not (one or other))
                Player.instance.SetWeaponOwn(weapon.id);
        Player.instance.SetFragmentCounts(one, 50 - missingOne);
        Player.instance.SetFragmentCounts(other, 40 - missingOther);
        Player.instance.SetBpAdCount(watched);
        BackpackPanelMgr backpack = Resources.Load<Template>("UnPack/BackpackPanelNew")!.Instantiate().Require<BackpackPanelMgr>();
        World.Step();
        if (offered == other)
            backpack.typeManager.btn_Shotgun.Click();
        // When nothing is offered, the card of the first weapon is opened, to see that its advert
        // button stays hidden.
        backpack.typeManager.Cards.First(card => card.weaponItem.id == (offered == other ? other : one)).Require<Button>().Click();
        Assert.Equal(offered > 0, backpack.btn_RnadomAd.Object.Active);
        if (offered == 0)
            return;
        backpack.btn_RnadomAd.Require<Button>().Click();
        ads.Open!(true);
        Assert.Equal((then, watched + 1, false), (Player.instance.GetFragmentCounts(offered), Player.instance.WatchedAdCount, backpack.btn_RnadomAd.Object.Active));
    }

    /// <summary>
    /// Offers begin at level 3 and end after five adverts. A count of five from the day before no
    /// longer matters, while the same count from today does.
    /// </summary>
    [Theory]
    [InlineData(2, "", 0, false), InlineData(3, "", 4, true), InlineData(3, "", 5, false), InlineData(3, "2030-04-30", 5, true), InlineData(3, "2030-05-01", 5, false)]
    public void ThePracticeRangeOffersSomeAdvertsADay(int level, string day, int watched, bool offers)
    {
        PlayerProxy.Instance.maxLevelPractice = level;
        Player.instance.SetTodayTime(day);
        Player.instance.SetTodayCount(watched);
        // Ten uses up the other kind of advert, so it can be offered again solely because a new
        // day has begun.
        Player.instance.SetTodayUpgradeAdCount(10);
        Assert.Equal(offers, CSAdManager.Instance.CanPlayTodayGoldAD);
        // Both kinds begin the day together.
        Assert.Equal(offers && day == "2030-04-30", CSAdManager.Instance.CanPlayUpgradeAD);
    }

    /// <summary>
    /// Digits are cut off, not rounded: 1099 gives 1.09K and 12345 gives 12.34K. Exactly 1000 is
    /// still written out.
    /// </summary>
    [Theory]
    [InlineData(1000, "1000"), InlineData(1001, "1.00K"), InlineData(1050, "1.05K"), InlineData(1099, "1.09K"), InlineData(12345, "12.34K")]
    public void LargeSumsAreShort(int amount, string text) => Assert.Equal(text, AdGetGoldPanel.ShortForm(amount));
}
