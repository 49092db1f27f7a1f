using System.Diagnostics;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Popups;

/// <summary>Asks the player to rate the game, at a few levels, until he has. Then goes on with what he was about to do.</summary>
public sealed class ToEvaluate : Component
{
    private static readonly int[] popUplevels = [7, 25, 50, 100];
    private const int Never = -1;
    private const float PromptGoes = 0.8f;

    /// <summary>Thanks stand between the lower bar and the card of a level, which may come up meanwhile.</summary>
    private static readonly Vector3 BelowCards = new(0, -605, 0);

    private Action? doJob;

    [Child("Dialog/Card/Text")] public Label inviteLanguage { get; set; } = null!;
    [Child("Dialog/Card/btn_go")] public Button btn_go { get; set; } = null!;
    [Child("Dialog/Card/btn_later")] public Button btn_later { get; set; } = null!;

    /// <summary>None when there is no such prompt: then nobody goes on either.</summary>
    public static ToEvaluate? Open(Action? afterwards)
    {
        if (Resources.Load<Template>("UnPack/EvaluationOfPromptNew")?.Instantiate().Get<ToEvaluate>() is not { } prompt)
            return null;
        prompt.doJob = afterwards;
        return prompt;
    }

    /// <summary>Shows the card of a level when the prompt is gone, unless the player has left the lobby by then. One in a closed chapter has none.</summary>
    public static void OnChoise(int level)
    {
        if (level == GameBGView.NextLevel && !GameBGView.IsNextOpen)
            return;
        if (DataManager.Instance.csvData.GetChallengeDataByID(level) is { } challenge && World.Current.Scenes.FindComponent<GameView>() is { } lobby)
            Tween.Delay(PromptGoes, () => EnterViewPanel.Open(new StageWrapperData { challengeData = challenge }, GameMediator.EnterLevel), lobby.Object);
    }

    protected override void OnStart()
    {
        SetTheLanguage();
        btn_go.Clicked += OnClickGo;
        btn_later.Clicked += OnClickLater;
    }

    private void SetTheLanguage()
    {
        LanguageInfo words = MultipleLanguagesInfo.languageDic.Spoken();
        inviteLanguage.Text = words.inviteLanguage;
        btn_go.Object.FindDeep("Text")!.Require<Label>().Text = words.toEvaluate;
        btn_later.Object.FindDeep("Text")!.Require<Label>().Text = words.laterHints;
    }

    public void OnClickGo()
    {
        OpenPage(Settings.Text("rating.page"));
        Global.assessmentLevel = Never;
        Close(rates: true);
    }

    public void OnClickLater()
    {
        int asked = Array.IndexOf(popUplevels, Global.assessmentLevel);
        if (asked >= 0)
            Global.assessmentLevel = asked + 1 < popUplevels.Length ? popUplevels[asked + 1] : Never;
        Close(rates: false);
    }

    private void Close(bool rates)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        MenuLinks.Instance.Reports.LogReview(Global.currLevel, rates);
        Object.Destroy();
        doJob?.Invoke();
    }

    internal static void OpenPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? page) || page.Scheme != Uri.UriSchemeHttps)
        {
            AlertTips.ShowTips(MultipleLanguagesInfo.languageDic.Spoken().acknowledgments, BelowCards);
            return;
        }
        try
        {
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (System.ComponentModel.Win32Exception e)
        {
            Log.Warn($"the rating page can't be opened: {e.Message}");
        }
    }
}
