/*
 * Adds to the card a row of cells, one for each item the level lists, and hands the chosen ones on
 * with the entry. showEnterView fills the row or closes the gap it would leave. The cells speak to
 * the card over the EventBus, to ask for an advert or to end the finger guide. On the way in,
 * EnterViewPanel.OnEnterLevel calls TakeItems before the loader, so the loader finds levelItemList
 * set.
 */
using Windage.Ui.Hud;
using Windage.Ui.Hud.LevelItems;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Entry;

/// <summary>The card before a level with what can be taken along.</summary>
public sealed class EnterViewPanelForUseItem : EnterViewPanel
{
    private readonly List<EnterLevelSelectItemCellCtrl> mItemCtrlList = [];
    private AdBuyItemPanel? adBuyItemPanel;

    [Child("Dialog/Card/itemUseList")] public SceneObject itemUseList { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        EventBus.AddListener<int>(EnterLevelSelectItemCellCtrl.ViewAdForItem, OpenAdBuyItemPanel, permanent: true);
        EventBus.AddListener(EnterLevelSelectItemCellCtrl.CloseGuide, SelectItemCloseGuide, permanent: true);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventBus.RemoveListener<int>(EnterLevelSelectItemCellCtrl.ViewAdForItem, OpenAdBuyItemPanel);
        EventBus.RemoveListener(EnterLevelSelectItemCellCtrl.CloseGuide, SelectItemCloseGuide);
        // Takes the pointing hand away when the card goes before a cell has asked for that.
        SelectItemCloseGuide();
    }

    public override void showEnterView(StageWrapperData wrapperData, Action<StageWrapperData> worker)
    {
        base.showEnterView(wrapperData, worker);
        // A weapon's stage has no level and takes the same way as an empty list: the card shrinks
        // by the row's height.
        if (wrapperData.level is { requireItems.Length: > 0 } level)
            ShowUseItem(level);
        else
            CloseUp(itemUseList);
    }

    private void ShowUseItem(LevelDefine level)
    {
        bool isTaught = LevelItemChoice.Teach(level);
        foreach (int id in level.requireItems)
        {
            // Without the template the row ends here, and no hand is shown.
            if (Resources.Load<Template>("UnPack/ItemCell")?.Instantiate(itemUseList).Get<EnterLevelSelectItemCellCtrl>() is not { } cell)
                return;
            cell.InitData(id);
            // The count before Add is the cell's index: three items are placed as 0, 1 and 2 of 3.
            ShootView.PlaceItem(cell.Object, mItemCtrlList.Count, level.requireItems.Length);
            mItemCtrlList.Add(cell);
        }
        if (isTaught && mItemCtrlList is [var first, ..])
            FingerGuide.ShowGuideHand(first.Object, Vector3.Zero, FingerGuide.FingerDirection.Right, isWorldPos: false);
    }

    private static void SelectItemCloseGuide() => FingerGuide.CloseGuid();

    private void OpenAdBuyItemPanel(int itemID)
    {
        // Made at the first request and used again as long as it is there.
        adBuyItemPanel = adBuyItemPanel ? adBuyItemPanel : Resources.Load<Template>("UnPack/AdBuyItemPanel")?.Instantiate(Object).Get<AdBuyItemPanel>();
        adBuyItemPanel?.ShowADItem(itemID);
    }

    protected override void TakeItems(StageWrapperData entry)
    {
        // A cell with no ID above 0 has nothing chosen, and an item chosen twice goes along once:
        // 0, 4, 4 becomes just 4.
        entry.levelItemList = [.. mItemCtrlList.Where(static cell => cell.selectItemID > 0).Select(static cell => cell.selectItemID).Distinct()];
        if (entry.level is { } level)
            LevelItemChoice.Report(level, entry.levelItemList);
    }
}
