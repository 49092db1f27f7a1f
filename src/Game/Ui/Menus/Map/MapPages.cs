namespace Windage.Ui.Menus.Map;

/// <summary>Lays the levels out over pages, chapter by chapter, up to the first chapter that is closed.</summary>
public sealed class MapPages
{
    private readonly float pageHeight;

    /// <param name="layout">By page and track: where levels lie.</param>
    /// <param name="tracks">The levels of each track. One without any spot is emptied.</param>
    public MapPages(Vector2[][][] layout, float pageHeight, IReadOnlyList<string> lands, List<StageWrapperData>[] tracks)
    {
        this.pageHeight = pageHeight;
        // Levels without any spot would keep the map going for ever.
        for (int track = 0; track < tracks.Length; track++)
            if (!layout.Any(page => page.Length > track && page[track].Length > 0))
                tracks[track].Clear();
        int[] placed = new int[tracks.Length];
        int chapter = 0;
        for (int page = 0; layout.Length > 0; page++)
        {
            int shape = page % layout.Length;
            bool opensChapter = shape == 0, isUsedUp = true;
            if (opensChapter)
                chapter++;
            List<MapPage1.ItemData> items = [];
            for (int track = 0; track < tracks.Length; track++)
            {
                foreach (Vector2 spot in layout[shape].ElementAtOrDefault(track) ?? [])
                    if (placed[track] < tracks[track].Count && (placed[0] == tracks[0].Count || IsDue(tracks[track][placed[track]], placed[0])))
                        items.Add(Place(tracks[track][placed[track]++], spot, page));
                isUsedUp &= placed[track] == tracks[track].Count;
            }
            ChapterDefine? next = DataManager.Instance.csvData.Chapter.Get(chapter + 1);
            bool isLocked = shape == layout.Length - 1 && (next is null || Stars < next.StarNumber || Medals < next.medalNumber);
            if (items.Count > 0)
                All.Add(new MapPage1.PageData(chapter, opensChapter, lands[page % lands.Count], items, isLocked && next is not null, next?.StarNumber ?? 0, next?.medalNumber ?? 0));
            if (isLocked || isUsedUp)
                return;
        }
    }

    /// <summary>All levels in their order along the road, up to that many and what is left of the last page.</summary>
    public MapPages(Vector2[][][] layout, float pageHeight, IReadOnlyList<string> lands, IReadOnlyList<StageWrapperData> levels, int farthest)
    {
        this.pageHeight = pageHeight;
        if (!layout.Any(static page => page.Length > 0 && page[0].Length > 0))
            return;
        for (int page = 0, placed = 0; placed < Math.Min(levels.Count, farthest); page++)
        {
            List<MapPage1.ItemData> items = [];
            foreach (Vector2 spot in layout[page % layout.Length].ElementAtOrDefault(0) ?? [])
                if (placed < levels.Count)
                    items.Add(Place(levels[placed++], spot, page));
            bool opensRound = page > 0 && page % layout.Length == 0;
            All.Add(new MapPage1.PageData(page / layout.Length + 1, opensRound, lands[page % lands.Count], items, isLock: false, 0, 0));
        }
    }

    public List<MapPage1.PageData> All { get; } = [];

    /// <summary>Stars of all classic levels laid out, and medals of all hunts.</summary>
    public int Stars { get; private set; }
    public int Medals { get; private set; }

    /// <summary>Where the next classic level lies, counted from the foot of the map, and the last one won.</summary>
    public Vector2? Next { get; private set; }
    public Vector2? Last { get; private set; }

    /// <summary>Where the level lies from which the player comes.</summary>
    public Vector2? Played { get; private set; }

    /// <summary>Where the land of a chapter begins.</summary>
    public float HeightOf(int chapter) => Math.Max(All.FindIndex(page => page.Chapter == chapter), 0) * pageHeight;

    /// <summary>A hunt stands beside the levels after which it comes.</summary>
    private static bool IsDue(StageWrapperData level, int levels) =>
        !level.IsAnimal || (DataManager.Instance.csvData.LevelLink.FirstOrDefault(row => row.AnimalLevelID == level.ID)?.ID ?? 0) <= levels;

    private MapPage1.ItemData Place(StageWrapperData level, Vector2 spot, int page)
    {
        PlayerProxy player = PlayerProxy.Instance;
        int id = level.ID;
        ShootPhase medal = player.getMedal(id);
        if (medal >= ShootPhase.Copper && level.IsAnimal)
            Medals++;
        else if (medal >= ShootPhase.Copper)
            Stars += Math.Min((int)medal - 1, 3);
        Vector2 onMap = spot + new Vector2(0, page * pageHeight);
        if (id == 0)
            return new MapPage1.ItemData(spot, level);
        if (id == Global.currLevel)
            Played = onMap;
        if (id == player.maxlevel + 1)
            Next = onMap;
        else if (id == player.maxlevel)
            Last = onMap;
        return new MapPage1.ItemData(spot, level);
    }
}
