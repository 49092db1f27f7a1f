namespace Windage.Ui.Menus.Popups;

/// <summary>A word that a screen keeps ready: the player lacks coins, or there is no advert.</summary>
public sealed class UITips : Component
{
    public enum TipType { NoCoins, NoAds }

    private const string Clip = "TipsAnimation";
    private const float Slowly = 0.3f;

    /// <summary>The one that all screens share; none until a screen brings it.</summary>
    public static readonly PerGame<UITips?> uiTips = new(static () => null);

    [Child("Tip/Text")] public Label tipWords { get; set; } = null!;

    /// <summary>While it still shows something, that stays.</summary>
    public void PlayAnimation(TipType type)
    {
        ClipPlayer clips = Require<ClipPlayer>();
        if (clips.IsPlaying(Clip))
            return;
        tipWords.Text = type switch { TipType.NoAds => Texts.Say("PLEASE TRY AGAIN LATER"), TipType.NoCoins => Texts.Say("NOT ENOUGH COINS"), _ => tipWords.Text };
        clips.SetSpeed(Clip, Slowly);
        clips.Play(Clip);
    }
}
