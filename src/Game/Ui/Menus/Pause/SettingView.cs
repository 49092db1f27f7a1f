namespace Windage.Ui.Menus.Pause;

/// <summary>Settings with a cross to close them and the way to rate the game.</summary>
public sealed class SettingView : SettingFold
{
    private IReadOnlyList<string> aniClipName = [];

    [Child("Close")] public Button btn { get; set; } = null!;
    [Child] public Button btn_evaluate { get; set; } = null!;

    protected override string ShowClip => "SettingAniEnter";
    protected override string HideClip => "SeetingAniOut";

    protected override void OnCreated()
    {
        base.OnCreated();
        GetClips(Require<ClipPlayer>());
        btn.Clicked += switchFullSetting;
        btn_evaluate.Clicked += ToEvaluate;
    }

    public void GetClips(ClipPlayer ani) => aniClipName = ani.Clips;

    // These play the first and the second clip, whatever their names.

    public void OnEnter() => Play(0, GlobalConstans.UI_BUTTON);
    public void OnClose() => Play(1, "UI_SETTINGMISS");

    public void ToEvaluate() => Popups.ToEvaluate.OpenPage(Settings.Text("rating.page"));

    private void Play(int clip, string sound)
    {
        if (aniClipName.Count < 2)
            Log.Error($"'{Object.PathFromRoot()}' needs a clip that opens it and one that closes it");
        else
            Play(aniClipName[clip], sound);
    }
}
