/*
 * Checks how a weapon's bullets are stored, restored by time, bought, and refilled by an advert.
 * The first tests work on Player.instance and BulletStock alone: Keep writes a count and the time
 * of the last restoration, and the stock is then brought up to date. The later ones open the
 * panels and lists over it and click through them. The player's record is the one shared state, so
 * a test has to set count, time and gold before it opens a panel that shows them.
 */
using Windage.Tests.Battle.Flow;
using Windage.Ui.Hud.Stock;
using Windage.Ui.Menus.Pause;

namespace Windage.Tests.Ui.Hud;

/// <summary>The bullets that weapons keep, and how they are filled.</summary>
public sealed class StockTests : BattleTest
{
    private static WeaponDefine Weapon => Tables.GetWeaponByid(1)!;
    private static int Stock => Player.instance.GetWeaponBulletCount(Weapon.id);

    private static void Keep(int bullets, int since)
    {
        Player.instance.SetWeaponOwn(Weapon.id);
        Player.instance.SetWeaponBulletCount(Weapon.id, bullets);
        // Moves the last restoration so many seconds into the past. A negative value puts it into
        // the future, as if the clock had been set back since.
        Player.instance.OnBulletsRestore(Weapon.id, Utils.timestamp - since);
    }

    // Two a minute, sixty at most.
    [Theory, InlineData(3, 100, 6), InlineData(3, 20, 3), InlineData(50, 100_000_000, 60)]
    public void BulletsComeBackWhileTheGameIsClosedAndAWaitThatHasBegunGoesOn(int had, int away, int has)
    {
        Keep(had, away);
        // One bullet takes 30 seconds. 100 seconds bring three and leave 10 over, so 3 becomes 6;
        // 20 seconds bring none; the longest absence stops at 60.
        BulletStock.CatchUp(Weapon);
        Assert.Equal(has, Stock);
        int waited = Utils.timestamp - Player.instance.GetRestoreTimestamp(Weapon.id);
        // The remainder of the wait has to survive, or frequent visits would keep a bullet from
        // ever arriving. Three seconds are allowed for the real clock to move during the test.
        Assert.InRange(waited, away % 30, away % 30 + 3);
        if (has == 60)
            return;
        Assert.InRange(BulletStock.Wait(Weapon), 1, 30);
        Keep(had, 30);
        // Wait doesn't only tell the time. A bullet that is due is added by the call itself, with
        // no CatchUp before it.
        Assert.Equal(0, BulletStock.Wait(Weapon));
        Assert.Equal(had + 1, Stock);
    }

    [Fact]
    public void AClockThatWasSetBackDelaysNoBulletByMoreThanItTakes()
    {
        Keep(3, since: -100_000);
        Assert.InRange(BulletStock.Wait(Weapon), 29, 30);
        // Set up again, because Wait may already have corrected the time. CatchUp has to bring it
        // back to now or earlier without giving a bullet for it.
        Keep(3, since: -100_000);
        BulletStock.CatchUp(Weapon);
        Assert.Equal((3, true), (Stock, Player.instance.GetRestoreTimestamp(Weapon.id) <= Utils.timestamp));
    }

    /// <summary>
    /// Twenty bullets are missing and cost 320, so 16 each. With 319 nothing may change: stock and
    /// gold stay, the callback is silent and the panel remains open.
    /// </summary>
    [Theory, InlineData(319, false), InlineData(320, true)]
    public void AStockIsFilledForItsExactPriceAndNeverOnCredit(int gold, bool isBought)
    {
        Keep(40, 0);
        Player.instance.SetDollars(gold, "test");
        bool told = false;
        BuyBulletsPanel panel = BuyBulletsPanel.Open(Weapon, Vector3.Zero, () => told = true)!;
        Assert.Equal(("320", "+20", "40/60"), (panel.priceText.Text, panel.bulletCountText.Text, panel.ammoCapacity.Text));
        panel.btnBuy.Click();
        Assert.Equal((isBought, isBought ? 60 : 40, isBought ? 0 : gold), (told, Stock, Player.instance.dollars));
        World.Run(1);
        Assert.Equal(isBought, panel.Object.IsDestroyed);
    }

    [Fact]
    public void AnEmptyWeaponOffersToBeFilledAndAFullOneIsTakenInHand()
    {
        Enter(1);
        Weapons list = new SceneObject("list").Add<Weapons>();
        DynamicWeaponItem row = Resources.Load<Template>("DevTools/StockPanel")!.Instantiate(list.Object).GetInChildren<DynamicWeaponItem>()!;
        // No bullets and a wait that has only just begun, so the row has to show the waiting time
        // in place of the stock.
        Keep(0, 0);
        row.onUpdateItem(0);
        Assert.Equal((false, true), (row.Stock.Active, row.Wait.Active));
        row.Require<Button>().Click();
        BuyBulletsPanel offer = World.Scenes.FindComponent<BuyBulletsPanel>()!;
        Player.instance.SetDollars(5000, "test");
        offer.btnBuy.Click();
        Assert.Equal((60, true), (row.remainingBullets, row.Stock.Active));
        // Buying from the row also takes the weapon in hand, without a second click on it.
        Assert.Equal(Weapon.id, Player.instance.GetWeaponInUse(list.weapon_Type));
        Assert.True(Until(() => !row.mask.Active));
    }

    [Fact]
    public void AnotherWeaponIsTakenWhileTheBattleStandsStill()
    {
        const int Other = 11;
        Enter(1);
        Player.instance.SetWeaponOwn(Weapon.id);
        SceneObject button = Battle.view.btn_weapon!;
        Battle.view.CheckSwitchWeaponIcon();
        // With one weapon there is nothing to switch to. The icon changes only when it is checked
        // again, hence the second call after the other weapon is owned.
        Assert.False(button.Active);
        Player.instance.SetWeaponOwn(Other);
        Battle.view.CheckSwitchWeaponIcon();
        Assert.True(button.Active);
        button.Require<Button>().Click();
        WeaponSysBattle list = World.Scenes.FindComponent<WeaponSysBattle>()!;
        Assert.Equal([Weapon.id, Other], list.owendWeaponList);
        World.Run(1);
        // The pause dialog comes over the list, and goes.
        Battle.view.pauseCtrl!.HoldAll(true);
        Battle.view.pauseCtrl.HoldAll(false);
        // The list holds the battle too. Letting go of the dialog's hold must not release that of
        // the list, or the battle would run behind it.
        Assert.True(Battle.view.pauseCtrl.Pause);
        list.Rows.Child(1).Require<Button>().Click();
        Assert.Equal(Other, Player.instance.GetWeaponInUse(list.weapon_Type));
        // What Escape would open otherwise lies behind the list.
        Assert.Single(World.Scenes.FindComponents<IAnswersEscape>()).Escape();
        World.Run(1);
        Assert.Equal((false, true), (Battle.view.pauseCtrl.Pause, list.Object.IsDestroyed));
    }

    /// <summary>
    /// All ten lent bullets are spent at first. A watched advert sets that to 0, counts one advert
    /// and closes the panel; one broken off leaves the ten spent, counts nothing and keeps the
    /// panel open.
    /// </summary>
    [Theory, InlineData(true, 0, 1), InlineData(false, 10, 0)]
    public void AWeaponOfTheDungeonIsFilledOnlyForAWatchedAdvert(bool isWatched, int spent, int adverts)
    {
        StateLinks.Instance.Ads = new Advert(isWatched);
        Player.instance.SetDungonBullet(Weapon.id, 10);
        bool told = false;
        DungonBulletsPanel panel = DungonBulletsPanel.OpenForAd(Weapon.id, Vector3.Zero, () => told = true)!;
        World.Step();
        panel.btnGet.Require<Button>().Click();
        World.Run(1);
        Assert.Equal((isWatched, isWatched, spent, adverts), (told, panel.Object.IsDestroyed, Player.instance.GetDungonBullet(Weapon.id), Player.instance.DungonAdCount));
    }

    private sealed class Advert(bool isWatched) : IAds
    {
        public bool IsInitialized => true;
        public bool IsInterstitialLoaded => true;
        public bool isOverNoAdLevel => false;
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) => rewardCallback(isWatched);
        public void CancelRewardedAdLoadAndPlay() { }
    }

    /// <summary>
    /// The least a row needs as its list: one weapon, its type, and a place for the selected row.
    /// </summary>
    private sealed class Weapons : Component, IWeaponList
    {
        public IReadOnlyList<int> owendWeaponList => [Weapon.id];
        public WeaponType weapon_Type => (WeaponType)Weapon.weaponType;
        [Hidden] public DynamicWeaponItem? Selected { get; set; }
    }
}
