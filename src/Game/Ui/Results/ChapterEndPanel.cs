using System.Globalization;
using Windage.Ui.Menus.Pause;

namespace Windage.Ui.Results;

/// <summary>A chapter is won: what it has brought, and the land that comes next, open or with what it still asks for.</summary>
public sealed class ChapterEndPanel : Component, IAnswersEscape
{
    private const int WonText = 50046, AllWonText = 50047, StarsText = 50041, CrownsText = 50042, PerfectText = 50043, OpensText = 50044, SoonText = 50045,
        HuntsText = 50050, ChapterText = 40006;

    // Seconds: the numbers rise once their cards are there.
    private const float FirstCard = 0.8f, NextCard = 0.2f, Counting = 0.7f;

    private ChapterTally tally = null!;
    private Action onwards = null!;

    [Child] public SceneObject Card { get; set; } = null!;
    [Child("Card/Title/Text")] public Label Title { get; set; } = null!;
    [Child("Card/Next")] public SceneObject Next { get; set; } = null!;

    /// <summary>After the last chapter: what is left to do.</summary>
    [Child("Card/Last")] public SceneObject Last { get; set; } = null!;

    /// <summary>Into the next land, or where there is more to win.</summary>
    [Child("Card/Play")] public Button Play { get; set; } = null!;
    [Child("Card/Map")] public Button Map { get; set; } = null!;

    /// <summary>False where there is nothing to tell.</summary>
    /// <param name="onwards">Leads to the map, which shows the new land.</param>
    public static bool Open(Action onwards)
    {
        ChapterTally tally = new();
        if (!tally.IsNews || Resources.Load<Template>("UnPack/ChapterEndPanel")?.Instantiate().Get<ChapterEndPanel>() is not { } panel)
            return false;
        (panel.tally, panel.onwards) = (tally, onwards);
        panel.Show();
        return true;
    }

    private void Show()
    {
        Title.Text = tally.IsLast && tally.Hunts == tally.MostHunts ? Texts.GetLanguage(AllWonText) : Say(WonText, tally.Chapter);
        Rise("Stars", tally.Stars, tally.MostStars, 0);
        Rise("Crowns", tally.Crowns, tally.MostCrowns, 1);
        Rise("Hunts", tally.Hunts, tally.MostHunts, 2);
        (Next.Active, Last.Active) = (!tally.IsLast, tally.IsLast);
        if (tally.IsLast)
            ShowWhatIsLeft();
        else
            ShowLand();
        // They come with the first card: whoever still taps away what was here before answers nothing.
        Map.Object.Active = Play.Object.Active = false;
        Tween.Delay(FirstCard, () => (Map.Object.Active, Play.Object.Active) = (!tally.IsNextOpen, tally.IsNextOpen || tally.Way > 0), Object);
        Play.Object["Text"].Require<Label>().Text = tally.IsNextOpen ? Say(ChapterText, tally.Chapter + 1) : DataManager.Instance.csvData.Level.Get(tally.Way) is { } level ? BattleMode.NameOnMap(level) : "";
        Play.Clicked += () => Leave(tally.IsNextOpen ? onwards : () => GlobalDataSource.Instance.EnterLevel(tally.Way));
        Map.Clicked += () => Leave(onwards);
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
    }

    private void Rise(string card, int won, int most, int place)
    {
        Label value = Card[$"{card}/Value"].Require<Label>();
        value.Text = $"0/{most}";
        Tween.Value(0, won, Counting, now => value.Text = $"{MathF.Round(now)}/{most}", Object).After(FirstCard + place * NextCard);
        Tween.Delay(FirstCard + place * NextCard, static () => SoundManager.Instance.Play("SE_STAR"), Object);
    }

    private void ShowLand()
    {
        int chapter = tally.Chapter + 1;
        Resources.Load<Template>(DataManager.Instance.csvData.GetChapterByID(chapter)?.Land ?? "")?.Instantiate(Next["View/Land"]);
        Next["Name/Text"].Require<Label>().Text = Say(ChapterText, chapter);
        (Next["Lock"].Active, Next["Needs"].Active) = (!tally.IsNextOpen, !tally.IsNextOpen);
        Next["View"].Require<UiGroup>().Grey = tally.IsNextOpen ? 0 : 1;
        string stars = tally.WantedStars > 0 ? $"{tally.WantedStars} [:star]" : "", hunts = tally.WantedHunts > 0 ? $"{tally.WantedHunts} [:medal]" : "";
        Next["Needs/Text"].Require<Label>().Text = Say(OpensText, chapter, $"{stars} {hunts}".Trim());
    }

    private void ShowWhatIsLeft()
    {
        int hunts = tally.MostHunts - tally.Hunts, stars = tally.MostStars - tally.Stars, crowns = tally.MostCrowns - tally.Crowns;
        Last["Missing"].Require<Label>().Text = hunts > 0 ? Say(HuntsText, hunts) : stars > 0 ? Say(StarsText, stars, tally.Way) : crowns > 0 ? Say(CrownsText, crowns) : Texts.GetLanguage(PerfectText);
        Last["Next"].Require<Label>().Text = Say(SoonText, tally.Chapter + 1);
    }

    public void Escape()
    {
        if (Map.Object.Active || Play.Object.Active)
            Leave(onwards);
    }

    /// <summary>Only who answers has been told: a game that is closed here shows it again.</summary>
    private void Leave(Action next)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        tally.CountAsTold();
        Object.Destroy();
        next();
    }

    private static string Say(int text, params object[] values) => string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), values);
}
