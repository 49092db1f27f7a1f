namespace Windage.Ui.Menus.Map;

/// <summary>The plain map: all levels in their order, to a little beyond the farthest one won. No chapter has to be opened.</summary>
public sealed class MapView : MapView1
{
    private const int SHOW_MORE_COUNT = 10;

    protected override MapPages LayOut(IReadOnlyList<StageWrapperData> challenge) =>
        new(itemsPos, scroller.cellHeight, BgImages, challenge, PlayerProxy.Instance.maxlevel + SHOW_MORE_COUNT);

    protected override bool IsClosed => false;

    /// <summary>A player who comes from a level finds it in the upper part.</summary>
    protected override float FootOfView(MapPages pages, Vector2 target, float view) =>
        pages.Played is { } played ? played.Y - view * (1 - CUR_LEVEL_IN_SCREEN_RATIO) : base.FootOfView(pages, target, view);
}
