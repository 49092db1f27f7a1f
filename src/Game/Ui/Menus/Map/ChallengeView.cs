/*
 * Cuts the levels into chunks of a page's size for a PageView, whose page event, after a button or
 * a drag, sets the label and both buttons.
 */
using Windage.Ui.Widgets;

namespace Windage.Ui.Menus.Map;

/// <summary>The levels as pages to leaf through; it opens where the player is.</summary>
public sealed class ChallengeView : Component
{
    private int pages;

    [Child("Card/BtnLeft")] public Button BtnLeft { get; set; } = null!;
    [Child("Card/BtnRight")] public Button BtnRight { get; set; } = null!;
    [Child("Card/Place")] public Label Place { get; set; } = null!;
    [Child("Card/View")] public PageView View { get; set; } = null!;

    /// <summary>Copied for each page in sight.</summary>
    [Child("Card/View/Content/Page")] public ChallengePage Page { get; set; } = null!;

    protected override void OnCreated()
    {
        BtnLeft.Clicked += goToPrev;
        BtnRight.Clicked += goToNext;
        View.OnPageChanged += ShowPlace;
    }

    public void showChallenge(IReadOnlyList<StageWrapperData> levels)
    {
        List<object> all = [.. levels.Chunk(Page.Count)];
        // At least 1, so that the clamp below has a valid range and an empty list reads "1 / 1".
        // ShowPlace needs it before SetPage raises the event.
        pages = Math.Max(all.Count, 1);
        View.InitializeWithData(all);
        View.SetPage(Math.Clamp((PlayerProxy.Instance.maxlevel + 1) / Page.Count, 0, pages - 1));
        // SetPage raises no event if the index stays the same, though the count may have changed.
        ShowPlace(View.currentPageIndex);
    }

    public void goToNext() => View.PageTo(View.currentPageIndex + 1);
    public void goToPrev() => View.PageTo(View.currentPageIndex - 1);

    private void ShowPlace(int page)
    {
        Place.Text = $"{page + 1} / {pages}";
        (BtnLeft.Interactable, BtnRight.Interactable) = (page > 0, page < pages - 1);
    }
}
