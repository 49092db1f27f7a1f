using Windage.Engine.Animation;
using Windage.Engine.Ui;

namespace Windage.Ui.Menus.Map;

/// <summary>The levels as pages to leaf through; it opens where the player is.</summary>
public sealed class ChallengeView : Component
{
    private IReadOnlyList<StageWrapperData> challenge = [];
    private int shown;

    [Child("Card/BtnLeft")] public Button BtnLeft { get; set; } = null!;
    [Child("Card/BtnRight")] public Button BtnRight { get; set; } = null!;
    [Child("Card/Place")] public Label Place { get; set; } = null!;
    [Child("Card/Page")] public ChallengePage Page { get; set; } = null!;

    private int PageCount => Math.Max((challenge.Count + Page.Count - 1) / Page.Count, 1);

    protected override void OnStart()
    {
        BtnLeft.Clicked += goToPrev;
        BtnRight.Clicked += goToNext;
    }

    public void showChallenge(IReadOnlyList<StageWrapperData> levels)
    {
        challenge = levels;
        PageTo((PlayerProxy.Instance.maxlevel + 1) / Page.Count);
    }

    public void goToNext() => PageTo(shown + 1);
    public void goToPrev() => PageTo(shown - 1);

    private void PageTo(int page)
    {
        shown = Math.Clamp(page, 0, PageCount - 1);
        Page.setCell([.. challenge.Skip(shown * Page.Count).Take(Page.Count)]);
        Place.Text = $"{shown + 1} / {PageCount}";
        (BtnLeft.Interactable, BtnRight.Interactable) = (shown > 0, shown < PageCount - 1);
        Page.Object.Get<ClipPlayer>()?.Play();
    }
}
