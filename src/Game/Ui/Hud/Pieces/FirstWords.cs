namespace Windage.Ui.Hud.Pieces;

/// <summary>A line over the battle for what a player meets for the first time; it steps aside while he watches a shot. What he has been told is kept.</summary>
public sealed class FirstWords : Component, IFirstWords
{
    private const string Clip = "tell";

    public ClipPlayer ani { get; set; } = null!;
    [Child("Plate/Words")] public Label Words { get; set; } = null!;

    public void Tell([TextId] int text)
    {
        string told = $"TOLD_{text}";
        if (Preferences.GetInt(told, 0) != 0)
            return;
        Preferences.SetInt(told, 1);
        Words.Text = Texts.GetLanguage(text);
        Object.Active = true;
        ani.Play(Clip);
    }

    protected override void Tick()
    {
        bool waits = BattleDataSource.Instance.isWatchingShot;
        Words.Object.Parent!.Active = !waits;
        ani.SetSpeed(Clip, waits ? 0 : 1);
        if (!ani.IsPlaying(Clip))
            Object.Active = false;
    }
}
