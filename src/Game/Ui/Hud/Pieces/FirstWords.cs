namespace Windage.Ui.Hud.Pieces;

/// <summary>A line over the battle for what a player meets for the first time. What he has been told is kept.</summary>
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
        Tween.Delay(ani.Length(Clip), () => Object.Active = false, Object);
    }
}
