/*
 * One cell with two uses, told apart by mBtnAndMsgBlock. InitData readies it for the time before a
 * level: a tap toggles the choice, or asks for an advert when the player has none, and
 * AdSelectItem chooses it once the advert has paid. InitDataInBattle blocks both and pops the cell
 * in, then hands the item to its caller. CountDown is driven by Tick and ends in ShowTime, which
 * shrinks the cell and calls back. Take has to run before anything that reads mItemData.
 */
namespace Windage.Ui.Hud.LevelItems;

/// <summary>A level item: before a level it can be chosen, or had for an advert; in battle it pops up, goes to what it changes, and counts down while it acts.</summary>
public sealed class EnterLevelSelectItemCellCtrl : Component, ILevelItemCell
{
    /// <summary>An advert has brought one: the cell of that item is chosen.</summary>
    public const string AdSelectItem = "ADSelectItem";

    /// <summary>The player has none and wants one.</summary>
    public const string ViewAdForItem = "VIEW_AD_FOR_ITEM";
    public const string CloseGuide = "USEITEM_CLOSE_GUIDE";

    private const string SlowDownOver = "CANCEL_ANIM_SLOW_DOWN", AimCancelHides = "AIM_CANCEL_HIDE_BUFF_ICON";
    private const float Step = 0.3f, Larger = 1.2f;

    private LevelItemsDefine mItemData;
    /// <summary>
    /// ShowCount sets mRequireViewAd, which turns a tap into a wish for an advert. IsUpdate lets
    /// Tick count.
    /// </summary>
    private bool mRequireViewAd, mBtnAndMsgBlock, IsUpdate;
    private int mLastTime;
    private float totalTime, mLastUpdateTime;
    private Action? callback;

    [Child] public Button bgBtn { get; set; } = null!;
    [Child("bgBtn/selectBg")] public SceneObject selectBg { get; set; } = null!;
    [Child] public SceneObject addIcon { get; set; } = null!;
    [Child] public SceneObject itemCountBg { get; set; } = null!;
    [Child("itemCountBg/Text")] public Label itemCount { get; set; } = null!;
    [Child] public Image itemIcon { get; set; } = null!;
    [Child] public SceneObject countDownBg { get; set; } = null!;
    [Child("countDownBg/Border")] public Image countDownBorder { get; set; } = null!;
    [Child] public SceneObject powerIcon { get; set; } = null!;

    /// <summary>0 while it isn't chosen.</summary>
    [Hidden] public int selectItemID { get; private set; }

    public int GetItemID() => mItemData.ID;

    protected override void OnCreated()
    {
        (countDownBg.Active, powerIcon.Active) = (false, false);
        bgBtn.Clicked += OnClickBgBtn;
        EventBus.AddListener<int>(AdSelectItem, ShowSelectItem, permanent: true);
        EventBus.AddListener<bool>(AimCancelHides, AimCancelHideBuff, permanent: true);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<int>(AdSelectItem, ShowSelectItem);
        EventBus.RemoveListener<bool>(AimCancelHides, AimCancelHideBuff);
        Tween.CancelAll(Object);
    }

    private void Take(int itemID)
    {
        mItemData = LevelItemManager.GetLevelItemsByID(itemID);
        itemIcon.Sprite = Items.Icon(mItemData.itemIcon);
        Select(false);
    }

    private void Select(bool isChosen) => (selectBg.Active, selectItemID) = (isChosen, isChosen ? mItemData.ID : 0);

    // ---- before a level

    public void InitData(int itemID)
    {
        mBtnAndMsgBlock = false;
        Take(itemID);
        ShowCount();
    }

    private void ShowCount()
    {
        int count = Player.instance.GetLevelItemCountByID(mItemData.ID);
        (mRequireViewAd, addIcon.Active, itemCountBg.Active) = (count < 1, count < 1, count > 0);
        itemCount.SetNumber(count);
    }

    private void OnClickBgBtn()
    {
        if (mItemData.ID == 0 || mBtnAndMsgBlock)
            return;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (mRequireViewAd)
        {
            EventBus.Broadcast(ViewAdForItem, mItemData.ID);
            return;
        }
        // Asked before Select flips the state: the guide is closed by choosing, not by taking the
        // choice back.
        if (selectItemID < 1)
            EventBus.Broadcast(CloseGuide);
        Select(selectItemID < 1);
    }

    private void ShowSelectItem(int itemID)
    {
        if (mBtnAndMsgBlock || itemID != mItemData.ID)
            return;
        Select(true);
        // Without this mRequireViewAd would stay true, and the next tap would ask for another
        // advert instead of toggling.
        ShowCount();
    }

    // ---- in battle

    public void InitDataInBattle(int itemID, Action<LevelItemsDefine> shown)
    {
        mBtnAndMsgBlock = true;
        Take(itemID);
        (itemCountBg.Active, addIcon.Active) = (false, false);
        PopIn(Object, () =>
        {
            // A slow-down keeps its button; for other types it shrinks away and leaves the icon.
            if (!IsSlowDown)
                Tween.Scale(bgBtn.Object, Vector3.Zero, Step);
            shown(mItemData);
        });
    }

    private bool IsSlowDown => mItemData.itemType == (int)LevelItemType.SlowDown;

    /// <summary>
    /// Grows from 0 to 1.2 and settles at 1, with 0.3 seconds for each part, so done comes after
    /// about 0.6 seconds.
    /// </summary>
    private static void PopIn(SceneObject thing, Action? done)
    {
        thing.LocalScale = Vector3.Zero;
        Tween.Scale(thing, new Vector3(Larger), Step).Done(() => Tween.Scale(thing, Vector3.One, Step).Done(() => done?.Invoke()));
    }

    public void Hide() => itemIcon.Object.Active = false;

    public void HideDoubleScore()
    {
        Hide();
        powerIcon.Active = true;
        PopIn(powerIcon, null);
    }

    /// <summary>
    /// The first ShowTime takes one off at once. With itemParam1 = 5 the border starts at 4/5 and
    /// reaches 0 after four seconds; the fifth brings mLastTime to -1, which ends it.
    /// </summary>
    public void CountDown(Action over)
    {
        (callback, mLastTime, totalTime, mLastUpdateTime) = (over, mItemData.itemParam1, mItemData.itemParam1, 0);
        countDownBg.Active = true;
        ShowTime();
        IsUpdate = true;
    }

    protected override void Tick()
    {
        if (!IsUpdate || (mLastUpdateTime += Time.Delta) < 1)
            return;
        mLastUpdateTime = 0;
        ShowTime();
    }

    private void ShowTime()
    {
        mLastTime--;
        countDownBorder.Amount = Math.Max(mLastTime / totalTime, 0);
        if (mLastTime >= 0)
            return;
        IsUpdate = false;
        EventBus.Broadcast(SlowDownOver, 1f);
        Tween.Scale(Object, Vector3.Zero, Step).Done(() => Object.Active = false);
        callback?.Invoke();
    }

    /// <summary>
    /// A countdown that hasn't begun has totalTime 0, and one that is over has mLastTime -1; both
    /// are left alone, so that the end of a pause can't start them.
    /// </summary>
    public void OnPause(bool isPause)
    {
        if (mItemData.ID > 0 && IsSlowDown && mLastTime >= 0 && totalTime > 0)
            IsUpdate = !isPause;
    }

    /// <summary>
    /// A hidden itemIcon is the sign that the power icon may stand in its place; until then the
    /// message is ignored.
    /// </summary>
    private void AimCancelHideBuff(bool isShown)
    {
        if (mItemData.ID > 0 && mItemData.itemType == (int)LevelItemType.TargetDoubleScore && mBtnAndMsgBlock && !itemIcon.Object.Active)
            powerIcon.Active = isShown;
    }
}
