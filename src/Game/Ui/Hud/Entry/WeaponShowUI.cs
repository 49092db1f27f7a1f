/*
 * Adds the choice of level items to the weapon choice of WeaponPanel. OnEnter makes a cell for
 * each offered item; a tap turns it on or off, or opens the advert panel when the player has none,
 * and AdSelectItem then marks the item as chosen. OnEnterGuanKa hands weapon and items over,
 * closes the panel and broadcasts ShowPlay.
 */
using Windage.Ui.Hud.LevelItems;

namespace Windage.Ui.Hud.Entry;

/// <summary>The panel before a classic level: the player chooses a weapon and what he takes along, and enters.</summary>
[Panel(UITag.WeaponChoose)]
public sealed class WeaponShowUI : WeaponPanel
{
    private const int LevelText = 60013;
    private const string Cell = "NEW_Prefabs/article";

    private readonly List<WeaponShowUI_ItemUI> weaponShowUI_ItemUIArray = [];
    private AdBuyItemPanel? adBuyItemPanel;
    private SceneObject guadian = null!;
    private Label guankaIDTxt = null!;

    protected override string WishesPath => "WeaponShow/BottomBG/Wishes";

    public override void Init(SceneObject root)
    {
        base.Init(root);
        root.Bind("WeaponShow/BottomBG/btn_EnterGuanKa", OnEnterGuanKa);
        (guadian, guankaIDTxt) = (root["WeaponShow/BottomBG/Article"], root["WeaponShow/TopBG/parent/Text"].Require<Label>());
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        bool isTaught = LevelItemChoice.Teach(Level);
        // The cells must exist before the hand is shown, as it hangs on the first of them. With no
        // cell the pattern doesn't match and no hand appears.
        UpdateItemData(LevelItemChoice.OfferedBy(Level), $"{Level.realID}");
        // Who follows the hand to an item that he has chosen already takes it out again.
        if (isTaught && weaponShowUI_ItemUIArray is [{ state: not WeaponShowUI_ItemUI.State.Use } first, ..])
            FingerGuide.ShowGuideHand(first.root, Vector3.Zero, FingerGuide.FingerDirection.Right, isWorldPos: false);
        // Paired with the removal in OnExit; without that, every opening would add another
        // listener.
        EventBus.AddListener<int>(EnterLevelSelectItemCellCtrl.AdSelectItem, OnItemGot, permanent: true);
    }

    protected override void OnExit()
    {
        base.OnExit();
        EventBus.RemoveListener<int>(EnterLevelSelectItemCellCtrl.AdSelectItem, OnItemGot);
        FingerGuide.CloseGuid();
        if (adBuyItemPanel)
            adBuyItemPanel.Object.Destroy();
        adBuyItemPanel = null;
    }

    private void UpdateItemData(int[] ids, string level)
    {
        // The old cells go back first, since this runs at each opening and would otherwise add to
        // the last one's.
        foreach (WeaponShowUI_ItemUI old in weaponShowUI_ItemUIArray)
            Items.GiveBack(old.root);
        weaponShowUI_ItemUIArray.Clear();
        foreach (int id in ids)
        {
            if (Items.Take("article", Cell, guadian) is not { } made)
                break;
            WeaponShowUI_ItemUI cell = new(made, OnListenItemClick) { ID = id };
            cell.InitData(Items.Icon(LevelItemManager.GetLevelItemsByID(id).itemIcon), Player.instance.GetLevelItemCountByID(id));
            // InitData has just set the state from the count, so an item chosen earlier is marked
            // again only if some are left. With a count of 2 it becomes Use; with 0 it stays None,
            // even if it is in the list.
            if (cell.state == WeaponShowUI_ItemUI.State.NoUse && BattleDataSource.Instance.curPlayer?.levelItemIDList?.Contains(id) == true)
                cell.state = WeaponShowUI_ItemUI.State.Use;
            weaponShowUI_ItemUIArray.Add(cell);
        }
        guadian.Active = weaponShowUI_ItemUIArray.Count > 0;
        guankaIDTxt.Text = $"{Texts.GetLanguage(LevelText)} {level}";
    }

    /// <summary>An item that the player lacks can be had for an advert.</summary>
    private void OnListenItemClick(WeaponShowUI_ItemUI cell)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        FingerGuide.CloseGuid();
        if (cell.state == WeaponShowUI_ItemUI.State.None)
        {
            // A panel made earlier is used again while it still exists. If the template can't be
            // loaded, the tap does nothing more.
            adBuyItemPanel = adBuyItemPanel ? adBuyItemPanel : Resources.Load<Template>("UnPack/AdBuyItemPanel")?.Instantiate(UIBaseController.Instance!.GetLayerTransform(UILayer.Popup)).Get<AdBuyItemPanel>();
            adBuyItemPanel?.ShowADItem(cell.ID);
            return;
        }
        // Only NoUse and Use get here, so this is a plain switch between the two.
        cell.state = cell.state == WeaponShowUI_ItemUI.State.Use ? WeaponShowUI_ItemUI.State.NoUse : WeaponShowUI_ItemUI.State.Use;
        if (cell.state == WeaponShowUI_ItemUI.State.Use)
            AlertTips(cell.ID);
    }

    private void OnItemGot(int id)
    {
        // An item that has no cell here is passed over.
        if (weaponShowUI_ItemUIArray.Find(cell => cell.ID == id) is { } cell)
            cell.state = WeaponShowUI_ItemUI.State.Use;
    }

    /// <summary>Says what a chosen item does.</summary>
    private static void AlertTips(int id) => StateLinks.Instance.ShowTips(Texts.GetLanguage(LevelItemManager.GetLevelItemsByID(id).itemDesc));

    private void TakeItems()
    {
        List<int> taken = [.. weaponShowUI_ItemUIArray.Where(static cell => cell.state == WeaponShowUI_ItemUI.State.Use).Select(static cell => cell.ID)];
        // Reported before the next step, so that only what was chosen on this panel is in the
        // list.
        LevelItemChoice.Report(Level, taken);
        // What he has brought besides stays with him.
        taken.AddRange((PlayerProxy.Instance.param.levelItemIDList ?? []).Where(static id => Array.IndexOf(Level.requireItems, id) < 0));
        PlayerProxy.Instance.TakeItems(taken);
        if (BattleDataSource.Instance.curPlayer is { } player)
            player.levelItemIDList = taken;
    }

    private void OnEnterGuanKa()
    {
        // Read before the panel closes, because OnExit destroys the controller. Without a weapon
        // the level begins all the same, with no switch.
        if (battleUI_WeaponShowControll.weaponDefine is { } weapon)
            BattleDataSource.Instance.SwitchWeapon(weapon.id);
        TakeItems();
        // A second tap would skip what follows.
        BattleDataSource.Close(UITag.WeaponChoose);
        EventBus.Broadcast(FieldManager.ShowPlay);
    }
}
