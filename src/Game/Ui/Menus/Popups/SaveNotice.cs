namespace Windage.Ui.Menus.Popups;

/// <summary>Stands on the start-up object: tells the player at once when his progress can't be saved, each minute while that lasts, and when all is well again.</summary>
public sealed class SaveNotice : Component
{
    private const float Pause = 60;

    private SceneObject? shown;
    private string? told;
    private float next;

    protected override void Tick()
    {
        string? problem = SaveFolder.Current.Problem;
        if (problem == told && (problem is null || Time.Real < next))
            return;
        (told, next) = (problem, Time.Real + Pause);
        if (shown)
            shown.Destroy();
        shown = Show(problem);
    }

    /// <param name="problem">None when everything is saved again.</param>
    public static SceneObject? Show(string? problem)
    {
        if (Resources.Load<Template>("UnPack/SaveNotice")?.Instantiate() is not { } notice)
            return null;
        notice.SurviveLoads();
        (notice["Note/Lost"].Active, notice["Note/Safe"].Active) = (problem is not null, problem is null);
        notice["Note/Text"].Require<Label>().Text = problem is null ? Texts.Say("Your progress is safe again.") : $"{Texts.Say(problem)}\n{Texts.Say("Play on: saving is tried again.")}";
        string clip = problem is null ? "SafeAni" : "LostAni";
        ClipPlayer clips = notice.Require<ClipPlayer>();
        clips.Play(clip);
        notice.Destroy(clips.Length(clip));
        return notice;
    }
}
