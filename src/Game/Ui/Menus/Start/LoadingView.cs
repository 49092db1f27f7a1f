using System.Collections;

namespace Windage.Ui.Menus.Start;

/// <summary>Covers the screen while a field is loaded, and shows how far that has come.</summary>
[Requires(typeof(ClipPlayer))]
public sealed class LoadingView : Component
{
    private const float CatchUp = 6;

    private ClipPlayer clips = null!;
    private Routine? leaving;
    private float progress;

    [Child] public SceneObject Page { get; set; } = null!;
    [Child("Page/Bar/Fill")] public Image Fill { get; set; } = null!;

    /// <summary>It covers the game, and does not leave yet.</summary>
    [Hidden] public bool IsShown => Page.Active && leaving is null;

    protected override void OnCreated() => clips = Require<ClipPlayer>();

    /// <summary>"in" shows it, any other word takes it away, no word changes nothing.</summary>
    public void showLoadingView(string? type)
    {
        if (string.IsNullOrEmpty(type))
            return;
        if (IsShown == (type == "in"))
            return;
        leaving?.Stop();
        leaving = null;
        if (type == "in")
        {
            Page.Active = true;
            Fill.Amount = progress = 0;
            clips.Play("LoadingFadeIn");
        }
        else
        {
            progress = 1;
            leaving = StartRoutine(Leave());
        }
    }

    /// <summary>0 to 1.</summary>
    public void reportProgress(float progress) => this.progress = Math.Clamp(progress, this.progress, 1);

    protected override void Tick()
    {
        if (Page.Active)
            Fill.Amount += (progress - Fill.Amount) * Math.Min(1, Time.UnscaledDelta * CatchUp);
    }

    private IEnumerator Leave()
    {
        clips.Play("LoadingFadeOut");
        yield return Wait.RealSeconds(clips.Length("LoadingFadeOut"));
        leaving = null;
        Page.Active = false;
    }
}
