using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Ui;

namespace Windage.Ui.Menus.Map;

/// <summary>Shows a long list from the bottom up through as few cells as fill the view: one that leaves at an edge comes back at the other.</summary>
[Requires(typeof(ScrollView))]
public sealed class ScrollableAreaController1 : Component
{
    private readonly List<ScrollableCell1> cells = [];
    private IReadOnlyList<object> allCellsData = [];
    private UiRect view = null!, content = null!;

    /// <summary>Copied for each cell, beside itself.</summary>
    public ScrollableCell1 cellTemplate { get; set; } = null!;
    public float cellHeight { get; set; } = 25;

    /// <summary>The first row in sight.</summary>
    [Hidden] public int initialIndex { get; private set; }

    /// <summary>How far the content has been moved down.</summary>
    [Hidden] public float Scrolled => -content.Anchored.Y;

    protected override void OnCreated()
    {
        view = Object.Rect!;
        content = Require<ScrollView>().Content.Rect!;
        cellTemplate.Object.Active = false;
    }

    public void InitializeWithData(IReadOnlyList<object> cellDataList, float atLeast)
    {
        allCellsData = cellDataList;
        content.SizeDelta = content.SizeDelta with { Y = Math.Max(cellHeight * cellDataList.Count, atLeast) };
        foreach (ScrollableCell1 cell in cells)
            cell.Init(null, -1);
        Follow();
    }

    public void ScrollTo(float height)
    {
        content.Anchored = content.Anchored with { Y = -Math.Clamp(height, 0, Math.Max(content.Size.Y - view.Size.Y, 0)) };
        Follow();
    }

    protected override void Tick() => Follow();

    private void Follow()
    {
        int visible = (int)MathF.Ceiling(view.Size.Y / cellHeight) + 1;
        while (cells.Count < visible)
            cells.Add(cellTemplate.Object.Instantiate(cellTemplate.Object.Parent).Require<ScrollableCell1>());
        initialIndex = Math.Max((int)MathF.Floor(Scrolled / cellHeight), 0);
        for (int row = initialIndex; row < initialIndex + cells.Count; row++)
        {
            ScrollableCell1 cell = cells[row % cells.Count];
            if (cell.DataIndex == row)
                continue;
            cell.Init(row < allCellsData.Count ? allCellsData[row] : null, row);
            cell.Object.Rect!.Anchored = new Vector2(0, row * cellHeight);
            Sort();
        }
    }

    /// <summary>Lower rows stand nearer, in front of what reaches down from above.</summary>
    private void Sort()
    {
        for (int behind = cells.Count - 1; behind >= 0; behind--)
        {
            int row = initialIndex + behind;
            cells[row % cells.Count].Object.SiblingIndex = cellTemplate.Object.Parent!.ChildCount - 1;
        }
    }
}
