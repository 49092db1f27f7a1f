/*
 * Checks a pooled text widget, a scrolling list that reuses cells and the countdown between
 * adverts, each on a scene built by hand. Objects are set up while inactive where a component
 * reads its settings on waking, and the world is run for short spans where the effect comes later.
 */
using Windage.Ui.Menus.Map;
using Windage.Ui.Widgets;

namespace Windage.Tests.Ui;

/// <summary>Small things that templates carry.</summary>
public sealed class WidgetTests : GameTest
{
    [Fact]
    public void ASmallThingComesFromThePoolWithItsTextAndGoesBackWhenHidden()
    {
        UIMainController.Ensure();
        SceneObject place = new("Place") { Active = false };
        AutoLoadMiniTemplateText widget = place.Add<AutoLoadMiniTemplateText>();
        widget.miniTemplateType = MiniTemplateType.Multiple;
        // The text is given before there is anything to show it; it has to be kept until the
        // widget wakes.
        widget.SetData("x5");
        place.Active = true;
        SceneObject shown = widget.Shown!;
        Assert.Equal("x5", shown.GetInChildren<Label>()!.Text);

        // For a blink it keeps what it has.
        place.Active = false;
        place.Active = true;
        World.Run(0.1f);
        Assert.Same(shown, widget.Shown);
        place.Active = false;
        World.Run(0.1f);
        Assert.Null(widget.Shown);
        // Going back to the pool is put off a little after hiding, and the pool then hands out the
        // very same object.
        Assert.Same(shown, ObjectPool.Instance!.Pop(new PoolLabel(PoolType.UI_permanent, "Multiple"), ""));
    }

    private sealed class NumberedCell : ScrollableCell
    {
        /// <summary>
        /// Nothing to fill in, as the test looks only at index and position.
        /// </summary>
        protected override void ConfigureCellData() { }
    }

    /// <summary>300 × 100 in view, cells of 100 × 50.</summary>
    [Theory]
    [InlineData(false, false, "0:0,0 1:100,0 2:0,-50 3:100,-50 4:0,-100 5:100,-100", "4:0,-100 5:100,-100 6:0,-150 7:100,-150 8:0,-200 9:100,-200")]
    [InlineData(false, true, "0:0,0 1:100,0 2:0,50 3:100,50 4:0,100 5:100,100", "4:0,100 5:100,100 6:0,150 7:100,150 8:0,200 9:100,200")]
    [InlineData(true, false, "0:0,0 1:0,-50 2:100,0 3:100,-50 4:200,0 5:200,-50 6:300,0 7:300,-50", "")]
    public void ALongListIsSeenThroughAFewCells(bool horizontal, bool reverse, string atFirst, string later)
    {
        // Of 20 items only those in view and one more line have cells: 100 / 50 + 1 = 3 rows of
        // two make six. Sideways it is 300 / 100 + 1 = 4 columns, and the two "columns" setting
        // counts cells down, which gives eight.
        SceneObject canvas = new("Canvas"), list = new("List") { Active = false };
        canvas.Add<Canvas>();
        list.SetParent(canvas, keepWorld: false);
        list.Add<UiRect>().SizeDelta = new Vector2(300, 100);
        SceneObject content = new("Content"), cell = new("Cell");
        content.SetParent(list, keepWorld: false);
        content.Add<UiRect>().SizeDelta = new Vector2(300, 100);
        cell.SetParent(content, keepWorld: false);
        cell.Add<UiRect>();
        ScrollView view = list.Add<ScrollView>();
        (view.Content, view.Horizontal, view.Vertical) = (content, horizontal, !horizontal);
        ScrollableAreaController area = list.Add<ScrollableAreaController>();
        (area.cellTemplate, area.NUMBER_OF_COLUMNS, area.Reverse, area.cellWidth, area.cellHeight) = (cell.Add<NumberedCell>(), 2, reverse, 100, 50);
        list.Active = true;
        area.InitializeWithData([.. Enumerable.Range(0, 20).Cast<object>()]);
        Assert.Equal(atFirst, Seen());
        if (later.Length == 0)
            return;
        // 120 / 50 leaves two whole rows behind, so the first cell is 2 × 2 = 4 and lies at 2 × 50
        // = 100.
        area.ScrollTo(120);
        Assert.Equal(later, Seen());

        // Sorted by index, because reused cells need not stand in order among the children.
        string Seen() => string.Join(" ", content.GetAllInChildren<NumberedCell>().OrderBy(static c => c.DataIndex)
            .Select(static c => $"{c.DataIndex}:{c.Object.Rect!.Anchored.X:0},{c.Object.Rect.Anchored.Y:0}"));
    }

    [Fact]
    public void TheWaitBetweenAdvertsTellsWhatIsLeftAndBeginsAfresh()
    {
        new SceneObject("Global").Add<UIManager>();
        // The start value lies outside the range tested below, so a callback that never runs is
        // noticed.
        float last = 9;
        UIManager.onCoolingToComplete.Value = left => last = left;
        UIManager.IsAdCountDown.Value = true;
        World.Run(4.9f);
        // After 4.9 of 5 seconds about 0.1 is left; the range allows for the length of a tick.
        Assert.InRange(last, 0.01f, 0.2f);
        World.Run(0.2f);
        Assert.True(last <= 0);
        // Once it has run out the countdown switches itself off and the time is back at its full 5
        // seconds.
        Assert.Equal((false, 5f), (UIManager.IsAdCountDown.Value, UIManager.CoolingTime));
    }
}
