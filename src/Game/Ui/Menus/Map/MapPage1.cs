namespace Windage.Ui.Menus.Map;

/// <summary>A page of the chapter map: a piece of land with a road, and the levels along it.</summary>
public sealed class MapPage1 : ScrollableCell
{
    private static readonly Vector4 LowerEdge = new(0.5f, 0, 0.5f, 0);

    private readonly List<ChallengeItem> items = [];
    private readonly Dictionary<string, SceneObject> lands = [];

    /// <summary>A level and its spot on the page, counted from the middle of its lower edge.</summary>
    public sealed record ItemData(Vector2 Pos, StageWrapperData Cfg);

    /// <summary>Bg names the template of the land.</summary>
    public sealed record PageData(int Chapter, bool ShowRoad, string Bg, List<ItemData> ItemsData, bool isLock, int needStarNumber, int needMedalNumer);

    [Child] public SceneObject Land { get; set; } = null!;
    [Child] public SceneObject Cells { get; set; } = null!;

    /// <summary>Stands where a chapter begins.</summary>
    [Child] public SceneObject Road { get; set; } = null!;
    [Child("Road/Name/Text")] public Label chapterText { get; set; } = null!;

    protected override void ConfigureCellData()
    {
        PageData page = (PageData)DataObject!;
        ShowLand(page);
        Road.Active = page.ShowRoad;
        chapterText.Text = MapView1.NameOf(page.Chapter);
        for (int i = 0; i < Math.Max(items.Count, page.ItemsData.Count); i++)
        {
            if (i == items.Count)
                items.Add(Resources.Load<Template>("UnPack/MapItem")!.Instantiate(Cells).Require<ChallengeItem>());
            items[i].Object.Active = i < page.ItemsData.Count;
            if (i >= page.ItemsData.Count)
                continue;
            UiRect place = items[i].Object.Rect!;
            (place.Anchors, place.Anchored) = (LowerEdge, page.ItemsData[i].Pos);
            items[i].ConfigureCellData(page.ItemsData[i].Cfg);
        }
    }

    private void ShowLand(PageData page)
    {
        if (!lands.TryGetValue(page.Bg, out SceneObject? shown) && Resources.Load<Template>(page.Bg) is { } template)
            lands.Add(page.Bg, shown = template.Instantiate(Land));
        foreach (SceneObject land in lands.Values)
            land.Active = land == shown;
        if (shown?.Find("Landmarks/Road") is { } road)
            road.Require<Trail>().Amount = Walked(road.Require<Trail>(), page);
    }

    /// <summary>The share of the road that lies behind the player.</summary>
    private static float Walked(Trail road, PageData page)
    {
        const int steps = 100;
        ItemData? next = page.ItemsData.Find(static i => !i.Cfg.IsAnimal && i.Cfg.ID > PlayerProxy.Instance.maxlevel);
        if (next is null)
            return 1;
        // The player isn't here yet.
        if (next == page.ItemsData[0] && next.Cfg.ID > PlayerProxy.Instance.maxlevel + 1)
            return 0;
        Vector2 spot = next.Pos + new Vector2(road.Object.Rect!.Size.X / 2, 0);
        return Enumerable.Range(0, steps + 1).Select(static i => i / (float)steps).MinBy(share => Vector2.DistanceSquared(road.PointAt(share), spot));
    }
}
