/*
 * Tests the weapon shop in two ways: straight on its model, WeaponShopData, and by taps on the
 * pages that show it. Model tests pick a weapon with Choose and then buy, equip or upgrade on the
 * shop field. Tests by finger call Enter, which opens the shop scene and waits for a panel, and
 * then tap buttons found by path, with steps between taps so that the next page or popup can come
 * up. The constructor prepares price, entry point and chapter before the model is fetched.
 */
using Windage.Tests.Profile;
using Windage.Ui.Shop;

namespace Windage.Tests.Ui.Shop;

/// <summary>The arsenal, by its model and by the finger.</summary>
public sealed class ArsenalTests : ProfileTest
{
    private readonly WeaponShopData shop;

    public ArsenalTests()
    {
        // A level brings it; here it is for sale.
        DataManager.Instance.csvData.GetWeaponByid(11)!.price = 1200;
        new SceneObject("Global").Add<ShopEntry>();
        GlobalDataSource.Instance.chapter = 1;
        shop = (WeaponShopData)BattleDataSource.Instance.GetWeaponShopData()!;
        // With no listener, a change of panelState in the model tests opens no page.
        shop.panelStateChangeEvent = null;
    }

    private WeaponData Choose(PanelState shelf, int weapon)
    {
        // The shelf comes first, because GetWeaponDataList without an argument lists the current
        // one. A weapon that is not on that shelf gives index -1.
        shop.panelState = shelf;
        shop.currentWeaponIndex = shop.GetWeaponDataList().ToList().FindIndex(w => w.weaponID == weapon);
        return shop.GetCurrentWeaponData();
    }

    [Theory]
    [InlineData(1, 1, false)]
    [InlineData(0, 1, true)]
    [InlineData(0, 0.7f, true)]
    public void AWeaponIsPaidForOnceAndOnlyByWhoCan(int short1, float share, bool isBought)
    {
        DataManager.Instance.csvData.GetWeaponByid(11)!.actualProportion = share;
        // A new model is made after the share is set, so that its weapons are built from the
        // changed row.
        WeaponData weapon = new WeaponShopData().GetWeaponDataList(0).Cast<WeaponData>().First(w => w.weaponID == 11);
        weapon.isTakeProportion = true;
        int price = weapon.GetCoinValue(CostData.CurrencyType.Gold);
        // The reduced price may be rounded down by up to 100 and must be a multiple of 5. A cost
        // of 1200 at a share of 0.7 may thus come to anything from 740 to 840.
        Assert.InRange(price, weapon.currentCost[0].value * share - 100, weapon.currentCost[0].value * share);
        Assert.Equal(0, price % 5);

        Choose(PanelState.RangeSniper, 11);
        int full = shop.GetCurrentWeaponData().GetCoinValue(CostData.CurrencyType.Gold);
        // short1 is how much gold is lacking: 1 leaves the player just under the price, 0 gives
        // the exact sum.
        Player.SetDollars(full - short1, "test");
        Assert.Equal(isBought, shop.BuyWeapon(CostData.CurrencyType.Gold));
        Assert.Equal((isBought, isBought ? 0 : full - short1), (Player.IsWeaponOwn(11), Player.dollars));
        // A second try fails in all three cases, and the player has either no gold left or one too
        // little.
        Assert.False(shop.BuyWeapon(CostData.CurrencyType.Gold));
    }

    [Fact]
    public void OnlyWhatIsSoldStandsInTheWindowForLess()
    {
        IReadOnlyList<IWeaponShopEntry> cheaper = shop.canBuyDiscountWeaponList;
        // Assert.All passes on an empty list, so this line makes sure that there is something to
        // check.
        Assert.NotEmpty(cheaper);
        Assert.All(cheaper, static weapon => Assert.True(((WeaponData)weapon).GetCoinValue(CostData.CurrencyType.Gold) > 0, $"nobody can buy weapon {weapon.weaponID}"));
    }

    [Fact]
    public void OneWeaponOfAShelfIsInUse()
    {
        Player.SetWeaponOwn(11);
        // The state is set by hand, since the model was fetched before the player got the weapon.
        Choose(PanelState.RangeSniper, 11).weaponState = ShopWeaponState.CanEquipped;
        shop.EquipWeapon();
        Assert.Equal(11, Player.GetWeaponInUse(WeaponType.Riflt_Range));
        // Equipping must also release the weapon that was in use on this shelf, or two would be
        // marked.
        Assert.Single(shop.GetWeaponDataList(), w => w.weaponState == ShopWeaponState.Equipped);
    }

    [Fact]
    public void AnUpgradeRaisesWhatBattlesUseUntilNothingIsLeft()
    {
        Choose(PanelState.RangeSniper, 1);
        shop.EnterPanel(PanelState.Upgrade);
        float before = Windage.Profile.WeaponAttributeData.instance.GetWeaponAttributeValue(1, AttributeType.Hurt);
        // Gain and cost are those of the coming step, so they are read before the upgrade; entry 0
        // is compared with the Hurt value below.
        float gain = shop.GetUpgradeData(out CostData[] costs)[0];
        Player.SetDollars(costs[0].value - 1, "test");
        Assert.False(shop.Upgrade(CostData.CurrencyType.Gold));
        Player.SetDollars(1_000_000, "test");
        Assert.True(shop.Upgrade(CostData.CurrencyType.Gold));
        Assert.Equal(1_000_000 - costs[0].value, Player.dollars);
        Assert.Equal(before + gain, Windage.Profile.WeaponAttributeData.instance.GetWeaponAttributeValue(1, AttributeType.Hurt), 0.01f);
        // The loop ends at the first refusal, which might also mean that the gold ran out; the
        // assertion after it tells the two apart.
        while (shop.Upgrade(CostData.CurrencyType.Gold)) { }
        Assert.True(shop.UpgradeItemIsOver);
    }

    private (SceneObject Pages, SceneObject Pops) Enter(PanelState page, UITag panel)
    {
        BattleDataSource.Instance.EnterShop(isFromLobby: true, () => page, static () => true);
        // The panel opens some ticks after the call, so its layers are fetched only once it is
        // there.
        Assert.True(Until(() => UIBaseController.Instance?.IsOpen(panel) == true));
        World.Step(2);
        return (UIBaseController.Instance!.GetLayerTransform(UILayer.Noraml), UIBaseController.Instance.GetLayerTransform(UILayer.Popup));
    }

    [Fact]
    public void TheWeaponInTheWindowCostsLessAndStaysThereOnceTaken()
    {
        GlobalDataSource.Instance.chapter = 99;
        Player.SetDollars(500_000, "test");
        // The model is asked for anew at each call, since the shop is entered twice in this test.
        WeaponData Shown() => ((WeaponShopData)BattleDataSource.Instance.GetWeaponShopData()!).GetCurrentWeaponData();
        var (pages, pops) = Enter(PanelState.Main, UITag.WeaponMainUIPanel);
        int price = Shown().GetCoinValue(CostData.CurrencyType.Gold);
        Assert.InRange(price, 1, Shown().currentCost[0].value - 1);
        Assert.True(UiTouch.Tap(pages["WeaponMainUIPanel(Clone)/BackBtn"]));
        World.Step(2);
        (pages, pops) = Enter(PanelState.Main, UITag.WeaponMainUIPanel);
        SceneObject front = pages["WeaponMainUIPanel(Clone)"];
        WeaponData shown = Shown();
        // Leaving and coming back must not change the price on offer.
        Assert.Equal(price, shown.GetCoinValue(CostData.CurrencyType.Gold));

        Assert.True(UiTouch.Tap(front["GreenBtn"]));
        World.Step(2);
        Assert.True(UiTouch.Tap(pops["WeaponBuyPop(Clone)/Image/DetermineBtn"]));
        World.Step(2);
        Assert.True(UiTouch.Tap(pages["WeaponEquipPop(Clone)/EquipBtn"]));
        World.Step(2);
        // The reduced price is what is paid, not the full cost.
        Assert.Equal((500_000 - price, true), (Player.dollars, Player.IsWeaponInUse(shown.weaponID)));
        // The page was found before the purchase and must follow it: same weapon, now marked as
        // equipped and no longer for sale.
        Assert.Equal((shown.name, true, false), (front["WeaponName"].Require<Label>().Text, front["EquippedBtn"].Active, front["GreenBtn"].Active));
        Assert.Contains(shown.name, new[] { "ShootingSniperBtn", "ShootingShotBtn", "HuntSniperBtn" }.Select(shelf => front[shelf]["Name"].Require<Label>().Text));
    }

    [Fact]
    public void APageThatWasLeftAtOnceDoesNotOpenLate()
    {
        var (pages, _) = Enter(PanelState.Main, UITag.WeaponMainUIPanel);
        Assert.True(UiTouch.Tap(pages["WeaponMainUIPanel(Clone)/ShootingSniperBtn"]));
        // No step lies between tap and GoBack, so the page is still on its way when it is called
        // off. A second later it must not have appeared.
        UIBaseController.Instance!.GoBack();
        World.Run(1);
        Assert.True(UIBaseController.Instance.IsOpen(UITag.WeaponMainUIPanel));
    }

    [Fact]
    public void WhatIsPressedWhileAPageTurnsIsNotDoneToAnotherWeapon()
    {
        var (pages, _) = Enter(PanelState.RangeSniper, UITag.WeaponChooseUIPanel);
        Assert.True(UiTouch.Tap(pages["WeaponChooseUIPanel(Clone)/YellowBtn"]));
        // The result of these two taps is not asserted, as they may hit nothing while the page
        // turns. What matters is that weapon 1 stays the current one, though the second row was
        // touched.
        UiTouch.Tap(pages["WeaponChooseUIPanel(Clone)/WeaponList/Viewport/Content"].Child(1));
        UiTouch.Tap(pages["WeaponChooseUIPanel(Clone)/YellowBtn"]);
        World.Run(0.5f);
        Assert.True(UIBaseController.Instance!.IsOpen(UITag.WeaponUpgradeUIPanel));
        Assert.Equal(1, ((WeaponShopData)BattleDataSource.Instance.GetWeaponShopData()!).GetCurrentWeaponData().weaponID);
        Assert.True(UiTouch.Tap(pages["WeaponUpgradeUIPanel(Clone)/BackBtn"]));
        World.Run(0.5f);
        Assert.True(UIBaseController.Instance.IsOpen(UITag.WeaponChooseUIPanel));
    }

    [Fact]
    public void AFingerBuysAWeaponAndTakesIt()
    {
        Player.SetDollars(50_000, "test");
        var (pages, pops) = Enter(PanelState.RangeSniper, UITag.WeaponChooseUIPanel);
        // The second row of this shelf holds weapon 11, which the constructor put up for sale.
        Assert.True(UiTouch.Tap(pages["WeaponChooseUIPanel(Clone)/WeaponList/Viewport/Content"].Child(1)));
        World.Step(2);
        Assert.True(UiTouch.Tap(pages["WeaponChooseUIPanel(Clone)/GoldBuyBtn"]));
        World.Step(2);
        Assert.True(UiTouch.Tap(pops["WeaponBuyPop(Clone)/Image/DetermineBtn"]));
        World.Step(2);
        Assert.True(UiTouch.Tap(pages["WeaponEquipPop(Clone)/EquipBtn"]));
        Assert.True(Until(static () => UIBaseController.Instance!.IsOpen(UITag.WeaponChooseUIPanel)));
        Assert.Equal(11, Player.GetWeaponInUse(WeaponType.Riflt_Range));
        Assert.True(UiTouch.Tap(pages["WeaponChooseUIPanel(Clone)/BackBtn"]));
        World.Step(2);
        // Leaving the shop must unload its scene as well.
        Assert.DoesNotContain(World.Scenes.Loaded, static s => s.Name == "Arsenal upgrade");
    }
}
