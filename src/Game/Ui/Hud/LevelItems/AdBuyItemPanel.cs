/*
 * Offers one level item in return for an advert. ShowADItem notes the item's ID and opens the
 * panel; the advert's answer is reported either way, and a watched one leads to AdSuccess, which
 * adds the item and tells its cell. Between Asked and Over, closebtn.Interactable is false and
 * serves as the lock for both ways to close by hand.
 */
namespace Windage.Ui.Hud.LevelItems;

/// <summary>Lies over a panel before a level: one item for an advert.</summary>
public sealed class AdBuyItemPanel : Component
{
    private int mItemID;

    [Child("Dialog/Card/Words")] public Label descript { get; set; } = null!;
    [Child("Dialog/Card/Name")] public Label itemName { get; set; } = null!;
    [Child("Dialog/Card/Icon")] public Image itemicon { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button closebtn { get; set; } = null!;
    [Child("Dialog/Card/Watch")] public RewardedAdButton playAdBtn { get; set; } = null!;

    protected override void OnCreated()
    {
        closebtn.Clicked += CloseAD;
        Object["Dialog/Shade"].Add<Button>().Clicked += () =>
        {
            if (closebtn.Interactable)
                CloseAD();
        };
        playAdBtn.Asked += () => closebtn.Interactable = false;
        playAdBtn.Over += () => closebtn.Interactable = true;
        playAdBtn.Answered += watched =>
        {
            BattleLinks.Instance.Reports.OnWatchLevelItemAD(mItemID, Global.currLevel);
            if (watched)
                AdSuccess();
        };
    }

    public void ShowADItem(int itemID)
    {
        LevelItemsDefine item = LevelItemManager.GetLevelItemsByID(mItemID = itemID);
        (itemName.Text, itemicon.Sprite) = (Texts.GetLanguage(item.itemName), Items.Icon(item.itemIcon));
        descript.Text = $"{Texts.GetLanguage(item.itemDesc)}\n{Texts.GetLanguage(70004)}";
        Object.Active = true;
        BattleLinks.Instance.Reports.OnOpenLevelItemViewAD(itemID, Global.currLevel);
    }

    private void AdSuccess()
    {
        // The item is added before the broadcast, because the cell reads the player's count again
        // when it hears it. CloseAD comes last, as it sets mItemID to 0.
        Player.instance.AddLevelItem(mItemID, 1);
        EventBus.Broadcast(EnterLevelSelectItemCellCtrl.AdSelectItem, mItemID);
        CloseAD();
    }

    private void CloseAD()
    {
        mItemID = 0;
        Object.Active = false;
    }
}
