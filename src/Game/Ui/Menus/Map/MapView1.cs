using System.Globalization;
using Windage.Ui.Results;

namespace Windage.Ui.Menus.Map;

/// <summary>
/// The chapter map. Classic levels and hunts lie side by side on its pages; one round through the pages' layouts is a chapter. It ends
/// where the player still lacks stars or medals, and it counts both.
/// </summary>
public class MapView1 : Component
{
    /// <summary>The height in the view at which the next level stands at first.</summary>
    protected const float CUR_LEVEL_IN_SCREEN_RATIO = 0.33333334f;

    /// <summary>How far the clouds come down over the last land, and how far they go up from there at least.</summary>
    private const float CloudsReachDown = 130, CloudsReachUp = 200;

    private const int ChapterText = 40006, SoonText = 41002, AllWonText = 50047, MostStars = 3 * GlobalConstans.OneChapterLevelCount;
    private const string SignComes = "CurLevelSignShow", SignJumps = "CurLevelSignJump";
    private const float SignTime = 0.5f;

    private static readonly Vector2 SignOffset = new(0, 44);

    private Action? newLand;

    /// <summary>By layout page and group: where levels lie.</summary>
    protected Vector2[][][] itemsPos { get; private set; } = [];

    [Child("View")] public ScrollableAreaController scroller { get; set; } = null!;

    /// <summary>Pages of groups of spots: group 0 for classic levels, group 1 for hunts. Gone once read.</summary>
    [Child(Optional = true)] public SceneObject? MapItsmsPosRoot { get; set; }
    [Child("View/Content/Sign")] public ClipPlayer CurLevelSign { get; set; } = null!;

    /// <summary>Lies over the end of the land, as far up as the view goes.</summary>
    [Child("View/Content/Cloud")] public UiRect Cloud { get; set; } = null!;

    /// <summary>Says over the last level what the next chapter asks for, and how much of it is won.</summary>
    [Child("View/Content/Lock")] public SceneObject Lock { get; set; } = null!;
    [Child("View/Content/Lock/Chapter")] public Label lockChapterText { get; set; } = null!;
    [Child("View/Content/Lock/Soon")] public Label Soon { get; set; } = null!;
    [Child("View/Content/Lock/Closed")] public SceneObject Closed { get; set; } = null!;

    /// <summary>Stands in place of the lock when there is nothing left to open.</summary>
    [Child("View/Content/Lock/Won")] public SceneObject Won { get; set; } = null!;
    [Child("View/Content/Lock/Needs/Stars/Value")] public Label number_star { get; set; } = null!;
    [Child("View/Content/Lock/Needs/Medals/Value")] public Label number_medal { get; set; } = null!;

    /// <summary>Shows what was won, while the sign waits.</summary>
    [Hidden] public CurrencyAniCtrl? currencyAniCtrl { get; set; }

    /// <summary>The lands of the pages, in turn.</summary>
    public string[] BgImages { get; set; } = [];

    public void showChallenge(IReadOnlyList<StageWrapperData> challenge)
    {
        InitItemsPos();
        MapPages pages = LayOut(challenge);
        GlobalDataSource data = GlobalDataSource.Instance;
        data.UpdateUseProgress(pages.Stars - data.starNumber, pages.Medals - data.medalNumber);

        float height = pages.All.Count * scroller.cellHeight, view = scroller.Object.Rect!.Size.Y;
        scroller.InitializeWithData(pages.All, Math.Max(view, height + CloudsReachUp));
        Cloud.Anchored = new Vector2(0, height - CloudsReachDown);
        Cloud.SizeDelta = Cloud.SizeDelta with { Y = Math.Max(view - height, CloudsReachUp) + CloudsReachDown };
        ShowLock(pages.All.Count > 0 ? pages.All[^1] : null, height);

        bool isClosed = IsClosed;
        Vector2? spot = isClosed ? pages.Last : pages.Next ?? pages.Last;
        CurLevelSign.Object.Active = spot is not null;
        if (spot is not { } target)
            return;
        float foot = FootOfView(pages, target, view);
        if (Get<ChapterOpening>() is { } opening && opening.Prepare(chapter => pages.HeightOf(chapter)))
        {
            Vector2 start = opening.IsArrival && pages.Last is { } last ? last : target;
            CurLevelSign.Object.Rect!.Anchored = start + SignOffset;
            ShowSign();
            float from = FootOfView(pages, start, view);
            scroller.ScrollTo(from);
            newLand = () => opening.Play(from, foot, () => MoveSign(target, 0));
            return;
        }
        bool hasJustWon = !isClosed && Global.currLevel == PlayerProxy.Instance.maxlevel + 1 && pages.Last is not null;
        CurLevelSign.Object.Rect!.Anchored = (hasJustWon ? pages.Last!.Value : target) + SignOffset;
        ShowSign();
        // It goes on before the player's eyes, once he has seen what he won.
        if (hasJustWon)
            MoveSign(target, currencyAniCtrl?.ani.Length("CurrencyPopupAni") + 0.1f ?? 0);
        scroller.ScrollTo(foot);
    }

    /// <summary>A land that has just opened, or that the player comes to, is shown to him.</summary>
    public void ShowNewLand()
    {
        Action? show = newLand;
        newLand = null;
        show?.Invoke();
    }

    private void MoveSign(Vector2 target, float wait) =>
        Tween.MoveAnchored(CurLevelSign.Object, target + SignOffset, SignTime).After(wait).With(Ease.InOutQuad).Done(ShowSign);

    private void ShowSign()
    {
        CurLevelSign.Play(SignComes);
        Tween.Delay(CurLevelSign.Length(SignComes) + 0.2f, () => CurLevelSign.Play(SignJumps), CurLevelSign.Object);
    }

    /// <summary>How far up the map the view begins at first.</summary>
    protected virtual float FootOfView(MapPages pages, Vector2 target, float view) => target.Y - view * CUR_LEVEL_IN_SCREEN_RATIO;

    protected virtual MapPages LayOut(IReadOnlyList<StageWrapperData> challenge) => new(itemsPos, scroller.cellHeight, BgImages, HandleStageWrapperData(challenge));

    /// <summary>Classic levels, and hunts.</summary>
    public static List<StageWrapperData>[] HandleStageWrapperData(IReadOnlyList<StageWrapperData> levels) =>
        [[.. levels.Where(static l => l.level?.gameType == (int)GameType.Common)], [.. levels.Where(static l => l.IsAnimal)]];

    /// <summary>The next level lies in a chapter that is still to be opened.</summary>
    protected virtual bool IsClosed => PlayerProxy.Instance.maxlevel + 1 > GlobalConstans.OneChapterLevelCount * GlobalDataSource.Instance.chapter;

    public static string NameOf(int chapter) => string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(ChapterText), chapter);

    private void ShowLock(MapPage1.PageData? last, float height)
    {
        Lock.Active = last is { isLock: true };
        if (last is null)
            return;
        Lock.Rect!.Anchored = new Vector2(0, height);
        lockChapterText.Text = NameOf(last.Chapter + 1);
        // The row after the last chapter asks for more than there is.
        bool isPromise = last.needStarNumber > MostStars * last.Chapter;
        ChapterTally tally = new();
        Won.Active = tally.IsAllWon;
        Closed.Active = lockChapterText.Object.Active = !Won.Active;
        Soon.Object.Active = isPromise && !Won.Active;
        Soon.Text = Texts.GetLanguage(SoonText);
        if (Won.Active)
            (Won["Title"].Require<Label>().Text, Won["Missing"].Require<Label>().Text) = (Texts.GetLanguage(AllWonText), tally.Missing);
        ShowNeed(number_star, GlobalDataSource.Instance.starNumber, isPromise ? 0 : last.needStarNumber);
        ShowNeed(number_medal, GlobalDataSource.Instance.medalNumber, isPromise ? 0 : last.needMedalNumer);

        static void ShowNeed(Label number, int won, int need)
        {
            number.Object.Parent!.Active = need > 0;
            number.Text = $"{Math.Min(won, need)}/{need}";
        }
    }

    private void InitItemsPos()
    {
        if (!MapItsmsPosRoot)
            return;
        itemsPos = [.. MapItsmsPosRoot.Children.Select(page => page.Children.Select(group => group.Children.Select(spot => spot.Rect!.Anchored).ToArray()).ToArray())];
        MapItsmsPosRoot.Destroy();
        MapItsmsPosRoot = null;
    }
}
