/*
 * Fills a grid with one chunk of levels, through items it creates when first needed and keeps,
 * since a scrolling page is filled again with other chunks.
 */
namespace Windage.Ui.Menus.Map;

/// <summary>As many levels as its grid has places.</summary>
public sealed class ChallengePage : ScrollableCell
{
    private readonly List<ChallengeItem> items = [];

    public int NUMBER_OF_COLUMNS { get; set; } = 1;
    public int NUMBER_OF_ROWS { get; set; } = 1;
    public int Count => NUMBER_OF_COLUMNS * NUMBER_OF_ROWS;

    protected override void ConfigureCellData() => setCell((IReadOnlyList<StageWrapperData>)DataObject!);

    public void setCell(IReadOnlyList<StageWrapperData> levels)
    {
        for (int i = 0; i < Count; i++)
        {
            if (i == items.Count)
                items.Add(Resources.Load<Template>("UnPack/MapItem")!.Instantiate(Object).Require<ChallengeItem>());
            // With 8 places and 5 levels, items 5 to 7 are hidden but kept for a fuller chunk.
            items[i].Object.Active = i < levels.Count;
            if (i < levels.Count)
                items[i].ConfigureCellData(levels[i]);
        }
    }
}
