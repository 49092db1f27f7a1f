/*
 * Plays reward screens in a running game and checks that a prize, a price or a way onward is
 * counted once, even if buttons are pressed twice or a page is left early. The constructor loads
 * the tables and gives the player the weapons, so tests that need a missing weapon call ClearInfo
 * before anything else. Open builds a screen from its template, World.Step and World.Run give it
 * frames and time, and the results are read from the shared Player, Global and UIManager. Adverts
 * end when the test calls the answer that OneAdvert passed on.
 */
using Windage.Rewards;
using Windage.Rewards.Boxes;
using Windage.Rewards.Lottery;
using Windage.Rewards.Results;
using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Entry;

namespace Windage.Tests.Rewards;

/// <summary>What a draw brings is the player's, however he leaves the screen that shows it.</summary>
public sealed class BoxTests : GameTest
{
    public BoxTests()
    {
        // The tables come first, because the loop below reads the weapons from them.
        DataManager.Instance.InitData();
        PlayerProxy.Instance.maxlevel = 16;
        // Nothing left to gather: every card is gold, which can be counted.
        foreach (WeaponDefine weapon in DataManager.Instance.csvData.Weapon)
            Player.instance.SetWeaponOwn(weapon.id);
    }

    /// <summary>
    /// The exclamation marks check nothing at run time: a path without a template throws here,
    /// while a missing component comes back as null and fails where the test first uses it.
    /// </summary>
    private static T Open<T>(string path) where T : class => Resources.Load<Template>(path)!.Instantiate().GetInChildren<T>()!;

    /// <summary>
    /// Adds up the counts of the cards whatever their kind, so the sum equals gold just as long as
    /// the constructor has left no weapon to gather.
    /// </summary>
    private static int Sum(WonPrizes won) => won.Cards.Sum(static card => card.Prize.Count);

    /// <summary>
    /// The times cut the show at its very start, in its course and long after it, because the
    /// payment must not depend on how far it has come.
    /// </summary>
    [Theory]
    [InlineData(0), InlineData(0.5f), InlineData(5), InlineData(30)]
    public void ASeriesOfTheMachineIsPaidOnceWheneverItIsCutShort(float after)
    {
        // Four keys tell one series from two: both clicks together take three, and the key left
        // over shows that the second click took nothing.
        Player.instance.SetKeys(4);
        SlotMachineView machine = Open<SlotMachineView>("UnPack/SlotMachine");
        World.Step();
        machine.BtnDraw.Click();
        machine.BtnDraw.Click();
        // The purse starts empty, so the balance right after the clicks is the whole prize. It is
        // paid before the reels have had any time, which is why leaving early loses nothing.
        int won = Player.instance.dollars;
        Assert.Equal((1, true), (Player.instance.Keys, won > 0));
        World.Run(after);
        machine.Escape();
        World.Step();
        GiftCards cards = World.Scenes.FindComponent<GiftCards>()!;
        Assert.Equal(won, Sum(cards.Won!));
        // An early escape may merely hurry the cards along, so the page gets three, a second
        // apart, and has to be gone after the last.
        for (int i = 0; i < 3; i++)
        {
            cards.Escape();
            World.Run(1);
        }
        Assert.True(cards.Object.IsDestroyed);
        // The balance is still the one from the click, so neither the cards nor their closing paid
        // again. With one key left the button stands at Ad.
        Assert.Equal((won, SlotMachineView.LotteryType.Ad), (Player.instance.dollars, machine.BtnStatus));
        machine.Escape();
        World.Step();
        Assert.True(machine.Object.IsDestroyed);
    }

    [Fact]
    public void TheChestLeadsOnOnceItsGoldIsSeen()
    {
        int left = 0;
        RewardBoxViwe box = Open<RewardBoxViwe>("UnPack/RewardBoxView");
        box.OnNextLevelAction = () => left++;
        World.Step();
        // The gold is there after the first frame, long before the chest has finished its show.
        int won = Player.instance.dollars;
        Assert.True(won > 0);
        World.Run(4);
        Assert.False(box.BtnAd.Object.ActiveInTree);
        box.BtnGet.Click();
        // The second click comes before the next frame, while the page still exists, and must not
        // call OnNextLevelAction again.
        box.BtnGet.Click();
        World.Step();
        Assert.Equal((won, 1, true), (Player.instance.dollars, left, box.Object.IsDestroyed));
    }

    /// <summary>
    /// Three cards cost 1500: with 1499 nothing is sold, and with 1500 the purse ends at 0. With
    /// 5000 but no weapon lacking, the button takes nothing either.
    /// </summary>
    [Theory]
    [InlineData(1499, true, 1499, 0), InlineData(1500, true, 0, 3), InlineData(5000, false, 5000, 0)]
    public void CardsCostWhatTheySayAndAreSoldWhileThereIsSomethingToGather(int before, bool lacksWeapons, int after, int cards)
    {
        // Takes back the weapons from the constructor, so that there is something to gather again.
        if (lacksWeapons)
            Player.instance.ClearInfo();
        Player.instance.SetDollars(before, "test");
        LotteryPanelContrl lottery = Open<LotteryPanelContrl>("Prefabs/UI/LotteryPanel");
        World.Step();
        lottery.btnLottery3.Click();
        Assert.Equal(after, Player.instance.dollars);
        // Without a sale there is no reward page. The null then runs through the whole chain and
        // becomes 0 cards.
        Assert.Equal(cards, World.Scenes.FindComponent<UIGetLotteryReward>()?.Won!.Cards.Count ?? 0);
    }

    /// <summary>
    /// A spare of 0 is exactly the price and has to suffice; -1 is one coin short and must leave
    /// both the purse and the weapon as they were.
    /// </summary>
    [Theory]
    [InlineData("BackpackPanelNew", 0, true), InlineData("BackpackPanelNew", -1, false), InlineData("BackpackPanel", 0, true), InlineData("ShopPanel", 0, true), InlineData("ShopPanel", -1, false)]
    public void AWholeWeaponInTheBackpackOrTheShopIsBoughtOnce(string panel, int spare, bool isBought)
    {
        const int trapper = 14;
        // Without this the weapon would be owned from the constructor on, and the purchase would
        // prove nothing.
        Player.instance.ClearInfo();
        int price = DataManager.Instance.csvData.GetWeaponByid(trapper)!.price;
        Player.instance.SetFragmentCounts(trapper, 30);
        Player.instance.SetDollars(price + spare, "test");
        BackpackPanelMgr backpack = Open<BackpackPanelMgr>($"UnPack/{panel}");
        World.Step();
        Assert.NotNull(backpack.Window.Stage.GetInChildren<ModelRenderer>());
        // The type is chosen before the card is looked for, so that the list holds the cards of
        // that type.
        backpack.typeManager.btn_Riflt.Click();
        backpack.typeManager.content.GetAllInChildren<BackpackItemUI>().Find(static card => card.weaponItem.id == trapper)!.Require<Button>().Click();
        backpack.btn_Purchase.Click();
        backpack.btn_Purchase.Click();
        Assert.Equal((isBought ? 0 : price + spare, isBought), (Player.instance.dollars, Player.instance.IsWeaponOwn(trapper)));
    }

    /// <summary>
    /// One and the same row fills Range to 0.6 for a rifle and to 1 for a shotgun, so the type has
    /// a say in the bar as well as the figure.
    /// </summary>
    [Theory]
    [InlineData(WeaponType.Riflt, "Prepare", 0.2f), InlineData(WeaponType.Riflt, "Speed", 0.8f), InlineData(WeaponType.Riflt, "Range", 0.6f)]
    [InlineData(WeaponType.Shotgun, "Capacity", 1), InlineData(WeaponType.Shotgun, "Range", 1)]
    public void BarsTellHowGoodAWeaponIs(WeaponType type, string figure, float filled)
    {
        WeaponFacts facts = Open<WeaponFacts>("UnPack/BackpackPanelNew");
        // The row is made by hand, so changes to the weapon tables cannot move the expected bars.
        // Figures left out keep the defaults of WeaponDefine.
        facts.ShowWeaponInfo(new WeaponDefine { weaponType = (int)type, displayPrepareSpeed = 2.2f, displayBulletSpeed = 960, displayScopeFOV = 70 });
        Assert.Equal(filled, (type == WeaponType.Shotgun ? facts.ShotGun : facts.Riflt)[figure]["Bar/Fill"].Require<Image>().Amount);
    }

    [Fact]
    public void AWeaponGoesToThePointThatAwaitsItAndKeepsItsSize()
    {
        SceneObject point = new("Point") { Position = new Vector3(1, 2, 3) }, weapon = new("Weapon") { Position = Vector3.One, LocalScale = new Vector3(2) }, late = new("Late");
        point.Add<WeaponPoint>();
        EventBus.Broadcast(WeaponPoint.MSG_WEAPON_POINT, weapon);
        // The weapon moves from (1, 1, 1) to the point at (1, 2, 3) and becomes its child, but its
        // own scale of 2 stays.
        Assert.Equal((point, point.Position, new Vector3(2)), (weapon.Parent, weapon.Position, weapon.LocalScale));
        point.DestroyNow();
        // A destroyed point must have stopped listening, or the late weapon would be hung on an
        // object that is gone.
        EventBus.Broadcast(WeaponPoint.MSG_WEAPON_POINT, late);
        Assert.Null(late.Parent);
    }

    [Fact]
    public void PowerIsPaidStepByStepUntilThereIsNoMore()
    {
        WeaponLarge_DataInjection screen = Open<WeaponLarge_DataInjection>("Prefabs/WeaponUpdate/WeaponStrengthen");
        Player.instance.SetDollars(1_000_000, "test");
        World.Step();
        WeaponPropertyDefine power = DataManager.Instance.csvData.GetWeaponPropertyByID(10)!;
        // The first value is what the weapon starts with, so a list of five values has four steps
        // to pay for.
        int steps = power.ValueList.Length - 1;
        // Three clicks more than there are steps: they must neither cost anything nor lead past
        // the end of the list.
        for (int i = 0; i < steps + 3; i++)
            screen.m_weaponLarge.m_updateAttribute.Click();
        Assert.Equal((steps, 1_000_000 - power.CostCoinList[..steps].Sum()), (Player.instance.GetAttributeUpdateInfo(1, power.ID), Player.instance.dollars));
        Assert.Equal(power.ValueList[^1], WeaponAttributeData.instance.GetWeaponAttributeValue(1, AttributeType.Hurt));
    }

    [Fact]
    public void ABoxBeforeALevelHoldsOneThingAndThenLetsThePlayerIn()
    {
        const int level = 7;
        EnterView card = Open<EnterView>("UnPack/EnterView");
        card.showEnterView(DataManager.Instance.csvData.GetChallengeDataByID(level)!, static _ => { });
        World.Step();
        Assert.False(card.btnPlay.Object.Active);
        card.btnFree.Click();
        // The prize is kept under the number of the level, and this entry is what a second opening
        // is measured against.
        int won = Global.awardDic.Value[level];
        Assert.Contains($"{won}", card.award.Text);
        World.Run(1);
        // Pressing again must not draw another prize. By now the way into the level has to be
        // open, which it was not before the box.
        card.btnFree.Click();
        Assert.Equal((won, true), (Global.awardDic.Value[level], card.btnPlay.Object.Active));
    }

    [Fact]
    public void TheWelcomeIsGivenOnce()
    {
        // Each round tries three ways to the gift: the call, the button and the escape. Six
        // attempts in all leave 1000, so the gift is remembered beyond the page that gave it.
        for (int i = 0; i < 2; i++)
        {
            GivingWeaponsPanel gift = GivingWeaponsPanel.Open(0)!;
            gift.OnGiveCurrency();
            gift.btn.Click();
            gift.Escape();
        }
        Assert.Equal(1000, Player.instance.dollars);
    }

    /// <summary>
    /// An advert makes four times of both currencies: 700 and 5 become 2800 and 20.
    /// </summary>
    [Theory]
    [InlineData(1, 700), InlineData(4, 2800)]
    public void SuppliesArePaidOnceInBothCurrencies(int times, int gold)
    {
        int gone = 0;
        CountdownSettlement settle = CountdownSettlement.Open(() => gone++)!;
        settle.OnSettleRewardCurrency(700, 5);
        settle.PalyEnterAni();
        World.Step();
        if (times > 1)
        {
            Action<bool>? advert = null;
            // The fake has to be in place before the click, since the click is what asks for the
            // advert and fills the variable that is called next.
            StateLinks.Instance.Ads = new OneAdvert(answer => advert = answer);
            settle.doubleReward.Require<Button>().Click();
            advert!(true);
        }
        // Two escapes, after an advert even on top of a paid reward, must neither pay again nor
        // call the closing action twice.
        settle.Escape();
        settle.Escape();
        World.Run(3);
        Assert.Equal((gold, 5 * times, 1), (Player.instance.dollars, Player.instance.diamonds, gone));
    }

    /// <summary>
    /// The 250 in the box are the same 250 the page is told of. Left alone they stay 250, not 500;
    /// an advert makes them 1000.
    /// </summary>
    [Theory]
    [InlineData(ShootPhase.Gold, 3, false, 250), InlineData(ShootPhase.Copper, 0, true, 1000), InlineData(ShootPhase.Fail, 0, false, 250)]
    public void WhatABattleHasBroughtIsInItsBoxAndFourTimesThatForAnAdvert(ShootPhase phase, int bullets, bool watches, int gold)
    {
        // It waits since the battle.
        UIManager.TempCoins = 250;
        SettlePanelOfGolds page = Open<SettlePanelOfGolds>("UnPack/Dungeon/SettlementPanelPractice");
        page.showWinOrLose(new PlayerShootParam { phase = phase, residueBullets = bullets, getCurrencies = [new Currency { type = CurrencyType.Dollar, value = 250 }] }, static () => { });
        World.Run(3);
        if (watches)
        {
            Action<bool>? advert = null;
            StateLinks.Instance.Ads = new OneAdvert(answer => advert = answer);
            page.openGoldBoxCtrl.btnDouble.Require<Button>().Click();
            advert!(true);
            // An advert that reports twice must not multiply the box a second time.
            advert(true);
        }
        page.Escape();
        World.Run(3);
        Assert.Equal((gold, true), (UIManager.TempCoins, page.Object.IsDestroyed));
    }

    [Fact]
    public void TheShopOpensAtWhatALevelHasUnlockedAndMarksWhatIsNew()
    {
        const int thunderclap = 24, hedgerow = 25;
        // Owned weapons could not be unlocked, so the constructor's gift is taken back first.
        Player.instance.ClearInfo();
        UnlockPanel card = Open<UnlockPanel>("UnPack/UnlockPanel");
        card.OnShow([thunderclap, hedgerow]);
        card.btnShop.Click();
        World.Step();
        Assert.True(card.Object.IsDestroyed && !Player.instance.IsWeaponInactive(thunderclap));
        // The shop was not opened by the test but by the card's button, and it must start at the
        // first weapon of the list the card was given.
        WeaponShopPanel shop = World.Scenes.FindComponent<WeaponShopPanel>()!;
        Assert.Equal(DataManager.Instance.csvData.GetWeaponByid(thunderclap)!.name, shop.curWeaponName.Text);
        // What was looked at is new no longer.
        Assert.Equal([hedgerow], shop.typeManager.Cards.OfType<WeaponItemUI>().Where(static one => one.newSign.Active).Select(static one => one.weaponItem.id));
    }

    [Fact]
    public void CardsOfOneThingLieOnOneAnother()
    {
        CardDealer table = Open<RewardBoxViwe>("UnPack/RewardBoxView").Table;
        World.Run(4);
        int dealt = 0;
        // The pieces of weapon 14 are split around the gold: 3 and 2 must meet on one card as x5,
        // which keeps its place before the x100.
        RewardItemData[] won = [new(RewardItemType.WeaponFagments, 3, 14), new(RewardItemType.Dollars, 100), new(RewardItemType.WeaponFagments, 2, 14)];
        table.Deal([.. won.Select(static prize => new WonPrizes.Card(prize, 0))], () => dealt++);
        World.Run(3);
        CardItem[] cards = [.. table.Object.GetAllInChildren<CardItem>()];
        Assert.Equal(["x5", "x100"], cards.Select(static card => card.textCount.Text));
        Assert.Equal((5, 1), (cards[0].targetCount, dealt));
    }

    /// <summary>
    /// Passes the game's callback to the test instead of playing anything. The timeout is ignored,
    /// so an advert stays open until the test answers it.
    /// </summary>
    private sealed class OneAdvert(Action<Action<bool>> asked) : IAds
    {
        public bool IsInitialized => true;
        public bool IsInterstitialLoaded => false;
        public bool isOverNoAdLevel => true;
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) => asked(rewardCallback);
        public void CancelRewardedAdLoadAndPlay() { }
    }

    [Fact]
    public void AKeyFromABattleIsKeptAndTheThirdStartsTheMachine()
    {
        Player.instance.SetKeys(3);
        PlayerProxy.Instance.create(1, 1, 1, 1, 14, PlayerProxy.Instance.curHand, GameMode.Play, BattleType.TargetPractice);
        BattleResultPanel panel = Open<BattleResultPanel>("UnPack/BattleResultPanel");
        panel.showWinOrLose(new PlayerShootParam { phase = ShootPhase.Gold, dropKey = true }, static () => { });
        World.Run(2);
        SlotMachineView machine = World.Scenes.FindComponent<SlotMachineView>()!;
        // The buttons of the result stay hidden while the machine is open, so the player cannot go
        // on beneath it; closing the machine brings them back.
        Assert.False(panel.Buttons.Active);
        machine.Escape();
        World.Step();
        Assert.True(panel.Buttons.Active);
    }

    /// <summary>
    /// It takes three keys and a victory. With two keys, or after a defeat, the way onward is
    /// called at once.
    /// </summary>
    [Theory]
    [InlineData(3, WinOrLose.Win, true), InlineData(2, WinOrLose.Win, false), InlineData(3, WinOrLose.Lose, false)]
    public void WhoBringsTheThirdKeyHomeMeetsTheMachineOnce(int keys, WinOrLose outcome, bool starts)
    {
        Player.instance.SetKeys(keys);
        PlayerProxy.Instance.shootParam = new PlayerShootParam { winLose = outcome, dropKey = true };
        int next = 0;
        SlotMachineView.OpenForKey(() => next++);
        Assert.Equal(starts ? 0 : 1, next);
        World.Run(1);
        // Where no machine was opened there is nothing to close, and the count must stay at 1 all
        // the same.
        World.Scenes.FindComponent<SlotMachineView>()?.Escape();
        World.Step();
        Assert.Equal(1, next);
        // Asking again after the same battle must not open the machine a second time: the action
        // runs at once, and the count goes from 1 to 2.
        SlotMachineView.OpenForKey(() => next++);
        Assert.Equal(2, next);
    }
}
