namespace Windage.Ui.Menus.Map;

/// <summary>
/// Shows a long list through as few cells as fill the view: a row that leaves at one edge comes back at the other. Rows follow one another
/// the way the view scrolls, with so many cells side by side in each.
/// </summary>
[Requires(typeof(ScrollView))]
public sealed class ScrollableAreaController : Component
{
    /// <summary>How cells fit themselves to a window of another shape: not at all, by their number in a row, or by their size.</summary>
    public enum AdapationType { Default, ModifyColumns, Scale }

    private readonly List<ScrollableCell> cells = [];
    private IReadOnlyList<object> allCellsData = [];
    private UiRect view = null!, content = null!;
    private Vector2 initpostion;
    private float adaptationScale = 1;

    /// <summary>Copied for each cell, beside itself.</summary>
    public ScrollableCell cellTemplate { get; set; } = null!;

    /// <summary>Cells in a row.</summary>
    public int NUMBER_OF_COLUMNS { get; set; } = 1;

    /// <summary>Rows go up, not down.</summary>
    public bool Reverse { get; set; }
    public float cellWidth { get; set; } = 30;
    public float cellHeight { get; set; } = 25;

    /// <summary>Where the first cell stands.</summary>
    public Vector2 cellOffset { get; set; }
    public AdapationType adapationType { get; set; }

    /// <summary>Stands in front of all cells.</summary>
    public SceneObject? curPlayer { get; set; }

    /// <summary>The first row in sight.</summary>
    [Hidden] public int initialIndex { get; private set; }

    /// <summary>How far the content has been moved, row after row.</summary>
    [Hidden] public float Scrolled => Vector2.Dot(initpostion - content.Anchored, Onward);

    private bool horizontal => Require<ScrollView>().Horizontal;
    private Vector2 Onward => horizontal ? Vector2.UnitX : Reverse ? Vector2.UnitY : -Vector2.UnitY;
    private float RowSize => horizontal ? cellWidth : cellHeight;
    private float ViewSize => horizontal ? view.Size.X : view.Size.Y;
    private int Rows => (allCellsData.Count + NUMBER_OF_COLUMNS - 1) / NUMBER_OF_COLUMNS;

    protected override void OnCreated()
    {
        view = Object.Rect!;
        content = Require<ScrollView>().Content.Rect!;
        initpostion = content.Anchored;
        cellTemplate.Object.Active = false;
    }

    /// <param name="cellDataList">Shown from its beginning.</param>
    /// <param name="atLeast">The content is at least so long.</param>
    public void InitializeWithData(IReadOnlyList<object> cellDataList, float atLeast = 0)
    {
        allCellsData = cellDataList;
        if (cells.Count == 0)
            Adapt();
        setContentSize(Math.Max(RowSize * Rows, atLeast));
        foreach (ScrollableCell cell in cells)
            cell.Init(null, -1);
        Follow();
    }

    private void setContentSize(float length) =>
        content.SizeDelta = horizontal ? content.SizeDelta with { X = length } : content.SizeDelta with { Y = length };

    /// <summary>That much of the content lies before the view.</summary>
    public void ScrollTo(float length)
    {
        float most = (horizontal ? content.Size.X : content.Size.Y) - ViewSize;
        content.Anchored = initpostion - Onward * Math.Clamp(length, 0, Math.Max(most, 0));
        Follow();
    }

    /// <summary>A row on, or back.</summary>
    public void moveNext(bool right) => ScrollTo((initialIndex + (right ? 1 : -1)) * RowSize);

    protected override void Tick() => Follow();

    private void Adapt()
    {
        Vector2 shape = new Vector2(Screen.Width, Screen.Height) / Canvas.Reference;
        if (adapationType == AdapationType.Scale && shape.X > shape.Y)
        {
            adaptationScale = shape.X / shape.Y;
            (cellWidth, cellHeight) = (cellWidth * adaptationScale, cellHeight * adaptationScale);
        }
        else if (adapationType == AdapationType.ModifyColumns)
        {
            // As many as find room, spread over all of it; what a cell keeps free at its sides it keeps.
            float across = horizontal ? view.Size.Y : view.Size.X, size = horizontal ? cellHeight : cellWidth;
            NUMBER_OF_COLUMNS = Math.Max((int)(across / size), 1);
            float spread = across / NUMBER_OF_COLUMNS, more = (spread - size) / 2;
            if (horizontal)
                (cellHeight, cellOffset) = (spread, cellOffset + new Vector2(0, more));
            else
                (cellWidth, cellOffset) = (spread, cellOffset + new Vector2(more, 0));
        }
    }

    private void Follow()
    {
        int visible = (int)MathF.Ceiling(ViewSize / RowSize) + 1;
        while (cells.Count < visible * NUMBER_OF_COLUMNS)
        {
            ScrollableCell cell = cellTemplate.Object.Instantiate(cellTemplate.Object.Parent).Require<ScrollableCell>();
            cell.Object.LocalScale *= adaptationScale;
            cells.Add(cell);
        }
        initialIndex = Math.Max((int)MathF.Floor(Scrolled / RowSize), 0);
        UpdateContent(initialIndex * NUMBER_OF_COLUMNS);
    }

    /// <summary>Cells that have left the view come back at its other edge, with the data for that place.</summary>
    private void UpdateContent(int first)
    {
        bool moved = false;
        for (int i = first; i < first + cells.Count; i++)
        {
            ScrollableCell cell = cells[i % cells.Count];
            if (cell.DataIndex == i)
                continue;
            cell.Init(i < allCellsData.Count ? allCellsData[i] : null, i);
            cell.ConfigureCell();
            cell.Object.Rect!.Anchored = PositionCell(i);
            moved = true;
        }
        if (moved)
            Sort(first);
    }

    private Vector2 FirstCellPosition => cellOffset * adaptationScale;

    private Vector2 PositionCell(int index)
    {
        Vector2 aside = horizontal ? new Vector2(0, -cellHeight) : new Vector2(cellWidth, 0);
        return FirstCellPosition + Onward * RowSize * (index / NUMBER_OF_COLUMNS) + aside * (index % NUMBER_OF_COLUMNS);
    }

    /// <summary>Earlier cells stand nearer, in front of what reaches over from the later ones.</summary>
    private void Sort(int first)
    {
        int last = cellTemplate.Object.Parent!.ChildCount - 1;
        for (int behind = cells.Count - 1; behind >= 0; behind--)
            cells[(first + behind) % cells.Count].Object.SiblingIndex = last;
        if (curPlayer)
            curPlayer.SiblingIndex = last;
    }
}
