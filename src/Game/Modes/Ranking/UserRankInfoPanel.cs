/*
 * Lets the player type a name and pick a flag, and stores both on confirmation. OnInit builds one
 * flag item per country and marks the current one; a click just remembers the choice. Closing
 * without confirming therefore changes nothing, and confirming writes what differs and has
 * RankingPanel redraw it.
 */
namespace Windage.Modes.Ranking;

/// <summary>The name and the flag under which the player runs.</summary>
public sealed class UserRankInfoPanel : Component
{
    private const string Prefix = "ID:";

    private RankingPanel panel = null!;
    /// <summary>
    /// The country stays empty until a flag is clicked, which tells OnClickConfirm to leave the
    /// stored one alone.
    /// </summary>
    private string country = "", shownName = "";
    private SceneObject? mark;

    [Child("Dialog/Card/Name")] public TextField Typed { get; set; } = null!;
    [Child("Dialog/Card/Flags/Content/Item")] public SceneObject Item { get; set; } = null!;
    [Child("Dialog/Card/Ok")] public Button btnConfirm { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;

    protected override void OnCreated()
    {
        btnConfirm.Clicked += OnClickConfirm;
        btnClose.Clicked += Object.Destroy;
    }

    public void OnInit(RankingPanel opener)
    {
        panel = opener;
        // The entry must exist by now; RankingPanel.OnStart makes it.
        RankData own = Player.instance.MRankData!;
        // The prefix is hidden: ID:12345678 appears as 12345678. That text is remembered, so
        // confirming it untouched does not store the name without its prefix.
        Typed.Text = shownName = own.RankingSerNum.Replace(Prefix, "", StringComparison.Ordinal);
        Item.Active = false;
        foreach (string code in DataManager.Instance.csvData.CountryData.Select(static row => row.CountryCode).Append(RankingManager.DefaultUserCountryCode))
        {
            SceneObject item = Item.Instantiate(Item.Parent);
            (item.Name, item.Active) = (code, true);
            item["Flag"].Require<Image>().Sprite = RankingManager.LoadNationalFlag(code);
            item["Mark"].Active = false;
            item.Require<Button>().Clicked += () => OnClickSelect(item);
            if (code == own.Country)
                Mark(item);
        }
    }

    private void OnClickSelect(SceneObject item)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // The item's name carries the country code given to it in OnInit.
        country = item.Name;
        Mark(item);
    }

    private void Mark(SceneObject item)
    {
        if (mark is not null)
            mark.Active = false;
        mark = item["Mark"];
        mark.Active = true;
    }

    /// <summary>Keeps what the player has changed.</summary>
    private void OnClickConfirm()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (country.Length > 0)
            Player.instance.SetRankCountry(country);
        // Spaces around the name are cut, and a blank one is ignored.
        if (Typed.Text.Trim() is { Length: > 0 } name && name != shownName)
            Player.instance.SetRankName(name);
        if (panel)
            panel.SetRankPlayerInfo();
        Object.Destroy();
    }
}
