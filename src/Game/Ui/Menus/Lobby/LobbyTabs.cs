/*
 * Builds one tab per UIBtnType below Max by copying goItem, and lays the row out to the width of
 * Bar. OnInit has to run first, because the lock, tip, place and layout methods all index the list
 * it fills. Choose records the selection and lays out at once, while Tick lays out again when the
 * bar's width changes.
 */
namespace Windage.Ui.Menus.Lobby;

/// <summary>The tabs along the lobby's foot. The chosen one is wider and says its name.</summary>
public sealed class LobbyTabs : Component
{
    public const float Height = 112;
    private const float coefficient = 1.3f;
    private const int FirstName = 40001;

    private readonly List<SceneObject> tabs = [];
    /// <summary>
    /// Max stands for no choice yet; RefreshLayout then gives all tabs equal widths.
    /// </summary>
    private UIBtnType preType = UIBtnType.Max;
    private float laidFor;

    [Child] public UiRect Bar { get; set; } = null!;

    /// <summary>Copied for each tab.</summary>
    [Child("Bar/goItem")] public SceneObject goItem { get; set; } = null!;
    public string[] mBtnSpriteList { get; set; } = [];

    /// <summary>A page of its own ends above them, where they are there.</summary>
    public static void MakeRoom(UiRect page)
    {
        // Adds to the page's present offset, so a second call for the same page would raise its
        // lower edge twice.
        if (page.Object.World.Scenes.FindComponent<UIBookMarkPanel>() is { Tabs: not null })
            page.OffsetMin += new Vector2(0, Height);
    }

    public void OnInit(Action<UIBtnType> click)
    {
        for (UIBtnType type = 0; type < UIBtnType.Max; type++)
        {
            // The loop variable is shared by all the handlers; without this copy each tab would
            // report Max, its value after the loop.
            UIBtnType own = type;
            SceneObject tab = goItem.Instantiate(Bar.Object);
            tab["Icon"].Require<Image>().Sprite = Resources.Load<Sprite>(mBtnSpriteList[(int)type]);
            tab["Text"].Require<Label>().Text = Texts.GetLanguage(FirstName + (int)type);
            tab.Require<Button>().Clicked += () => click(own);
            tab.Active = true;
            tabs.Add(tab);
        }
    }

    public void SetLockState(UIBtnType type, bool isOpen) => tabs[(int)type]["Lock"].Active = !isOpen;

    /// <summary>Something waits behind the tab.</summary>
    public void ShowTip(UIBtnType type, bool show) => tabs[(int)type]["Tip"].Active = show;

    /// <summary>On the screen, in pixels.</summary>
    public Vector2 PlaceOf(UIBtnType type) => tabs[(int)type].Rect!.ScreenPoint;

    public void PlayEnterAni() => Require<ClipPlayer>().Play("BookMarkPanelAni");

    public void Choose(UIBtnType type)
    {
        preType = type;
        RefreshLayout();
    }

    protected override void Tick()
    {
        if (Bar.Size.X != laidFor)
            RefreshLayout();
    }

    public void RefreshLayout()
    {
        laidFor = Bar.Size.X;
        // With five tabs on a bar 1000 wide, the even share is 200, the chosen tab gets 260 and
        // the others (1000 - 260) / 4 = 185, so the row still fills the bar. Placing starts at
        // -500, as positions count from the middle.
        float perItemWidth = laidFor / tabs.Count, maxWidth = perItemWidth * coefficient, itemWidth = (laidFor - maxWidth) / (tabs.Count - 1), left = -laidFor / 2;
        for (int i = 0; i < tabs.Count; i++)
        {
            bool isChosen = i == (int)preType;
            float width = isChosen ? maxWidth : preType == UIBtnType.Max ? perItemWidth : itemWidth;
            SceneObject tab = tabs[i];
            tab.Rect!.SizeDelta = new Vector2(width, Height);
            tab.Rect.Anchored = new Vector2(left + width / 2, 0);
            (tab["On"].Active, tab["Text"].Active) = (isChosen, isChosen);
            tab["Icon"].Rect!.Anchored = new Vector2(0, isChosen ? 15 : 0);
            left += width;
        }
    }
}
