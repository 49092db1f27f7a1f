/*
 * Drags a finger across two paged widgets, the level pages and the row of weapon models, and
 * checks where they come to rest. Drag feeds touches into the shared TouchState and steps the
 * world between them, so the widgets see a moving finger and not a jump. Both tests load the
 * tables and make a canvas first, since Drag needs its scale.
 */
using Windage.Engine.Input;
using Windage.Ui.Menus.Map;
using Windage.Ui.Widgets;

namespace Windage.Tests.Ui;

/// <summary>What is leafed through page by page.</summary>
public sealed class PagerTests : GameTest
{
    private void Drag(SceneObject thing, float units)
    {
        TouchState touches = World.Shared<TouchState>();
        Vector2 from = thing.Rect!.ScreenPoint;
        touches.Feed(0, from, TouchPhase.Began);
        World.Step();
        for (int i = 1; i <= 10; i++)
        {
            // The distance is given in canvas units, while touches are in screen units, hence the
            // canvas scale.
            touches.Feed(0, from + new Vector2(units * thing.Rect.OnCanvas!.Scale * i / 10, 0), TouchPhase.Moved);
            World.Step();
        }
        touches.Feed(0, from + new Vector2(units * thing.Rect.OnCanvas!.Scale, 0), TouchPhase.Ended);
        // One second lets the widget glide to its page before the test reads it.
        World.Run(1);
    }

    [Fact]
    public void ADragEndsOnAPageAndTheEndsHold()
    {
        DataManager.Instance.InitData();
        SceneObject canvas = new("Canvas");
        canvas.Add<Canvas>();
        ChallengeView levels = Resources.Load<Template>("UnPack/ChallengeView")!.Instantiate(canvas).Require<ChallengeView>();
        List<StageWrapperData> data = [.. Enumerable.Range(1, 45).Select(static id => new StageWrapperData { stageID = id })];
        levels.showChallenge(data);
        // Filled again it has as many pages as before.
        levels.showChallenge(data);
        World.Step();
        PageView pages = levels.View;
        // The 45 levels fill three pages, so page 1 rests at 1 / 2 = 0.5. A drag of 30 is too
        // short to turn a page, and at either end a long one changes nothing.
        foreach (var (units, page) in (ReadOnlySpan<(float, int)>)[(200, 0), (-30, 0), (-200, 1), (-200, 2), (-200, 2), (200, 1)])
        {
            Drag(pages.Object, units);
            Assert.Equal((page, page / 2f), (pages.currentPageIndex, MathF.Round(pages.Require<ScrollView>().Normalized.X, 2)));
        }
    }

    [Fact]
    public void WeaponsComeToTheFrontOneAtATime()
    {
        DataManager.Instance.InitData();
        SceneObject canvas = new("Canvas");
        canvas.Add<Canvas>();
        SceneObject window = new("Window", canvas);
        window.Add<UiRect>().SizeDelta = new Vector2(600, 300);
        ScrollView3DUtil row = window.Add<ScrollView3DUtil>();
        // The second has no model: its place stays empty.
        row.ShowWeapons([1, 9999, 14]);
        // Two models for three weapons: the third keeps slot 2, so its X is twice the item width.
        Assert.Equal([0, 2 * row.SingleItemWidth], row.transContent.Children.Select(static model => model.LocalPosition.X));
        List<int> told = [];
        row.OnPageChange += told.Add;
        row.SetIndex(1);
        row.SetIndex(1);
        row.MoveRight();
        row.MoveRight();
        World.Run(1);
        row.MoveRight();
        Drag(window, 30);
        Drag(window, 90);
        // SetIndex tells its listeners even when the index stays 1. Only one of the three
        // MoveRight calls is told, as index 2 is the last, and the drag of 30 falls short where
        // the one of 90 goes back to 1.
        Assert.Equal([1, 1, 2, 1], told);
        Assert.Equal(-row.SingleItemWidth, row.transContent.LocalPosition.X, 3);
    }
}
