using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Ui;
using Windage.Ui.Hud;
using Windage.Ui.Hud.LevelItems;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Entry;

/// <summary>The card before a level with what can be taken along, and a reel that brings a weapon or more gold for this level.</summary>
public sealed class EnterViewPanelForUseItem : EnterViewPanel
{
    /// <summary>From this level on there is a reel; there it turns for nothing.</summary>
    private const int getAwardLevel = 13;

    private readonly List<EnterLevelSelectItemCellCtrl> mItemCtrlList = [];
    private AdBuyItemPanel? adBuyItemPanel;

    [Child("Dialog/Card/itemUseList")] public SceneObject itemUseList { get; set; } = null!;
    [Child("Dialog/Card/Draw")] public RandomDrawManager randomManager { get; set; } = null!;
    [Child("Dialog/Card/Draw/btnFree")] public Button btnFree { get; set; } = null!;
    [Child("Dialog/Card/Draw/btnAD")] public RewardedAdButton btnAD { get; set; } = null!;
    [Child("Dialog/Card/Draw/goUnlock")] public SceneObject goUnlock { get; set; } = null!;

    /// <summary>Says for how long the prize is his.</summary>
    [Child("Dialog/Card/Draw/Yours")] public SceneObject yours { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        btnFree.Clicked += AdSuccess;
        btnAD.Answered += watched =>
        {
            if (watched)
                AdSuccess();
        };
        EventBus.AddListener<int>(EnterLevelSelectItemCellCtrl.ViewAdForItem, OpenAdBuyItemPanel, permanent: true);
        EventBus.AddListener(EnterLevelSelectItemCellCtrl.CloseGuide, SelectItemCloseGuide, permanent: true);
        EventBus.AddListener(RandomDrawManager.CloseRoll, RandomAnimationComplete, permanent: true);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<int>(EnterLevelSelectItemCellCtrl.ViewAdForItem, OpenAdBuyItemPanel);
        EventBus.RemoveListener(EnterLevelSelectItemCellCtrl.CloseGuide, SelectItemCloseGuide);
        EventBus.RemoveListener(RandomDrawManager.CloseRoll, RandomAnimationComplete);
        SelectItemCloseGuide();
    }

    public override void showEnterView(StageWrapperData wrapperData, Action<StageWrapperData> worker)
    {
        base.showEnterView(wrapperData, worker);
        LevelDefine? level = wrapperData.level;
        randomManager.Object.Active = level is not null;
        if (level is null)
            return;
        randomManager.SetExhibitionInfo(level);
        btnFree.Object.Active = level.ID == getAwardLevel;
        btnAD.Object.Active = level.ID > getAwardLevel;
        goUnlock.Active = level.ID < getAwardLevel;
        goUnlock["Text"].Require<Label>().Text = $"{Texts.GetLanguage(60013)} {getAwardLevel}";
        ShowUseItem(level);
    }

    private void ShowUseItem(LevelDefine level)
    {
        bool isTaught = LevelItemChoice.Teach(level);
        foreach (int id in level.requireItems)
        {
            if (Resources.Load<Template>("UnPack/ItemCell")?.Instantiate(itemUseList).Get<EnterLevelSelectItemCellCtrl>() is not { } cell)
                return;
            cell.InitData(id);
            mItemCtrlList.Add(cell);
        }
        if (isTaught && mItemCtrlList is [var first, ..])
            FingerGuide.ShowGuideHand(first.Object, Vector3.Zero, FingerGuide.FingerDirection.Right, isWorldPos: false);
    }

    private static void SelectItemCloseGuide() => FingerGuide.CloseGuid();

    private void OpenAdBuyItemPanel(int itemID)
    {
        adBuyItemPanel = adBuyItemPanel ? adBuyItemPanel : Resources.Load<Template>("UnPack/AdBuyItemPanel")?.Instantiate(Object).Get<AdBuyItemPanel>();
        adBuyItemPanel?.ShowADItem(itemID);
    }

    /// <summary>The reel turns; nobody goes in before it stands.</summary>
    private void AdSuccess()
    {
        btnFree.Object.Active = btnAD.Object.Active = btnPlay.Interactable = false;
        BattleLinks.Instance.UpdateTaskPrograss(TaskConditionType.WatchRollerAD, 0);
        randomManager.PlayRandomAni();
    }

    private void RandomAnimationComplete()
    {
        btnPlay.Interactable = yours.Active = true;
        if (mWrapperData?.level is { } level)
            ShowRecommandInfo(level);
    }

    protected override void TakeItems(StageWrapperData entry)
    {
        entry.levelItemList = [.. mItemCtrlList.Where(static cell => cell.selectItemID > 0).Select(static cell => cell.selectItemID).Distinct()];
        if (entry.level is { } level)
            LevelItemChoice.Report(level, entry.levelItemList);
    }
}
