/*
 * Opens the panels that come before a level and works them with taps: choosing a weapon, the power
 * a hunt asks for, picking items and the slow motion an item brings. Open sets the current level,
 * its weapon kind and its conditions, then opens the panel through BattleDataSource and returns
 * its object from the normal layer. The tests change tables and player data before that call, so
 * the panel is built from them.
 */
using Windage.Tests.Battle.Flow;
using Windage.Ui.Hud.LevelItems;

namespace Windage.Tests.Ui.Hud;

/// <summary>The panels before a level.</summary>
public sealed class EntryTests : BattleTest
{
    private int ledOn;

    public EntryTests()
    {
        UIMainController.Ensure();
        // Counts how often play is announced, so a test can tell that one tap led on exactly once.
        EventBus.AddListener(FieldManager.ShowPlay, () => ledOn++);
    }

    private static SceneObject Open(int level, UITag panel, string name)
    {
        // The level, the weapon kind and the conditions are in place before the panel opens, so it
        // doesn't start from those of an earlier level.
        Global.currLevel = level;
        WeaponAttributeData.instance.currentUseWeaponType = (WeaponType)Tables.GetLevelByID(level)!.fittedWeapon;
        ConditionManager.Instance.InitCondition(Tables.GetLevelConditionByID(level));
        Assert.True(BattleDataSource.Open(panel));
        return UIBaseController.Instance!.GetLayerTransform(UILayer.Noraml)[$"{name}(Clone)"];
    }

    [Fact]
    public void TheArrowsChooseAmongTheWeaponsOfTheLevelsKind()
    {
        foreach (int weapon in (ReadOnlySpan<int>)[1, 11])
            Player.instance.SetWeaponOwn(weapon);
        Player.instance.SetWeaponInUse(1);
        SceneObject panel = Open(1, UITag.WeaponChoose, "WeaponShowPanel");
        Button left = panel["WeaponShow/btn_Left"].Require<Button>(), right = panel["WeaponShow/btn_Right"].Require<Button>();
        // Both arrows are locked at first. After 1.1 seconds only the right one opens, as weapon 1
        // is the first of the two owned.
        Assert.False(left.Interactable || right.Interactable);
        World.Run(1.1f);
        Assert.Equal((false, true), (left.Interactable, right.Interactable));
        right.Click();
        // The choice is stored at the click; the change on screen gets another 1.1 seconds, after
        // which a single model may be left.
        Assert.Equal(11, Player.instance.GetWeaponInUse(WeaponType.Riflt_Range));
        World.Run(1.1f);
        Assert.Equal(1, panel["WeaponShow/WeaponPoint"].ChildCount);
        Assert.True(UiTouch.Tap(panel["WeaponShow/BottomBG/btn_EnterGuanKa"]));
        Assert.Equal((1, false), (ledOn, UIBaseController.Instance!.IsOpen(UITag.WeaponChoose)));
    }

    [Theory, InlineData(10, true), InlineData(5000, false)]
    public void AHuntLetsOnlyStrongEnoughWeaponsIn(float wishedPower, bool isLetIn)
    {
        LevelDefine level = Tables.GetLevelByID(10001)!;
        // The wished power is the first value: 10 is within the weapon's reach and 5000 is not.
        level.AttributeValueData = [wishedPower, 1];
        SceneObject panel = Open(10001, UITag.WeaponWarn, "WeaponPropertyPanel");
        World.Step();
        Assert.True(UiTouch.Tap(panel["WeaponShow/BottomBG/btn_Enter"]));
        UIBaseController panels = UIBaseController.Instance!;
        Assert.Equal((isLetIn, !isLetIn), (panels.IsOpen(UITag.HuntTaskUIPanel), panels.IsOpen(UITag.GragdeTip)));
        // A refusal leaves the warning open beneath the tip, while a weapon that is let in closes
        // it.
        Assert.Equal(!isLetIn, panels.IsOpen(UITag.WeaponWarn));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void TheHandPointsAtAnItemUntilItIsChosen(bool isChosen)
    {
        // With the required items already in the player's list there is nothing left to point at,
        // so no hand appears.
        BattleDataSource.Instance.curPlayer = new BattlePlayerInfo { levelItemIDList = isChosen ? [.. Tables.GetLevelByID(17)!.requireItems] : [] };
        SceneObject panel = Open(17, UITag.WeaponChoose, "WeaponShowPanel");
        World.Step();
        Assert.Equal(!isChosen, panel.FindDeep("FingerGuide(Clone)") is not null);
    }

    [Fact]
    public void AnItemThatIsChosenGoesAlongAndOneForAnAdvertIsChosenAtOnce()
    {
        // The cells follow this order, so child 0 is item 4 and child 1 is item 1.
        Tables.GetLevelByID(17)!.requireItems = [4, 1];
        BattleDataSource.Instance.curPlayer = new BattlePlayerInfo();
        SceneObject panel = Open(17, UITag.WeaponChoose, "WeaponShowPanel"), cells = panel["WeaponShow/BottomBG/Article"];
        World.Step();
        // The first ones are a gift; of the other there is none.
        Assert.Equal((2, 0), (Player.instance.GetLevelItemCountByID(4), Player.instance.GetLevelItemCountByID(1)));
        Assert.True(UiTouch.Tap(cells.Child(0)));
        Assert.True(UiTouch.Tap(cells.Child(1)));
        World.Step();
        AdBuyItemPanel offer = UIBaseController.Instance!.GetLayerTransform(UILayer.Popup).GetInChildren<AdBuyItemPanel>()!;
        // Plays the part of a watched advert: the item is added first, then its id is broadcast.
        // Item 1 has to be chosen by that alone, without another tap on its cell.
        Player.instance.AddLevelItem(1, 1);
        EventBus.Broadcast(EnterLevelSelectItemCellCtrl.AdSelectItem, 1);
        offer.closebtn.Click();
        Assert.True(UiTouch.Tap(panel["WeaponShow/BottomBG/btn_EnterGuanKa"]));
        // The chosen items must reach both the battle's player and the stored run, in the order
        // they were chosen.
        Assert.Equal([4, 1], BattleDataSource.Instance.curPlayer.levelItemIDList!);
        Assert.Equal([4, 1], PlayerProxy.Instance.param.levelItemIDList!);
    }

    [Fact]
    public void SlowMotionIsOverAfterItsSecondsButNotDuringAPause()
    {
        int over = 0;
        // The event adds its speed and the callback adds 10, so a total of 11 shows both ends in
        // one number.
        EventBus.AddListener<float>("CANCEL_ANIM_SLOW_DOWN", speed => over += (int)speed);
        EnterLevelSelectItemCellCtrl cell = Resources.Load<Template>("UnPack/ItemCell")!.Instantiate().Require<EnterLevelSelectItemCellCtrl>();
        cell.InitDataInBattle(4, _ => cell.CountDown(() => over += 10));
        World.Run(10);
        cell.OnPause(true);
        World.Run(20);
        cell.OnPause(false);
        // 30 seconds have gone by, but the 20 of the pause don't count. The 8 that follow bring
        // the running time to 18, by which the item must be over and its cell hidden.
        Assert.Equal(0, over);
        World.Run(8);
        Assert.Equal((11, false), (over, cell.Object.Active));
    }
}
