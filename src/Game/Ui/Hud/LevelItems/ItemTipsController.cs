/*
 * Opens and closes the bubble for one level item. ShowItemTips builds and places it, and hands
 * SetItemDesc the text and the ItemBuffController that was tapped; a tap on maskBtn runs
 * OnclickClose, which gives that controller its button back and destroys the bubble.
 */
namespace Windage.Ui.Hud.LevelItems;

/// <summary>The bubble that says what a level item does. A tap anywhere closes it.</summary>
public sealed class ItemTipsController : Component
{
    private ItemBuffController? mItemBuff;

    [Child] public Button maskBtn { get; set; } = null!;
    [Child("bg/message")] public Label message { get; set; } = null!;

    /// <summary>None without its template.</summary>
    public static ItemTipsController? ShowItemTips(int itemID, SceneObject parent, Vector3 position, ItemBuffController item)
    {
        if (Resources.Load<Template>("UnPack/Dungeon/ItemTips")?.Instantiate(parent) is not { } made || made.Get<ItemTipsController>() is not { } tips)
            return null;
        made.LocalPosition = position;
        tips.SetItemDesc(LevelItemManager.GetLevelItemsByID(itemID).itemDesc, item);
        return tips;
    }

    public void SetItemDesc([TextId] int text, ItemBuffController item) => (message.Text, mItemBuff) = (Texts.GetLanguage(text), item);

    protected override void OnStart() => maskBtn.Clicked += OnclickClose;

    public void OnclickClose()
    {
        // The item may be gone before its bubble, so its button is touched only while it is there.
        if (mItemBuff)
            mItemBuff.itemBtn.Interactable = true;
        Object.Destroy();
    }
}
