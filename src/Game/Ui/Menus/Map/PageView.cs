namespace Windage.Ui.Menus.Map;

/// <summary>Turns a list that scrolls sideways into pages: a drag ends on one of them, and buttons leaf through.</summary>
[Requires(typeof(ScrollableAreaController))]
public sealed class PageView : Component, IDragged
{
    /// <summary>Glides there in the quarter of a second.</summary>
    private const float smooting = 4;

    private readonly List<float> posList = [];
    private ScrollView view = null!;
    private float targethorizontal, startTime, startDragHorizontal;
    private bool stopMove = true;

    /// <summary>A drag over so much less than a page turns it all the same.</summary>
    public float sensitivity { get; set; } = 0.8f;

    [Hidden] public int currentPageIndex { get; private set; }

    /// <summary>Told the page that is shown from now on.</summary>
    public event Action<int>? OnPageChanged;

    protected override void OnCreated() => view = Require<ScrollView>();

    public void InitializeWithData(IReadOnlyList<object> cellDataList)
    {
        ScrollableAreaController cells = Require<ScrollableAreaController>();
        cells.InitializeWithData(cellDataList);
        posList.Clear();
        for (int i = 0; i < Math.Max(cellDataList.Count, 1); i++)
            posList.Add(cellDataList.Count > 1 ? i / (cellDataList.Count - 1f) : 0);
    }

    public void PageTo(int index)
    {
        if (index < 0 || index >= posList.Count)
            return;
        SetPageIndex(index);
        (targethorizontal, startTime, stopMove) = (posList[index], 0, false);
    }

    /// <summary>At once.</summary>
    public void SetPage(int index)
    {
        if (index < 0 || index >= posList.Count)
            return;
        stopMove = true;
        Move(posList[index]);
        SetPageIndex(index);
    }

    private void SetPageIndex(int index)
    {
        if (index == currentPageIndex)
            return;
        currentPageIndex = index;
        OnPageChanged?.Invoke(index);
    }

    protected override void Tick()
    {
        if (stopMove)
            return;
        startTime += Time.Delta;
        float share = Math.Min(startTime * smooting, 1);
        Move(float.Lerp(view.Normalized.X, targethorizontal, share));
        stopMove = share >= 1;
    }

    private void Move(float place) => view.Normalized = new Vector2(place, view.Normalized.Y);

    void IDragged.OnBeginDrag(in Pointer pointer) => (stopMove, startDragHorizontal) = (true, view.Normalized.X);

    void IDragged.OnDrag(in Pointer pointer) { }

    void IDragged.OnEndDrag(in Pointer pointer)
    {
        float pages = (view.Normalized.X - startDragHorizontal) * (posList.Count - 1);
        int step = (int)pages;
        if (step == 0)
            step = (int)MathF.Floor(MathF.Abs(pages) + sensitivity) * MathF.Sign(pages);
        PageTo(Math.Clamp(currentPageIndex + step, 0, posList.Count - 1));
    }
}
