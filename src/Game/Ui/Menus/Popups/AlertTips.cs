namespace Windage.Ui.Menus.Popups;

/// <summary>A short word to the player, from anywhere in the game. It goes by itself.</summary>
public sealed class AlertTips : Component
{
    /// <summary>Seconds that every word stays, and for each letter of a longer one.</summary>
    private const float Stays = 1, Reading = 0.06f;

    [Child("Tip/Text")] public Label tipsContent { get; set; } = null!;
    [Child] public SceneObject Tip { get; set; } = null!;

    public static void ShowTips(string text) => ShowTips(text, Vector3.Zero);

    /// <summary>So far from its usual place.</summary>
    public static void ShowTips(string text, Vector3 position)
    {
        if (Resources.Load<Template>("UnPack/AlertTips")?.Instantiate().Get<AlertTips>() is not { } tips)
            return;
        tips.Object.SurviveLoads();
        tips.Tip.Rect!.Anchored += new Vector2(position.X, position.Y);
        tips.Show(text);
    }

    public void Show(string text)
    {
        tipsContent.Text = text;
        ClipPlayer clips = Require<ClipPlayer>();
        if (clips.IsPlaying("TipsAnimation"))
            return;
        float stays = Math.Max(Stays, text.Length * Reading);
        clips.SetSpeed("TipsAnimation", clips.Length("TipsAnimation") / stays);
        clips.Play("TipsAnimation");
        Object.Destroy(stays);
    }
}
