using System.Globalization;

namespace Windage.Ui.Results;

/// <summary>The player has reached the end of all that is open: what he has won, what is missing, and what comes next.</summary>
[Panel(UITag.ChapterEnd)]
public sealed class ChapterEndPanel : UISubController
{
    private const int WonText = 50046, StarsText = 50041, CrownsText = 50042, PerfectText = 50043, OpensText = 50044, SoonText = 50045, LevelText = 50001;

    private int level;

    public override UILayer layer => UILayer.Popup;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        Bind("Card/Play", () => GlobalDataSource.Instance.EnterLevel(level));
        Bind("Card/Map", static () => BattleDataSource.Instance.SwitchScene(SceneName.GameScene));
    }

    private void Bind(string path, Action pressed)
    {
        Button button = p_root[path].Require<Button>();
        button.RemoveListeners();
        button.Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            BattleDataSource.Close(UITag.ChapterEnd);
            pressed();
        };
    }

    protected override void OnEnter()
    {
        ChapterTally tally = new();
        tally.CountAsTold();
        (int chapter, level) = (tally.Chapter, tally.Imperfect);
        p_root["Card/Title/Text"].Require<Label>().Text = Say(WonText, chapter);
        Write("Stars/Value", $"{tally.Stars}/{tally.MostStars}");
        Write("Crowns/Value", $"{tally.Crowns}/{tally.MostCrowns}");
        Write("Hunts/Value", $"{tally.Hunts}/{tally.MostHunts}");
        int stars = tally.MostStars - tally.Stars, crowns = tally.MostCrowns - tally.Crowns;
        Write("Missing", stars > 0 ? Say(StarsText, stars, level) : crowns > 0 ? Say(CrownsText, crowns) : Texts.GetLanguage(PerfectText));
        // The row after the last chapter asks for more than there is.
        int wanted = DataManager.Instance.csvData.Chapter.Get(chapter + 1)?.StarNumber ?? int.MaxValue;
        Write("Next", wanted <= tally.MostStars * chapter ? Say(OpensText, chapter + 1, wanted) : Say(SoonText, chapter + 1));
        p_root["Card/Play"].Active = level > 0;
        Write("Play/Text", $"{Texts.GetLanguage(LevelText)} {level}");
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
    }

    private void Write(string path, string text) => p_root[$"Card/{path}"].Require<Label>().Text = text;

    private static string Say(int text, params object[] values) => string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), values);
}
