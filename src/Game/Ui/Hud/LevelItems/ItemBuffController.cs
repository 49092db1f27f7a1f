/*
 * Shows the picture and level of an item in force and opens its bubble on a tap. InitData fills it
 * in; OnClickBtn passes this controller to ItemTipsController, which switches itemBtn on again
 * when the bubble closes.
 */
namespace Windage.Ui.Hud.LevelItems;

/// <summary>A level item that is in force. Tapped, it says what it does.</summary>
public sealed class ItemBuffController : Component, IItemBuff
{
    private const float Step = 0.3f, Larger = 1.2f;

    private static readonly Vector3 mTipsOffset_v = new(44, -80, 0);

    private int mItemId;

    [Child] public Image itemIcon { get; set; } = null!;

    /// <summary>Marks of the first and the second level.</summary>
    [Child] public SceneObject level1 { get; set; } = null!;
    [Child] public SceneObject level2 { get; set; } = null!;
    [Child] public Button itemBtn { get; set; } = null!;

    protected override void OnCreated()
    {
        (level1.Active, level2.Active) = (false, false);
        itemBtn.Clicked += OnClickBtn;
    }

    public void InitData(int itemID, string icon, int level, bool showEffect)
    {
        // An empty icon leaves everything as it was, the item's ID too.
        if (icon.Length == 0)
            return;
        mItemId = itemID;
        (itemIcon.Sprite, itemIcon.Object.Active) = (Items.Icon(icon), true);
        if (showEffect)
            Tween.Scale(itemIcon.Object, new Vector3(Larger), Step).Done(() => Tween.Scale(itemIcon.Object, Vector3.One, Step));
        if (level is 1 or 2)
            (level1.Active, level2.Active) = (level == 1, level == 2);
    }

    private void OnClickBtn()
    {
        if (mItemId < 1)
            return;
        // The bubble hangs two levels up, or on this object if there is no such parent, so the
        // place is turned into that object's local space. The button stays usable when no bubble
        // could be made.
        SceneObject screen = Object.Parent?.Parent ?? Object;
        itemBtn.Interactable = ItemTipsController.ShowItemTips(mItemId, screen, screen.ToLocal(Object.Position) + mTipsOffset_v, this) is null;
    }
}
