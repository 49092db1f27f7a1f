using Windage.Ui.Menus.Pause;

namespace Windage.Ui.Results;

/// <summary>A chapter is won: what it has brought, and the land that comes next, open or with what it still asks for. Who has won them all sees once more where he has been.</summary>
public sealed class ChapterEndPanel : Component, IAnswersEscape
{
    private const int WonText = 50046, AllWonText = 50047, OpensText = 50044, SoonText = 50045, ChapterText = 40006;

    // Seconds: the numbers rise once their cards are there.
    private const float FirstCard = 0.8f, NextCard = 0.2f, Counting = 0.7f;

    /// <summary>And then come the animals, one after another.</summary>
    private const float FirstAnimal = 2.2f, NextAnimal = 0.18f;

    private ChapterTally tally = null!;
    private Action onwards = null!;

    [Child] public SceneObject Card { get; set; } = null!;
    [Child("Card/Title/Text")] public Label Title { get; set; } = null!;
    [Child("Card/Next")] public SceneObject Next { get; set; } = null!;

    /// <summary>After the last chapter: what is left to do.</summary>
    [Child("Card/Last")] public SceneObject Last { get; set; } = null!;

    /// <summary>After everything: the lands that go by, and all that was hunted there.</summary>
    [Child("Card/All")] public SceneObject All { get; set; } = null!;

    /// <summary>From the first to the last.</summary>
    public string[] Lands { get; set; } = [];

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
        Title.Text = tally.IsAllWon ? Texts.GetLanguage(AllWonText) : Texts.Say(WonText, tally.Chapter);
        Rise("Stars", tally.Stars, tally.MostStars, 0);
        Rise("Crowns", tally.Crowns, tally.MostCrowns, 1);
        Rise("Hunts", tally.Hunts, tally.MostHunts, 2);
        (Next.Active, Last.Active, All.Active) = (!tally.IsLast, tally.IsLast && !tally.IsAllWon, tally.IsAllWon);
        if (tally.IsAllWon)
            LookBack();
        else if (tally.IsLast)
            ShowWhatIsLeft();
        else
            ShowLand();
        // They come with the first card: whoever still taps away what was here before answers nothing. Who has won everything is not to miss what he gets to see.
        Map.Object.Active = Play.Object.Active = false;
        Tween.Delay(tally.IsAllWon ? FirstAnimal : FirstCard, () => (Map.Object.Active, Play.Object.Active) = (!tally.IsNextOpen, tally.IsNextOpen || tally.Way > 0), Object);
        Play.Object["Text"].Require<Label>().Text = tally.IsNextOpen ? Texts.Say(ChapterText, tally.Chapter + 1) : DataManager.Instance.csvData.Level.Get(tally.Way) is { } level ? BattleMode.NameOnMap(level) : "";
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
        Next["Name/Text"].Require<Label>().Text = Texts.Say(ChapterText, chapter);
        (Next["Lock"].Active, Next["Needs"].Active) = (!tally.IsNextOpen, !tally.IsNextOpen);
        Next["View"].Require<UiGroup>().Grey = tally.IsNextOpen ? 0 : 1;
        string stars = tally.WantedStars > 0 ? $"{tally.WantedStars} [:star]" : "", hunts = tally.WantedHunts > 0 ? $"{tally.WantedHunts} [:medal]" : "";
        Next["Needs/Text"].Require<Label>().Text = Texts.Say(OpensText, chapter, $"{stars} {hunts}".Trim());
    }

    private void ShowWhatIsLeft()
    {
        Last["Missing"].Require<Label>().Text = tally.Missing;
        Last["Next"].Require<Label>().Text = Texts.Say(SoonText, tally.Chapter + 1);
    }

    private void LookBack()
    {
        All["Missing"].Require<Label>().Text = tally.Missing;
        SceneObject places = All["View/Lands"], animals = All["Animals"];
        for (int i = 0; i < Lands.Length; i++)
            Resources.Load<Template>(Lands[i])?.Instantiate(places.Child(i));
        for (int i = 0; i < animals.ChildCount; i++)
        {
            SceneObject animal = animals.Child(i);
            animal.LocalScale = Vector3.Zero;
            Tween.Scale(animal, Vector3.One, 0.3f).With(Ease.OutBack).After(FirstAnimal + i * NextAnimal);
            Tween.Delay(FirstAnimal + i * NextAnimal, static () => SoundManager.Instance.Play(GlobalConstans.SE_BINGOBOARD), Object);
        }
        Tween.Delay(FirstAnimal + animals.ChildCount * NextAnimal, static () => SoundManager.Instance.Play(GlobalConstans.UI_LEVELUP), Object);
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
}
