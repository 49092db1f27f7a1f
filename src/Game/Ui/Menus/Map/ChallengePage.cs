using Windage.Engine.Assets;

namespace Windage.Ui.Menus.Map;

/// <summary>As many levels as its grid has places.</summary>
public sealed class ChallengePage : Component
{
    private readonly List<ChallengeItem> items = [];

    public int NUMBER_OF_COLUMNS { get; set; } = 1;
    public int NUMBER_OF_ROWS { get; set; } = 1;
    public int Count => NUMBER_OF_COLUMNS * NUMBER_OF_ROWS;

    protected override void OnCreated()
    {
        for (int i = 0; i < Count; i++)
            items.Add(Resources.Load<Template>("UnPack/MapItem")!.Instantiate(Object).Require<ChallengeItem>());
    }

    public void setCell(IReadOnlyList<StageWrapperData> container)
    {
        for (int i = 0; i < items.Count; i++)
        {
            items[i].Object.Active = i < container.Count;
            if (i < container.Count)
                items[i].ConfigureCellData(container[i]);
        }
    }
}
