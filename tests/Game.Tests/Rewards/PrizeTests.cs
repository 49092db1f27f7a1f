/*
 * Follows prizes from the grant to the purse or the arsenal, and through the pages that show,
 * double or sell them. Weapon pieces go through Prizes and WonPrizes straight to the Player; gold
 * from a battle is gathered in UIManager.TempCoins, so those tests compare it before and after.
 * Pages are shown, given time with World.Run, then clicked or escaped, often both, to prove that
 * nothing is paid twice. OneAdvert holds an advert open until the test ends it.
 */
using Windage.Rewards;
using Windage.Rewards.Results;
using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Popups;

namespace Windage.Tests.Rewards;

/// <summary>What is won becomes the player's once, and what he buys is paid once.</summary>
public sealed class PrizeTests : GameTest
{
    /// <summary>
    /// A weapon with a price: once whole it is put on sale, not handed over. The purchase tests
    /// rely on that.
    /// </summary>
    private const int Rifle = 14;

    public PrizeTests() => DataManager.Instance.InitData();

    /// <summary>
    /// Looked up at each use, which works because the constructor has loaded the tables before a
    /// test begins.
    /// </summary>
    private static WeaponDefine Weapon => DataManager.Instance.csvData.GetWeaponByid(Rifle)!;

    [Fact]
    public void EveryWeaponGivenInPiecesCanBeCompletedAndThenBought()
    {
        foreach (WeaponDefine weapon in UIManager.GetLuckyDrawList())
        {
            // Pieces are given in threes until the weapon leaves the list of the draw or Grant
            // returns its id, the sign that this grant made it whole. If neither ever came, the
            // loop would not end.
            while (UIManager.GetLuckyDrawList().Contains(weapon))
                if (Prizes.Grant(new RewardItemData(RewardItemType.WeaponFagments, 3, weapon.id), "test") == weapon.id)
                    break;
            Assert.False(Player.instance.IsWeaponInactive(weapon.id), weapon.name);
        }
    }

    /// <summary>
    /// Answers one switch; the rest keep the defaults of the interface.
    /// </summary>
    private sealed class NothingForSale : ISwitches
    {
        public bool IsRemoveCurrency => true;
    }

    /// <summary>
    /// Whole weapons go two ways: rifle 14 has a price and comes into stock, weapon 7 has none and
    /// is owned at once. With selling switched off, the rifle is owned as well.
    /// </summary>
    [Theory, InlineData(Rifle, WeaponState.InStock), InlineData(7, WeaponState.Own), InlineData(Rifle, WeaponState.Own, false)]
    public void AWholeWeaponIsForSaleAndOneWithoutAPriceIsThePlayers(int id, WeaponState whole, bool sells = true)
    {
        if (!sells)
            StateLinks.Instance.Switches = new NothingForSale();
        WeaponDefine weapon = DataManager.Instance.csvData.GetWeaponByid(id)!;
        WonPrizes won = new("test");
        won.Add(new RewardItemData(RewardItemType.WeaponFagments, weapon.maxFragmentCount, id));
        // The state changes with Add, before anything is shown, so a player who misses the
        // presentation loses nothing.
        Assert.Equal(whole, Player.instance.weapons[id]);
        // Presenting must change neither the state nor the purse.
        won.PresentWhole(static () => { });
        Assert.Equal((whole, 0), (Player.instance.weapons[id], Player.instance.dollars));
    }

    [Fact]
    public void MoreOfAWeaponThatIsOwnedTakesNothingAway()
    {
        Player.instance.SetWeaponOwn(Rifle);
        // The result 0 says that no weapon was completed. The 99 pieces must not throw an owned
        // weapon back to a lesser state.
        Assert.Equal(0, Prizes.Grant(new RewardItemData(RewardItemType.WeaponFagments, 99, Rifle), "test"));
        Assert.True(Player.instance.IsWeaponOwn(Rifle));
    }

    /// <summary>
    /// The cases are the exact price, one coin too few, and enough money but leaving without
    /// buying.
    /// </summary>
    [Theory]
    [InlineData(0, false), InlineData(-1, false), InlineData(0, true)]
    public void AWholeWeaponIsBoughtOnceOrLeftInTheArsenal(int spare, bool leaves)
    {
        Player.instance.SetDollars(Weapon.price + spare, "test");
        // Remembered before the purchase, since a bought rifle is taken into use and an unbought
        // one must leave the old choice alone.
        int inUse = Player.instance.GetWeaponInUse(WeaponType.Riflt);
        RewardWeaponPanel panel = RewardWeaponPanel.Open()!;
        panel.OnInit(Rifle);
        World.Run(2);
        if (leaves)
            panel.Escape();
        else
            for (int i = 0; i < 2; i++)
                panel.go_Buy.Click();
        bool isBought = spare >= 0 && !leaves;
        Assert.Equal((isBought ? 0 : Weapon.price + spare, isBought), (Player.instance.dollars, Player.instance.IsWeaponOwn(Rifle)));
        World.Run(3);
        // A purchase may have closed the page by now, so it is escaped only if it still stands.
        if (panel)
            panel.Escape();
        World.Step();
        Assert.True(panel.Object.IsDestroyed);
        Assert.Equal(isBought ? Rifle : inUse, Player.instance.GetWeaponInUse(WeaponType.Riflt));
    }

    [Fact]
    public void CardsCountUpToTheWholeAndNoFurther()
    {
        CardItem card = Resources.Load<Template>("UnPack/RewardBoxItem")!.Instantiate().Require<CardItem>();
        int most = Weapon.maxFragmentCount, whole = 0;
        // Two pieces short and one to add: the card must not yet show as whole.
        card.InitByWeaponFragment(Rifle, most - 2, 1);
        card.PlayAddAnimation(() => whole++);
        World.Run(1);
        Assert.Equal((0, false), (whole, card.goPressGreen.Active));
        // Nine more would lead past the end, so the count has to stop at the most the weapon
        // takes.
        card.OnAddCount(9);
        World.Run(1);
        Assert.Equal((most, true), (card.targetCount, card.goPressGreen.Active));
    }

    /// <summary>
    /// What comes on top is the rate less one: at a rate of 3, stars worth 100 show as 300, of
    /// which 200 are added here.
    /// </summary>
    [Theory]
    [InlineData(ShootPhase.Silver, 1, 0), InlineData(ShootPhase.Silver, 3, 2), InlineData(ShootPhase.Gold, 2, 1)]
    public void OverABattleOnlyWhatComesOnTopOfTheStarsIsAdded(ShootPhase phase, int rate, int onTop)
    {
        LevelDefine row = DataManager.Instance.csvData.GetLevelByID(9)!;
        // Silver is worth the first two stars, and gold the third as well.
        int done = 0, stars = row.coinsStar1 + row.coinsStar2 + (phase == ShootPhase.Gold ? row.coinsStar3 : 0), before = UIManager.TempCoins;
        GameWinSettle panel = Resources.Load<Template>("UnPack/SettlePanelOfWinNew")!.Instantiate().Require<GameWinSettle>();
        panel.Show(new PlayerShootParam { phase = phase, goldItemRate = rate }, row.ID, () => done++);
        World.Run(4);
        Assert.Equal($"{stars * (onTop + 1)}", panel.acquireDollars.Text);
        panel.m_sureButton.Click();
        // Button and escape both end the page, yet the gold may be added and the action called
        // just once.
        panel.Escape();
        World.Run(1);
        Assert.Equal((1, stars * onTop), (done, UIManager.TempCoins - before));
    }

    [Fact]
    public void WhoLeavesBeforeTheGoldIsDoubledHasItAllTheSame()
    {
        LevelDefine row = DataManager.Instance.csvData.GetLevelByID(9)!;
        int before = UIManager.TempCoins;
        GameWinSettle panel = Resources.Load<Template>("UnPack/SettlePanelOfWinNew")!.Instantiate().Require<GameWinSettle>();
        panel.Show(new PlayerShootParam { phase = ShootPhase.Copper, goldItemRate = 2 }, row.ID, static () => { });
        // Leaves before a single frame has passed, so the doubling has not been shown. At a rate
        // of 2 the added part equals the one star of copper.
        panel.Escape();
        World.Run(4);
        Assert.Equal(row.coinsStar1, UIManager.TempCoins - before);
    }

    [Fact]
    public void AnAdvertBringsTheStarsOnceMoreAndNotWhatWasPromisedOnTop()
    {
        OneAdvert ads = new();
        StateLinks.Instance.Ads = ads;
        LevelDefine row = DataManager.Instance.csvData.GetLevelByID(9)!;
        int before = UIManager.TempCoins, done = 0;
        GameWinSettle panel = Resources.Load<Template>("UnPack/SettlePanelOfWinNew")!.Instantiate().Require<GameWinSettle>();
        panel.Show(new PlayerShootParam { phase = ShootPhase.Copper, goldItemRate = 2 }, row.ID, () => done++);
        World.Run(4);
        panel.m_aDButton.Require<Button>().Click();
        ads.End(watched: true);
        World.Run(1.2f);
        // With a star worth 100, the rate adds 100 and the advert another 100: 300 are shown and
        // 200 added. Had the advert doubled the promised part too, 400 would be shown.
        Assert.Equal(($"{row.coinsStar1 * 3}", row.coinsStar1 * 2), (panel.acquireDollars.Text, UIManager.TempCoins - before));
        World.Run(1);
        Assert.Equal(1, done);
    }

    /// <summary>
    /// The draw turns 150 into 300. The first 150 are counted elsewhere, so 150 come on top; with
    /// an advert it is 4 * 300 - 150 = 1050.
    /// </summary>
    [Theory]
    [InlineData(1, 150), InlineData(4, 1050)]
    public void WhatADrawHasDoubledIsCountedThenDoubledAndPaidOnce(int times, int onTop)
    {
        OneAdvert ads = new();
        StateLinks.Instance.Ads = ads;
        RewardRandomInfo.SetRewardID(9, 100);
        int before = UIManager.TempCoins;
        CountdownSettlement panel = CountdownSettlement.Open(null)!;
        panel.OnSettleCurrency(new PlayerShootParam { getCurrencies = [new Currency { type = CurrencyType.Dollar, value = 150 }] }, 9);
        panel.PalyEnterAni();
        World.Run(1.4f);
        // While the sum is still being counted up, the button to take it stays away; a second
        // later the doubled sum stands.
        Assert.False(panel.clickToReceive.Object.Active);
        World.Run(1);
        Assert.Equal("300", panel.dollarText.Text);
        (times == 1 ? panel.clickToReceive : panel.doubleReward.Require<Button>()).Click();
        if (times > 1)
            ads.End(watched: true);
        World.Run(3);
        Assert.Equal((onTop, true), (UIManager.TempCoins - before, panel.Object.IsDestroyed));
    }

    /// <summary>What comes once the next level is asked for: its card, a present, or the question for a rating.</summary>
    [Theory]
    [InlineData("UnPack/WinOrLosePanel", 5, typeof(EnterViewPanel)), InlineData("UnPack/WinOrLosePanel", 6, typeof(GivingWeaponsPanel))]
    [InlineData("UnPack/WinOrLosePanel", 24, typeof(GivingWeaponsPanel)), InlineData("UnPack/BattleResultPanel", 6, typeof(ToEvaluate))]
    [InlineData("UnPack/WinOrLosePanel", 30, null)]
    public void TheWayToTheNextLevelLeadsPastWhatWaitsThere(string result, int won, Type? comes)
    {
        // The level just won is also the highest one reached, so what waits after it has not been
        // passed before.
        GlobalDataSource.Instance.chapter = 1;
        PlayerProxy proxy = PlayerProxy.Instance;
        proxy.create(1, 1, 1, 1, won, proxy.curHand, GameMode.Play, BattleType.TargetPractice);
        proxy.maxlevel = won;
        LobbyResult panel = Resources.Load<Template>(result)!.Instantiate(Resources.Load<Template>(GameView.Root)!.Instantiate()).Require<LobbyResult>();
        panel.showWinOrLose(new PlayerShootParam { winLose = WinOrLose.Win, phase = ShootPhase.Gold }, static () => { });
        World.Run(3);
        panel.BtnNext.Click();
        World.Run(3);
        // Kinds derived from EnterViewPanel count as that panel, because GetType would name the
        // derived class and miss the expected type. A null stands for nothing in the way.
        Assert.Equal(comes is null ? [] : [comes], World.Scenes.FindComponents<Component>().Where(static c => c is EnterViewPanel or GivingWeaponsPanel or ToEvaluate)
            .Select(static c => c is EnterViewPanel ? typeof(EnterViewPanel) : c.GetType()));
    }

    [Theory]
    [InlineData(10, 0), InlineData(20, 1500)]
    public void TheChestAtTheEndOfTheBarOpensOnce(int level, int gold)
    {
        PlayerProxy proxy = PlayerProxy.Instance;
        proxy.create(1, 1, 1, 1, level, proxy.curHand, GameMode.Play, BattleType.TargetPractice);
        proxy.maxlevel = level;
        int before = Player.instance.dollars;
        // The same victory is shown twice. The first time the chest holds the buttons back; the
        // second time it has been opened, and they are there at once.
        for (int i = 0; i < 2; i++)
        {
            WinOrLosePanel panel = Resources.Load<Template>("UnPack/WinOrLosePanel")!.Instantiate().Require<WinOrLosePanel>();
            panel.showWinOrLose(new PlayerShootParam { winLose = WinOrLose.Win, phase = ShootPhase.Gold }, static () => { });
            World.Run(4);
            Assert.Equal(i == 1, panel.Buttons.Active);
            // Which page the chest opens depends on the level, so both are looked for and a
            // missing one is passed over.
            World.Scenes.FindComponent<CountdownSettlement>()?.Escape();
            World.Scenes.FindComponent<WeaponUnlockInfo3D>()?.Escape();
            World.Run(1);
            Assert.True(panel.Buttons.Active);
            panel.Object.Destroy();
            World.Step();
        }
        // The gold covers both rounds: 1500 and not 3000. At level 10 the chest brings no gold,
        // but weapon 17 is no longer inactive.
        Assert.Equal((gold, gold > 0), (Player.instance.dollars - before, Player.instance.IsWeaponInactive(17)));
    }

    /// <summary>
    /// Items are parted by bars and their fields by colons. An item with too few fields still
    /// counts but stays at zeros, while empty pieces between bars give no item.
    /// </summary>
    [Theory]
    [InlineData("0:12:1|1:0:500", 2, 12, 1), InlineData("0:12", 1, 0, 0), InlineData("||", 0, 0, 0), InlineData("", 0, 0, 0)]
    public void RewardsAreReadFromACell(string cell, int count, int sub, int num)
    {
        List<RewardedItem> read = RewardedItem.GetRewardedItem(cell);
        Assert.Equal((count, sub, num), (read.Count, read.FirstOrDefault()?.subType ?? 0, read.FirstOrDefault()?.num ?? 0));
    }

    private sealed class OneAdvert : IAds
    {
        private Action<bool>? asked;

        public bool IsInitialized => true;
        public bool IsInterstitialLoaded => false;
        public bool isOverNoAdLevel => true;
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) => asked = rewardCallback;
        public void CancelRewardedAdLoadAndPlay() { }
        /// <summary>
        /// Fails if no advert was asked for, so a click that did nothing cannot pass unseen.
        /// </summary>
        public void End(bool watched) => asked!(watched);
    }
}
