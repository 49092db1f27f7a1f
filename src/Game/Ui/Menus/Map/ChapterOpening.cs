using System.Collections;
using System.Globalization;

namespace Windage.Ui.Menus.Map;

/// <summary>
/// A chapter has opened, or the player comes to its first level: the lock springs, the clouds part, and the view goes on over the new land.
/// He sees each once, and a tap leads to its end.
/// </summary>
public sealed class ChapterOpening : Component
{
    private const int OpenText = 50048;
    private const string OpenedKey = "CHAPTER_OPENED", EnteredKey = "CHAPTER_ENTERED", Springs = "Springs";

    // Seconds.
    private const float Rest = 0.5f, ToGate = 1, OverLand = 2.6f, Look = 0.4f, Back = 1.1f;

    /// <summary>Parts of the view: how high the gate stands in it, and how far the view goes into the new land.</summary>
    private const float GateHeight = 0.42f, Glimpse = 0.7f;

    private Routine? show;
    private Action? arrived;
    private float foot, gate, end;
    private int chapter;
    private bool opens, enters;

    [Child("View")] public ScrollableAreaController scroller { get; set; } = null!;
    [Child("View/Content/Gate")] public ClipPlayer Gate { get; set; } = null!;
    [Child("View/Content/Gate/Card/Chapter")] public Label GateName { get; set; } = null!;
    [Child("Opening")] public ClipPlayer Front { get; set; } = null!;
    [Child("Opening/Skip")] public Button Skip { get; set; } = null!;
    [Child("Opening/Banner")] public SceneObject Banner { get; set; } = null!;
    [Child("Opening/Confetti")] public SceneObject Confetti { get; set; } = null!;

    /// <summary>The player goes into the land: until it has been shown, he stands before it.</summary>
    [Hidden] public bool IsArrival => enters;

    protected override void OnCreated() => Skip.Clicked += End;

    /// <summary>Whether there is something to show. Then the new land lies under its clouds.</summary>
    /// <param name="heightOf">Where a chapter's land begins on the map.</param>
    public bool Prepare(Func<int, float> heightOf)
    {
        const int levels = GlobalConstans.OneChapterLevelCount;
        (int open, int won) = (GlobalDataSource.Instance.chapter, PlayerProxy.Instance.maxlevel);
        int here = won / levels + 1;
        opens = open > 1 && won <= levels * (open - 1) && Preferences.GetInt(OpenedKey) < open;
        enters = here > 1 && here <= open && won % levels == 0 && Preferences.GetInt(EnteredKey) < here;
        chapter = opens ? open : here;
        gate = heightOf(chapter);
        Gate.Object.Active = opens;
        Gate.Object.Rect!.Anchored = new Vector2(0, gate);
        GateName.Text = MapView1.NameOf(chapter);
        return opens || enters;
    }

    /// <param name="from">How far up the map the view begins.</param>
    /// <param name="to">And ends.</param>
    /// <param name="done">Called once, at the end or when the player doesn't wait for it.</param>
    public void Play(float from, float to, Action done)
    {
        (foot, end, arrived) = (from, to, done);
        Front.Object.Active = true;
        (Banner.Active, Confetti.Active) = (false, false);
        Banner["Text"].Require<Label>().Text = opens ? string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(OpenText), chapter) : MapView1.NameOf(chapter);
        show = StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        float view = scroller.Object.Rect!.Size.Y;
        yield return Wait.Seconds(Rest);
        if (opens)
        {
            yield return Glide(gate - view * GateHeight, ToGate);
            SoundManager.Instance.Play("SE_OPEN_BOX");
            Gate.Play(Springs);
            yield return Wait.Seconds(Gate.Length(Springs) / 2);
        }
        (Banner.Active, Confetti.Active) = (true, true);
        Front.Play();
        SoundManager.Instance.Play("UI_LEVELUP");
        yield return Glide(gate + view * Glimpse, OverLand);
        yield return Wait.Seconds(Look);
        Banner.Active = false;
        yield return Glide(end, Back);
        End();
    }

    private Tween Glide(float to, float seconds)
    {
        float from = foot;
        return Tween.Value(from, to, seconds, height => scroller.ScrollTo(foot = height), Front.Object).With(Ease.InOutQuad);
    }

    private void End()
    {
        if (arrived is not { } then)
            return;
        arrived = null;
        show?.Stop();
        // Whoever closes the game before sees it again.
        if (opens)
            Preferences.SetInt(OpenedKey, chapter);
        if (enters)
            Preferences.SetInt(EnteredKey, chapter);
        (Gate.Object.Active, Front.Object.Active) = (false, false);
        scroller.ScrollTo(end);
        then();
    }
}
